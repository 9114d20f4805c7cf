import { writeAmount } from '../../src/utils/format/amounts'
import { writePaise } from '../../src/utils/format/paise'
import { ask } from './ask'
import { element } from './sheet'
import { texts, withValue, type Texts } from './texts'

/** A bill as the bill-payment component hands it to the app, which gives it back with the result. */
export interface ChosenBill {
  /** In paise. */
  paidAmount: number
  /** The component's own number of this payment. */
  transactionNumber: string
  billerName: string
  /** By which the biller knows the customer. */
  customerNumber: string
  /** None when the customer pays the same once more, without being asked. */
  billNumber: string
}

type Payable = Omit<ChosenBill, 'transactionNumber' | 'billNumber'>

const payable = (billerName: string, customerNumber: string, paidAmount: number): Payable => ({
  billerName,
  customerNumber,
  paidAmount,
})

const DUE = [
  payable('Palakkad Public Library', 'PPL-2207', 1999),
  payable('Malabar Fibre Internet', '4915526030', 64900),
  payable('Town Council, property tax', 'TC/18/0442', 245000),
]
const PAID_BEFORE = [payable('Malabar Fibre Internet', '4915526030', 64900)]
const MOST_REPEATED = 10

/** What the customer with this mobile number has paid here, the latest first. */
const placeOf = (mobile: string) => `simulated phone: bills of ${mobile}`
const paidBy = (mobile: string) => JSON.parse(localStorage.getItem(placeOf(mobile)) ?? '[]') as ChosenBill[]

function amountOf({ paidAmount }: Payable): HTMLElement {
  const amount = writeAmount(writePaise(BigInt(paidAmount)), { lgSize: 3, gSize: 2 })
  return element('bdi', { dir: 'ltr', className: 'amount' }, `INR ${amount}`)
}

function row(bill: Payable, onclick: () => void): HTMLElement {
  return element(
    'button',
    { className: 'contact', onclick },
    element('span', { className: 'initial', ariaHidden: 'true' }, bill.billerName[0]!),
    element(
      'span',
      {},
      element('bdi', {}, bill.billerName),
      element('small', {}, element('bdi', { dir: 'ltr' }, bill.customerNumber)),
    ),
    amountOf(bill),
  )
}

async function choose(title: string, bills: (Payable & { billNumber: string })[]): Promise<object> {
  const chosen = await ask<ChosenBill>(title, ({ answer }) => ({
    content: bills.length
      ? bills.map(bill => row(bill, () => answer({ ...bill, transactionNumber: `T${Date.now()}` })))
      : [texts().noBills],
  }))
  return chosen ?? {}
}

/** The phone's bill-payment component. It is told of the customer and of the last payment, by position. */
export const bills = {
  bbpsBillPay(mobile: string, name: string): Promise<object> {
    const month = new Date().toISOString().slice(0, 7)
    const paid = paidBy(mobile).map(({ billNumber }) => billNumber)
    const due = DUE.map(bill => ({ ...bill, billNumber: `${bill.customerNumber}/${mobile}/${month}` }))
    return choose(
      withValue(texts().billsOf, name),
      due.filter(({ billNumber }) => !paid.includes(billNumber)),
    )
  },

  bbpsTranHistory(mobile: string): Promise<object> {
    const past = [...paidBy(mobile), ...PAID_BEFORE].slice(0, MOST_REPEATED)
    return choose(
      texts().payAgain,
      past.map(bill => ({ ...bill, billNumber: '' })),
    )
  },

  async PaymentStatus(
    ...[mobile, , bill, reference, status, account]: [string, string, ChosenBill, string, string, string]
  ): Promise<object> {
    localStorage.setItem(placeOf(mobile), JSON.stringify([bill, ...paidBy(mobile)]))
    const line = (label: keyof Texts, value: string) =>
      element('p', {}, `${texts()[label]} `, element('bdi', { dir: 'ltr' }, value))
    await ask(status === 'SUCCESS' ? texts().billPaid : texts().billWaits, () => ({
      content: [
        element('p', {}, element('bdi', {}, bill.billerName)),
        element('p', {}, amountOf(bill)),
        line('fromAccount', account),
        line('reference', reference),
      ],
      leave: 'close',
    }))
    return {}
  },
}
