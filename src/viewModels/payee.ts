import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { upToBar } from '@/utils/format/names'
import type { AccountType, BankBranch, Currency, Network } from './moveMoney/replies'
import { payeeTypes, RegisteredPayees, type PayeeType } from './payee/RegisteredPayees'
import {
  addSetUpRecord,
  beneficiaryAuthDetails,
  branchesRecord,
  resultRecord,
  type AddSetUpRecord,
  type BeneficiaryAuthDetails,
} from './payee/replies'

export const IFSC_LENGTH = 11
const OWN_IFSC = 'HVLB0RRBDRB'

/** Adds, changes and deletes beneficiaries: from the form, through the authorisation, to the result. */
export class Payee extends RegisteredPayees {
  /** The records that the form was set up with. */
  selectedPayee: ResponseRecord[] = []
  payeeInitResponse: AddSetUpRecord | undefined
  currencyList: Currency[] = []
  networkType: Network[] = []
  accountType: AccountType[] = []
  /** The form's button is disabled. */
  addPayeeBtnCheck = false
  bankDetails: BankBranch[] = []
  banksearchDetails: BankBranch[] | undefined
  /** The search without a page has found no bank. */
  toggleIfscCode = false
  /** Empty until the bank has named somebody. */
  beneficiaryAuthDetails: Partial<BeneficiaryAuthDetails> = {}

  get isSameBank(): boolean {
    return this.selectedPayeeType === payeeTypes.SAMEBANK
  }

  /** An empty form for a beneficiary of this kind. */
  beginAdding(type: PayeeType): void {
    this.endJourney()
    this.addPayeeFlag = this.isUserNavigatingBack = false
    this.selectedPayeeType = type
    this.payeeModel.resetPayeeModel()
    const presets = this.isSameBank ? { ifscCode: OWN_IFSC } : { accountType: 'SBA', currency: 'INR' }
    Object.assign(this.payeeModel, presets, { ConfirmAccountNumber: '' })
    this.context.root.resetPageError()
  }

  beginDeleting(): void {
    this.endJourney()
    this.beginRequest()
    this.isDeleteBeneficiaryMode = true
  }

  /** Before the bank is asked: nothing of a request that was given up, or whose reply was lost, shows in this one. */
  beginRequest(): void {
    this.context.root.resetAuthorisation()
    this.isPayeeAuthSent = this.doShowAlertProxyFlag = false
    this.beneficiaryAuthDetails = {}
  }

  /** Sets the form up, unless the customer comes back to it. */
  getPayeeInitForBankType(records?: ResponseRecord[]): void {
    if (this.isUserNavigatingBack) this.isUserNavigatingBack = false
    else if (this.isIFSCSearchInProgress) this.isIFSCSearchInProgress = false
    else if (this.isEditBeneficiaryMode) this.payeeModel.takeEditSetUp(records)
    else this.takeLists(firstOf(records, addSetUpRecord))
  }

  /** What keeps the form from being sent, as far as that shows while it is typed. */
  whatIsUnfinished(): 'confirmation' | 'ifsc' | undefined {
    const { accountNumber, ConfirmAccountNumber, ifscCode } = this.payeeModel
    if (this.isEditBeneficiaryMode) return undefined
    if (ConfirmAccountNumber !== accountNumber) return 'confirmation'
    return this.isSameBank || ifscCode.length === IFSC_LENGTH ? undefined : 'ifsc'
  }

  /** True when the form's button must be disabled. */
  addPayeeBtnEnable(): boolean {
    return this.whatIsUnfinished() !== undefined
  }

  checkMobileValue(): void {
    const model = this.payeeModel
    if (model.payeeNotificationMobile) model.payeeNotificationChannel2 ||= 'sms'
    else model.payeeNotificationMobile = model.payeeNotificationChannel2 = ''
  }

  checkEmailValue(): void {
    const model = this.payeeModel
    if (model.payeeNotificationEmail) model.payeeNotificationChannel1 ||= 'email'
    else model.payeeNotificationEmail = model.payeeNotificationChannel1 = ''
  }

  /** Makes what the form holds ready to be sent. */
  prepareForm(): void {
    this.beginRequest()
    this.checkMobileValue()
    this.checkEmailValue()
  }

  getAddPayeeEventDetails(): string {
    if (this.isEditBeneficiaryMode) return 'onPayeeBeneficiaryHomeOtherBankModifyPayeeClick'
    return this.isSameBank ? 'onPayeeBeneficiaryAddPayeeClick' : 'onPayeeBeneficiaryOtherBankAddPayeeClick'
  }

  searchIFSCLoad(records?: ResponseRecord[]): void {
    this.bankDetails = firstOf(records, branchesRecord).bankDetails ?? this.bankDetails
  }

