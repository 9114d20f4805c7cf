import dayjs from 'dayjs'
import { read } from '@/utils/connection/blanks'
import { datePattern, USUAL_PATTERN } from '@/utils/format/dates'
import { chosenOrFirst, type OwnAccount } from '@/utils/accounts/ownAccounts'
import type { DropDownOption } from '@/utils/format/options'
import { compose, subject } from '../subjects'
import { billPreview } from './billPayment/replies'
import { TransferSearch } from './common/TransferSearch'
import { authMode, moveMoneyType, type AuthMode, type MoveMoneyType } from './enumerations'
import type {
  AccountType,
  BankBranch,
  Beneficiary,
  Currency,
  Frequency,
  HolidayRule,
  Network,
  TransferOffer,
} from './replies'

/** What is emptied whenever another transfer begins. */
export const noTransfer = () => ({
  /** For a pending bill, an account is chosen by its `fromAccountIndex` and sent as its `value`. */
  ownAccounts: [] as (OwnAccount & { fromAccountIndex?: string | number; value?: string })[],
  /** The `accountIndex` of the account that pays: as it is chosen, and as it is sent. */
  selectedFromAccount: '',
  fromIndex: '',
  /** The index of the payee, own account, biller or bill that is paid. */
  toIndex: '',
  /** What the "to" field holds: a name to read, or the index that was chosen in it. */
  toAccountString: '',
  toName: '',
  toNameConf: '',
  beneficiaryName: '',
  bankIdentifier: '',

  currencyList: [] as Currency[],
  currency: '',
  /** The amount as its field holds it, and as it is sent. */
  displayAmt: '',
  amount: '',
  networkIdList: [] as Network[],
  networkId: '',
  remarks: '',

  /** The day as it is sent, the month counted from 1. */
  date: '',
  month: '',
  year: '',
  frequencyTypeList: [] as Frequency[],
  frequencyType: '',
  /** "R" for a transfer that repeats. */
  scheduleType: '',
  noOfDays: '',
  /** The days between two transfers have to be given. */
  isNoOfDayEmpty: false,
  installments: '',
  holidayList: [] as HolidayRule[],
  holidayCriteria: '',

  /** The day that the confirmation and the result show. */
  transactionDate: '' as Date | string,
  authType: authMode.None as AuthMode,
  authValue: '',
  isAuthSet: false,
  /** A bill payment as the bank has understood it. */
  responceList: read(billPreview, {}),
  successMessage: '',
  isStatusError: false,
})

/** What a change to somebody who is not registered keeps, and the end of a transfer does not. */
export const noKindOfTransfer = () => ({
  currentMoveMoneyType: moveMoneyType.None as MoveMoneyType,
  mobileNumber: '',
  /** Of whom is paid by mobile number. */
  BankName: '',
  /** The banks that match `bankIdentifier`. */
  bankName: [] as BankBranch[],
  isScheduleTransfer: false,
  paymentOptionsList: [] as { paymentOptionCode: string; paymentOptionDesc: string }[],
  /** "O" pays now, "R" on a date. */
  paymentOption: '',
})

const values = () => ({ ...noTransfer(), ...noKindOfTransfer() })

class TransferFields extends subject({ values }) {}

/** The transfer or payment that is under way. Every page that moves money binds to it. */
export class Common extends compose(TransferFields, TransferSearch) {
  displayDate: Date | string = new Date()
  actualDate = ''
  readonly defaultPaymentOption = 'O'
  showInstallments = true

  ownToAccounts: OwnAccount[] = []
  /** All payees, those of this bank, and the others. */
  toAccountList: Beneficiary[] = []
  toAccountListWIB: Beneficiary[] = []
  toAccountListNFT: Beneficiary[] = []
  isOtherBankAdhoc = false
  accountTypeList: AccountType[] = []
  accountType = ''
  mobileNumberTestFlag = false

