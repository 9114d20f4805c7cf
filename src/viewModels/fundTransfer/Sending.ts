import { accountName } from '@/utils/accounts/ownAccounts'
import { firstOf, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { filled } from '@/utils/format/filled'
import { chosenLabel } from '@/utils/format/options'
import type { RequestRow } from '@/utils/messages/UIControlsService'
import { askToAuthorise, authoriseInDialog } from '../forms'
import { transferPreview, type TransferPreview } from '../moveMoney/replies'
import { subject } from '../subjects'
import { tabOf } from './tabs'

/** The way from a filled tab to the event that sends it, once the customer has authorised it. */
export class Sending extends subject() {
  confirmClick(): void {
    const { root } = this.context
    const { openTab } = root.fundTransfer
    root.resetAuthorisation()
    openTab.confirmClick(openTab.displayDate)
  }

  /** Has the bank look at a transfer. `nextEvent` sends it. */
  authEventCall(type: string, nextEvent: string): void {
    const { fundTransfer } = this.context.root
    fundTransfer.nextEvent = nextEvent
    // The last transfer's proofs are none for this one.
    fundTransfer.confirmResponse = undefined
    void askToAuthorise(tabOf(type).submits, this.context, reply => this.confirmationDialog(reply))
  }

  /** Has a transfer authorised. The reply that came first counts until it is sent, given up or looked at anew. */
  confirmationDialog(reply?: EngineReply): void {
    const { root, page } = this.context
    const { fundTransfer } = root
    fundTransfer.confirmResponse ??= reply
    authoriseInDialog(
      this.context,
      fundTransfer.confirmResponse,
      () => {
        root.corpInit.corpModel.getSelectedRoleDetailsAsString()
        fundTransfer.openTab.unFormatAmount()
        page.setEvent(fundTransfer.nextEvent)
      },
      () => (fundTransfer.confirmResponse = undefined),
      this.question,
      this.getRows(),
    )
  }

  private get question(): string {
    const { root } = this.context
    const { currency, receiver } = root.fundTransfer.openTab
    const { curr, rs, seperator, ps } = root.parseMoney(this.getPreview().enteredAmt, currency)
    const { accountNickName: nickname = '', accountNumber = '' } = receiver ?? {}
    return filled(root.appLiterals.APP.FUND_TRANSFER.AUTHORIZATION_HEADER, {
      amount: `${curr}\u00a0${rs}${seperator}${ps}`,
      name: nickname || accountNumber,
    })
  }

  /** What the open tab has sent, as the bank has understood it. What that doesn't repeat is as it was entered. */
  getPreview(): TransferPreview {
    const { openTab, commonData, confirmResponse } = this.context.root.fundTransfer
    return withKnown(firstOf(confirmResponse, transferPreview), {
      enteredAmt: openTab.amount,
      recFreq: chosenLabel(commonData.frequencyList, openTab.frequencyType),
      recNdays: openTab.noOfDays,
      recNoInstall: openTab.installments,
      exchangeRate: openTab.exchangeRate,
    })
  }

  /** All of it but the amount. */
  getRows(): RequestRow[] {
    const { appLiterals, fundTransfer } = this.context.root
    const { FUND_TRANSFER: texts, MOVE_MONEY } = appLiterals.APP
    const {
      BILLPAY_NOWPAGE: ends,
      TRANSFERS_AUTHPAGE,
      TRANSFERS_PAYNOW_PAGE,
      TRANSFERS_SCHEDULEPAY_PAGE,
    } = MOVE_MONEY
    const { openTab } = fundTransfer
    const { fromAccountDetails: from, receiver: to, repeats } = openTab
    const { recFreq, recNdays, recNoInstall, holCrit, exchangeRate } = this.getPreview()
    const repetition = [
      { label: texts.FREQUENCY_TYPE, text: recFreq },
      { label: texts.N_DAYS, text: recNdays },
      { label: texts.NUMBER_OF_INSTALLMENTS, text: recNoInstall },
    ]
    return [
      { label: ends.MOVE_MONEY_FROM, text: from && accountName(from) },
      { label: ends.MOVE_MONEY_TO, text: to && accountName(to) },
      { label: texts.DATE, date: openTab.displayDate },
      ...(repeats ? repetition : []),
      { label: TRANSFERS_SCHEDULEPAY_PAGE.PH_HOLDCRIT, text: holCrit },
      { label: TRANSFERS_AUTHPAGE.TXT_EXCHANGE_RATE, text: exchangeRate },
      { label: TRANSFERS_PAYNOW_PAGE.PH_NTE, text: openTab.remarks },
    ]
  }

  /** Asks once more for an authorisation that was sent in the background. @forBanks */
  showAuthConfirmationDialog(): void {
    this.context.services.UIControlsService.showAuthConfirmationDialog(this.context.root)
  }

  /** Tells something, and leads back to the page as it was left. */
  showDialog(text: string): void {
    const { root, page, services } = this.context
    services.UIControlsService.showDialogBox('', text, root.appLiterals.APP.COMMON.BUTTON.DONE, '', () =>
      page.setGlobalEvent('onLogoutClickCancel'),
    )
  }
}
