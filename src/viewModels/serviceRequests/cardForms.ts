import { accountsByNumber } from '@/utils/accounts/ownAccounts'
import type { ResponseRecord } from '@/utils/connection/messages'
import { chosenLabel } from '@/utils/format/options'
import { askAbout } from '../forms'
import type { ViewModelContext } from '../ViewModel'
import type { RequestLists } from './newDebitCardReplies'
import { noProof } from './RequestFields'

/** What every request about a card begins with. */
export const cardForm = () => ({
  accountsList: [] as NonNullable<RequestLists['accountsList']>,
  /** The `accountIndex` of the chosen account. */
  accountNumber: '',
  /** The cards of the chosen account. */
  debitCardList: [] as NonNullable<RequestLists['debitCardList']>,
  /** The `debitCardIndex` of the chosen card, and the `reasonIndex` of the reason. */
  debitCardNumber: '',
  reason: '',
  /** A bank may send the reasons only once, with the accounts. */
  reasonsList: [] as NonNullable<RequestLists['reasonsList']>,
  /** The bank's host carries it out, not an officer. A text until the bank has said so. */
  isOnline: 'false' as boolean | 'false' | undefined,
  remarks: '',
  /** For a bank's own workflow, as the proof is: emptied with each answer to the form. */
  transactionPassword: '',
  ...noProof(),
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

type ChosenCard = Pick<
  ReturnType<typeof cardForm>,
  'accountsList' | 'accountNumber' | 'debitCardList' | 'debitCardNumber'
>

export const accountOptions = (accounts: ChosenCard['accountsList']) =>
  accountsByNumber(accounts, ({ accountIndex }) => accountIndex)

/**
 * The numbers of the chosen account and card, as the bank has listed them. They go with the indexes, which name others as
 * soon as a list has changed.
 */
export const chosenNumbers = ({
  accountsList,
  accountNumber,
  debitCardList,
  debitCardNumber,
}: ChosenCard) => ({
  account: accountsList.find(one => one.accountIndex === accountNumber)?.accountNumber ?? '',
  card: debitCardList.find(one => one.debitCardIndex === debitCardNumber)?.debitCardNumber ?? '',
})

/** The chosen account and card, as the form has shown them. A bank may not repeat them. */
export const chosenNames = (form: ChosenCard) => ({
  account: chosenLabel(accountOptions(form.accountsList), form.accountNumber),
  card: chosenNumbers(form).card,
})

/** A request is done. A workflow may lead back to the form without asking for its lists again. */
export function beginAnew(
  form: Pick<ReturnType<typeof cardForm>, 'accountsList' | 'reasonsList'>,
  clear: () => void,
): void {
  const { accountsList, reasonsList } = form
  clear()
  Object.assign(form, { accountsList, reasonsList })
}

/**
 * Asks for the cards of the account that a form has just chosen. Without an answer none is chosen, as it would seem to
 * have no cards.
 */
export async function chooseAccount(
  eventName: string,
  context: ViewModelContext,
  form: { accountNumber: string; debitCardList: unknown[]; debitCardNumber: string },
  take: (records?: ResponseRecord[]) => void,
): Promise<void> {
  Object.assign(form, { debitCardList: [], debitCardNumber: '' })
  await askAbout(
    eventName,
    context,
    () => form.accountNumber,
    reply => {
      if (!reply) form.accountNumber = ''
      take(reply?.responsesList)
    },
  )
}
