import { ViewModel } from './ViewModel'

/** The authorisation that a customer gives for a transaction. */
export class StepupAuthenticate extends ViewModel {
  /** The transaction password or one-time password of the transaction's own authorisation. */
  primaryAuthModeVal = ''
  /** The token code, one-time password or transaction password that the bank asks for in addition. */
  RSAorOTP = ''
}
