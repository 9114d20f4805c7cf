import { subject } from '../subjects'

const values = () => ({
  /** Another one-time password may be asked for. */
  otpLinkenable: false,
  /** Whose journey the shared page for a one-time password belongs to. */
  backFlag: 0,
  /** Tells the bank what a one-time password is for. */
  otpFlag: '',
})

/** The link for another one-time password, on pages that ask for one in a field of their own. */
export class CodeLink extends subject({ values }) {
  disableOTPClick(): void {
    this.context.root.restCountedCodeLink(isOpen => (this.otpLinkenable = isOpen))
  }
}
