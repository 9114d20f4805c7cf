import type { Uses } from '@/controllers/Services'
import { once } from '@/utils/documents/once'
import { readDocument } from '@/utils/documents/readDocument'

/** Kind of payment → the transaction type that it is to the bank. */
type TransactionTypes = Record<string, string>

const PATH = 'js/utils/TransactionTypeConfig.json'
const documents = new Map<string, Promise<TransactionTypes>>()

/** Read when it is first asked for. */
export const getTransactionTypes = (): Promise<TransactionTypes> =>
  once(documents, PATH, () => readDocument<TransactionTypes>(PATH))

/** The transaction type of a kind of payment. Nothing, as the log then tells, when the bank hasn't named one. */
export async function findTransactionType(
  key: string,
  { Logger }: Uses<'Logger'>,
): Promise<string | undefined> {
  const types = await getTransactionTypes().catch((): TransactionTypes => ({}))
  if (Object.hasOwn(types, key)) return types[key]
  Logger.debug(`txnTypeKey is not present in ${PATH}`)
  return undefined
}
