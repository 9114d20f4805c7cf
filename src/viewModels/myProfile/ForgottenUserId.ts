import { firstOf, maybe, needed } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { withValues } from '../ViewModel'

const opening = { country: [{ content: '', value: needed('') }] }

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
})

/** By what a customer tells of themselves, the bank finds the user ID. */
export class UserIdForm extends withValues(blankForm) {
  initForgotUID(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe(opening))
    if (reply) this.countrylist = reply.country
  }

  onClickFUID(): void {
    this.address = `${this.address1} ${this.address2}`
    const day = this.birthDate
    const [dateDay, dateMonth, dateYear] =
      day instanceof Date ? [day.getDate(), day.getMonth() + 1, day.getFullYear()].map(String) : ['', '', '']
    Object.assign(this, { dateDay, dateMonth, dateYear })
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
