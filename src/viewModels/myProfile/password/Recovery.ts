import { subject } from '../../subjects'

const LOGIN = ['newPassword', 'confirmPassword'] as const
const TRANSACTION = ['txnNewPassword', 'txnConfirmPassword'] as const

/** New passwords for a customer who has forgotten the old ones. */
export class Recovery extends subject() {
  /** For a bank's own workflow: what was done to the chosen passwords. */
  get passwordMessageString(): string {
    const { changeLoginPassword, changeTransactionPassword } = this.context.root.myProfile.password
    const names = [changeLoginPassword && 'Login', changeTransactionPassword && 'Transaction'].filter(Boolean)
    return names.length ? `${names.join(' and ')} Password Changed Successfully!` : ''
  }

  /** Where one of the fields is empty, all are typed anew: the checks of the event then mark them. */
  forgotPasswordSubmit(): void {
    const { root, page } = this.context
    const { myProfile } = root
    const { changeLoginPassword, changeTransactionPassword } = myProfile.password
    const asked = [...(changeLoginPassword ? LOGIN : []), ...(changeTransactionPassword ? TRANSACTION : [])]
    if (asked.some(name => !myProfile[name])) for (const name of asked) myProfile[name] = ''
    page.setEvent('onForgotLoginTranDoneClick')
  }
}
