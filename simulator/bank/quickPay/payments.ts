import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { MobilePreview, PaymentResult } from '../../../src/viewModels/moveMoney/quickPayReplies'
import type { TransferPreview } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import type { Account } from '../customers'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { checkOrder, readAmount } from '../transfers/orders'
import { matterOf, transfersOf, type Destination } from '../transfers/transfers'

/** Whom a payment keeps as a payee when it is made. */
export interface NewPayee {
  nickName: string
  /** Refuses one who can't be added to the list. */
  check(): void
  save(): void
}

interface Payment {
  kind: string
  from: Account
  to: Destination
  payee?: NewPayee
  auth?: Request['auth']
  /** What the app is told of the new payee, before the payment and after it. */
  details?: ResponseRecord
  answer(words: string, reference: string): ResponseRecord[]
}

/** The result of a payment. Without a reference nothing is paid yet: approvers are waited for. */
export const resultOf = (words: string, reference: string): Sent<PaymentResult>[] => [
  { messagedescription: reference ? `${words} Your reference number is ${reference}.` : words },
]

/** What the customer is asked to confirm. */
export const previewOf = (call: Call): Sent<TransferPreview & MobilePreview> => ({
  enteredAmt: amountText(readAmount(call).entered),
  mobileNo: call.fields.mobileNo,
})

export const wantsPayee = ({ fields }: Call): boolean => fields.savePayee === 'true'

/** Holds a payment until it is authorised. */
export function askToPay(
  call: Call,
  { kind, from, to, payee, auth = 'SMS OTP', details = {}, answer }: Payment,
) {
  const { bank, session, fields } = call
  const { entered: amount, currency } = readAmount(call)
  if (currency !== RUPEES) throw new Refusal('Please enter an amount in rupees.')
  const order = checkOrder({ payer: session.customer, from, to, amount, remarks: fields.remarks ?? '' })
  transfersOf(bank).check(order)
  payee?.check()

  let reference = ''
  const request: Request = {
    kind,
    auth,
    rules: ['DIRECTOR', 'IN_TURN'],
    matter: matterOf(order),
    carryOut() {
      // A company's approvers may have let it wait since it was checked.
      payee?.check()
      ;({ reference } = transfersOf(bank).pay(order))
      payee?.save()
      return `The money is sent.${payee ? ` ${payee.nickName} is now one of your payees.` : ''}`
    },
    answer: words => answer(words, reference),
  }
  return askToAuthorise(call, request, details)
}
