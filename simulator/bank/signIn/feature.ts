/*
 * Connects the services for signing in, proving who one is, switching profiles and signing out to
 * their handlers. Each kind of further proof has a service of its own, made by one shared function
 * from the name of that kind. These names match the stepUp values of the sample customers, which
 * is how each of them comes to need a particular service.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import { sendNewCode } from '../authorisation'
import type { Feature } from '../Feature'
import { TOKEN_CODE } from '../proofs'
import { customerInfo } from './customerInfo'
import { customers } from './customers'
import { linkedProfilesOf, switchProfile } from './profiles'
import { signIn as authenticate } from './signIn'
import { signOut } from './signOut'
import { answers, sendCode } from './stepUp'

export const signIn = {
  adapters: {
    AuthenticationService: { open: authenticate },
    RefreshAccountDetailsService: ({ session }) => [customerInfo(session)],
    SwitchAccountDetailsService: switchProfile,
    SwitchLinkedAccountDetailsService: switchProfile,
    LogoutService: { open: signOut },

    SMSOTPStepupAuthenticatorService: answers('SMS_OTP'),
    SecurityQuestionsStepupAuthenticatorService: answers('SECURITY_QUESTIONS'),
    SetSecurityQuestionsStepupAuthenticatorService: answers('SET_SECURITY_QUESTIONS'),
    RSATokenStepupAuthenticatorService: answers('RSA_SECURE_ID'),
    PasswordChallengeStepupAuthenticatorService: answers('PASSWORD_CHALLENGE'),
    TermsConditionsStepupAuthenticatorService: answers('TERMS_AND_CONDITIONS'),
    CodeToConfirmService: sendCode,
    RegenerateSMSOTP: { open: sendNewCode },
  },
  optionalMembers: ['Separator', 'Symbol', 'subAccountTypeDesc'],
  customers,

  // The link is added here and not with the customers, because it joins two that must both exist
  // in the bank.
  samples(bank) {
    linkedProfilesOf(bank.customer('linked')).push(bank.customer('company'))
  },

  // The company is linked before the switch that asks for it. After that, each proof is sent right
  // after signing in as the customer whose stepUp calls for it, so the pairs have to stay
  // together.
  stubs({ bank, customer, ask, signIn }) {
    linkedProfilesOf(customer).push(bank.customer('company'))
    signIn('retail')
    ask('SwitchLinkedAccountDetailsService', { relationshipId: 'company' })

    // Pairs of a number and an answer, split by a bar. The same text serves to answer the
    // questions and, for the newcomer, to set them.
    const answers = '100,Rex|103,Park'
    signIn('terms')
    ask('TermsConditionsStepupAuthenticatorService', { acceptTerms: 'Y' })
    signIn('stepup')
    ask('SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD })
    signIn('questions')
    ask('SecurityQuestionsStepupAuthenticatorService', { answers })
    signIn('token')
    ask('RSATokenStepupAuthenticatorService', { tokenCode: TOKEN_CODE })
    signIn('again')
    ask('PasswordChallengeStepupAuthenticatorService', { userId: 'again', password: 'Again@123' })
    signIn('newcomer')
    ask('SetSecurityQuestionsStepupAuthenticatorService', { answers })
    ask('LogoutService')
  },
} satisfies Feature
