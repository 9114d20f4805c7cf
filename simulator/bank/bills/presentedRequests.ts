/*
 * Lists, shows, pays and rejects the bills that providers have presented to a customer. A request
 * names its bill by toIndex, and billOf finds it among the open ones or refuses. Paying and
 * rejecting take two steps: the first hands askToAuthorise a request, and the carryOut in it acts
 * later, looking the bill up again because it may have been settled meanwhile. Several replies
 * consist of records in a fixed order, which must be kept when one is changed.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { PendingBillOffer } from '../../../src/viewModels/moveMoney/billPayment/replies'
import type {
  PendingBill,
  PresentedBillRecord,
  RejectedBill,
} from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { ONLY_RUPEES } from '../branches'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { accountOf, ownAccounts } from '../ledger'
import { amountText, moneyText, RUPEES, writtenMoney } from '../money'
import { nameOf } from '../payees/payees'
import type { Sent } from '../sparse'
import { readAmount } from '../transfers/orders'
import { matterOf, transfersOf } from '../transfers/transfers'
import { presentedTo, type PresentedBill } from './presented'
import { orderFor } from './presentedPayments'

const billOf = ({ session, fields }: Call) => presentedTo(session.customer).pending(fields.toIndex)

/**
 * Built from the open bills, so one whose biller has been deleted is missing here even while its
 * state is pending.
 */
export const listPendingBills = (customer: Customer): Sent<PendingBill>[] =>
  presentedTo(customer).open.map(({ index, biller, amount, due }) => ({
    billIndex: index,
    billBeneficiaryName: nameOf(biller),
    billAmount: moneyText(amount),
    billDueDate: dateText(customer, due),
  }))

/**
 * The method in filters into a new array, so reverse turns that copy and leaves the stored bills
 * in their order. The bill presented last comes first.
 */
export const listRejectedBills = (customer: Customer): Sent<RejectedBill>[] =>
  presentedTo(customer)
    .in('rejected')
    .reverse()
    .map(({ biller, amount, date, due }) => ({
      billerName: biller.name,
      billerNickName: biller.nickName,
      consumerCode: biller.consumerCode,
      amount: moneyText(amount),
      billDate: dateText(customer, date),
      dueDate: dateText(customer, due),
    }))

const describe = (
  customer: Customer,
  { biller, amount, date, due }: PresentedBill,
): Sent<PresentedBillRecord> => ({
  billerName: biller.name,
  billerNickName: biller.nickName,
  billerAmount: moneyText(amount),
  consumerCode: biller.consumerCode,
  billDate: dateText(customer, date),
  dueDate: dateText(customer, due),
})

/** What stands before the bill, which these replies have second. */
const before = (customer: Customer) => ({ ServerDate: dateText(customer) })

export const showPendingBill = (call: Call): ResponseRecord[] => {
  const { customer } = call.session
  return [before(customer), describe(customer, billOf(call))]
}

const amountOf = ({ amount }: PresentedBill): Sent<PendingBillOffer> => ({
  billerCurrency: RUPEES,
  billerAmount: amountText(amount),
})

/**
 * Each account carries two numbers: value keeps its index, and fromAccountIndex is one more. Index
 * 0 thus gives '0' and '1'.
 */
const payingAccounts = (customer: Customer): Sent<PendingBillOffer> => ({
  currencyList: ONLY_RUPEES,
  fromAccountDetails: ownAccounts(customer).map(({ accountIndex, ...account }) => ({
    ...account,
    fromAccountIndex: String(Number(accountIndex) + 1),
    value: String(accountIndex),
  })),
})

/**
 * Three separate records: the date, the amount and the accounts. billOf refuses a bill that is no
 * longer open before anything is answered.
 */
export const toBillFromList = (call: Call): ResponseRecord[] => {
  const { customer } = call.session
  return [before(customer), amountOf(billOf(call)), payingAccounts(customer)]
}

/**
 * Tells the same as toBillFromList, but without the date and merged into a single record.
 */
export const toBillFromDetails = (call: Call): ResponseRecord[] => [
  { ...amountOf(billOf(call)), ...payingAccounts(call.session.customer) },
]

export function askToPayBill(call: Call): ResponseRecord[] {
  const { session, fields } = call
  const bill = billOf(call)
  const { entered, currency } = readAmount(call)
  // Both amounts are in paise, so they are compared exactly: a bill of 1,240.50 is refused for
  // 1240 as well as for 1241.
  if (currency !== RUPEES || entered !== bill.amount) {
    throw new Refusal(`This bill comes to ${writtenMoney(bill.amount)}. It can only be paid as a whole.`)
  }
  const from = accountOf(session.customer, 'OPR', fields.fromIndex)
  const order = orderFor(session.customer, from, bill, fields.remarks)
  // Refuses a payment that cannot be made before the customer is asked to authorise it.
  transfersOf(call.bank).check(order)
  return askToAuthorise(
    call,
    {
      kind: 'pay presented bill',
      auth: 'Transaction Password',
      matter: matterOf(order),
      carryOut() {
        // Throws if the bill has been paid or rejected, or its biller deleted, since the customer
        // asked. It must stand before pay, so that no money moves for such a bill.
        presentedTo(session.customer).pending(bill.index)
        const { reference } = transfersOf(call.bank).pay(order)
        return `The bill is paid. Your reference number is ${reference}.`
      },
      answer: ebMessage => [{ ebMessage }],
    },
    { remarks: order.remarks },
  )
}

export function askToRejectBill(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const bill = billOf(call)
  const { biller, amount } = bill
  const name = nameOf(biller)
  // Takes auth out of the first record, because this reply carries it in a record of its own
  // behind the bill. The default covers an empty list.
  const [{ auth, ...asking } = {}, rules] = askToAuthorise(
    call,
    {
      kind: 'reject presented bill',
      auth: 'SMS OTP',
      matter: {
        type: 'SR',
        title: `Rejection of a bill from ${name}`,
        rows: { Biller: biller.name, Amount: writtenMoney(amount) },
      },
      // The remarks come from the call that is given to carryOut, not from the outer one. Without
      // them the sentence about what the biller is told is left out.
      carryOut({ fields }) {
        // The state changes only here, so a rejection that is never authorised leaves the bill
        // open.
        presentedTo(customer).pending(bill.index).state = 'rejected'
        return `The bill is rejected.${fields.remarks ? ` ${biller.name} is told: ${fields.remarks}` : ''}`
      },
      answer: ebMessage => [{ ebMessage }],
    },
    before(customer),
  )
  return [{ ...asking, ...rules }, describe(customer, bill), { auth }]
}
