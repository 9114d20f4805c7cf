import { subject } from '../subjects'

/** The requests whose one-time password the shared page can take, by the `backFlag` of each. */
export const CODE_OF = {
  cardlessCash: 1,
  cardSwitches: 2,
  creditCardLink: 3,
  aadhaarLink: 4,
  limitAtATMs: 5,
  limitInShops: 6,
  depositClosure: 7,
  lifeInsurance: 8,
  limitOnline: 9,
} as const

const values = () => ({
  /** Another one-time password may be asked for. */
  otpLinkenable: false,
  /** Whose one-time password the shared page takes. A request sets it as soon as a bank's workflow may lead there. */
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
