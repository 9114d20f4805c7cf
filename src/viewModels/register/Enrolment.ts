import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { paddedDayParts } from '@/utils/format/dates'
import { subject } from '../subjects'
import { ChannelSteps } from './ChannelSteps'
import { Journey } from './Journey'
import { Proofs } from './Proofs'

const option = { content: '', value: needed('') }
type Option = Read<typeof option>

/** Who registers, as the form has it. */
const nobody = () => ({
  custmerId: '',
  accountNo: '',
  title: '',
  gender: '',
  firstName: '',
  midName: '',
  lastName: '',
  dob: null as Date | string | null,
  dobDay: '',
  dobMonth: '',
  dobYear: '',
  mobile: '',
  email: '',
})

const values = () => ({
  offlineModel: nobody(),
  /** The bank's choices for the form. */
  title: [] as Option[],
  genderList: [] as Option[],
  offlineSuccessMsg: '',
})

/** A customer without a sign-in asks for one: online at once, or at the branch. */
export class Enrolment extends subject({ values, uses: [Journey, Proofs, ChannelSteps] }) {
  /** Where the bank registers in one way only, the customer has nothing to choose. */
  initRegisterSelfEnrolment(records?: ResponseRecord[]): void {
    this.resetCardField()
    this.resetPassword()
    this.resetForm()
    this.resetFlagValues()
    this.beginChannelSteps()
    const { enrolmentMode, ...reply } = firstOf(records, { enrolmentMode: '' })
    this.keepSession(reply)
    if (!['Online', 'Offline'].includes(enrolmentMode)) return
    this.isOnline = enrolmentMode === 'Online'
    this.context.page.setEvent('onRegisterAuthService')
  }

  resetForm(): void {
    this.offlineModel = nobody()
    this.isValidcardNumber = this.isValidCVV = this.isValidDebitPin = false
  }

  responseOfflineContinue(records?: ResponseRecord[]): void {
    this.forgetDemand()
    const { salutation, Gender } = firstOf(records, { salutation: maybe([option]), Gender: maybe([option]) })
    this.title = salutation ?? this.title
    this.genderList = Gender ?? this.genderList
  }

  /** Presets the gender by the title. Whoever has a title that doesn't tell corrects it. */
  updateGender(): void {
    this.offlineModel.gender = ['MS.', 'MRS.'].includes(this.offlineModel.title) ? 'F' : 'M'
    this.context.root.pageErrorArr['register.offlineModel.gender'] = null
  }

  selectDob(): void {
    const { day: dobDay, month: dobMonth, year: dobYear } = paddedDayParts(this.offlineModel.dob)
    Object.assign(this.offlineModel, { dobDay, dobMonth, dobYear })
  }

  /** The account or the customer ID is enough for the bank to find the customer. */
  validateAccNoAndCustID(): boolean {
    if (this.offlineModel.accountNo || this.offlineModel.custmerId) return true
    const { root } = this.context
    root.showErrorPopup(root.appLiterals.APP.REGISTER.REGSELF_ENROL.CUSTOMER_ID_OR_ACCOUNT_NUMBER)
    return false
  }

  /** @forBanks */
  convertOfflineModel(): void {
    const { mobile, accountNo } = this.offlineModel
    Object.assign(this.offlineModel, { mobile: String(mobile), accountNo: String(accountNo) })
  }

  responseOfflineSuccess(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe({ message: '' }))
    if (reply) this.offlineSuccessMsg = reply.message
  }
}
