/*
 * Plays a whole registration for each prospect of the bank, with forms and cards that match what
 * is on file. It asks in the order that the journey demands: form, proofs, accounts, and then
 * passwords or activation.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import type { Customer } from '../customers'
import type { Visit } from '../Feature'
import { boxesOf, cardsOf } from '../identity/cards'
import { detailsOf, prospectsOf } from '../identity/people'
import { termsOf } from './registrations'

/** The form, as this customer would fill it in. */
export function formOf(customer: Customer) {
  const [firstName, lastName] = customer.name.split(' ')
  const { birthday, mobile } = detailsOf(customer)
  // The same order of year, month and day in which identify joins them again.
  const [dobYear, dobMonth, dobDay] = birthday.split('-')
  return { customerId: customer.id, firstName, lastName, dobYear, dobMonth, dobDay, mobile }
}

const PASSWORDS = { loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24' }

export function stubs({ bank, ask }: Visit): void {
  // A copy, so that the loop meets everybody even if a registration changes the list meanwhile.
  for (const prospect of [...prospectsOf(bank)]) {
    ask('RegistrationRequestService', formOf(prospect))
    ask('RegistrationIdentityService', formOf(prospect))
    // Read before the last request: once there is a user ID, termsOf answers LGOTP for anyone.
    const { authMode, needsTransactionPassword } = termsOf(prospect)
    if (authMode.includes('OTP')) ask('RegistrationCodeService', { otp: ONE_TIME_PASSWORD })
    let proofs = { otp: ONE_TIME_PASSWORD }
    for (const card of cardsOf(prospect)) {
      const fields = { ...card, ...boxesOf(card) }
      // Only the card that the terms name goes into the last request. For LGOTP_LGCC that is the
      // credit card, beside the code.
      if (authMode.endsWith(card.kind === 'DEBIT' ? 'DC' : 'CC')) proofs = { ...proofs, ...fields }
      if (card.kind === 'DEBIT' && authMode.includes('DC')) ask('RegistrationDebitCardService', fields)
      if (card.kind === 'CREDIT' && authMode.includes('CC')) ask('RegistrationCreditCardService', fields)
    }
    // No accounts are named, so none is left out.
    ask('RegistrationAccountsService')
    const last = needsTransactionPassword ? 'RegistrationActivationService' : 'RegistrationPasswordService'
    ask(last, { ...PASSWORDS, ...proofs })
  }
}
