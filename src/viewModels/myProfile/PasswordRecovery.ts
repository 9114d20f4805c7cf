import { subject } from '../subjects'
import { Passwords } from './Passwords'

/** A customer who can't sign in proves who they are, and chooses new passwords. */
export class PasswordRecovery extends subject({ uses: [Passwords] }) {
  /** Nothing of an earlier choice is left. */
  beginRecovery(chosen: { login: boolean; transaction: boolean }): void {
    this.resetPwdFields()
    this.password.choose(chosen)
    this.loginPwdChk = chosen.login ? 'Y' : 'N'
    this.txnPwdChk = chosen.transaction ? 'Y' : 'N'
  }
}
