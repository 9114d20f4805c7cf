import { firstOf, maybe, needed } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { withValues } from '../ViewModel'

const opening = { country: maybe([{ content: '', value: needed('') }]), sessKey: '' }

const blankForm = () => ({
  firstName: '',
  lastName: '',
  birthDate: '' as Date | string,
  accountID: '',
  address1: '',
  address2: '',
  city: '',
  state: '',
  postalCode: '',
  country: '',
  mailID: '',
  mobileNumber: '',
  countrylist: [] as { content: string; value: string }[],

  // As the bank takes them.
  address: '',
  dateDay: '',
  dateMonth: '',
  dateYear: '',
  /** For a bank's own workflow: when the form was sent. */
  currentDate: '' as Date | '',
  /** For a bank's own workflow: the session in which the form was opened. */
  forgotUserID: '',
})

/** By what a customer tells of themselves, the bank finds the user ID. */
export class UserIdForm extends withValues(blankForm) {
  initForgotUID(records?: ResponseRecord[]): void {
    const { country, sessKey } = firstOf(records, opening)
    if (!country) return
    this.countrylist = country
    this.forgotUserID = sessKey
  }

  onClickFUID(): void {
    this.address = `${this.address1} ${this.address2}`
    const day = this.birthDate
    const [dateDay, dateMonth, dateYear] =
      day instanceof Date ? [day.getDate(), day.getMonth() + 1, day.getFullYear()].map(String) : ['', '', '']
    Object.assign(this, { dateDay, dateMonth, dateYear, currentDate: dateDay && new Date() })
  }

  clearForgotUserIDDetails(): void {
    Object.assign(this, blankForm())
  }
}

export class ForgottenUserId extends subject() {
  forgotUserID = new UserIdForm(this.context)

  override forget(): void {
    this.forgotUserID.clearForgotUserIDDetails()
  }
}
