import { rootDefaults } from '@/controllers/RootScope'
import { ViewModel } from './ViewModel'

/** The authorisation that a customer gives for a transaction. */
export class StepupAuthenticate extends ViewModel {
  /** The transaction password or one-time password of the transaction's own authorisation. */
  primaryAuthModeVal = ''
  /** The token code, one-time password or transaction password that the bank asks for in addition. */
  RSAorOTP = ''

  /** What was typed into the step-up pages lies in the step-up record. */
  override forget(): void {
    this.context.root.stepupAuthentication = rootDefaults().stepupAuthentication
  }
}
