import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import { STEPUP } from '@/processors/engine/EngineState'
import { read } from '@/utils/connection/blanks'
import { cleanMarkup } from '@/utils/documents/cleanMarkup'
import type { StepupAuthenticateProcessor } from './StepupAuthenticateProcessor'
import type { StepupAuthentication } from './StepupAuthentication'

/** A plug-in of the step-up framework: it shares the processor's operations and its map of pages. */
export interface StepupAuthenticator extends Pick<
  StepupAuthenticateProcessor,
  'processRequest' | 'template'
> {
  /** Registers the pages of its action codes and makes their input models afresh. */
  init(): void
}

type AuthenticatorName = Extract<keyof Services, `${string}StepupAuthenticator`>

interface Authenticator {
  /** Action code → page. */
  pages: Record<string, string>
  models?(root: Pick<RootScope, 'stepupAuthentication'>): Partial<StepupAuthentication>
}

const authenticators: Record<AuthenticatorName, Authenticator> = {
  PasswordChallengeStepupAuthenticator: {
    pages: { PASSWORD_CHALLENGE: 'StepupAuthenticatePasswordChallengePage' },
    models: () => ({ PASSWORD_CHALLENGE: { strPasswordChallenge: '', strUserId: undefined } }),
  },
  RSATokenStepupAuthenticator: {
    pages: { RSA_SECURE_ID: 'StepupAuthenticateRSATokenPage' },
  },
  SMSOTPStepupAuthenticator: {
    pages: { SMS_OTP: 'StepupAuthenticateOTPPage' },
    models: () => ({ SMS_OTP: { smsOTP: '' } }),
  },
  SecurityQuestionsStepupAuthenticator: {
    pages: { SECURITY_QUESTIONS: 'StepupAuthenticateQuestionPage' },
    models: () => ({ SECURITY_QUESTIONS: { answer: '' } }),
  },
  SetSecurityQuestionsStepupAuthenticator: {
    pages: {
      SET_SECURITY_QUESTIONS: 'StepupAuthenticateSetQuestionPage',
      SET_SECURITY_QUESTIONS_SUCCESS: 'StepupAuthenticateSuccessPage',
    },
    models: () => ({ SET_SECURITY_QUESTIONS: { selectedQuestions: [] } }),
  },
  TermsConditionsStepupAuthenticator: {
    pages: { TERMS_AND_CONDITIONS: 'StepupAuthenticateTermsAndConditionsPage' },
    models: root => ({
      TERMS_AND_CONDITIONS: {
        setTermsConditionsHTMLContent: () => showTerms(root.stepupAuthentication),
      },
    }),
  },
}

const termsChallenge = { actionDetails: [{ params: { TermsAndConditionsContent: '' } }] }

/** Puts the bank's terms into their page. Fails when the customer gets nothing to read. */
async function showTerms({ response }: StepupAuthentication): Promise<void> {
  const [details] = read(termsChallenge, response).actionDetails
  const terms = await cleanMarkup(details?.params.TermsAndConditionsContent ?? '')
  if (!terms.textContent.trim()) throw new Error('The terms have no text')
  document.getElementById('termsConditions')?.replaceChildren(terms)
}

/** The authenticators by their service names. */
export function stepupAuthenticators(
  root: Pick<RootScope, 'stepupAuthentication'>,
  services: Pick<Services, 'StepupAuthenticateProcessor'>,
): Record<AuthenticatorName, StepupAuthenticator> {
  const { StepupAuthenticateProcessor: processor } = services
  const make = ({ pages, models }: Authenticator): StepupAuthenticator =>
    Object.assign(Object.create(processor) as StepupAuthenticateProcessor, {
      init(): void {
        Object.assign(root.stepupAuthentication, models?.(root))
        for (const [code, pageName] of Object.entries(pages)) {
          processor.template[code] = { successPage: { subFeature: STEPUP, pageName } }
        }
      },
    })
  return Object.fromEntries(
    Object.entries(authenticators).map(([name, authenticator]) => [name, make(authenticator)]),
  ) as Record<AuthenticatorName, StepupAuthenticator>
}
