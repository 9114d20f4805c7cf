/*
 * Turns the customer's edits of an open alert into a page event or an error message. Submitting
 * first makes the amount plain, then compares the fields with their "pre" copies, looks for the
 * first fault, and only then picks the event, since that choice depends on the validity just
 * stored. Confirming picks its event from the status before and now, without checking again.
 * Changing the account either moves to the entry of that account or puts the old account back.
 */
import type { RootScope } from '@/controllers/RootScope'
import { subject } from '../../subjects'
import { AlertDays, type Fault } from './AlertDays'
import { AlertRecord, alikesOf, channels } from './AlertRecord'

/**
 * Compares as numbers, so "1000.00" equals "1000" and an empty text equals "0". Text that is no
 * number, such as "1,000", equals nothing, not even itself.
 */
const areSame = (one: string, other: string) => Number(one) === Number(other)
/**
 * Two days that are both left empty would be equal as numbers, so an empty first day is ruled out.
 */
const isSameDay = (first: string, second: string) => first !== '' && areSame(first, second)

/** What the customer makes of an alert, and whether the bank can take it. */
export class AlertChange extends subject({ uses: [AlertDays, AlertRecord] }) {
  toggleClick(): void {
    this.checkAlertStatus()
  }

  checkAlertStatus(): void {
    this.subscribedUpdateStatus = true
    // Any status other than "Unsubscribed" is levelled to "Subscribed", and "ON" or "OFF" is then
    // derived from it.
    if (this.alertStatus !== 'Unsubscribed') this.alertStatus = 'Subscribed'
    this.checkSelectedAlertStatusForDisplay()
  }

  disableAllInputField(): void {
    setTimeout(() => this.checkSelectedAlertStatusForDisplay(), 600)
  }

  submitAlert(): void {
    const { root, page, services } = this.context
    // Must come before the comparison: an amount with separators would count as changed.
    this.unFormatNumbers()
    this.checkForPageUpdateStatus()
    this.setDeliveryMode()
    const event = this.selectEventNameAlertDetailsPage()
    // Few workflows have one for what can't be sent.
    if (!this.isValidAlertData && !services.ActionProcessor.isOnPage(event)) return
    root.resetAuthorisation()
    page.setEvent(event)
  }

  confirmAlert(): void {
    this.unFormatNumbers()
    this.context.page.setEvent(this.selectEventName())
  }

  leaveAlert(): void {
    this.clearAlertFrequency()
    // The next fetch then keeps the list that is already there, once.
    this.isBack = true
    this.context.page.setEvent('onManageAlertPageBackClick')
  }

  checkForPageUpdateStatus(): void {
    this.findChanges()
    this.validateManageAlertDetails()
  }

  private findChanges(): void {
    // Empties the days of the frequencies that are not chosen, so a submission doesn't carry them
    // along.
    this.keepChosenDays()
    this.pageUpdateStatus =
      !areSame(this.numberOfDays, this.preNumberOfDays) ||
      !areSame(this.amount, this.preAmount) ||
      this.email !== this.preEmail ||
      this.textMessage !== this.preTextMessage ||
      this.inbox !== this.preInbox ||
      this.fax !== this.preFax ||
      this.voice !== this.preVoice ||
      this.haveDaysChanged()
  }

