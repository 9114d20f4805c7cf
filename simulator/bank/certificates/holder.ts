import type { Customer } from '../customers'
import { dateText } from '../dates'
import { detailsOf } from '../identity/people'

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
