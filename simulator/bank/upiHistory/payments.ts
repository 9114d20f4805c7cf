/*
 * Lists a customer's UPI payments and finds a single one by its id. Each entry is written from the
 * viewpoint of the customer who asks, so the same payment reads as sent for one side and received
 * for the other. The lookup also serves the filing of complaints, which therefore has the same
 * access rule.
 */
import type { UpiTransactionList, UpiTransactionState } from '../../../src/viewModels/payee/upi/replies'
import { Refusal, type Call } from '../adapter'
import type { Customer } from '../customers'
import { momentText, readSentPeriod } from '../dates'
import { accountName, masked } from '../ledger'
import { moneyText } from '../money'
import type { Sent } from '../sparse'
import { paymentsWith, usableUpi, type Party, type UpiPayment } from '../upi/upi'

/** Nobody learns the whole number of somebody else's account. */
const accountSeenBy = (customer: Customer, { holder, account, accountNumber }: Party): string =>
  holder === customer && account ? accountName(account) : masked(accountNumber)

/**
 * The payer is tested first, so a payment that this customer made is worded as sent whoever
 * received it.
 */
function typeFor(customer: Customer, { payer, isAskedFor }: UpiPayment): string {
  if (payer.holder === customer) return isAskedFor ? 'Sent on request' : 'Money sent'
  return isAskedFor ? 'Received on request' : 'Money received'
}

/**
 * The other party is the side that isn't the customer, while payer and payee keep their places.
 * The index is the position in the list as returned, latest first.
 */
const entryFor = (customer: Customer, payment: UpiPayment, at: number) => ({
  vpaTxnIndex: String(at),
  otherParty: (payment.payer.holder === customer ? payment.payee : payment.payer).name,
  txnId: payment.id,
  txnRefId: payment.reference,
  txnType: typeFor(customer, payment),
  payeeVirAddr: payment.payee.address,
  payeeAccountNo: accountSeenBy(customer, payment.payee),
  status: payment.status,
  dateTime: momentText(customer, payment.at),
  amount: moneyText(payment.amount),
  payerVirAddr: payment.payer.address,
  payerAccountNo: accountSeenBy(customer, payment.payer),
})

/** The payments of a period, the latest first. */
export function listPayments({ bank, session: { customer }, fields }: Call): Sent<UpiTransactionList>[] {
  usableUpi(customer)
  const { includes } = readSentPeriod(fields)
  const found = paymentsWith(bank, customer).filter(({ at }) => includes(at))
  return [
    {
      vpaTxnList: found.reverse().map((payment, at) => entryFor(customer, payment, at)),
    },
  ]
}

/** The payment that a request names. */
export function readPayment({ bank, session: { customer }, fields }: Call): UpiPayment {
  usableUpi(customer)
  // Searching just the customer's own payments means that the id of a stranger's payment gives the
  // same refusal as one that doesn't exist.
  const payment = paymentsWith(bank, customer).find(({ id }) => id === fields.txnId)
  if (!payment) throw new Refusal('This payment was not found.')
  return payment
}

export function tellState(call: Call): Sent<UpiTransactionState>[] {
  const { id, status } = readPayment(call)
  return [{ txnId: id, status }]
}