  /** Tells the first thing that is wrong, and marks its fields. */
  validateManageAlertDetails(): void {
    const { root } = this.context
    const [message, ...fields] = this.findFault() ?? []
    this.isValidAlertData = !message
    this.invalidYearlyData = message === 'FREQ_DISTINCT_YEARLY' || message === 'INVALID_DATE'
    // Replaces all earlier marks, so a submission without a fault clears them.
    root.pageErrorArr = Object.fromEntries(fields.map(name => [`myProfile.manageAlert.${name}`, 'notValid']))
    if (message) root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE[message])
  }

  /**
   * The order decides which message wins. Equal days are refused even when the alert is turned
   * off, while a channel is needed only for "ON". With the status unchanged, an untouched alert
   * and an edited one that stays "OFF" are both refused. Days of a year come last, so an untouched
   * yearly alert gets NO_CHANGE_ERROR.
   */
  private findFault(): Fault<keyof RootScope['appLiterals']['APP']['ERROR_MESSAGE']> | undefined {
    const { frequencyAlert, selectedAlertStatus } = this
    if (frequencyAlert === 'Weekly' && isSameDay(this.weeklyFirstDate, this.weeklySecondDate)) {
      return ['FREQ_DISTINCT_WEEKLY', 'weeklySecondDate']
    }
    if (frequencyAlert === 'Monthly' && isSameDay(this.monthlyFirstDate, this.monthlySecondDate)) {
      return ['FREQ_DISTINCT_MONTHLY', 'monthlySecondDate']
    }
    if (this.offersChannels && !this.hasChannel && selectedAlertStatus === 'ON') {
      return ['DELIVERY_MODE', ...channels]
    }
    if (selectedAlertStatus === this.preSelectedAlertStatus) {
      if (!this.pageUpdateStatus) return ['NO_CHANGE_ERROR']
      if (selectedAlertStatus === 'OFF') return ['MODIFY_ALERT']
    }
    return frequencyAlert === 'Yearly' ? this.yearFault() : undefined
  }

  selectEventNameAlertDetailsPage(): string {
    if (!this.isValidAlertData) return 'onManageAlertDetailsClick'
    return this.preSelectedAlertStatus === 'OFF'
      ? 'onManageAlertDetailsSubscribeOFFSubmitClick'
      : 'onManageAlertDetailsSubmitClick'
  }

  selectEventName(): string {
    const { preSelectedAlertStatus: before, selectedAlertStatus: now } = this
    if (before === now) return 'onManageAlertDetailsSubmitClick'
    return now === 'ON' ? 'onManageAlertDetailsSubscribedClick' : 'onManageAlertDetailsUnsubscribedClick'
  }

  /** Opens the same alert of another account. What was changed would be lost, so the customer is asked first. */
  onChangeAccount(): void {
    const chosen = this.accountNumberArr.find(({ value }) => value === this.accountNumber)
    const isOnNone = !this.alikes.some(({ accountNumber }) => accountNumber)
    // With no account on any alert of this kind there is no other entry to open, so only the
    // account changes and the edits stay.
    if (chosen && isOnNone) return this.watchAccount(chosen)

    const { root } = this.context
    const { ERROR_MESSAGE, COMMON } = root.appLiterals.APP
    this.unFormatNumbers()
    this.findChanges()
    if (!this.pageUpdateStatus && !this.subscribedUpdateStatus) return this.refreshManageAlertDate()
    root.showConfirmBox(
      ERROR_MESSAGE.ALERT_PREF_SUBMIT,
      COMMON.BUTTON.OK,
      COMMON.BUTTON.CANCEL,
      () => this.callBackFunctionForConfirnBox(true),
      () => this.callBackFunctionForConfirnBox(false),
    )
  }

  callBackFunctionForConfirnBox(isOk: boolean): void {
    if (isOk) this.refreshManageAlertDate()
    else this.keepAccount()
  }

  private keepAccount(): void {
    // The field already holds the new choice by now, so the earlier account has to be written
    // back.
    this.accountNumber = this.preSelectedAccountNumber
    this.dispAccountNumber = this.preDispAccountNumber
  }

  refreshManageAlertDate(): void {
    const { alikes, category, selectedCategoryIndex } = this
    const at = this.functiontofindIndexByKeyValue(alikes, 'accountNumber', this.accountNumber)
    // The position among the alikes is not the one in the category. The filter keeps the same
    // objects, so indexOf finds the entry's real place.
    if (at === undefined || !this.selectedIndex(selectedCategoryIndex, category.indexOf(alikes[at]!)))
      this.keepAccount()
  }

  private get category() {
    return this.alertList[this.selectedCategoryIndex]?.subAlerts ?? []
  }

  private get alikes() {
    return alikesOf(this.category, this)
  }

  functiontofindIndexByKeyValue<Item extends object>(
    list: readonly Item[],
    name: keyof Item,
    value: unknown,
  ): number | undefined {
    // Compared as texts, so 1 matches "1". Callers must test for undefined, because 0 is a valid
    // position.
    const at = list.findIndex(item => String(item[name]) === String(value))
    return at < 0 ? undefined : at
  }
}
