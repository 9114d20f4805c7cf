import { writeAmount } from '../../../src/utils/format/amounts'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import { detailsOf } from '../identity/people'
import { amountText, type Paise } from '../money'

/** "25,00,000.00", with its sign. */
export const grouped = (amount: Paise): string =>
  `${amount < 0n ? '-' : ''}${writeAmount(amountText(amount).replace('-', ''), { lgSize: 3, gSize: 2 })}`

/** "INR|25,00,000.00" */
export const withCurrency = (amount: Paise): string => `INR|${grouped(amount)}`

/** To whom a certificate is sent, and by whom. */
export function addressed(customer: Customer) {
  const { address, city, state, postalCode } = detailsOf(customer)
  return {
    solDesc: 'Palakkad Main',
    sysdate: dateText(customer),
    accHolderName: customer.name,
    addressLine1: address,
    addressLine2: `${city}, ${state}`,
    pinCode: postalCode,
  }
}
