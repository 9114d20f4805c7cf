import dayjs from 'dayjs'
import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { ProcessedMoney } from '@/utils/format/amounts'
import { datePattern, isValidDate, USUAL_PATTERN } from '@/utils/format/dates'
import type { DropDownOption } from '@/utils/format/options'
import { askAbout } from '../forms'
import type { FundTransfer } from '../fundTransfer'
import { businessDay, withValues, type ViewModelContext } from '../ViewModel'
import { rateRecord, tabOffer, tabResult, termsRecord, type TabOffer, type TransferAccount } from './replies'
import { tabOf, type Tab, type TransferType } from './tabs'
import type { TypeData } from './TransferData'

/** A payment every so many days. */
const EVERY_FEW_DAYS = '8'

/** The schedule of a payment that is made once. */
const once = (today: Date) => ({
  scheduleType: '',
  displayDate: today as Date | string,
  frequencyType: '',
  installments: '',
  noOfDays: '',
  showInstallments: false,
  showFrequency: false,
  isNoOfDaysEmpty: false,
})

/** What a form for a transfer begins with. */
export const nothingEntered = (context: ViewModelContext) => ({
  ...once(businessDay(context)),
  fromAccountList: [] as TransferAccount[],
  fromAccountDetails: undefined as TransferAccount | undefined,
  availableBalance: '' as ProcessedMoney | '',
  currency: '',
  amount: '',
  remarks: '',
  isScheduleTransfer: false,
  /** The day as it is sent, in the customer's own pattern. */
  actualDate: '',
  /** Once, again and again, or both. */
  paymentType: [] as DropDownOption<string>[],
  /** The currencies differ: the customer can ask for the rate. */
  isExchangeRate: false,
  fromAccountCurrency: '',
  toAccountCurrency: '',
  exchangeRate: '',
  showTermsAndCondition: false,
  acceptTC: false,
  termsAndConditionContent: '',
  successMessage: '',
  statusCode: '',
})

/** One tab of the transfer page, from what the bank offers in it to what became of the transfer. */
export abstract class TabTransfer extends withValues(nothingEntered) {
  abstract readonly type: TransferType
  /** Who is paid, and who could be. */
  abstract readonly receiver: TransferAccount | undefined
  abstract readonly receivers: TransferAccount[]

  get tab(): Tab {
    return tabOf(this.type)
  }

  /** What the bank allows in it. */
  get definition(): TypeData {
    return this.shared[`${this.tab.txnType}Data`]
  }

  /** Whether the bank has told what the tab offers. */
  get isFilled(): boolean {
    return this.fromAccountList.length > 0 || this.shared.noAccountsLinked[this.tab.flag]
  }

  get repeats(): boolean {
    return this.isScheduleTransfer && this.scheduleType === 'R'
  }

  /** Makes the amount what is sent. Its field still shows it formatted. */
  unFormatAmount(): void {
    const { CurrencyConfigProcessor } = this.context.services
    this.amount = CurrencyConfigProcessor.plainAmount(this.amount, this.currency)
  }

  initiateTransfer(reply?: EngineReply): void {
    const offer = firstOf(reply, maybe(tabOffer))
    if (!offer) return
    this.fromAccountList = offer.fromAccountList ?? this.fromAccountList
    this.fromAccountDetails = this.fromAccountList[0]
    if (!this.fromAccountDetails || !this.takeReceivers(offer)) {
      this.shared.noAccountsLinked[this.tab.flag] = true
      return
    }
    this.showBalance()
    this.takeChoices(offer)
    this.checkForExchangeRate()
  }

  fromAccountSelect(account: TransferAccount): void {
    this.fromAccountDetails = account
    this.showBalance()
    this.checkForExchangeRate()
  }

  abstract toAccountSelect(account: TransferAccount): void

  /** A rate that was fetched for other currencies is gone. */
  checkForExchangeRate(): void {
    this.fromAccountCurrency = this.fromAccountDetails?.currency ?? ''
    this.toAccountCurrency = this.receiver?.currency ?? ''
    this.exchangeRate = ''
    const currencies = [this.fromAccountCurrency, this.toAccountCurrency, this.currency]
    this.isExchangeRate = currencies.every(Boolean) && new Set(currencies).size > 1
  }

  askForExchangeRate(): Promise<void> {
    return askAbout(
      'fetchExchangeRate',
      this.context,
      () => this.currency,
      reply => this.fetchExchangeRate(reply),
    )
  }

  fetchExchangeRate(reply?: EngineReply): void {
    this.exchangeRate = firstOf(reply, rateRecord).exchangeRate
  }

