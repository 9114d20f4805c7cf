import { toldApart, withNickname } from '@/utils/accounts/ownAccounts'
import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { amountIn, shortestAmount } from '@/utils/format/amounts'
import { keepsEntries } from '../../forms'
import { subject } from '../../subjects'
import { AlertDays, noDays } from './AlertDays'
import { alertList, type AlertCategory, type AlertEntry } from './replies'

/** The ways to tell the customer, in the order in which a confirmation names them. */
const CHANNELS = {
  email: 'Email',
  textMessage: 'Text Message',
  voice: 'Voice',
  fax: 'Fax',
  inbox: 'Inbox',
} as const
type Channel = keyof typeof CHANNELS
export const channels = Object.keys(CHANNELS) as Channel[]

/** An account as it is shown, and its number. */
interface AccountOption {
  accountNumber: string
  value: string
}

const values = () => ({
  alertList: [] as AlertCategory[],
  /** A change needs to be authorised. */
  isAuth: false,
  /** The customer returns to the list from an alert. */
  isBack: false,
  /** Where the open alert stands in the list, as the bank has sent it. */
  selectedCategoryIndex: 0,
  /** For a bank's own workflow: its place in the category. */
  selectedSubcategoryIndex: 0,

  // Of the open alert, as the bank has sent it, for requests to name.
  alertId: '',
  alertDescription: '',
  existingAlertStatus: '',
  accountAlert: '',
  amountAlert: '',
  alertParamName: '',

  alertCategory: '',
  alertCategoryDescription: '',
  alertDeliveryChannels: undefined as AlertEntry['alertDeliveryChannels'] | undefined,

  alertStatus: 'Unsubscribed',
  selectedAlertStatus: 'OFF',
  preSelectedAlertStatus: 'OFF',

  /** The accounts that the alert can watch. */
  accountNumberArr: [] as AccountOption[],
  showAccountAlert: false,
  accountNumber: '',
  dispAccountNumber: '',
  preSelectedAccountNumber: '',
  preDispAccountNumber: '',
  /** For a bank's own workflow: the account when the alert was opened. */
  preAccountNumber: '',

  showAmountAlert: false,
  currencyValue: '',
  amount: '',
  preAmount: '',
  displayAmtConfirm: false,

  /** The alert can end after some days. */
  showNumberOfDays: false,
  numberOfDays: '',
  preNumberOfDays: '',

  email: false,
  textMessage: false,
  inbox: false,
  fax: false,
  voice: false,
  preEmail: false,
  preTextMessage: false,
  preInbox: false,
  preFax: false,
  preVoice: false,
  selectedAlertDeliveryChannels: [] as string[],

  /** The status was touched since the alert was opened. */
  subscribedUpdateStatus: false,
  /** Something differs from the alert that was opened. */
  pageUpdateStatus: false,
  isValidAlertData: false,

  frequenceAlert: '',

  // For a bank's own workflow.
  /** A day of the year is wrong. */
  invalidYearlyData: false,
  transactionPassword: '',
})

const by =
  <Item>(textOf: (item: Item) => string) =>
  (one: Item, other: Item) =>
    textOf(one).localeCompare(textOf(other))

/** A whole number as a text, and nothing for what is none. */
const wholeText = (text: string) => {
  const number = Number.parseInt(text)
  return Number.isNaN(number) ? '' : String(number)
}

/** The alerts of one kind: what the bank tells of on several accounts stands in the list once for each. */
export const alikesOf = (entries: readonly AlertEntry[], { alertId }: Pick<AlertEntry, 'alertId'>) =>
  entries.filter(one => one.alertId === alertId)

/** Names the account of each alert as the customer knows it. */
const withAccountNames = (entries: readonly AlertEntry[]): AlertEntry[] =>
  entries.map(entry => {
    const alikes = alikesOf(entries, entry)
    const { maskedAccountNumber } = toldApart(alikes, 'maskedAccountNumber', 'accountNumber')[
      alikes.indexOf(entry)
    ]!
    return { ...entry, maskedAccountNumber: withNickname(maskedAccountNumber, entry.accountNickName) }
  })

/** The list of alerts, and the one that is open. */
export class AlertRecord extends subject({ values, uses: [AlertDays] }) {
  initFetchAlert(records?: ResponseRecord[]): void {
    if (keepsEntries(this, records)) return
    const reply = firstOf(records, alertList)
    this.alertList = reply.alertList.map(category => ({
      ...category,
      subAlerts: withAccountNames(category.subAlerts),
    }))
    this.isAuth = reply.auth !== ''
  }

  /** As the page shows it: by category, then by description. Each row knows its place in the bank's own list. */
  get sortedList() {
    return this.alertList
      .map(({ alertCategory, subAlerts }, place) => {
        const rows = subAlerts.map((entry, at) => ({ entry, place: at }))
        const entries = rows.sort(by(({ entry }) => entry.alertDescription))
        const heading = entries[0]?.entry.alertCategoryDescription || alertCategory
        return { place, alertCategory, heading, entries }
      })
      .filter(({ entries }) => entries.length)
      .sort(by(({ alertCategory }) => alertCategory))
  }

