import { markRaw, toRaw } from 'vue'
import { isSameId } from '@/plugins/boundUser'
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { asOne, isRecord, tellsOfError } from '@/utils/connection/records'
import { later, subject } from '../subjects'
import { ACCOUNT_KINDS } from './AccountPages'
import { customerInfo, dateFormatting, withPlaces, type CustomerInfo } from './customerInfo'
import { MenuOptions } from './MenuOptions'
import { Profiles } from './Profiles'
import { PushActions } from './PushActions'
import { timeOfDay } from './timeOfDay'

/** Any of these is only in a customer's record. The lists of deposits of other replies have no indices. */
const isCustomerInfo = (record: ResponseRecord): boolean =>
  Boolean(
    record.UserAppPrefrences ||
    record.MenuOptionList ||
    record.operativeAccountsList ||
    record.loanAccountsList ||
    read(customerInfo, record).depositAccountsList.some(({ accountIndex }) => accountIndex),
  )

const noAccounts = { operativeAccountsList: [], depositAccountsList: [], loanAccountsList: [] }

/** What a refresh leaves out has not changed. But where it brings accounts, a list that it lacks has none any more. */
function refreshed(held: CustomerInfo, sent: ResponseRecord): ResponseRecord {
  const hasAccounts = Object.keys(noAccounts).some(name => name in sent)
  return { ...held, ...(hasAccounts && noAccounts), ...sent }
}

/** All that a reply tells. Nothing when it is none, or an error: its first record says so. Others may only lack their part. */
function toldIn({ responsesList, invocationResult }: EngineReply): ResponseRecord | undefined {
  const records = (responsesList ?? [invocationResult]).filter(isRecord<ResponseRecord>)
  return records.length && !tellsOfError(records[0]) ? asOne(records) : undefined
}

/** There the customer has yet to say in whose name they bank. */
const CHOICE = 'SwitchProfilePage'

const values = () => ({
  /** The reply that has been taken last. */
  takenReply: later<EngineReply>(),
  /** The last page was the choice of a profile. */
  isChoosing: false,
  customerName: '',
  userType: later<string>(),
  /** The time of day of the last sign-in. */
  loginTime: '',
  /** In brackets; empty when there are none. */
  unreadMailCount: '',
})

/** Who is signed in, and what the whole session relies on. */
export class Session extends subject({ values, uses: [MenuOptions, PushActions, Profiles] }) {
  /**
   * Before any page opens. Whichever comes first after the sign-in, or after the choice of a profile, the session opens
   * with the reply that has led there. Those that come later are about something else, whomever they name.
   */
  arrive(reply: EngineReply): void {
    const { root, services } = this.context
    // The bank doesn't know yet who is there, and may name whom it asks.
    if (root.stepupAuthentication.isEnabled) return
    const isDue = this.isChoosing || !root.fields.customerInfo
    this.isChoosing = services.ActionProcessor.getCurrentPage() === CHOICE
    const told = isDue && !this.isChoosing && toldIn(reply)
    if (!told || !(told.Cust_Id || isCustomerInfo(told))) return
    try {
      this.openSession(reply)
    } catch {
      // A bank's own operation has failed: the page opens all the same.
      services.Logger.fatal('The session could not be opened')
    }
  }

  /**
   * Takes the customer's record from the reply that led here. A later one brings what has changed: the rest stays, and
   * after any other reply all of it.
   */
  openSession(reply: EngineReply): void {
    const { root } = this.context
    const { fields, myProfile, notifications, menuProfile } = root
    const sent = toldIn(reply)
    const held = fields.customerInfo
    fields.selectAcccountMax = 0
    if (!sent || this.hasTaken(reply) || (held && !isCustomerInfo(sent))) return
    const { Cust_Id } = read(customerInfo, sent)
    const isRefresh = held !== null && (!Cust_Id || !held.Cust_Id || isSameIndex(held.Cust_Id, Cust_Id))
    const record = read(customerInfo, isRefresh ? refreshed(held, sent) : sent)
    for (const { list } of Object.values(ACCOUNT_KINDS))
      record[list] = withPlaces(record[list], 'accountIndex')
    record.ccList = withPlaces(record.ccList, 'index')
    const lastLogin = (isRefresh && held.lastLogin) || record.lastLogin
    const { date, otherAppParameters } = record.UserAppPrefrences.Formatting
    // The user has turned to another profile: what was known of the last one is not theirs.
    if (held && !isRefresh) {
      myProfile.forget()
      this.userType = undefined
      root.homeCurrencyCode = null
    }

    root.creditCard.findCardAnew(isRefresh ? held.ccList : [], record.ccList)
    fields.customerInfo = { ...record, lastLogin }
    fields.masterUserID = record.masterUserID
    if (!isRefresh) this.rememberUser(record)
    this.setCustomerName(record.customerName, record.userType)
    notifications.getAllNotification(notifications.userId)
    this.initPushNotify()
    this.setUserDateFormat(date.Format, date.Separator)
    this.setBusinessDate(date)
    this.setLastLoginTime(lastLogin)
    this.setUnreadMailCount(otherAppParameters.unreadMailCount)
    this.getMenuOptionDetails(record)
    this.getFormattingDetailsofuser(record)
    this.setBrandForUser(record)
    this.getDashboardMenuOption()
    menuProfile.menuItems.processInit(root.menuList)
    this.takenReply = markRaw(reply)
    this.pushEvent()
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

  private hasTaken(reply: EngineReply): boolean {
    return toRaw(reply) === toRaw(this.takenReply)
  }

  private rememberUser({ customerName, Cust_Id }: CustomerInfo): void {
    const { root } = this.context
    const userId = root.fields.corvaneUserCorporateId
    const { rememberUserIDChk } = root.myProfile.rememberUserID
    if (Cust_Id) root.fields.custid = Cust_Id
    // Another profile has the name and the customer ID of somebody else.
    if (this.isOwnProfile) root.saveUserId(userId, customerName, Cust_Id)
    else root.saveUserId(userId, userId, '')
    root.myProfile.saveCheckBoxStatus(rememberUserIDChk)
    if (rememberUserIDChk) root.jsonStore.addDoc(userId)
    else root.jsonStore.removeDoc(userId)
    // It may be remembered as it was typed another time.
    root.jsonStore.getAllDocs((_error, users) => {
      const others = (users ?? []).filter(({ name }) => name !== userId && isSameId(name, userId))
      for (const { name } of others) root.jsonStore.removeDoc(name)
    })
  }
}
