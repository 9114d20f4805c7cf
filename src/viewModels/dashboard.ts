import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { customerInfo, dateFormatting, type CustomerInfo } from './dashboard/customerInfo'
import { PushActions } from './dashboard/PushActions'
import { timeOfDay } from './dashboard/timeOfDay'
import { dashboardValues } from './dashboard/values'

/** Flag → the access code without which it hides its control. */
const MENU_FLAGS = {
  setPayee: 'CPMNSS',
  setTransaction: 'MBMOV',
  setMobRec: 'MBRCRG',
  setDthRec: 'DTHRCRG',
  setBillPayment: 'BPYMNT',
  setRegAndPay: 'BPSMNT',
} as const

const isCustomerInfo = (record: ResponseRecord = {}): boolean =>
  Boolean(record.UserAppPrefrences || (record.Cust_Id && record.operativeAccountsList))

/** Who is signed in, and what the whole session relies on. What it extends serves push and an account's pages. */
export class Dashboard extends PushActions {
  /** Takes the customer's record from the reply that led home. With any other reply the one that is held stays. */
  openSession(reply: EngineReply): void {
    const { fields, notifications } = this.context.root
    const sent = reply.responsesList?.[0] ?? reply.invocationResult
    fields.selectAcccountMax = 0
    if (!isCustomerInfo(sent)) return
    const record = read(customerInfo, sent)
    const held = fields.customerInfo
    const isRefresh = held !== null && isSameIndex(held.Cust_Id, record.Cust_Id)
    const lastLogin = isRefresh ? held.lastLogin : record.lastLogin
    const { date, otherAppParameters } = record.UserAppPrefrences.Formatting

    fields.customerInfo = { ...record, lastLogin }
    fields.masterUserID = record.masterUserID
    if (!isRefresh) this.rememberUser(record)
    this.setCustomerName(record.customerName, record.userType)
    notifications.getAllNotification(fields.corvaneUserCorporateId)
    this.initPushNotify()
    this.setUserDateFormat(date.Format, date.Separator)
    this.setBusinessDate(date)
    this.setLastLoginTime(lastLogin)
    this.setUnreadMailCount(otherAppParameters.unreadMailCount)
    this.getMenuOptionDetails(record)
    this.getFormattingDetailsofuser(record)
    this.setBrandForUser(record)
    this.getDashboardMenuOption()
    this.pushEvent()
  }

  /** A customer for whom the bank names no options has the basic ones. */
  getMenuOptionDetails(record: ResponseRecord): void {
    this.menuOptionList = read(customerInfo, record).MenuOptionList
  }

  getDashboardMenuOption(): void {
    for (const [flag, code] of Object.entries(MENU_FLAGS)) {
      this[flag as keyof typeof MENU_FLAGS] = !this.menuOptionList?.includes(code)
    }
  }

  setCustomerName(name: string, userType?: string): void {
    this.customerName = name
    this.userType ||= userType
  }

  /** Whatever separator the bank names, the app's is "-". */
  setUserDateFormat(pattern: string | undefined, _separator?: string): void {
    const { root } = this.context
    if (pattern) root.userDateFormat = pattern
    root.userDateFormatSeperator = '-'
  }

  setBusinessDate(date: unknown): void {
    const { ServerDate } = read(dateFormatting, date)
    if (ServerDate) this.context.root.serverBusinessDate = ServerDate
  }

  setLastLoginTime(lastLogin: string | undefined): void {
    if (!lastLogin) return
    const { userDateFormat, appLiterals } = this.context.root
    this.loginTime = timeOfDay(lastLogin, userDateFormat, appLiterals.APP.COMMON.TIME) ?? this.loginTime
  }

  setUnreadMailCount(count: string | null | undefined): void {
    this.unreadMailCount = count && count !== '0' ? `(${count})` : ''
  }

  getFormattingDetailsofuser(record: ResponseRecord): void {
    this.context.root.homeCurrencyCode ||= read(
      customerInfo,
      record,
    ).UserAppPrefrences.Formatting.currency.code
  }

  setBrandForUser(record: ResponseRecord): void {
    this.context.services.ExtMultiBrandingService.setBrandForUser(record)
  }

  initPushNotify(): void {
    this.context.services.PushSubscription?.initPush()
  }

  /** Offers the profiles that are enabled. Without any, the customer goes on with their own. */
  initSwitchUserData(record?: ResponseRecord): void {
    const { root, page } = this.context
    const { relationshipDetails, customerName, Cust_Id } = read(customerInfo, record)
    const offered = relationshipDetails?.relationshipDetails_rec ?? []
    // The first row leads to the user's own profile: no other must take its place because a mark is missing.
    if (offered[0]) offered[0].is_relationship_enabled ||= 'Y'
    this.relationShipDetails = offered.filter(one => one.is_relationship_enabled.toUpperCase() === 'Y')
    if (!this.relationShipDetails.length) return page.setEvent('onProfileClick')
    root.isBurgerMenuHidden = true
    // The phone greets who has signed in, whichever profile they choose.
    if (customerName && Cust_Id) root.saveUserId(root.fields.corvaneUserCorporateId, customerName, Cust_Id)
  }

  /** The timeline opens unfolded the next time. */
  ClearTimeData(): void {
    this.foldedTimeLine = {}
  }

  override forget(): void {
    Object.assign(this, dashboardValues())
  }

  private rememberUser({ customerName, Cust_Id }: CustomerInfo): void {
    const { root } = this.context
    const userId = root.fields.corvaneUserCorporateId
    const { rememberUserIDChk } = root.myProfile.rememberUserID
    root.saveUserId(userId, customerName, Cust_Id)
    root.myProfile.saveCheckBoxStatus(rememberUserIDChk)
    if (rememberUserIDChk) root.jsonStore.addDoc(userId)
    else root.jsonStore.removeDoc(userId)
  }
}
