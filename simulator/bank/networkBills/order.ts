import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { BillOffer, PaymentResult } from '../../../src/viewModels/mobileRecharge/billReplies'
import type { Beneficiary, TransferOffer } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import {
  billFor,
  checkUnpaid,
  networkPaymentsOf,
  orderFor,
  paidText,
  readBillAmount,
} from '../billNetwork/bills'
import { NETWORK_BILLERS, networkBillerOf, readCodes, type NetworkBiller } from '../billNetwork/directory'
import { OWN_BANK } from '../branches'
import type { Customer } from '../customers'
import { inWords } from '../certificates/words'
import { readSentDay, readWrittenDay, today } from '../dates'
import { accountOf, ownAccounts } from '../ledger'
import { barredMoney, type Paise } from '../money'
import type { Sent } from '../sparse'
import { startText } from '../transfers/orders'
import { matterOf, transfersOf, type Schedule } from '../transfers/transfers'

const REMARKS: Record<string, string> = {
  R01: 'This month’s bill',
  R02: 'An older bill',
  R03: 'In advance',
  R04: 'Others',
}
/** The code behind which the customer's own words stand. */
const OTHERS = 'R04'
const PURPOSES = { HOME: 'Home', FARM: 'Farm', SHOP: 'Shop or office', FAMILY: 'Family' }

/** What the customer can say about a payment, each list in a record of its own. */
export const codeLists = [
  { cocdList: Object.entries(REMARKS).map(([Value, Content]) => ({ Content, Value })) },
  { cocdList: Object.entries(PURPOSES).map(([Content, Value]) => ({ Content, Value })) },
]

/** The account at this bank from which a biller takes what it is paid. */
const settlementOf = (biller: NetworkBiller): Sent<Beneficiary> => ({
  beneficiaryIndex: biller.id,
  beneficiaryNickName: biller.name,
  beneficiaryAccountNumber: `5090${String(NETWORK_BILLERS.findIndex(({ id }) => id === biller.id) + 1).padStart(8, '0')}`,
  BankIdentifier: OWN_BANK.bankValue,
  networkID: 'WIB',
})

/** Where a customer can pay from, and into which account of a biller. */
export const offerTo = (customer: Customer, biller: NetworkBiller): Sent<TransferOffer> => ({
  fromAccountsList: ownAccounts(customer),
  beneficiaryList: [settlementOf(biller)],
})

export const offerAccounts = ({ session: { customer }, fields }: Call): Sent<TransferOffer>[] => [
  offerTo(customer, networkBillerOf(fields.billerNumber)),
]

export const describeOffer = ({ name }: NetworkBiller, amount: Paise): Sent<BillOffer> => ({
  DESTINATION_NICK: name,
  CP_BANK_NAME: OWN_BANK.bankName,
  BILLER_NAME: name,
  ENTRY_AMT: barredMoney(amount),
  AMT_IN_WORDS: `Rupees ${inWords(amount)} only`,
})

/** The bill that is open, and how much of it is to be paid. */
function readBill({ bank, fields }: Call) {
  const biller = networkBillerOf(fields.billerNumber)
  const bill = billFor(bank, biller, readCodes(biller, fields))
  checkUnpaid(bill)
  return { bill, amount: readBillAmount(bill, fields.amount) }
}

/** The bank has understood whose bill is to be paid, and how much of it. */
export function beginPayment(call: Call): ResponseRecord[] {
  const { bill, amount } = readBill(call)
  return [describeOffer(bill.biller, amount), ...codeLists]
}

/** Nothing for today. */
function readDate(text = ''): Schedule | undefined {
  const first = text.includes('/') ? readWrittenDay(text) : readSentDay(text)
  if (first < today()) throw new Refusal('The date must not be in the past.')
  if (first <= today()) return undefined
  return { first, frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule: 'NEXT' }
}

/** What stands behind the payment on the statement. */
function readNote({ standardRemarks = '', remarks = '', purpose = '' }: Call['fields']): string {
  if (purpose && !Object.values(PURPOSES).includes(purpose)) {
    throw new Refusal('Please choose again what the payment is for.')
  }
  const remark = standardRemarks === OTHERS ? remarks : REMARKS[standardRemarks]
  return [remark, purpose].filter(Boolean).join(', ')
}

/** The adapter that checks the payment of a bill, and holds it until it is authorised. */
export const asksToPay = (isCodeLater: boolean) => (call: Call) => {
  const { bank, session, fields } = call
  const { customer } = session
  const from = accountOf(customer, 'OPR', fields.fromIndex)
  const { bill, amount } = readBill(call)
  if (fields.toIndex && fields.toIndex !== bill.biller.id)
    throw new Refusal('Please choose again whom to pay.')
  const schedule = readDate(fields.txnDate)
  const order = orderFor(bill, { payer: customer, from, amount, remarks: readNote(fields) })
  if (!schedule) transfersOf(bank).check(order)

  let txnRefId = ''
  const request: Request = {
    kind: 'networkBill',
    auth: 'SMS OTP',
    isCodeLater,
    namesCode: isCodeLater,
    matter: matterOf(order, schedule),
    carryOut() {
      if (schedule) {
        txnRefId = transfersOf(bank).schedule(order, schedule).reference
        return `The payment is scheduled ${startText(customer, schedule)}.`
      }
      transfersOf(bank).pay(order)
      txnRefId = networkPaymentsOf(customer).at(-1)!.requestId
      return bill.number ? paidText(bill, amount) : `The bill is paid. Your reference number is ${txnRefId}.`
    },
    stands: () => transfersOf(bank).holds(schedule),
    answer: (successMessage, isDone): Sent<PaymentResult>[] => [
      {
        successMessage,
        status: isDone ? 'SUCCESS' : 'PENDING',
        ...(txnRefId && bill.number && { txnRefId, invoiceNo: bill.number }),
      },
    ],
  }
  return askToAuthorise(call, request)
}
