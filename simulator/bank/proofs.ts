import type { ChallengeParams, SecurityQuestion } from '../../src/viewModels/StepupAuthenticate'
import { ONE_TIME_PASSWORD } from '../activations'
import type { Customer } from './customers'
import type { Sent } from './sparse'

export const TOKEN_CODE = '246810'
/** Every customer's, until they change it. */
export const TRANSACTION_PASSWORD = 'Txn@1234'

/** How often a proof may be wrong. */
export const TRIES = 3

export const QUESTIONS: SecurityQuestion[] = [
  { questionId: '100', questionDescription: 'What was the name of your first pet?' },
  { questionId: '101', questionDescription: 'In which village was your mother born?' },
  { questionId: '102', questionDescription: 'What was the name of your first teacher at school?' },
  { questionId: '103', questionDescription: 'In which street did you grow up?' },
]

/** A customer's answers, by the ids of the questions. Everybody has given these, until they are set anew. */
const answersOf = (customer: Customer): Record<string, string> =>
  customer.securityAnswers ?? { 100: 'Rex', 103: 'Park' }

/** Reads "100,Rex|103,Park". An answer may hold commas of its own. */
export function answersIn(text: string): Partial<Record<string, string>> {
  return Object.fromEntries(
    Array.from(text.matchAll(/(?:^|\|)(\d+),([^|]*)/g), ([, id, answer]) => [id, answer]),
  )
}

/** Something by which customers show who they are: in a challenge, or on a transaction's own page. */
export interface Proof {
  /** What the bank calls it when it is wrong. */
  name: string
  /** What the app is told about it. */
  params(customer: Customer): Sent<ChallengeParams>
  isRight(given: string, customer: Customer): boolean
}

const secret = (name: string, right: string, params: Sent<ChallengeParams> = {}): Proof => ({
  name,
  params: () => params,
  isRight: given => given === right,
})

export const proofs = {
  SMS_OTP: secret('OTP', ONE_TIME_PASSWORD, {
    regenerateOTPTimeoutInSeconds: 30,
    SMSOTPMessage: 'Enter the OTP that we sent to your phone.',
  }),
  RSA_SECURE_ID: secret('token code', TOKEN_CODE, {
    RSASecureIDMessage: 'Enter the code that your security token shows.',
  }),
  'Transaction Password': {
    name: 'transaction password',
    params: () => ({}),
    isRight: (given, customer) => given === customer.transactionPassword,
  },
  SECURITY_QUESTIONS: {
    name: 'answer to a question',
    params: customer => ({
      Questions: QUESTIONS.filter(({ questionId }) => answersOf(customer)[questionId]),
    }),
    isRight(text, customer) {
      const given = answersIn(text)
      return Object.entries(answersOf(customer)).every(
        ([id, right]) => given[id]?.toLowerCase() === right.toLowerCase(),
      )
    },
  },
} satisfies Record<string, Proof>

export type ProofKind = keyof typeof proofs
