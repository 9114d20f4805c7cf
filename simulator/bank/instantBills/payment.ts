/*
 * Offers billers, fetches a bill and holds its payment until it is authorised. The order starts at
 * the full amount of the bill; when the confirmation arrives, the bill it names is compared with
 * the fetched one and the order takes the confirmed amount. What approvers see and what is paid
 * both come from that one order, so they can't differ.
 */
import dayjs from 'dayjs'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { sentDate } from '../../../src/utils/format/dates'
import type { InstantBill } from '../../../src/viewModels/mobileRecharge/InstantBills'
import type { InstantBiller, RechargeOffer } from '../../../src/viewModels/mobileRecharge/RechargeForm'
import { Refusal, type Call, type Fields } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import {
  billFor,
  checkUnpaid,
  orderFor,
  paidText,
  readBillAmount,
  type NetworkBill,
} from '../billNetwork/bills'
import { NETWORK_BILLERS, networkBillerOf, readCodes, type NetworkBiller } from '../billNetwork/directory'
import { accountOf, ownAccounts } from '../ledger'
import { amountText, barredMoney } from '../money'
import type { Sent } from '../sparse'
import { matterOf, transfersOf } from '../transfers/transfers'

/** The categories whose bills are paid in this way, with the names that they have here. */
const CATEGORIES: Partial<Record<NetworkBiller['category'], string>> = {
  ELEC: 'Electricity',
  GAS: 'Gas',
  PHONE: 'Landline',
  INSURANCE: 'Insurance',
}

/**
 * A biller with two labels gets the event onclickinstapay2 and the members field1, error1, field2
 * and error2.
 */
const describeBiller = ({ id, name, category, labels }: NetworkBiller): Sent<InstantBiller> => ({
  billerId: id,
  billerName: name,
  cate: CATEGORIES[category],
  event: `onclickinstapay${labels.length}`,
  ...Object.fromEntries(
    labels.flatMap((label, at) => [
      [`field${at + 1}`, label.name],
      [`error${at + 1}`, `Up to ${label.size} ${label.type === 'numeric' ? 'digits' : 'letters and digits'}`],
    ]),
  ),
})

/**
 * The filter keeps to categories named above, so each biller offered has a name for its category.
 */
export const offerBillers = ({ session: { customer } }: Call): Sent<RechargeOffer>[] => [
  {
    fromAccountsList: ownAccounts(customer),
    cateList: Object.values(CATEGORIES).map(cate => ({ cate })),
    instaPay: NETWORK_BILLERS.filter(({ category }) => category in CATEGORIES).map(describeBiller),
  },
]

/** What the confirmation sends back: the bill that was read there is the one that is paid. */
const shownOf = ({ biller, codes, date, due }: NetworkBill) => ({
  billDate: dayjs(date).format('YYYYMMDD'),
  billDueDate: dayjs(due).format('YYYYMMDD'),
  authList: codes.join('|'),
  payWithoutBill: biller.asks === 'MANDATORY' ? 'N' : 'Y',
  partialPay: biller.isAdhoc ? 'Y' : 'N',
})

function checkShown(bill: NetworkBill, fields: Fields): void {
  // A field that is missing or empty counts as unchanged. An authList of 1150048817302 for the
  // bill of 1150048817301 is refused.
  const isOther = ([name, value]: [string, string]) => (fields[name] || value) !== value
  if (Object.entries(shownOf(bill)).some(isOther)) {
    throw new Refusal('This is another bill than the one that you have seen. Please go back and start again.')
  }
}

/** Fetches the bill. How much of it is paid may still be changed at its confirmation. */
export function askToPay(call: Call): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const biller = networkBillerOf(fields.billerId)
  const bill = billFor(bank, biller, readCodes(biller, fields))
  const { amount } = bill
  // Comes before the order is made, so a bill that is paid already is refused whatever account is
  // chosen.
  checkUnpaid(bill)
  const from = accountOf(customer, 'OPR', fields.fromIndex)
  // Replaced at the confirmation. The members of the request below read it when they are called,
  // and so see the new one.
  let order = orderFor(bill, { payer: customer, from, amount, remarks: '' })
  // A bill paid as a whole has its final amount now and can be checked at once. For one that may
  // be paid in part the amount is still open, and the check waits for the confirmation.
  if (!biller.isAdhoc) transfersOf(bank).check(order)

  const request: Request = {
    kind: 'instantBill',
    auth: 'SMS OTP',
    // A getter, because a plain member would keep the amount from before the confirmation. After
    // 100.5 is confirmed, approvers see 10,050 paise.
    get matter() {
      return matterOf(order)
    },
    takeChanges({ fields: confirmed }) {
      checkShown(bill, confirmed)
      // Without an amount the whole bill is meant. An empty one is not replaced: it goes to
      // readBillAmount as it is.
      order = { ...order, amount: readBillAmount(bill, confirmed.amount ?? amountText(amount)) }
      transfersOf(bank).check(order)
    },
    carryOut() {
      const { reference } = transfersOf(bank).pay(order)
      return `${paidText(bill, order.amount)} Your reference number is ${reference}.`
    },
    answer: adhocTransferResponse => [{ adhocTransferResponse }],
  }
  // Made by the same function as the comparison at the confirmation, so the codes and the two
  // flags that go out are those expected back.
  const shown = shownOf(bill)
  const details: Sent<InstantBill> = {
    resp_bill_num: bill.number,
    bill_amount: barredMoney(amount),
    bill_date: sentDate(bill.date),
    bill_due_date: sentDate(bill.due),
    resp_auth_list: shown.authList,
    pay_wo_bills: shown.payWithoutBill,
    is_partial_pay: shown.partialPay,
  }
  return askToAuthorise(call, request, {
    ...details,
    serviceProvider: biller.name,
    debitAccount: from.number,
  })
}
