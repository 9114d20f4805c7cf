/*
 * Wires the requests of a registration to the functions that answer them. The identity request
 * finds the customer and starts the journey in the session, and the code and card requests add
 * proofs to it. Once the proofs suffice, afterProof answers with the channels to choose from. The
 * requests for accounts, passwords and activation refuse until then, so the order of calls
 * matters, while the branch request needs the form alone.
 */
import { Refusal, type Adapter } from '../adapter'
import { channelsOf } from '../channels/channels'
import type { Feature } from '../Feature'
import type { Card } from '../identity/cards'
import { offerLicence, WAY_IN } from '../identity/devices'
import { proveCard, proveCode, WHOLE_CARD } from '../identity/journeys'
import { perBank } from '../state'
import {
  afterProof,
  askForProof,
  beginRegistration,
  chooseAccounts,
  completeRegistration,
  continueProving,
  identify,
} from './registrations'
import { askBranch } from './requests'
import { stubs } from './stubs'

/** "Online" or "Offline" where the bank registers in one way only. */
export const enrolmentOf = perBank(() => ({ enrolmentMode: '' }))

const TITLES = ['MR.', 'MRS.', 'MS.', 'DR.', 'PROF.']
const GENDERS = { M: 'Male', F: 'Female' }

/**
 * Code and card requests go the same way: find the journey, prove, answer. A failed proof throws
 * in proveCard, so afterProof is not reached.
 */
const takesCard = (kind: Card['kind']): Adapter => ({
  open(call) {
    const journey = continueProving(call)
    proveCard(call, journey, kind, ...WHOLE_CARD[kind])
    return afterProof(journey)
  },
})

/** Registering for a sign-in, online or at the branch. */
export const registration = {
  adapters: {
    RegistrationModeService: { open: ({ bank }) => [enrolmentOf(bank)] },
    RegistrationFormService: {
      open: () => [
        {
          salutation: TITLES.map(title => ({ content: title, value: title })),
          Gender: Object.entries(GENDERS).map(([value, content]) => ({ content, value })),
        },
      ],
    },
    RegistrationRequestService: { open: askBranch },

    RegistrationIdentityService: {
      open(call) {
        const customer = identify(call)
        // Asked before the user ID, because somebody with both would otherwise be told to go back
        // and get in another way.
        if (channelsOf(customer).includes('G')) {
          throw new Refusal('You are registered already. Please log in with your user ID.')
        }
        if (customer.userId) {
          throw new Refusal(`You have a user ID already. Please go back, and ${WAY_IN}.`)
        }
        // The journey must be in the session before the page asks for a proof, as continueProving
        // looks for it there.
        beginRegistration(call, customer)
        return [askForProof(customer)]
      },
    },
    RegistrationCodeService: {
      open(call) {
        const journey = continueProving(call)
        proveCode(call, journey, call.fields.otp)
        return afterProof(journey)
      },
    },
    RegistrationDebitCardService: takesCard('DEBIT'),
    RegistrationCreditCardService: takesCard('CREDIT'),

    RegistrationAccountsService: { open: chooseAccounts },
    RegistrationPasswordService: {
      open(call) {
        // A repeated request gets the same user ID, since completeRegistration returns early once
        // it is done.
        const { userId } = completeRegistration(call)
        return [{ userId, message: `You are registered. Your user ID is ${userId}.` }]
      },
    },
    RegistrationActivationService: { open: call => [offerLicence(call, completeRegistration(call))] },
  },

  optionalMembers: ['custId'],

  stubs,
} satisfies Feature