  askForTerms(): Promise<void> {
    return askAbout(
      'fetchTermsAndCondition',
      this.context,
      () => this.type,
      reply => this.fetchTermsAndCondition(reply),
    )
  }

  fetchTermsAndCondition(reply?: EngineReply): void {
    this.termsAndConditionContent = firstOf(reply, termsRecord).TermsAndCondition
    if (this.termsAndConditionContent) this.shared.utils.showDialog(this.termsAndConditionContent)
  }

  checkTermsAndConditons(isRequired: boolean): void {
    this.showTermsAndCondition = isRequired
  }

  onFrequencyChange(): void {
    const isRepeating = this.scheduleType !== 'O'
    this.noOfDays = ''
    this.showInstallments = this.showFrequency = isRepeating
    if (!isRepeating) this.frequencyType = this.installments = ''
    this.isNoOfDaysEmpty = isRepeating && this.frequencyType === EVERY_FEW_DAYS
  }

  /** When the customer has begun to schedule the payment, or has given that up. */
  onScheduleChange(): void {
    if (!this.isScheduleTransfer) return this.resetScheduleData()
    const isOffered = this.paymentType.some(({ value }) => value === this.scheduleType)
    if (!isOffered) this.scheduleType = this.paymentType[0]?.value ?? ''
    this.onFrequencyChange()
  }

  resetScheduleData(): void {
    const { root } = this.context
    const { pageErrorArr } = root
    Object.assign(this, once(root.businessDay()), { scheduleType: 'O' })
    for (const name of ['noOfDays', 'installments', 'frequencyType']) {
      delete pageErrorArr[`${this.tab.model}.${name}`]
    }
  }

  /** Sends the transfer off to be authorised, unless the customer has to change it first. */
  confirmClick(date: unknown): void {
    const { root } = this.context
    const { HOT_PAYMENT_NOT_ALLOWED, ACCEPT_FIRST } = root.appLiterals.APP.FUND_TRANSFER
    const pattern = datePattern(root.userDateFormat) ?? USUAL_PATTERN
    this.actualDate = isValidDate(date) ? dayjs(date).format(pattern) : ''
    const isToday = isValidDate(date) && dayjs(date).isSame(root.businessDay(), 'day')
    const isOnceToday = !this.repeats && isToday
    root.resetPageError()
    this.unFormatAmount()
    if (isOnceToday && !this.definition.hotPayment) {
      root.pageErrorArr[`${this.tab.model}.displayDate`] = 'notValid'
      root.showErrorPopup(HOT_PAYMENT_NOT_ALLOWED)
    } else if (this.showTermsAndCondition && !this.acceptTC) {
      root.refuseField(`${this.tab.model}.acceptTC`, ACCEPT_FIRST)
    } else this.shared.utils.authEventCall(this.type, this.tab.confirms)
  }

  successTransfer(records?: ResponseRecord[]): void {
    const { message, status } = firstOf(records, tabResult)
    this.successMessage = message
    this.statusCode = status
  }

  resetFundTransferDetails(): void {
    Object.assign(this, nothingEntered(this.context))
    this.shared.noAccountsLinked[this.tab.flag] = false
  }

  protected get shared(): FundTransfer {
    return this.context.root.fundTransfer
  }

  /** Keeps who can be paid. Answers whether the tab can be used. */
  protected abstract takeReceivers(offer: TabOffer): boolean

  protected takeChoices({ frequencyList, currencyList }: TabOffer): void {
    const { commonData, utils } = this.shared
    if (!commonData.frequencyList.length && frequencyList) {
      commonData.frequencyList = utils.loadCOCDList(frequencyList, 'frequencyTypeDesc', 'frequencyTypeCode')
    }
    if (!commonData.currencyList.length && currencyList) {
      commonData.currencyList = utils.loadCOCDList(currencyList, 'currencyDesc', 'currencyCode')
    }
    const [first, second] = commonData.currencyList
    const { currencyList: allowed } = this.definition
    const isChosen = first !== undefined && !(second && allowed.length)
    // Without options no field asks for it.
    this.currency = isChosen
      ? first.value
      : utils.defaultCurrency(allowed) || (this.fromAccountDetails?.currency ?? '')
    this.paymentType = utils.setPaymentType(this.tab.txnType)
    this.scheduleType = this.paymentType[0]?.value ?? ''
  }

  private showBalance(): void {
    const { accountBalance = '', currency = '' } = this.fromAccountDetails ?? {}
    this.availableBalance = accountBalance && this.shared.utils.getFormattedBalance(accountBalance, currency)
  }
}