  /** The row of an alert was tapped. */
  openAlert(category: number, entry: number): void {
    const { root, page } = this.context
    if (root.refuseWithout(this.alertList[category]?.subAlerts[entry]?.alertId ?? '')) return
    this.clearAlertFrequency()
    this.isBack = false
    if (this.selectedIndex(category, entry)) page.setEvent('onManageAlertDetailsClick')
  }

  /** Answers whether the alert could be opened. Otherwise the customer is told, and the record stays as it is. */
  selectedIndex(category: number, position: number): boolean {
    const { root } = this.context
    const { alertCategory = '', subAlerts = [] } = this.alertList[category] ?? {}
    const entry = subAlerts[position]
    if (!entry || !this.takeDays(entry)) {
      root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.ALERT_UNREADABLE)
      return false
    }
    this.accountNumberArr = this.accountsFor(entry, subAlerts)
    this.selectedCategoryIndex = category
    this.selectedSubcategoryIndex = position
    this.alertCategory = alertCategory
    this.alertId = entry.alertId
    this.alertDescription = this.alertCategoryDescription = entry.alertDescription
    this.takeAccount(entry)

    this.amountAlert = entry.amountAlert
    this.showAmountAlert = entry.amountAlert === 'Y'
    this.amount = this.preAmount = this.showAmountAlert ? shortestAmount(amountIn(entry.amountValue)) : ''
    this.currencyValue = entry.currencyValue

    this.alertParamName = entry.alertParamName
    this.showNumberOfDays = entry.alertParamName !== ''
    this.numberOfDays = this.preNumberOfDays = this.showNumberOfDays ? wholeText(entry.numberOfDays) : ''

    this.existingAlertStatus = entry.alertStatus
    this.alertStatus = entry.alertStatus === 'Unsubscribed' ? 'Unsubscribed' : 'Subscribed'
    this.checkSelectedAlertStatusForDisplay()
    this.preSelectedAlertStatus = this.selectedAlertStatus

    const { emailAlert, smsAlert, inboxAlert, faxAlert, voiceAlert } = entry.alertDeliveryChannels
    this.alertDeliveryChannels = entry.alertDeliveryChannels
    this.email = this.preEmail = emailAlert === 'Yes'
    this.textMessage = this.preTextMessage = smsAlert === 'Yes'
    this.inbox = this.preInbox = inboxAlert === 'Yes'
    this.fax = this.preFax = faxAlert === 'Yes'
    this.voice = this.preVoice = voiceAlert === 'Yes'
    return true
  }

  private takeAccount({ accountAlert, accountNumber, maskedAccountNumber }: AlertEntry): void {
    this.accountAlert = accountAlert
    this.showAccountAlert = accountAlert === 'Y'
    const own = { accountNumber: maskedAccountNumber, value: accountNumber }
    this.watchAccount((this.showAccountAlert && !accountNumber && this.accountNumberArr[0]) || own)
    this.preAccountNumber = this.accountNumber
  }

  protected watchAccount({ accountNumber, value }: AccountOption): void {
    this.accountNumber = this.preSelectedAccountNumber = value
    this.dispAccountNumber = this.preDispAccountNumber = accountNumber
  }

  /** The accounts that have such an alert. One that is on no account yet can watch any that another alert does. */
  private accountsFor(entry: AlertEntry, category: readonly AlertEntry[]): AccountOption[] {
    const all = this.alertList.flatMap(({ subAlerts }) => subAlerts)
    const named = [alikesOf(category, entry), category, all]
      .map(entries => entries.filter(({ accountNumber }) => accountNumber))
      .find(entries => entries.length)
    const names = new Map(named?.map(one => [one.accountNumber, one.maskedAccountNumber]))
    const options = Array.from(names, ([value, accountNumber]) => ({ accountNumber, value }))
    return toldApart(options, 'accountNumber', 'value')
  }

  checkSelectedAlertStatusForDisplay(): void {
    this.selectedAlertStatus = this.alertStatus === 'Unsubscribed' ? 'OFF' : 'ON'
  }

  get offersChannels(): boolean {
    const { emailAlert, smsAlert, inboxAlert, faxAlert, voiceAlert } = this.alertDeliveryChannels ?? {}
    return [emailAlert, smsAlert, inboxAlert, faxAlert, voiceAlert].some(Boolean)
  }

  get hasChannel(): boolean {
    return channels.some(name => this[name])
  }

  setDeliveryMode(): void {
    this.selectedAlertDeliveryChannels = channels.filter(name => this[name]).map(name => CHANNELS[name])
  }

  /** Writes a channel as it is sent. */
  alertDeliveryChannelsParameter(isChosen: boolean): 'Y' | 'N' {
    return isChosen ? 'Y' : 'N'
  }

  clearAlertFrequency(): void {
    Object.assign(this, noDays(), {
      subscribedUpdateStatus: false,
      isValidAlertData: false,
      pageUpdateStatus: false,
    })
  }

  /** Makes the amount ready to be sent. */
  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    this.amount = CurrencyConfigProcessor.plainAmount(this.amount, this.currencyValue)
    this.displayAmtConfirm = Number(this.amount) > 0
  }

  /** @forBanks */
  selectFrequence(): void {
    this.context.root.showAlertReturnSamePage(this.frequenceAlert)
  }
}
