/*
 * Connects the services of the APY pension to the functions that answer them. A customer goes from
 * the form to the contribution, then to the confirmation and the submission, while catchUp
 * collects the contributions that have fallen due.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { collectContributions } from './contributions'
import { APY, askToJoin, offerForm, tellContribution } from './pension'

export const pension = {
  adapters: {
    PensionFormService: offerForm,
    PensionContributionService: tellContribution,
    PensionContinueService: askToJoin,
    PensionSubmitService: authorises(APY.name),
  },
  optionalMembers: ['accountNickName', 'accountBalance'],
  catchUp: collectContributions,

  stubs({ customer, ask }) {
    ask('PensionFormService', { reqTypeForRelation: 'JRL' })
    ask('PensionContributionService', {
      accountNumber: customer.accounts[0]!.number,
      title: 'Smt',
      maritalStatus: 'N',
      aadhaar: '234567890123',
      hasOtherScheme: 'N',
      pension: '3000',
      place: 'Palakkad',
      paysIncomeTax: 'N',
      nomineeName: 'Arun Pillai',
      nomineeRelation: 'Brother',
      nomineeMinor: 'N',
      frequency: 'M',
    })
    // Needs no fields, because askToJoin takes the form that the request before it left in the
    // session.
    ask('PensionContinueService')
  },
} satisfies Feature
