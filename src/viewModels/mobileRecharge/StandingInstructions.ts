import dayjs from 'dayjs'
import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn } from '@/utils/format/amounts'
import { askAbout } from '../forms'
import { compose, later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { BillerForm, noParameters, noVerdicts } from './BillerForm'
import { fetchedBill, type NetworkBiller } from './billReplies'
import { InstructionTerms, noLists, PATH } from './InstructionTerms'
import { KnownInstructions } from './KnownInstructions'
import { Payments } from './Payments'

/** How the bank's host names a new instruction of each type. */
const REQUESTS = {
  Notification: {
    eventExecuted: 'SICreateNotification',
    HIFRequestID: 'BBPS_SI_NOTIFICATION',
    successPage: 'Android_BBPSCreateNotificationSI_JSON.jsp',
  },
  Autopay: {
    eventExecuted: 'SICreateAutopay',
    HIFRequestID: 'BBPS_SI_AUTOPAY',
    successPage: 'Android_BBPSCreateAutopaySI_JSON.jsp',
  },
}

const TERMS_PAGE = 'BBPSNewStandingInstructionContinuePage'

const values = () => ({
  isBillAwaited: false,
  eventExecuted: '',
  HIFRequestID: '',
  page_name: '',
  successPage: '',
})

/** The way to a new instruction. */
class NewInstruction extends subject({ values, uses: [BillerForm, InstructionTerms, KnownInstructions] }) {
  /** Asks for the categories, and for none that the bank has offered before. */
  beginInstruction(): void {
    this.context.root.mobileRecharge.BbpsQuickPay.categoryList = []
    this.context.page.setEvent('onNewStand')
  }

  chooseCategory(category: string): void {
    this.selectedCategory = category
    this.context.root.mobileRecharge.BbpsQuickPay.forgetBillers()
    this.context.page.setEvent('onBBPSCategorySelect')
  }

  chooseBiller(biller: NetworkBiller): void {
    this.selectedBiller = biller
    this.resetCreateSIdetails()
    this.navigateToBBPSQuickPayContinuePage()
  }

  /** Nothing is left of an instruction that was not finished. */
  resetCreateSIdetails(): void {
    this.resetSIdetails()
    Object.assign(this, noParameters())
  }

  navigateToBBPSQuickPayContinuePage(): void {
    this.context.page.setEvent('onBBPSBillerDetailsFetch')
  }

  parseBillerDetails(reply: EngineReply): void {
    this.takeBiller(reply)
  }

  /** From the parameters on: asks for the lists of the next page, and then for the bill. */
  navigateToContinuePage(): void {
    const { root, page, services } = this.context
    if (this.refuseParameters(PATH, ['BILLER_NICK_NAME', 'SI_TYPE'])) return
    page.genUserReqId()
    Object.assign(this, noLists(), { billDetails: undefined })
    root.showOverlayFlag = true
    services.ActionProcessor.setEvent(
      'onContinueClick',
      true,
      'root.mobileRecharge.BbpsSI.accountLoadInit',
    ).catch(() => (root.showOverlayFlag = false))
  }

  /** The bill is asked for where the workflow has the event: on this page, or on the next one. */
  accountLoadInit(reply: EngineReply): void {
    this.takeLists(reply)
    if (this.context.services.ActionProcessor.isOnPage('onBillFetch')) this.fetchBillDetails()
  }

  fetchBillDetails(): void {
    const bill = () => this.parameters.map(({ field }) => this[field]).join('|')
    this.isBillAwaited = true
    void askAbout('onBillFetch', this.context, bill, reply =>
      reply ? this.parseBillDetails(reply) : this.leaveTerms(),
    ).finally(() => (this.isBillAwaited = false))
    this.resetBillDetails()
  }

  /** Any of the two replies can open the terms. On the way back to them the bill is there. */
  openTerms(reply: EngineReply): void {
    if (this.billDetails || this.isBillAwaited) return
    const isBill = firstOf(reply, fetchedBill).AMOUNT_2 !== ''
    if (isBill) this.parseBillDetails(reply)
    else this.accountLoadInit(reply)
    if (!this.billDetails && !this.isBillAwaited) this.leaveTerms()
  }

  /** Nobody can go on without a bill. */
  private leaveTerms(): void {
    const { page, services } = this.context
    if (services.ActionProcessor.getCurrentPage() === TERMS_PAGE) page.setEvent('onBackClick')
  }

  parseBillDetails(reply: EngineReply): void {
    const { root } = this.context
    const bill = firstOf(reply, fetchedBill)
    if (!bill.AMOUNT_2) {
      root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.INT_SYS_ERROR)
      return this.leaveTerms()
    }
    Object.assign(this, noVerdicts(), { billDetails: bill, autopayAmount: amountIn(bill.AMOUNT_2) })
    this.minDate = dayjs(root.businessDay()).add(1, 'day').toDate()
    this.checkSITermsConditions = false
    this.editableAmountFlag = this.billerDetailsResponse?.VERIFY_REQ === 'NOT_SUPPORTED'
    if (!this.isAutopay) Object.assign(this, { SMSAlertNotify: 'Yes', isSMSRequired: 'true' })
  }

  validateCreateSIdate(start: unknown, end: unknown): boolean {
    return !this.isAutopay || this.validateBbpsSIDate(start, end)
  }

  checkTermsAndCondition(): boolean {
    const { root } = this.context
    if (!this.checkSITermsConditions) {
      root.pageErrorArr['mobileRecharge.BbpsSI.checkSITermsConditions'] = 'notValid'
      root.showErrorPopup(root.appLiterals.APP.GENERIC_ERRORS.TERMS_AND_COND_FALSE)
    }
    return this.checkSITermsConditions
  }

  /** Has the bank look at the whole instruction. */
  continueWithTerms(): void {
    if (this.takeTerms()) this.context.page.setEvent('onContinueClick')
  }

  /** Makes the form ready to be sent. Answers whether it can be. */
  private takeTerms(): boolean {
    const { autopayStartDate: start, autopayEndDate: end } = this
    if (!this.validateCreateSIdate(start, end) || !this.checkTermsAndCondition()) return false
    if (this.refuseAmounts(this.autopayAmount)) return false
    this.formatDate(start, end)
    this.context.root.resetAuthorisation()
    return true
  }

  createSI(): void {
    if (this.SI_TYPE) Object.assign(this, REQUESTS[this.SI_TYPE], { page_name: 'BBPSStandingInstruction' })
    this.context.page.setEvent('onSubmitClick')
  }

  /** For a bank that has a new instruction authorised in a dialog, without a page for its confirmation. @forBanks */
  confirmationDialogBoxFunc1(): void {
    if (!this.takeTerms()) return
    this.context.page.setEvent(
      'onConfirmationYesClick|root.mobileRecharge.BbpsSI.confirmationDialogBoxCallBack',
    )
  }

  confirmationDialogBoxCallBack(reply?: EngineReply): void {
    this.context.root.mobileRecharge.authorise(reply, () => this.createSI())
  }
}

/** What is done with the bills of a biller without asking the customer every time. */
class BbpsSI extends compose(BillerForm, InstructionTerms, KnownInstructions, NewInstruction) {
  protected override invalidAmountText(): string {
    return this.context.root.appLiterals.APP.BBPS.AUTOPAY_AMT_ERR
  }

  /** Keeps what the bank says of a request. */
  parseStandingInstructionsResponse(reply: EngineReply): void {
    const { successMessage, errorMessage } = read(
      { successMessage: '', errorMessage: '' },
      reply.responsesList?.[0],
    )
    this.context.root.mobileRecharge.message = successMessage || errorMessage
  }
}

export class StandingInstructions extends subject({
  values: (context: ViewModelContext) => ({
    BbpsSI: new BbpsSI(context),
    /** For a bank's own workflow: when the last change of an instruction was begun. */
    minDate: later<Date>(),
  }),
  uses: [Payments],
}) {
  /** Has the new instruction authorised that a reply is about. @forBanks */
  openAuthscreen(reply?: EngineReply): void {
    this.BbpsSI.confirmationDialogBoxCallBack(reply)
  }
}
