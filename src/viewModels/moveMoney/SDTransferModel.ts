import { asChosen, asKnown } from '@/utils/accounts/chosen'
import { withNickname } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { toldProof } from '@/utils/connection/records'
import { amountIn, readMoney, shortestAmount } from '@/utils/format/amounts'
import { dateOf } from '@/utils/format/dates'
import { byNumber, indexAnew, openForm } from '../forms'
import { withValues } from '../ViewModel'
import { namesOfDays } from './entries'
import { authMode, authModeOf } from './enumerations'
import type { Currency, Frequency, HolidayRule, Network, NotificationField } from './replies'
import {
  changedSchedule,
  changeOffer,
  scheduledValues,
  type ChangeOffer,
  type DebitAccount,
  type Destination,
} from './SDTransferModel/replies'

/** An entry of a list with its name, and the key by which it is chosen: neither index nor type is enough alone. */
type Keyed<Entry> = Entry & { indexTxn: string; name: string }

/** `paidAs` is the account's index among those that can be paid: each list may count in its own way. */
type Payer = Keyed<DebitAccount> & { paidAs: string }

const keyed = <Entry extends DebitAccount>(
  entry: Entry,
  indexTxn: string,
  nickname: string,
): Keyed<Entry> => ({
  ...entry,
  indexTxn,
  name: entry.accountNumber ? withNickname(entry.accountNumber, nickname) : nickname,
})

/** For each kind of destination, the event that sends a single transfer and the one that sends a repeating one. */
const CONTINUE_EVENTS: Partial<Record<string, [once: string, repeating: string]>> = {
  O: ['onSFTEditSchedulePayClick', 'onSFTEditRecurringPayClick'],
  C: ['onSFTEditSchedulePayClick', 'onSFTEditRecurringPayClick'],
  P: ['onEditBenfSchedulePayClick', 'onEditRecurringBenfSchedulePayClick'],
  S: ['onEditBillerSchedulePayClick', 'onEditRecurringBillerSchedulePayClick'],
  H: ['onEditAdhocBillerSchedulePayClick', 'onEditAdhocBillerSchedulePayClick'],
  A: ['onEditAdhocBenfSchedulePayClick', 'onEditAdhocBenfSchedulePayClick'],
}

const nothingToChange = () => ({
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack: false,
  /** Another scheduled transfer was chosen: the form takes the account and the destination that it has. */
  isInitEditTransfer: false,

  /** The keys that the two fields hold, and what they stand for. */
  selectedToAccount: '',
  selectedFromAccount: '',
  toIndex: '',
  txnType: '',
  toType: '',
  selectedToType: '',
  fromIndex: '',
  fromTxnType: '',
  toAccountList: [] as Keyed<Destination>[],
  WholefromAccounts: [] as Payer[],
  /** The accounts that can pay the chosen destination. */
  filterFromAccs: [] as Payer[],
  /** Who is paid is not registered, and stays. */
  isAdhoc: false,
  accountName: '',

  currencyList: [] as Currency[],
  currency: '',
  displayAmt: '',
  networkIdList: [] as Network[],
  networkId: '',
  frequencyTypeList: [] as Frequency[],
  frequencyType: '',
  /** "R" for a transfer that repeats, otherwise "O". */
  scheduleType: 'O',
  noOfDays: '',
  /** The days between two payments have to be given. */
  isNoOfDayEmpty: false,
  installments: '',
  showInstallments: false,
  displayDate: '' as Date | string,
  holidayList: [] as HolidayRule[],
  holidayCriteria: '',
  remarks: '',
  notificationList: [] as NotificationField[],

  /** The change as the bank has understood it. */
  authdata: read(changedSchedule, {}),
})

/** A scheduled transfer or bill payment that is being changed. */
export class SDTransferModel extends withValues(nothingToChange) {
  /** What some banks call the type of the transaction. @forBanks */
  get dummyTxnType(): string {
    return this.txnType && `${this.txnType}_TRANSFER`
  }

  get destination() {
    return this.toAccountList.find(one => one.indexTxn === this.selectedToAccount)
  }

  get debitAccount() {
    return this.filterFromAccs.find(one => one.indexTxn === this.selectedFromAccount)
  }

