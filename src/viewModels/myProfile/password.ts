import { compose } from '../subjects'
import { Recovery } from './password/Recovery'
import { SmsPasswordChange } from './password/SmsPasswordChange'
import { StrengthMeter } from './password/StrengthMeter'

/** New passwords: which of them, how strong they are, and what became of them. */
export class Password extends compose(StrengthMeter, SmsPasswordChange, Recovery) {
  changeLoginPassword = false
  changeTransactionPassword = false

  /** Which passwords the customer is about to change. */
  choose({ login, transaction }: { login: boolean; transaction: boolean }): void {
    this.changeLoginPassword = login
    this.changeTransactionPassword = transaction
  }

  override forget(): void {
    super.forget()
    this.choose({ login: false, transaction: false })
  }
}
