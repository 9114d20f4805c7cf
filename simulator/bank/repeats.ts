/** Whose result was lost on its way may ask for the same again, and must not do it twice unawares. */
import { isDeepStrictEqual } from 'node:util'
import dayjs from 'dayjs'
import { Refusal, type Fields } from './adapter'
import type { Approval } from './approvals/waiting'
import type { Request } from './authorisation'
import type { Customer } from './customers'
import { requestsOf } from './requests/requests'
import type { Session } from './Sessions'
import { perCustomer } from './state'
import { ENVELOPE } from './wire'

/** Something that a user has asked for and confirmed. */
interface Deed {
  request: Request
  /** When a company's approvers decide. */
  approval?: Approval
  /** What the bank says to it by now. */
  tell(): string
  at: Date
  customer: Customer
}

/** What users have done, the latest last. */
const deedsOf = perCustomer<Deed[]>(() => [])

export function noteDeed({ user, customer }: Session, deed: Omit<Deed, 'at' | 'customer'>): void {
  deedsOf(user).push({ ...deed, at: new Date(), customer })
}

const isPayment = ({ matter }: Request) => typeof matter !== 'string' && 'amount' in matter

/** May differ though somebody pays the same again: the matter has the day of a later payment, and who is paid. */
const BESIDE_PAYMENT = [
  'date',
  'month',
  'year',
  'paymentDate',
  'txnDate',
  'payeeIndex',
  'savePayee',
  'nickName',
]

/** What a request asks for in all its fields. One that was left empty is as good as none. */
function wishesOf(request: Request): Fields {
  const { asked = {} } = request
  const others = isPayment(request) ? [...ENVELOPE, ...BESIDE_PAYMENT] : [...ENVELOPE]
  // The place in the list, which may have changed since, beside who is meant.
  if (asked.beneficiaryId || asked.billerConsumerCode) others.push('toIndex')
  return Object.fromEntries(Object.entries(asked).filter(([name, value]) => value && !others.includes(name)))
}

const isSame = (one: Request, other: Request): boolean =>
  isDeepStrictEqual([one.kind, one.matter, wishesOf(one)], [other.kind, other.matter, wishesOf(other)])

function stands({ request, approval, customer, tell }: Deed): boolean {
  if (approval?.rejection) return false
  if (approval && approval.done === undefined) return true
  const words = tell()
  const isRefused = requestsOf(customer).some(
    ({ reference, status }) => status === 'Rejected' && words.includes(reference),
  )
  return !isRefused && (request.stands?.() ?? isPayment(request))
}

/** Who asks for the same is told once: the next time they want another one. */
export function tellOfDeed({ user, customer }: Session, request: Request): void {
  const deeds = deedsOf(user)
  const position = deeds.findIndex(
    deed =>
      !deed.request.hasArrived &&
      deed.customer === customer &&
      dayjs().diff(deed.at, 'hours') < 24 &&
      isSame(deed.request, request) &&
      stands(deed),
  )
  if (position < 0) return
  const [deed] = deeds.splice(position, 1)
  throw new Refusal(`You have done this already: ${deed!.tell()}`)
}