  async searchBankDetails(): Promise<void> {
    const { ActionProcessor } = this.context.services
    if (this.payeeModel.country === 'Sel') this.payeeModel.country = ''
    const reply = await ActionProcessor.setEvent('onPayeeNetworkTypeChanged').catch(() => undefined)
    const record = firstOf(reply, maybe(branchesRecord))
    if (!record) return
    this.banksearchDetails = record.bankDetails
    if (!record.bankDetails) this.toggleIfscCode = true
  }

  processPayeeAuthResponse(records: ResponseRecord[] = []): void {
    const { payeeModel } = this
    payeeModel.transactionPassword = ''
    const first = firstOf(records, maybe(beneficiaryAuthDetails))
    if (!first) return
    const details = this.beneficiaryIn(records)
    if (details) {
      this.beneficiaryAuthDetails = { ...details, beneficiaryNickName: upToBar(details.beneficiaryNickName) }
    }
    const isUntyped = first.beneficiaryAccountType === '' && first.beneficiaryNetworkType === ''
    payeeModel.displayAccountType = !isUntyped && !this.isSameBank
    payeeModel.isAuthSet = records.some(({ auth }) => auth === this.context.root.txnpwdString)
  }

  getAddPayeeAuthConfirmEventDetails(): string {
    if (this.isEditBeneficiaryMode) return 'onPayeeBeneficiaryModifyAuthConfirmClick'
    if (this.isDeleteBeneficiaryMode) {
      this.doShowAlertProxyFlag = true
      return 'onPayeeBeneficiaryDeleteAuthConfirmClick'
    }
    return this.isSameBank
      ? 'onPayeeBeneficiaryAuthConfirmClick'
      : 'onPayeeBeneficiaryOtherBankAuthConfirmClick'
  }

  processPayeeStatusResponse(records?: ResponseRecord[]): void {
    const record = read(resultRecord, records?.[0])
    const status = record.message || record.errorMessage
    if (!status) return
    this.payeeStatusMessage = status
    this.isShowAlert = true
    this.isAlertAnError = !record.message
  }

  /** Shows the status that waits, once. Answers whether there was one. */
  showStatus(): boolean {
    const { root } = this.context
    if (!this.isShowAlert) return false
    if (this.isAlertAnError) root.showErrorPopup(this.payeeStatusMessage)
    else root.showAlertReturnSamePage(this.payeeStatusMessage)
    this.isPayeeAuthSent = this.isShowAlert = false
    return true
  }

  getBeneficiaryAuthPopupEvent(): string {
    return this.takeErrorMark() ? 'onBeneficiaryAuthErrorOkClick' : 'onAddBeneficiaryPageCloseClick'
  }

  getBillerAuthPopupEvent(): string {
    return this.takeErrorMark() ? 'onBillerAuthErrorOkClick' : 'onAddBillerPageCloseClick'
  }

  processPayeeSuccessResponse(records?: ResponseRecord[]): void {
    const record = firstOf(records, resultRecord)
    let text = record.addBeneficiaryResponse
    if (this.isEditBeneficiaryMode) {
      text = record.editBeneficiaryResponse
      this.isEditBeneficiaryMode = false
    } else if (this.isDeleteBeneficiaryMode) {
      text = record.message
      this.isDeleteBeneficiaryMode = false
    }
    this.payeeModel.beneficiaryAddSuccessResponse = text || this.payeeModel.beneficiaryAddSuccessResponse
  }

  leaveResult(): void {
    this.isPayeeAuthSent = false
    this.context.page.setGlobalEvent('onPayeeClick')
  }

  private takeLists(record: AddSetUpRecord): void {
    if (record.currencyList || record.networkType.length) this.payeeInitResponse = record
    if (!this.payeeInitResponse) return
    const { currencyList = [], networkType, accountTypeList } = this.payeeInitResponse
    this.currencyList = currencyList
    // "XFR" goes between the customer's own accounts.
    this.networkType = networkType.filter(({ networkTypeCode }) => !/XFR/i.test(networkTypeCode))
    this.accountType = accountTypeList
  }

  /** When one of its own accounts is added or changed, the bank puts a company's approval record first. */
  private beneficiaryIn(records: ResponseRecord[]): BeneficiaryAuthDetails | undefined {
    const [first, second] = read([beneficiaryAuthDetails], records)
    if (this.selectedPayeeType === payeeTypes.OTHERBANK || this.isDeleteBeneficiaryMode) return first
    const record = second ?? first
    return record?.beneficiaryName || record?.beneficiaryAccountNumber ? record : undefined
  }

  private takeErrorMark(): boolean {
    const isError = this.isAlertAnError
    this.isAlertAnError = false
    return isError
  }
}
