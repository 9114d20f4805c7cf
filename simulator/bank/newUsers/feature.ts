/*
 * Joins the services for people who aren't signed in yet to their steps, and supplies the people
 * and the request to try them with. There are three ways through: an enquiry about a request, a
 * user ID with its password, and a registration with an account and a card. In each, a step
 * continues the journey that an earlier one began.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import { choiceOf } from '../channels/channels'
import { account, newCustomer } from '../customers'
import type { Feature } from '../Feature'
import { boxesOf, cardsOf } from '../identity/cards'
import { findPerson, prospectsOf } from '../identity/people'
import { requestsOf } from '../registration/requests'
import { findRequest, tellStatus } from './enquiry'
import { sendCode, takePassword, takeUserId } from './existingUser'
import { begin, takeCard, takeCode, takePasswords } from './newUser'

/** People who come to the app with an account, a user ID, or an earlier request. */
export const newUsers = {
  adapters: {
    NewUserAccountService: { open: begin },
    NewUserCodeService: { open: takeCode },
    NewUserCardService: { open: takeCard },
    NewUserPasswordsService: { open: takePasswords },

    ExistingUserIdService: { open: takeUserId },
    ExistingUserPasswordService: { open: takePassword },
    ExistingUserOfferService: { open: sendCode },

    EnquiryService: { open: findRequest },
    EnquiryStatusService: { open: tellStatus },
  },

  optionalMembers: ['isDone'],

  // One is a retail customer and the other a corporate one, because the app sends them different
  // ways after the user ID.
  customers: () => [
    newCustomer({
      userId: 'internet',
      password: 'Internet@123',
      id: '100064279',
      name: 'Kavita Shah',
      accounts: [account('savings', '501006427918', '', '36150.00')],
    }),
    newCustomer({
      userId: 'mill',
      password: 'Mill@123',
      id: '200008213',
      name: 'Periyar Rice Mill',
      kind: 'corporate',
      accounts: [account('current', '502008213003', '', '905400.00')],
    }),
  ],
  samples(bank) {
    // Without 'G' among the channels neither is sent to the login. The retail customer goes on to
    // the password, while the corporate one gets an empty answer, as only the branch can help.
    for (const userId of ['internet', 'mill']) choiceOf(bank.customer(userId)).channels = ['I']
    const customer = findPerson(bank, '100080391')!
    requestsOf(bank).push({ requestId: '7000001', customer, details: {} })
  },

  // The order of these calls is the order of the journeys. The first request is read here, so the
  // samples have to be in the bank already.
  stubs({ bank, ask }) {
    const otp = ONE_TIME_PASSWORD
    const [request] = requestsOf(bank)
    const { id, accounts } = request!.customer
    ask('EnquiryService', {
      requestId: request!.requestId,
      customerId: id,
      accountNo: accounts[0]!.number,
    })
    // The proof has to come between the enquiry and its status.
    ask('RegistrationCodeService', { otp })
    ask('EnquiryStatusService')

    const { userId, password } = bank.customer('internet')
    ask('ExistingUserIdService', { userId })
    // This ends the step with the user ID and begins the registration, which the offer after it
    // needs.
    ask('ExistingUserPasswordService', { password })
    ask('ExistingUserOfferService')
    ask('RegistrationCodeService', { otp })

    // The first prospect needs a debit card. The code, the digits and the PIN are sent with the
    // card and again with the passwords.
    const prospect = prospectsOf(bank)[0]!
    const card = cardsOf(prospect).find(({ kind }) => kind === 'DEBIT')!
    ask('NewUserAccountService', { accountId: prospect.id, facility: 'T' })
    ask('NewUserCodeService', { otp })
    const proofs = { otp, ...boxesOf(card), pin: card.pin }
    ask('NewUserCardService', proofs)
    ask('NewUserPasswordsService', {
      ...proofs,
      loginPassword: 'Monsoon@24',
      transactionPassword: 'Harvest@24',
    })
  },
} satisfies Feature
