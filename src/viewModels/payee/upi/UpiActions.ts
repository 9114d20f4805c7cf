import type { EngineReply } from '@/utils/connection/messages'
import { askToAuthorise, authoriseInDialog } from '../../forms'
import { later, subject } from '../../subjects'
import { Billers } from '../Billers'
import { ListSheet } from '../ListSheet'
import { RequestStatus } from '../RequestStatus'

/** What a customer can have done by UPI, and the event that sends it once it is authorised. */
const ACTIONS = [
  { mode: 'isDeleteVPAPayeeMode', event: 'onVPAPayeeDeleteAuthConfirmClick' },
  { mode: 'isAddVPAPayeeMode', event: 'onVPAPayeeAddAuthConfirmClick', backFlag: 1 },
  { mode: 'isSendMoneyRegBenfMode', event: 'onSendMoneyRegBenfAuthConfirmClick', backFlag: 2 },
  { mode: 'isSendMoneyAdhocMode', event: 'onSendMoneyAdhocAuthConfirmClick', backFlag: 3 },
  { mode: 'isApproveCollectMoneyMode', event: 'onCollectMoneyApprovalAuthConfirmClick' },
  { mode: 'isRejectCollectMoneyMode', event: 'onCollectMoneyRejectAuthConfirmClick' },
  { mode: 'isDisputeMgmtMode', event: 'onDisputeManagementConfirmClick' },
  { mode: 'isUPIUserRegMode', event: 'onUPIUserRegConfirmClick' },
  { mode: 'isUPIUserDeRegMode', event: 'onUPIUserDeRegConfirmClick' },
] as const
type Mode = (typeof ACTIONS)[number]['mode']

const noModes = () => Object.fromEntries(ACTIONS.map(({ mode }) => [mode, false])) as Record<Mode, boolean>

const values = () => ({
  ...noModes(),
  /** Which request the page for one-time passwords serves. */
  backFlag: 0,
  /** The reply that a dialog asks the customer to authorise. */
  confirmResponse: later<EngineReply>(),
  /** The same, where it is the one that has led to the confirmation. Who comes back from the one-time password needs it again. */
  leadingResponse: later<EngineReply>(),
})

/** The way from a request by UPI to the event that sends it: pages say by a flag what is to be done. */
export class UpiActions extends subject({ values, uses: [ListSheet, RequestStatus, Billers] }) {
  /** The event that sends an authorised request, by the first mode that is set. */
  getUPIAuthConfirmEventDetails(): string {
    const action = ACTIONS.find(({ mode }) => this[mode])
    if (!action) return ''
    this.doShowAlertProxyFlag = true
    if ('backFlag' in action) this.backFlag = action.backFlag
    return action.event
  }

  /** Has a reply authorised in a dialog; without one, the reply before. */
  openUPIConfirmationDialogBoxCallBack(reply?: EngineReply): void {
    this.confirmResponse = reply ?? this.confirmResponse
    this.authoriseInDialog(() => {
      const eventName = this.getUPIAuthConfirmEventDetails()
      if (eventName) this.context.page.setEvent(eventName)
    })
  }

  /** Has the kept reply authorised in a dialog. `send` then raises the event with the proofs. */
  protected authoriseInDialog(send: () => void): void {
    authoriseInDialog(
      this.context,
      this.confirmResponse,
      () => {
        this.isPayeeAuthSent = true
        this.isBackClicked = false
        send()
      },
      () => {
        this.confirmResponse = undefined
        if (this.isDisputeMgmtMode) this.navigateToUPIBottomSheet('upiTxnList')
      },
    )
  }

  /**
   * Has the bank look at what the page shows, by an event of the page, and then the customer authorise it, if it `isMeant`.
   * Without such an event the reply that has led to the page says how.
   */
  protected askToAuthorise(eventName: string, isMeant: (reply: EngineReply) => boolean): void {
    const { root, services } = this.context
    if (!services.ActionProcessor.isOnPage(eventName)) return this.authorise(isMeant)
    root.resetAuthorisation()
    this.forgetAsked()
    void askToAuthorise(eventName, this.context, reply => {
      if (isMeant(reply)) this.openUPIConfirmationDialogBoxCallBack(reply)
    })
  }

  /** Has the customer authorise what the page shows, as the reply says that has led to it, if that `isMeant`. */
  protected authorise(isMeant = (_reply: EngineReply) => true): void {
    const { root, services } = this.context
    root.resetAuthorisation()
    this.leadingResponse ??= this.confirmResponse ?? services.ActionProcessor.getOpeningResponse()
    if (isMeant(this.leadingResponse)) this.openUPIConfirmationDialogBoxCallBack(this.leadingResponse)
  }

  /**
   * Goes on by an event of the page. Where the workflow has none, and so checks nothing, the next page opens by itself as soon
   * as the `needed` values are there.
   */
  protected goOn(eventName: string, pageName: string, ...needed: string[]): void {
    const { root, page, services } = this.context
    if (services.ActionProcessor.isOnPage(eventName)) page.setEvent(eventName)
    else if (!needed.every(Boolean)) root.showErrorPopup(root.appLiterals.APP.ERROR_MESSAGE.FIELDS_REQUIRED)
    else services.ActionProcessor.gotoPage(`/navigation/UPI/resources/${pageName}`)
  }

  /** The customer goes on with another request. */
  protected forgetAsked(): void {
    this.confirmResponse = this.leadingResponse = undefined
  }

  protected forgetActions(): void {
    Object.assign(this, noModes())
    this.forgetAsked()
  }
}
