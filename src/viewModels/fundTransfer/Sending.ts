import { withNickname } from '@/utils/accounts/ownAccounts'
import type { EngineReply } from '@/utils/connection/messages'
import { askToAuthorise, authoriseInDialog } from '../forms'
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
        page.setEvent(fundTransfer.nextEvent)
      },
      () => (fundTransfer.confirmResponse = undefined),
      this.question,
    )
  }

  /** Says what is sent: the form lies under the dialog. */
  private get question(): string {
    const { root } = this.context
    const { plainAmount, currency, receiver, receivers } = root.fundTransfer.openTab
    const { curr, rs, seperator, ps } = root.parseMoney(plainAmount, currency)
    const { accountNickName: nickname = '', accountNumber = '' } = receiver ?? {}
    const [, namesake] = receivers.filter(one => one.accountNickName === nickname)
    const name = namesake ? withNickname(accountNumber, nickname) : nickname || accountNumber
    return root.appLiterals.APP.FUND_TRANSFER.AUTHORIZATION_HEADER.replace(
      '{amount}',
      () => `${curr}\u00a0${rs}${seperator}${ps}`,
    ).replace('{name}', () => name)
  }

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
