import type { Bank } from '../Bank'
import { billDestination } from '../billers/billers'
import type { Account, Customer } from '../customers'
import { today } from '../dates'
import { transfersOf, type Order } from '../transfers/transfers'
import { payOff, presentedTo, type PresentedBill } from './presented'

/** Pays this bill, and none of the same amount. */
export const orderFor = (payer: Customer, from: Account, bill: PresentedBill, remarks = ''): Order => ({
  payer,
  from,
  to: { ...billDestination(bill.biller), providerId: undefined },
  amount: bill.amount,
  remarks,
  bill: {
    // A part of it may have been paid in another way since.
    obstacleTo: amount =>
      bill.state === 'pending' && bill.amount === amount
        ? undefined
        : 'This bill has changed. Please open it again.',
    onPaid: ({ amount }) => payOff(bill, amount),
  },
})

/** Pays on its due day, once, whatever its customer wants paid without being asked. */
export function payPresentedBills(bank: Bank): void {
  for (const customer of bank.customers) {
    for (const bill of presentedTo(customer).open) {
      const { biller, amount, due } = bill
      const { autoPay } = biller
      const isWanted = autoPay && autoPay.start <= due
      if (!isWanted || bill.isTried || due > today() || amount > (autoPay.limit ?? amount)) continue
      bill.isTried = true
      transfersOf(bank).attempt(orderFor(customer, autoPay.account, bill), due)
    }
  }
}
