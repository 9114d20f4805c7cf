/*
 * Ties the services of two insurance schemes to the same three steps: open the form, ask to
 * insure, authorise. Each step is made for its scheme, and the scheme's name is also the kind of
 * request that its Submit service authorises. Renewals don't come from a request but from the
 * catch-up.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { asksToInsure, PMJJBY, PMSBY, renewCover } from './insurance'
import { offersForm } from './schemes'

export const insurance = {
  adapters: {
    PMJJBYInitService: offersForm(PMJJBY),
    PMJJBYContinueService: asksToInsure(PMJJBY),
    PMJJBYSubmitService: authorises(PMJJBY.name),

    PMSBYInitService: offersForm(PMSBY),
    PMSBYContinueService: asksToInsure(PMSBY),
    PMSBYSubmitService: authorises(PMSBY.name),
  },
  optionalMembers: ['accountNickName', 'accountBalance', 'premium'],
  catchUp: renewCover,

  stubs({ customer, ask }) {
    // Shared by both schemes except for the nominee's relation, whose codes differ: SI for one, 04
    // for the other.
    const enrolment = {
      accountNumber: customer.accounts[0]!.number,
      email: 'meera@example.com',
      fatherSpouseName: 'Ravi Pillai',
      nomineeName: 'Asha Pillai',
      nomineeBirthday: '14-08-1992',
      nomineeAddress: '14 Temple Road',
      nomineeCity: 'Palakkad',
      nomineeState: 'Kerala',
      nomineePin: '678001',
    }
    ask('PMJJBYInitService', { reqTypeForRelation: 'JRL' })
    ask('PMJJBYContinueService', { ...enrolment, nomineeRelation: 'SI' })
    ask('PMSBYInitService', { reqTypeForRelation: 'RLN' })
    ask('PMSBYContinueService', { ...enrolment, nomineeRelation: '04' })
  },
} satisfies Feature
