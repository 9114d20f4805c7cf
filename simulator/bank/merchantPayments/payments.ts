/*
 * Turns the fields of a merchant's code into an order and holds it until the customer authorises
 * it. The linked card gives the account to pay from, the code gives the merchant, the amount and
 * the notes for the statement. Everything is checked before a request is made, and the card once
 * more when the money is about to move.
 */
import { IFSC_LENGTH } from '../../../src/utils/validation/ifsc'
import type { SuccessRecord } from '../../../src/viewModels/payee/replies'
import { withoutFiller } from '../../../src/viewModels/myProfile/merchant/record'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { branchOf, OWN_BANK } from '../branches'
import type { Account } from '../customers'
import { findAccount } from '../ledger'
import { moneyText, typedPaise } from '../money'
import { describeLinked, linkedCardIn, stillLinked } from '../qrCards/cards'
import type { Sent } from '../sparse'
import { checkOrder } from '../transfers/orders'
import { matterOf, transfersOf, type Destination, type Order } from '../transfers/transfers'

/** The only currency that is paid, as codes write it. */
const RUPEES_IN_CODES = '356'

/** What the merchant can know the payment by, and what statements call it. */
const NOTES = {
  purpose: '',
  billNumber: 'bill',
  referenceId: 'reference',
  consumerId: 'customer',
  mobileNumber: 'mobile',
  loyaltyNumber: 'loyalty card',
  storeId: 'store',
  terminalId: 'terminal',
}

function readMerchant({ bank, fields }: Call): Destination {
  const { merchantAccount = '', merchantName = '' } = fields
  const ifsc = merchantAccount.slice(0, IFSC_LENGTH)
  const accountNumber = merchantAccount.slice(IFSC_LENGTH)
  const account = findAccount(bank.customers, accountNumber)?.account
  // At this bank the account itself must exist. For another bank it is enough that the branch is
  // known and some account number follows, and the order then carries no account.
  const isReached = ifsc === OWN_BANK.bankValue ? account : branchOf(ifsc) && accountNumber
  if (!isReached) throw new Refusal('This merchant can’t be paid: the account in the code was not found.')
  return {
    type: 'ABN',
    name: withoutFiller(merchantName) || accountNumber,
    accountNumber,
    way: 'Merchant payment',
    account: ifsc === OWN_BANK.bankValue ? account : undefined,
  }
}

function readOrder(call: Call, from: Account): Order {
  const { session, fields } = call
  if (fields.currency !== RUPEES_IN_CODES)
    throw new Refusal('This code asks for another currency. Only rupees can be paid.')
  // Text that is no amount is read as zero, so "-5", "0.00" and a missing amount are all refused
  // by the same test.
  const amount = typedPaise(fields.amount ?? '')
  if (!amount)
    throw new Refusal('This is no amount that can be paid. Please ask the merchant for another code.')
  // A bill number of 42 becomes "bill 42". The purpose has an empty label, and trim takes away the
  // space left in front of it. Empty notes are dropped before the rest are joined with commas.
  const notes = Object.entries(NOTES).map(([name, label]) => {
    const value = withoutFiller(fields[name])
    return value && `${label} ${value}`.trim()
  })
  return checkOrder({
    payer: session.customer,
    from,
    to: readMerchant(call),
    amount,
    remarks: notes.filter(Boolean).join(', '),
  })
}

/** Holds a payment with a linked card until it is authorised. */
export function askToPayMerchant(call: Call) {
  const linked = linkedCardIn(call)
  const order = readOrder(call, linked.account)
  const transfers = transfersOf(call.bank)
  // A payment refused here is never held for authorisation.
  transfers.check(order)
  const request: Request = {
    kind: 'payMerchant',
    auth: 'SMS OTP',
    matter: matterOf(order),
    // Runs only when the request is authorised. The money moves inside the message, where the
    // reference number is asked for, so the card has to be checked before it.
    carryOut() {
      // The card may have been blocked or unlinked while approvers were waited for.
      stillLinked(order.payer, linked)
      return `You have paid ${order.to.name}. Your reference number is ${transfers.pay(order).reference}.`
    },
    answer: (SuccessMsg): Sent<SuccessRecord>[] => [{ SuccessMsg, status: 'SUC' }],
  }
  return askToAuthorise(call, request, { ...describeLinked(linked), amount: moneyText(order.amount) })
}
