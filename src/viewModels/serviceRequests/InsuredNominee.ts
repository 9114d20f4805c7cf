import { isMinor } from '@/utils/format/ages'
import { dateOf, isValidDate, liesAhead, sentDate, type ChosenDate } from '@/utils/format/dates'
import { subject } from '../subjects'

export const noNominee = () => ({
  PMSBYNomineeDOB: '' as ChosenDate,
  /** The date of birth as it is sent: "15-08-2019". */
  PMSBYNomineeFormatedDOB: '',
  /** "Y" or "N", once the birthday tells. */
  PMSBYNomineeMinorType: '',
  selectedRelationDesc: '',
  /** For a bank's own workflow: whether the form was opened anew, and not from its confirmation. */
  fromLandingPage: false,
})

/** What both insurances keep of their nominee in the same fields. */
export class InsuredNominee extends subject({ values: noNominee }) {
  /** The guardian's fields must be filled. */
  get isMinorValRequired(): boolean {
    return this.PMSBYNomineeMinorType === 'Y'
  }

  checkDOB(): void {
    this.PMSBYNomineeMinorType = isMinor(this.PMSBYNomineeDOB) ? 'Y' : 'N'
  }

  /** A birthday that has come as a text is a date from now on. The form counts no other as filled in. */
  validateDate(): void {
    const birthday = dateOf(this.PMSBYNomineeDOB, this.context.root.userDateFormat)
    if (isValidDate(birthday)) this.PMSBYNomineeDOB = birthday
  }

  /** Answers whether the birthday can be one: false while it lies in the future. */
  dateErr(): boolean {
    return !liesAhead(this.PMSBYNomineeDOB)
  }

  setPPFDate(): void {
    this.PMSBYNomineeFormatedDOB = sentDate(this.PMSBYNomineeDOB)
  }
}
