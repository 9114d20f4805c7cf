import { firstOf, maybe, needed } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'

export const quietHours = {
  /** "N" for whoever has no alerts. */
  userAlertRegFlag: '',
  DND_Enabled: '',
  fromTime: '',
  toTime: '',
  cocdDNDSettingsTimeDropdown: [{ content: '', value: needed('') }],
}

const chosen = () => ({
  userAlertRegFlg: '',
  /** "Y" or "N" */
  dndEnabled: '',
  dndFromTime: '',
  dndToTime: '',
  timeDropdown: [] as { content: string; value: string }[],
  /** Something is other than at the bank. */
  isInputModified: false,
  /** What the bank says to the new hours. */
  responseText: '',
})

/** The hours in which the customer gets no alerts. */
export class DndSettings extends subject({ values: chosen }) {
  /** Whatever a switch gives that isn't "on" is "off". */
  toggleClick(): void {
    if (this.dndEnabled !== 'Y') this.dndEnabled = 'N'
  }

  /** Compares the choices with the reply that opened the page. */
  inputModified(records?: ResponseRecord[]): void {
    const { DND_Enabled, fromTime, toTime } = firstOf(records, quietHours)
    this.isInputModified =
      (this.dndEnabled === 'Y') !== (DND_Enabled === 'Y') ||
      this.dndFromTime !== fromTime ||
      this.dndToTime !== toTime
  }
}

const values = (context: ViewModelContext) => ({
  dndSettings: new DndSettings(context),
})

export class QuietHours extends subject({ values }) {
  /** Takes the customer's hours. Whoever has no alerts yet is told so, and led to them. */
  initDNDSettings(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe(quietHours))
    if (!reply) return
    const { root, page } = this.context
    this.dndSettings.userAlertRegFlg = reply.userAlertRegFlag
    if (reply.userAlertRegFlag === 'N') {
      const { ERROR_MESSAGE, BUTTON_TEXT } = root.appLiterals.APP
      root.showErrorPopup(ERROR_MESSAGE.ALERT_SUBSCRIPTION, BUTTON_TEXT.OK)
      page.setEvent('notRegisteredForAlerts')
      return
    }
    Object.assign(this.dndSettings, {
      dndEnabled: reply.DND_Enabled === 'Y' ? 'Y' : 'N',
      dndFromTime: reply.fromTime,
      dndToTime: reply.toTime,
      timeDropdown: reply.cocdDNDSettingsTimeDropdown,
      isInputModified: false,
    })
  }

  submitDNDSettings(records?: ResponseRecord[]): void {
    this.dndSettings.responseText = firstOf(records, { successMessage: '' }).successMessage
  }
}
