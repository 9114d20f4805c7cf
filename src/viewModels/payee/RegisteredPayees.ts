import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { joined, upToBar } from '@/utils/format/names'
import { BusinessCategories, noBiller } from './billers'
import { ImpsPayee } from './ImpsPayee'
import { LentMembers } from './LentMembers'
import { PayeeModel } from './PayeeModel'
import { beneficiaryDetails, billerDetails, detailsRecord, nameOf, resultRecord } from './replies'

export const payeeTypes = { SAMEBANK: 0, OTHERBANK: 1, BILLER: 3, NONE: -1 } as const
export type PayeeType = (typeof payeeTypes)[keyof typeof payeeTypes]

type Receiver = (title: string, message: string) => void

/** The payees whom the customer has: their list, the details of one, and the question before a deletion. */
export abstract class RegisteredPayees extends LentMembers {
  readonly payeeTypes = payeeTypes
  payeeModel = new PayeeModel(this.context)
  imps = new ImpsPayee(this.context)

  payeeList: EngineReply = {}
  searchText = ''
  /** The choice of what kind of payee to add is open. */
  addPayeeFlag = false
  selfHoldingAccounts: OwnAccount[] = []

  /** What the bank knows the beneficiary or IMPS payee by who was tapped. It is no place in a list. */
  selectedPayeeIndex: string | undefined
  /** The kind of the beneficiary who is being added, or whose details are open. */
  selectedPayeeType: PayeeType = payeeTypes.NONE
  beneficiaryDetails = read(beneficiaryDetails, {})
  isEditBeneficiaryMode = false
  isDeleteBeneficiaryMode = false
  /** The page that opens next keeps what it had. */
  isUserNavigatingBack = false
  isIFSCSearchInProgress = false

  selectedBillerIndex: string | number = -1
  billerDetailsModel = read(billerDetails, {})
  billerModel = { ...noBiller(), autoPayDay: '', autoPayMonth: '', autoPayYear: '' }
  billerController = { billerList: [] as ResponseRecord[], selectedBiller: {} as ResponseRecord }
  billerAuthDetails: ResponseRecord = {}
  businessCategoryController = new BusinessCategories(this.context)
  addBiller = false
  selectedBusinessCategory = ''
  selectedBusinessCategoryDesc = ''
  isEditBillerMode = false
  isDeleteBillerMode = false
  isPresentMentBiller = false
  isAutoPaySet = false
  isBackClicked = false
  homeCurrency = this.context.root.homeCurrencyCode

  /** The payment that is under way was started from a payee, who can't be changed there. */
  MakePayment = false
  isToAccountEditable = false
  DetailsPageOnMakePayment = false
  billerDetailsPageOnMakePayment = false

  /** The customer has confirmed: the next reply is the request's status. */
  isPayeeAuthSent = false
  payeeStatusMessage = ''
  /** The status waits to be shown. */
  isShowAlert = false
  isAlertAnError = false
  /** A deletion was confirmed. When its reply leads to the list, `doShowAlertMessage` has it shown there. */
  doShowAlertProxyFlag = false
  doShowAlertMessage = false

  get billerTitle(): string {
    return upToBar(this.billerDetailsModel.billerNickName) || this.billerDetailsModel.billerName
  }

  /** Every journey begins and ends at the list: nothing of the last one reaches the next. */
  openList(reply: EngineReply): void {
    // First, while the mode of a deletion is still set.
    this.isDeleteCompletionLoad(reply)
    this.endJourney()
    this.searchText = ''
    this.addPayeeFlag = this.isBackClicked = this.isUserNavigatingBack = this.isPayeeAuthSent = false
    this.beneficiaryDetails = read(beneficiaryDetails, {})
    this.billerDetailsModel = read(billerDetails, {})
    this.payeeModel.resetPayeeModel()
    this.resetBillerModule()
    this.imps.clearIMPSData()
    this.loadPayeeList(reply)
  }

