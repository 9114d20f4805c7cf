import dayjs from 'dayjs'
import { read } from '@/utils/connection/blanks'
import { datePattern, USUAL_PATTERN } from '@/utils/format/dates'
import { homeCurrency } from '@/utils/accounts/numbers'
import { accountAt, accountName, type OwnAccount } from '@/utils/accounts/ownAccounts'
import type { DropDownOption } from '@/utils/format/options'
import { payerAnew } from '../forms'
import { compose, subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { billPreview } from './billPayment/replies'
import { TransferSearch } from './common/TransferSearch'
import {
  nobodyToTell,
  noAccountHolder,
  noAmount,
  noEnds,
  noMobileNumber,
  noNetwork,
  noPaymentOption,
  noPaymentDays,
} from './entries'
import { authMode, moveMoneyType, type AuthMode, type MoveMoneyType } from './enumerations'
import type {
  AccountType,
  Beneficiary,
  Currency,
  Frequency,
  HolidayRule,
  Network,
  TransferOffer,
} from './replies'

/** What the bank offers for a payment: never the accounts, with their old balances, of an earlier one. */
export const noOffer = () => ({
  /** For a pending bill, an account is chosen by its `fromAccountIndex` and sent as its `value`. */
  ownAccounts: [] as (OwnAccount & { fromAccountIndex?: string | number; value?: string })[],
  currencyList: [] as Currency[],
  networkIdList: [] as Network[],
  frequencyTypeList: [] as Frequency[],
  holidayList: [] as HolidayRule[],
})

/** What a transfer to somebody who is not registered begins without. */
export const noTransfer = (today: Date) => ({
  ...noEnds(),
  ...noAmount(),
  ...noNetwork(),
  ...noPaymentDays(today),
  ...noAccountHolder(),
  ...noOffer(),

  /** The account that pays, as it is sent. */
  fromIndex: '',
  /** As it is sent, and then as the bank has understood it. */
  amount: '',
  /** The day as it is sent, the month counted from 1. */
  date: '',
  month: '',
  year: '',

  /** The day that the confirmation and the result show. */
  transactionDate: '' as Date | string,
  authType: authMode.None as AuthMode,
  isAuthSet: false,
  /** A bill payment as the bank has understood it. */
  responceList: read(billPreview, {}),
  successMessage: '',
  isStatusError: false,
})

/** What `MoveMoneyUtils.clearAdhocCommonData` leaves as it is, and `clearCommonData` empties too. */
export const noKindOfTransfer = () => ({
  ...noMobileNumber(),
  ...noPaymentOption(),
  currentMoveMoneyType: moveMoneyType.None as MoveMoneyType,
  paymentOptionsList: [] as { paymentOptionCode: string; paymentOptionDesc: string }[],
})

const values = (context: ViewModelContext) => ({
  ...noTransfer(businessDay(context)),
  ...noKindOfTransfer(),
})

class TransferFields extends subject({ values }) {}

/** The transfer or payment that is under way. Every page that moves money binds to it. */
export class Common extends compose(TransferFields, TransferSearch) {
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

  /** The number of the account that pays, for the confirmation and the result. */
  fromDisplayString = ''
  networkType = ''
  /** What the bank has understood. */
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

  /** The account that pays, as the customer reads it. */
  get fromName(): string {
    const account = accountAt(this.ownAccounts, this.selectedFromAccount)
    return account ? accountName(account) : this.fromDisplayString
  }

  /** For a bank's own workflow: what was typed to confirm the payment. */
  get authValue(): string {
    return this.context.root.StepupAuthenticate.typedProof
  }

  offerPaymentOptions(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.TRANSFERS_PAYNOW_PAGE
    this.paymentOptionsList = [
      { paymentOptionCode: 'O', paymentOptionDesc: texts.TXT_PAYNOW },
      { paymentOptionCode: 'R', paymentOptionDesc: texts.TXT_SCHEDULEPAY },
    ]
  }

  /** The accounts that can pay. The chosen one stays chosen, wherever it stands now. */
  takeAccounts(accounts = this.ownAccounts): void {
    this.selectedFromAccount = payerAnew(this.selectedFromAccount, this.ownAccounts, accounts)
    this.ownAccounts = accounts
  }

  /** What can be paid from, in which currencies and on which days. */
  takeOffer(offer: TransferOffer, payers = offer.fromAccountsList): void {
    this.takeAccounts(payers)
    this.currencyList = this.sortCurrency(
      offer.currencyOptions.length ? offer.currencyOptions : offer.currencyList,
    )
    this.frequencyTypeList = offer.frequencyType
    this.holidayList = offer.holidayList
    const isOnly = this.currencyList.length === 1
    this.currency = this.settledCurrency(this.currencyList, isOnly ? '' : this.currency)
  }

  /** No field asks for a currency without a choice: it is what is known, the only one on offer, or else the customer's own. */
  settledCurrency([only, another]: Currency[], known = ''): string {
    return known || (another ? '' : (only?.currencyCode ?? homeCurrency(this.context.root)))
  }

  onPaymentOptionChange(): void {
    this.isScheduleTransfer = this.paymentOption === 'R'
    this.clearSchedule()
  }

  onFrequencyTypeSelected(): void {
    const isOnce = this.frequencyType === 'O'
    this.scheduleType = isOnce ? '' : 'R'
    this.noOfDays = ''
    this.isNoOfDayEmpty = this.frequencyType === 'N'
    this.showInstallments = !isOnce
    if (isOnce) this.installments = ''
  }

  clearSchedule(): void {
    Object.assign(this, noPaymentDays(this.context.root.businessDay()))
  }

  /** Empties all but who pays whom. @forBanks */
  resetTransferBillPayModels(): void {
    Object.assign(this, noAmount(), noNetwork(), noPaymentOption())
    this.clearSchedule()
    this.paymentOption = this.defaultPaymentOption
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
    Object.assign(this.context.root.moveMoney.transfers, nobodyToTell())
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

  /** A day as the lists of transfers write it, or the word for tomorrow. @forBanks */
  showDateFormat(milliseconds: string): string {
    const day = dayjs(Number(milliseconds))
    const { root } = this.context
    return day.isSame(dayjs(root.businessDay()).add(1, 'day'), 'day')
      ? root.appLiterals.APP.MOVE_MONEY.SCHEDULETRANSFER_LISTSPAGE.TXT_TOMORROW
      : day.format(datePattern(this.dateFormat) ?? USUAL_PATTERN)
  }
}