  /** Names for the confirmation and the result. */
  fromDisplayString = ''
  networkType = ''
  /** What the bank has understood. */
  displayAmount?: string
  frequency?: string
  nDays?: string
  instalments?: string
  holidayCriteriaDisplay?: string
  exchangeRate = ''
  isExchangeRate = false

  /** The transfer page is left for the confirmation, or comes back: what was entered stays. */
  fromAuthPage = false
  /** A result page's OK leads to the transfer home page. */
  isSuccessLandingPage = false

  offerPaymentOptions(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.TRANSFERS_PAYNOW_PAGE
    this.paymentOptionsList = [
      { paymentOptionCode: 'O', paymentOptionDesc: texts.TXT_PAYNOW },
      { paymentOptionCode: 'R', paymentOptionDesc: texts.TXT_SCHEDULEPAY },
    ]
  }

  /** What can be paid from, in which currencies and on which days. Where there is only one currency, it is chosen. */
  takeOffer(offer: TransferOffer): void {
    this.ownAccounts = offer.fromAccountsList ?? this.ownAccounts
    this.currencyList = this.sortCurrency(
      offer.currencyOptions.length ? offer.currencyOptions : offer.currencyList,
    )
    this.frequencyTypeList = offer.frequencyType
    this.holidayList = offer.holidayList
    if (this.currencyList.length === 1) this.currency = this.currencyList[0]!.currencyCode
  }

  settleFromAccount(): void {
    this.selectedFromAccount = chosenOrFirst(this.ownAccounts, this.selectedFromAccount)
  }

  onPaymentOptionChange(): void {
    this.isScheduleTransfer = this.paymentOption === 'R'
    this.clearSchedule()
    this.displayDate = this.context.root.businessDay()
  }

  onFrequencyTypeSelected(): void {
    const isOnce = this.frequencyType === 'O'
    this.scheduleType = isOnce ? '' : 'R'
    this.noOfDays = ''
    this.isNoOfDayEmpty = this.frequencyType === 'N'
    this.showInstallments = !isOnce
    if (isOnce) this.installments = ''
  }

  /** With the frequency goes all that follows from it: a single transfer must not repeat like the one before. */
  clearSchedule(): void {
    this.frequencyType = this.scheduleType = this.noOfDays = this.installments = this.holidayCriteria = ''
    this.isNoOfDayEmpty = false
  }

  resetTransferBillPayModels(): void {
    this.currency = this.displayAmt = this.networkId = this.remarks = ''
    this.clearSchedule()
    this.paymentOption = this.defaultPaymentOption
    this.isScheduleTransfer = false
  }

  clearCommonErrorArray(): void {
    this.context.root.resetPageError()
  }

  clearAllTransferLists(): void {
    this.frequencyTypeList = []
    this.currencyList = []
    this.paymentOptionsList = []
    this.holidayList = []
    this.networkIdList = []
  }

  clearNotificationFields(): void {
    const { transfers } = this.context.root.moveMoney
    transfers.notificationFields = []
    transfers.notificationValues = []
  }

  sortCurrency(currencies: Currency[] = []): Currency[] {
    return currencies.sort(({ currencyDesc: a }, { currencyDesc: b }) => Number(a > b) - Number(a < b))
  }

  removeWIBNetworkType(options: readonly DropDownOption[]): DropDownOption[] {
    return options.filter(option => option.value !== 'WIB')
  }

  /** True for one digit ten times, which is nobody's number. */
  checkValidNumber(mobileNumber: string | null | undefined): boolean {
    return /^(\d)\1{9}$/.test(mobileNumber ?? '')
  }

  /** @forBanks */
  showDateFormat(milliseconds: string): string {
    const day = dayjs(Number(milliseconds))
    return day.isSame(dayjs().add(1, 'day'), 'day')
      ? this.context.root.appLiterals.APP.MOVE_MONEY.SCHEDULETRANSFER_LISTSPAGE.TXT_TOMORROW
      : day.format(datePattern(this.dateFormat) ?? USUAL_PATTERN)
  }
}
