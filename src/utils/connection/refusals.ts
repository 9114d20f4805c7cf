import type { RootScope } from '@/controllers/RootScope'
import type { EngineReply, ResponseRecord } from './messages'
import { isRecord, tellsOfError } from './records'

type Texts = Pick<RootScope['appLiterals']['APP'], 'ERROR_MESSAGE' | 'GENERIC_ERRORS'>

/** The bank has said no. */
export interface Refusal {
  /** In the bank's words where it has any. */
  message: string
  /** The record that says so. None when the reply says it as a whole. */
  record?: ResponseRecord
  /** The customer can do nothing more in this session. */
  endsSession: boolean
}

/** What the first record holds when the session is over. */
const ENDING_CODES: unknown[] = [101, '101324', '100019', 105, 109, '109']
const ENDING_MESSAGES: unknown[] = ['', 0, false]

/**
 * Both builds judge every reply by this. Where one reply lies in another, either can refuse: they are given from the
 * inner to the outer one, and the first refusal counts.
 */
export function findRefusal(replies: unknown[], texts: Texts): Refusal | undefined {
  for (const reply of replies) {
    const refusal = isRecord(reply) && refusalOf(reply, texts)
    if (refusal) return refusal
  }
  return undefined
}

function refusalOf(reply: ResponseRecord, texts: Texts): Refusal | undefined {
  const { responsesList: list, errors, errorMsg, error, isSuccessful } = reply
  const records = Array.isArray(list) ? list.filter(item => isRecord<ResponseRecord>(item)) : []
  const [first] = records
  const endsByCode = ENDING_CODES.includes(first?.errorCode)

  for (const record of list ? records : [{ ...reply, errors: isEmpty(errors) ? undefined : errors }]) {
    const message = messageOf(record, texts)
    if (message === undefined) continue
    const endsWithoutWords = ENDING_MESSAGES.includes(record.genericErrorMsg) && !record.errorMessage
    return { message, record, endsSession: endsByCode || (record === first && endsWithoutWords) }
  }
  // Beside records an `error` may be a mere remark, unless the reply is marked as a refusal.
  if (!errorMsg && !saysNo(isSuccessful) && (list || isEmpty(error))) return undefined
  const message = [errorMsg, error].find(isText) ?? texts.ERROR_MESSAGE.INT_SYS_ERROR
  return { message, endsSession: endsByCode }
}

/** Pages look for an error in the first record only. The bank may have told of it elsewhere. */
export function tellFirst<Reply extends Pick<EngineReply, 'responsesList'>>(
  reply: Reply,
  errorMessage: string,
): Reply {
  const [first, ...others] = Array.isArray(reply.responsesList) ? reply.responsesList : []
  return tellsOfError(first) ? reply : { ...reply, responsesList: [{ ...first, errorMessage }, ...others] }
}

/** Nothing for a record that tells of no error. */
function messageOf(record: ResponseRecord, { ERROR_MESSAGE, GENERIC_ERRORS }: Texts): string | undefined {
  const { errors, errorMessage, genericErrorMsg, errorCode } = record
  const said: unknown = errorMessage || genericErrorMsg
  if (errors || said) return !errors && isText(said) ? said : ERROR_MESSAGE.INT_SYS_ERROR
  // The empty text leaves it to the code. Clean records may carry that text too, without a code or with one of success.
  if (genericErrorMsg !== '') return undefined
  const texts: Record<string, string | undefined> = GENERIC_ERRORS
  const told = Number(errorCode ?? 0) === 0 ? undefined : texts[String(errorCode)]
  return told || (isGood(record, told) ? undefined : ERROR_MESSAGE.INT_SYS_ERROR)
}

/**
 * Whether the code of a record says that all is well, and no mark beside it says otherwise. A bank's own such code has an
 * empty text.
 */
const isGood = ({ errorCode, isSuccessful }: ResponseRecord, told?: string): boolean =>
  !saysNo(isSuccessful) &&
  (told === '' ||
    /^(s?0*|20\d|success\w*|ok|approved|completed|none|null|n\/?a|-)$/i.test(String(errorCode ?? '').trim()))

/** Whether `isSuccessful` is false. Banks write it as a truth value or as a text, in any case. */
export const saysNo = (mark: unknown): boolean => String(mark).toLowerCase() === 'false'

const isText = (value: unknown): value is string => typeof value === 'string' && value !== ''

const isEmpty = (value: unknown) => !value || (typeof value === 'object' && Object.keys(value).length === 0)
