import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { joined } from '@/utils/format/names'
import { readOwn } from '@/utils/format/phones'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { Beneficiaries } from './Beneficiaries'
import { isAnother, turnAway } from './opened'
import { PayeeList } from './PayeeList'
import { impsPayeeRecord, impsResult, type ImpsPayeeRecord, type ListedImpsPayee } from './replies'

const noJourney = () => ({
  isAddMode: false,
  isEditMode: false,
  isDeleteMode: false,
  isConfirmClicked: false,
})

const nobody = () => ({
  ...noJourney(),
  payeeNickname: '',
  /** How the payee is paid: by account and IFSC, by mobile number and MMID, or as a merchant. */
  isIFSC: false,
  isMMID: false,
  isMER: false,
  accountNo: '',
  /** The account number as it is typed a second time. */
  accountNoAgain: '',
  ifscCode: '',
  mmid: '',
  mobileNo: '',
  /** The merchant's reference as it is sent. `merReference` is as it is typed. */
  merRefrence: '',
  merMMID: '',
  merMobileNo: '',
  merReference: '',
  statusMessage: '',
  /** Time stamp and identifier of the bank's record. */
  dbts: '',
  benId: '',
})

/** The IMPS payee who is being shown, added, changed or deleted. */
class ImpsPayee extends withValues(nobody) {
  /** Which proof comes with a request. */
  authType: 'Password' | 'OTP' = 'Password'
  authRequired = 'Y'
  /** The payee as the bank knows them, whatever has been typed since for a change. */
  private known?: ImpsPayeeRecord

  /** For a bank's own workflow: what was typed to confirm the request. */
  get authValue(): string {
    return this.context.root.StepupAuthenticate.typedProof
  }

  clearIMPSData(): void {
    Object.assign(this, nobody())
  }

  /** An empty form for a payee or a merchant. */
  beginAdding(isMerchant: boolean): void {
    this.clearIMPSData()
    this.isMER = isMerchant
    this.context.root.resetPageError()
  }

  initDetailsPage(records?: ResponseRecord[]): void {
    // The bank hasn't taken a change that leads back to the details.
    const record = firstOf(records, maybe(impsPayeeRecord)) ?? (this.isEditMode ? this.known : undefined)
    if (!record) return
    const { benId } = this
    const benNickName = this.isEditMode ? '' : this.payeeNickname
    if (isAnother([record], { bnfid: benId, benNickName })) {
      return turnAway(this.context, 'onPayeeClick')
    }
    this.clearIMPSData()
    this.known = record
    this.payeeNickname = record.benNickName
    this.isIFSC = record.bnfAcid !== ''
    this.accountNo = this.accountNoAgain = record.bnfAcid
    this.ifscCode = record.ifscCode
    this.isMER = record.merchantReferenceNo !== ''
    this.isMMID = record.bnfMobileNo !== ''
    this.mobileNo = record.bnfMobileNo
    this.mmid = record.bnfMmid
    this.merRefrence = record.merchantReferenceNo
    this.dbts = record.dbTs
    this.benId = record.bnfid || benId
  }

  /** Fills the form for a change. When the customer comes back to it, it keeps what was typed. */
  initEditPage(records?: ResponseRecord[]): void {
    if (this.isEditMode) return
    this.initDetailsPage(records)
    // The field takes ten digits, whatever stands before them. An MMID needs all of its own.
    this.mobileNo = readOwn(this.mobileNo, this.context.services.PhoneFormatConfigProcessor) ?? this.mobileNo
  }

  endJourney(): void {
    Object.assign(this, noJourney())
  }