  /** Nothing of the scheduled transfer that was changed before stays, also when this reply lacks it. */
  takeOffer(records?: ResponseRecord[]): void {
    const offer = firstOf(records, changeOffer)
    const isAnother = this.isInitEditTransfer
    if (isAnother) Object.assign(this, nothingToChange(), { isInitEditTransfer: true })
    const brought = isAnother || offer.selectedDetails ? offer : undefined
    openForm(
      this,
      brought,
      () => this.begin(offer),
      () => this.findEndsAnew(offer),
    )
  }

  private begin(offer: ChangeOffer): void {
    const now = read(scheduledValues, offer.selectedDetails)
    if (this.isInitEditTransfer) {
      this.selectedFromAccount = `${now.selectedFromAccountIndex}-${now.selectedFromTxnType}`
      this.selectedToAccount = [
        now.selectedToAccountIndex,
        now.selectedToTxnType,
        now.selectedToAccountArray,
        now.selectedToType,
      ].join('-')
      this.fromTxnType = now.selectedFromTxnType
    }
    const { common, schedule } = this.context.root.moveMoney
    this.currencyList = common.sortCurrency(offer.currencyOptions)
    this.currency = common.settledCurrency(
      this.currencyList,
      now.selectedTxnCurrency || schedule.selectedScheduleItem?.txnCurrency,
    )
    this.displayAmt = readMoney(now.selectedTxnAmount).amount
    this.unFormatNumbers(true)
    this.displayDate = now.selectedTxnDate && dateOf(now.selectedTxnDate, this.context.root.userDateFormat)
    this.networkIdList = offer.networkType
    this.networkId = now.selectedNetworkId
    this.frequencyTypeList = offer.frequencyType
    // What repeats must not be paid once because the reply doesn't say how often.
    this.frequencyType = now.selectedFrequencyType || (schedule.repeats ? '' : 'O')
    this.noOfDays = this.frequencyType === 'N' ? now.selectedEveryNdays : ''
    this.installments = now.selectedNoOfInstallments
    this.holidayList = offer.holidayList
    this.holidayCriteria = now.selectedHolidayCriteria
    this.remarks = now.selectedRemarks
    this.notificationList = now.notificationList

    this.fromIndex = now.selectedFromAccountIndex
    this.toIndex = now.selectedToAccountIndex
    this.txnType = now.selectedToTxnType
    this.toType = this.selectedToType = now.selectedToType
    this.takeEnds(offer)
    this.filterFromAccounts()
    this.onFrequencyTypeSelected()
  }

  /** On the way back all that was entered stays, but the lists that come with it may count both ends anew. */
  private findEndsAnew(offer: ChangeOffer): void {
    const { toAccountList, WholefromAccounts, selectedToAccount, selectedFromAccount, networkId } = this
    this.takeEnds(offer)
    const to = indexAnew(
      selectedToAccount,
      toAccountList,
      this.toAccountList,
      'indexTxn',
      'txnType',
      'toType',
      'name',
    )
    const from = indexAnew(
      selectedFromAccount,
      WholefromAccounts,
      this.WholefromAccounts,
      'indexTxn',
      'txnType',
      'name',
    )
    if (!this.isAdhoc) this.selectedToAccount = to
    this.selectedFromAccount = from
    this.filterFromAccounts()
    this.networkId = networkId
  }

  private takeEnds(offer: ChangeOffer): void {
    const now = read(scheduledValues, offer.selectedDetails)
    this.toAccountList = [...offer.toAccount1, ...offer.toAccount2, ...offer.toAccount3].map(one =>
      keyed(one, [one.index, one.txnType, one.toAccountArrayName, one.toType].join('-'), one.accountNickName),
    )
    // Their nick names only come with the accounts that can be paid.
    const own = this.toAccountList.filter(({ toType }) => toType === 'O')
    this.WholefromAccounts = offer.fromAccount1.map(one => {
      const paidAs = indexAnew(one.index, [one], own, 'index', byNumber('accountNumber'))
      const { accountNickName = '' } = own.find(to => to.index === paidAs) ?? {}
      return { ...keyed(one, `${one.index}-${one.txnType}`, accountNickName), paidAs }
    })
    this.isAdhoc = now.isAdhoc && Boolean(now.adhocDetail)
    if (now.isAdhoc && now.adhocDetail) {
      const { index, txnType, toType, accountNickName } = now.adhocDetail
      this.selectedToAccount = [index, txnType, toType].join('_')
      this.toAccountList.unshift(keyed(now.adhocDetail, this.selectedToAccount, accountNickName))
      this.accountName = accountNickName
    }
  }

