import { accountAt, accountName, isSameIndex, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { read } from '@/utils/connection/blanks'
import { joined } from '@/utils/format/names'
import type { MoveMoney } from '../moveMoney'
import type { BeneficiaryDetails } from '../payee/replies'
import { withValues } from '../ViewModel'
import type { Common } from './common'
import { moveMoneyType, subFeature } from './enumerations'
import {
  notificationField,
  type BankBranch,
  type Beneficiary,
  type Network,
  type NotificationField,
} from './replies'

/** A payee as a list or its details give it, or an own account. */
export type Destination = Partial<Beneficiary & OwnAccount & BeneficiaryDetails>

/** Who has no nick name goes by another name, or by the number of the account. */
export const destinationName = (to: Destination = {}): string =>
  [
    to.accountNumber,
    to.accountNickName,
    to.beneficiaryNickName,
    to.beneficaryNickName,
    to.beneficaryName,
    to.beneficiaryAccountNumber,
    to.beneficaryAccountNo,
  ].find(Boolean) ?? ''

const SENT_NOTIFICATIONS = 6

/** A field for each channel that has an address. */
export const withAddresses = (details: unknown): NotificationField[] =>
  read([notificationField], details).flatMap(({ notificationChannel, notificationAddress }) =>
    notificationAddress ? { notificationChannel, notificationAddress } : [],
  )

const nobodyChosen = () => ({
  selectedBeneficiary: undefined as Destination | undefined,
  /** The payees of the last reply; where an own account is chosen, those. */
  beneficiaryList: [] as Destination[],

  /** Somebody who is not registered. */
  beneficiaryName: '',
  accountNo: '',
  routingNum: '',
  selectedBank: '',
  isRoutingNumSet: false,
  addBeneficiary: 'N',
  isNewPayee: false,
  isNWIdSelected: false,
  bankDetails: [] as BankBranch[],
  autoCompleteList: [] as string[],

  /** Where the payee is told: as the customer edits it, and as it is sent. */
  notificationFields: [] as NotificationField[],
  notificationValues: [] as NotificationField[],
  isNotificationEmpty: false,
})

/** Who is paid, and what the transfer pages do while they are filled in. */
export abstract class TransferForm extends withValues(nobodyChosen) {
  /** The `accountIndex` of the own account that is paid into. */
  toIndex = ''
  /** The page for somebody who is not registered opens afresh, and not after a search for the IFSC. */
  isAddPayeeMoveMoneyPageReloaded = false
  notificationAdhocFields: NotificationField[] = []
  ifChangeNotification = false

  protected get moveMoney(): MoveMoney {
    return this.context.root.moveMoney
  }

  protected get common(): Common {
    return this.moveMoney.common
  }

  /** Whether who is paid was chosen before the page opened. */
  get isDestinationFixed(): boolean {
    return this.moveMoney.payeeObj.isToAccountEditable || !this.is('None')
  }

  is(kind: keyof typeof moveMoneyType): boolean {
    return this.common.currentMoveMoneyType === moveMoneyType[kind]
  }

  /** The networks by which somebody who was chosen before can be paid. IMPS can't be scheduled. */
  get usableNetworks(): Network[] {
    const { networkIdList, isScheduleTransfer } = this.common
    return networkIdList.filter(
      ({ networkTypeCode: code }) => code !== 'XFR' && !(isScheduleTransfer && code === 'IMF'),
    )
  }

  /**
   * The events that send and confirm go by the network. Between own accounts no field asks for it, and it is "XFR"
   * whatever the bank offers. Otherwise there is nothing to choose where there is only one.
   */
  settleNetwork(): void {
    const [only, another] = this.usableNetworks
    if (this.is('SFT')) this.common.networkId = 'XFR'
    else if (only && !another) this.common.networkId = only.networkTypeCode
  }

  /** Another network was chosen. */
  clearDetails(): void {
    const { common } = this
    if (!this.isDestinationFixed) common.toIndex = common.toAccountString = ''
    common.selectedFromAccount = common.displayAmt = ''
    this.payImpsNow()
  }

  /** IMPS can't be scheduled. */
  protected payImpsNow(): void {
    if (this.common.networkId !== 'IMF') return
    this.common.paymentOption = 'O'
    this.common.onPaymentOptionChange()
  }

  /** The three look-ups name an end of the transfer for the pages that follow, and answer whether they found it. */
  getDetails(): boolean {
    const { common } = this
    const payee = common.toAccountList.find(one => isSameIndex(one.beneficiaryIndex, common.toIndex))
    if (payee) common.toName = joined('-', payee.beneficiaryNickName, payee.beneficiaryAccountNumber)
    return Boolean(payee)
  }

  getSelfDetails(): boolean {
    const account = accountAt(this.common.ownToAccounts, this.common.toIndex)
    if (account) this.common.toName = accountName(account)
    return Boolean(account)
  }

  getFromDetails(): boolean {
    const account = accountAt(this.common.ownAccounts, this.common.selectedFromAccount)
    if (account) this.common.fromDisplayString = accountName(account)
    return Boolean(account)
  }

  /** Nothing when the list lacks the payee: any index would be somebody else's. */
  getSelectedToIndex(): string | undefined {
    const id = this.selectedBeneficiary?.beneficiaryId
    return this.beneficiaryList
      .find(payee => isSameIndex(payee.beneficiaryId, id))
      ?.beneficiaryIndex?.toString()
  }

  onPayNowTabClick(): void {
    this.leaveTab()
    this.common.clearSchedule()
    this.common.displayDate = this.context.root.businessDay()
  }

  onScheduleTabClick(): void {
    this.leaveTab()
    this.common.clearSchedule()
    Object.assign(this.common, { networkId: '', remarks: '', holidayList: [], frequencyTypeList: [] })
  }

  private leaveTab(): void {
    const { common } = this
    common.isScheduleTransfer = this.isNotificationEmpty = false
    common.toAccountString = common.currency = common.displayAmt = common.selectedFromAccount = ''
    common.currencyList = []
    common.ownAccounts = []
    common.clearNotificationFields()
    // The index goes with the payee whom it named.
    common.toIndex = ''
    this.selectedBeneficiary = undefined
  }

  clearTransfersData(): void {
    Object.assign(this, nobodyChosen())
    this.common.accountTypeList = []
    this.common.accountType = ''
  }

  /** Takes the addresses at which a payee from the list is told. */
  initNotificationDetails(details?: unknown): void {
    if (!this.is('BeneficiaryTransfer') || this.moveMoney.currentSubFeature === subFeature.Payee) return
    this.isNotificationDetailsEmpty(details)
    this.notificationFields = withAddresses(details)
  }

  isNotificationDetailsEmpty(details: unknown): void {
    const fields = read([notificationField], details)
    if (fields.length) this.isNotificationEmpty = fields.every(one => !one.notificationAddress)
  }

  populateNotificationDetails(): void {
    const length = Math.max(this.notificationFields.length, SENT_NOTIFICATIONS)
    this.notificationValues = Array.from({ length }, (_, at) => ({
      notificationChannel: '',
      notificationAddress: '',
      ...this.notificationFields[at],
    }))
  }

  changeNotificationList(): boolean {
    return (this.ifChangeNotification = !Object.values(this.context.root.pageErrorArr).some(Boolean))
  }

  /** True when there are none to show. */
  showNotifications(): boolean {
    if (this.is('SFT') || this.moveMoney.initFrmLandingPage || this.isNotificationEmpty) return true
    return !this.common.fromAuthPage && !this.notificationFields.length
  }
}