  /** Refuses a mobile number of one digit ten times, which is nobody's. Answers whether it has. */
  refuseNobodysNumber(): boolean {
    const { root } = this.context
    const isNobodys = root.moveMoney.common.checkValidNumber(this.mobileNo)
    if (isNobodys) {
      for (const field of ['mobileNo', 'merMobileNo']) root.pageErrorArr[`payee.imps.${field}`] = 'notValid'
      root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.LANDING_PAGE.QUICK_PAY.INVALID_MOBILE)
    }
    return isNobodys
  }

  /** Before the bank is asked: neither the way nor the proofs of a request that was given up count for this one. */
  beginRequest(mode: 'isAddMode' | 'isEditMode' | 'isDeleteMode'): void {
    this.context.root.resetAuthorisation()
    this.endJourney()
    this[mode] = true
  }

  /** Takes over what was typed of a merchant. Of a payee, nothing stays that belongs to a way which is not ticked. */
  prepareToAdd(): void {
    if (this.isMER) {
      this.mmid = this.merMMID
      this.mobileNo = this.merMobileNo
      this.merRefrence = this.merReference
      return
    }
    if (!this.isIFSC) this.accountNo = this.accountNoAgain = this.ifscCode = ''
    if (!this.isMMID) this.mmid = this.mobileNo = ''
  }

  initAuthPage(records?: ResponseRecord[]): void {
    this.authType = proofIn(records) === this.context.root.otpString ? 'OTP' : 'Password'
  }

  initAfterAuthSent(records?: ResponseRecord[]): void {
    const { root } = this.context
    const { errorMessage, messageDescription, successMessage } = read(impsResult, records?.[0])
    const result = this.isAddMode ? messageDescription : successMessage
    this.statusMessage = errorMessage || result || root.appLiterals.APP.COMMON.MSG.SUCCESS
    Object.assign(root.payee, {
      payeeStatusMessage: joined('\n\n', this.statusMessage, errorMessage ? '' : this.numbersToCheck),
      isAlertAnError: errorMessage !== '',
      isShowAlert: true,
    })
  }

  /** A wrong digit pays a stranger: whoever has typed the numbers can compare them once more. */
  private get numbersToCheck(): string {
    if (this.isDeleteMode) return ''
    const { ACC_NO, IFSC_CODE, MMID, MOB_NO } = this.context.root.appLiterals.APP.PAYEE.IMPS
    const byAccount = [`${ACC_NO}: ${this.accountNo}`, `${IFSC_CODE}: ${this.ifscCode}`]
    const byMobile = [`${MOB_NO}: ${this.mobileNo}`, `${MMID}: ${this.mmid}`]
    return [...(this.isIFSC ? byAccount : []), ...(this.isMMID || this.isMER ? byMobile : [])].join('\n')
  }

  /** The event that adds a payee who is paid in one way only. @forBanks */
  getAddEvent(): string {
    if (this.isIFSC) return 'onIFSCAddClick'
    return this.isMMID ? 'onMMIDAddClick' : ''
  }

  getAuthEvent(): string {
    if (this.isAddMode) return this.isMER ? 'onMERAddConfirmClick' : 'onAddConfirmClick'
    if (this.isEditMode) return 'onEditConfirmClick'
    return this.isDeleteMode ? 'onDeleteConfirmClick' : ''
  }

  getAuthBackEvent(): string {
    if (this.isAddMode) return 'onAddBackClick'
    if (this.isEditMode) return 'onEditBackClick'
    return this.isDeleteMode ? 'onDeleteBackClick' : ''
  }
}

const values = (context: ViewModelContext) => ({ imps: new ImpsPayee(context) })

/** The payees who are paid by IMPS. */
export class ImpsPayees extends subject({ values, uses: [PayeeList, Beneficiaries] }) {
  chooseImpsPayee({ IMPSBenfIndex, bnfid, beneficiaryNickname }: ListedImpsPayee): void {
    this.selectedPayeeIndex = IMPSBenfIndex
    Object.assign(this.imps, { benId: bnfid, payeeNickname: beneficiaryNickname })
  }

  /** Some banks pay or change IMPS payees on the pages of all others, which then mustn't show whoever was open before. */
  openAsBeneficiary(): void {
    const { payeeNickname, accountNo, mobileNo, ifscCode } = this.imps
    this.chooseBeneficiary({
      beneficiaryIndex: String(this.selectedPayeeIndex ?? ''),
      beneficiaryId: '',
      beneficiaryNickname: payeeNickname,
      beneficiaryAccountNumber: accountNo || mobileNo,
      networkID: '',
    })
    this.beneficiaryDetails.beneficarybranchIden = ifscCode
  }
}