  /** Offers the accounts that can pay the chosen destination, and drops a choice that is not among them. */
  filterFromAccounts(): void {
    const isFirst = this.isInitEditTransfer
    this.isInitEditTransfer = false
    const to = this.destination
    if (to) {
      this.toIndex = to.index
      this.txnType = to.txnType
      this.toType = this.selectedToType = to.toType
    }
    this.filterFromAccs = this.WholefromAccounts.filter(one => one.txnType === this.txnType)
    if (isFirst) return

    if (to?.networkID) this.networkId = to.networkID
    const from = this.debitAccount
    if (!from) this.selectedFromAccount = ''
    this.fromIndex = from?.index ?? ''
    this.fromTxnType = this.txnType
  }

  onFrequencyTypeSelected(): void {
    const isOnce = this.frequencyType === 'O'
    this.scheduleType = isOnce ? 'O' : 'R'
    this.showInstallments = !isOnce
    this.isNoOfDayEmpty = this.frequencyType === 'N'
    if (isOnce) this.noOfDays = ''
  }

  clearOnFrequencyChange(): void {
    if (this.frequencyType !== 'N') this.noOfDays = ''
    if (this.frequencyType === 'O') this.installments = ''
  }

  /** False when the amount is no number: it then stays as it was typed, and nothing must be sent. */
  unFormatNumbers(isFromBank = false): boolean {
    const { entryAmount } = this.authdata
    this.authdata.entryAmount = shortestAmount(amountIn(entryAmount)) || entryAmount
    if (!this.displayAmt) return true
    const { CurrencyConfigProcessor } = this.context.services
    const amount = CurrencyConfigProcessor.unFormatAmount(this.displayAmt, this.currency, isFromBank)
    const plain = shortestAmount(amount)
    this.displayAmt = plain || this.displayAmt
    return Boolean(plain)
  }

  /**
   * Makes the change ready and lets `raise` send it. Nothing is sent, and the customer learns why, unless both ends are
   * on offer and the amount is a number.
   */
  submit(raise: () => void): void {
    const { root } = this.context
    const { ERROR_MESSAGE, MOVE_MONEY } = root.appLiterals.APP
    const model = (field: string) => `moveMoney.SDTransferModel.${field}`
    const missing = [
      this.destination ? [] : model('selectedToAccount'),
      this.debitAccount ? [] : model('selectedFromAccount'),
      this.frequencyType ? [] : model('frequencyType'),
    ].flat()
    if (root.refuseMissing(missing)) return
    if (!this.unFormatNumbers()) return root.refuseField(model('displayAmt'), ERROR_MESSAGE.INVALID_AMOUNT)
    this.onSTContinueClick()
    if (this.toType === 'O' && this.debitAccount?.paidAs === this.toIndex) {
      return root.refuseField(model('selectedFromAccount'), MOVE_MONEY.ERRORS.SAME_ACCOUNT)
    }
    root.resetAuthorisation()
    raise()
  }

  onSTContinueClick(): void {
    this.fromIndex = this.debitAccount?.index ?? ''
  }

  getEditScheduleClickEvent(): string {
    const [once, repeating] = CONTINUE_EVENTS[this.selectedToType] ?? ['onContinueClick', 'onContinueClick']
    return this.scheduleType === 'R' ? repeating : once
  }

  takeConfirmation(records?: ResponseRecord[]): void {
    const change = firstOf(records, maybe(changedSchedule))
    if (!change) return
    const toAccount = asKnown(change.toAccount, this.destination?.name)
    const fromAccount = asChosen(change.fromAccount, this.debitAccount?.name ?? '')
    this.authdata = withKnown(
      { ...change, toAccount, fromAccount },
      {
        entryAmount: this.displayAmt,
        txnCurrency: this.currency,
        txnDate: this.context.root.displayDate(this.displayDate),
        ...namesOfDays(this),
        noOfDays: this.noOfDays,
        noOfInstallments: this.installments,
        remarks: this.remarks,
      },
    )
    this.authdata.auth = toldProof(records)
  }

  /** Nothing when the bank asks for a proof that the app doesn't know, or doesn't speak of one. */
  getAuthEvent(): string | undefined {
    const { auth } = this.authdata
    if (auth === '') return 'onNoPwdConfirmClick'
    return authModeOf(auth) === authMode.None ? undefined : 'onSubmitClick'
  }

  clearData(): void {
    Object.assign(this, nothingToChange())
  }
}