  /** Starts afresh at the list. The details stay, for as long as the list can't be had. */
  leaveDetails(): void {
    const { root, page } = this.context
    const {
      beneficiaryDetails,
      billerDetailsModel,
      selectedPayeeType,
      selectedPayeeIndex,
      selectedBillerIndex,
    } = this
    root.reinitialiseViewModel()
    Object.assign(root.payee, {
      beneficiaryDetails,
      billerDetailsModel,
      selectedPayeeType,
      selectedPayeeIndex,
      selectedBillerIndex,
    })
    page.setGlobalEvent('onPayeeClick')
  }

  /** No payee is being changed, deleted or paid any more. */
  endJourney(): void {
    this.clearModes()
    this.MakePayment = this.DetailsPageOnMakePayment = this.billerDetailsPageOnMakePayment = false
    this.addBiller = false
  }

  resetPayeeModule(): void {
    this.clearModes()
    this.payeeList = {}
  }

  /** What the customer has entered stays after a step back, unless the reset is forced. */
  resetBillerModule(isForced = false): void {
    this.resetPayeeModule()
    if (this.isBackClicked && !isForced) return
    Object.assign(this.billerModel, noBiller())
    this.isBackClicked = this.isAutoPaySet = false
  }

  resetAddBillerInit(): void {
    this.resetBillerModule(true)
  }

  resetStandardBillerList(): void {
    Object.assign(this.billerController, { billerList: [], selectedBiller: {} })
  }

  loadPayeeList(reply: EngineReply): void {
    if (!this.payeeList.responsesList) this.payeeList = reply
  }

  /** Whether the reply that leads to the list is the end of a deletion. */
  isDeleteCompletionLoad(reply: EngineReply): boolean {
    const { message } = firstOf(reply, resultRecord)
    if (!message || !this.isDeleteBeneficiaryMode) return false
    if (this.doShowAlertProxyFlag) {
      this.doShowAlertProxyFlag = false
      this.doShowAlertMessage = true
      this.payeeStatusMessage = message
    }
    this.resetPayeeModule()
    return true
  }

  getPayeeInitForBeneficiaryDetails(records?: ResponseRecord[]): void {
    if (this.isUserNavigatingBack) return
    this.beneficiaryDetails = firstOf(records, detailsRecord).beneficiaryDetails ?? this.beneficiaryDetails
    const details = this.beneficiaryDetails
    details.beneficaryNickName = upToBar(details.beneficaryNickName)
    this.selectedPayeeType = details.bankType === 'HBK' ? payeeTypes.SAMEBANK : payeeTypes.OTHERBANK
    this.payeeModel.takeDetails(details)
  }

  getPayeeInitForBillerDetails(records?: ResponseRecord[]): void {
    if (!this.isBackClicked)
      this.billerDetailsModel = firstOf(records, detailsRecord).billerDetails ?? this.billerDetailsModel
  }

  parseSelfHoldingAccounts(records?: ResponseRecord[]): void {
    this.selfHoldingAccounts = firstOf(records, detailsRecord).fromAccountsList ?? this.selfHoldingAccounts
  }

  processPayeeDeleteInitResponse(_records?: ResponseRecord[]): void {
    const { BILLDET_PAGE, ADDBENF_AUTHPAGE } = this.context.root.appLiterals.APP.PAYEE
    const title = this.isDeleteBillerMode ? BILLDET_PAGE.BTN_DELBIL : ADDBENF_AUTHPAGE.DEL_PAY
    this.payeeModel.deleteConfirmationTitle = `${title} ?`
  }

  PayeeDeleteAlertResponse(receive?: Receiver): void {
    this.askToDelete(nameOf(this.beneficiaryDetails), receive)
  }

  BillerDeleteAlertResponse(receive?: Receiver): void {
    this.askToDelete(this.billerTitle, receive)
  }

  private askToDelete(name: string, receive?: Receiver): void {
    const { MSG1, MSG2 } = this.context.root.appLiterals.APP.PAYEE.DELBENF_CONFPAGE
    this.payeeModel.Title1 = ''
    this.payeeModel.message = joined(' ', MSG1, upToBar(name), MSG2)
    receive?.(this.payeeModel.Title1, this.payeeModel.message)
  }

  private clearModes(): void {
    this.isEditBeneficiaryMode = this.isDeleteBeneficiaryMode = false
    this.isEditBillerMode = this.isDeleteBillerMode = false
    this.isIFSCSearchInProgress = this.isToAccountEditable = false
  }
}
