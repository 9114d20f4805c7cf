import dayjs from 'dayjs'
import { accountAt, firstIndex, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn, readBankAmount, shortestAmount } from '@/utils/format/amounts'
import { dayParts, type ChosenDate } from '@/utils/format/dates'
import { currencyIn } from '../bankMoney'
import { accountAnew, openForm } from '../forms'
import { subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { Cards } from './Cards'
import {
  cardPayment,
  notifiedCard,
  paymentOffer,
  paymentResult,
  type CardPayment,
  type PaymentOffer,
} from './replies'

const NOTIFICATION = 'payCreditCardNotification'

const { currencyCode: currencyList, holidayList, paymentFrequency } = paymentOffer

const accountsIn = ({ fromAccounts }: PaymentOffer): OwnAccount[] =>
  fromAccounts.map(account => ({ ...account, accountIndex: account.index }))

const noSchedule = () => ({
  /** A `paymentCode`. */
  selectedFrequency: '',
  everyNdays: '' as string | number,
  noOfInstallments: '' as string | number,
  selectedHolidayCode: '',
})

const nothingEntered = () => ({
  ...noSchedule(),
  /** "O" pays now, "R" on a date, once or again and again. */
  paymentOption: 'O',
  /** The account that pays. */
  selectedAcIndex: '',
  remarks: '',
})

const tomorrow = (context: ViewModelContext) => dayjs(businessDay(context)).add(1, 'day').toDate()

const scheduleParts = (day: ChosenDate) => {
  const { date, month, year } = dayParts(day)
  return { scheduleDateDay: date, scheduleDateMonth: month, scheduleDateYear: year }
}

const values = (context: ViewModelContext) => ({
  ...nothingEntered(),
  defaultPaymentOption: 'O',
  accounts: [] as OwnAccount[],
  ...read({ currencyList, holidayList, paymentFrequency }, {}),
  scheduleDate: tomorrow(context) as ChosenDate,
  ...scheduleParts(tomorrow(context)),
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack: false,
  authPaymentModel: read(cardPayment, {}),
  paymentSuccessModel: read(paymentResult, {}),
  /** For a bank's own workflow: names of proofs, and texts that stay empty. */
  txnPwdStr: 'Transaction Password',
  otpPwdStr: 'SMS OTP',
  emptyStr: '',
  emptyString: '',
  networkId: '',
})

/** A payment of the card on screen, or of one that a push message names. */
export class Payment extends subject({ values, uses: [Cards] }) {
  get isPayment(): boolean {
    return this.paymentOption !== 'R'
  }

  /** For a bank's own workflow, as the next three are. @forBanks */
  get isScheduleTransfer(): boolean {
    return !this.isPayment
  }

  /** @forBanks */
  get isSchedulePaySelected(): boolean {
    return !this.isPayment
  }

  get exchangeRate(): string {
    return this.authPaymentModel.exchangeRate
  }

  get isExchangeRate(): boolean {
    return Boolean(this.exchangeRate)
  }

  get isNdays(): boolean {
    return this.selectedFrequency === 'N'
  }

  get showInstallments(): boolean {
    return !['', 'O'].includes(this.selectedFrequency)
  }

  /** A bank that names no way to repeat a payment, nor to make it once, takes none for later. */
  get paymentOptionsList() {
    const { PAYNOW, SCHPAY } = this.context.root.appLiterals.APP.CREDIT_CARD.PAYMENT
    const now = { paymentOptionCode: 'O', paymentOptionDesc: PAYNOW }
    return this.paymentFrequency.length ? [now, { paymentOptionCode: 'R', paymentOptionDesc: SCHPAY }] : [now]
  }

  /** For a payment of the card on screen. A push message that has led nowhere counts no more. */
  resetPaymentInitPageValues(): void {
    this.clearForm()
    this.context.root.pushData.isClicked = 'false'
  }

  private clearForm(): void {
    Object.assign(this, nothingEntered(), { paymentOption: this.defaultPaymentOption, isBack: false })
    this.scheduleDate = tomorrow(this.context)
    this.selectScheduleDate()
  }

  /** A push message begins the payment of its card, also where the bank then offers no account. */
  responsePaymentInit(reply: EngineReply): void {
    const isOffer = reply.responsesList?.[0]?.fromAccounts || this.isNotified
    openForm(
      this,
      isOffer ? firstOf(reply, paymentOffer) : undefined,
      offer => this.beginPayment(offer),
      offer => this.findAccountAnew(offer),
    )
  }

  private beginPayment(offer: PaymentOffer): void {
    const asked = this.takeNotification() ?? this.cardDetails.totalOutstandingAmount
    this.clearForm()
    this.accounts = accountsIn(offer)
    this.currencyList = offer.currencyCode
    this.holidayList = offer.holidayList
    this.paymentFrequency = offer.paymentFrequency
    this.selectedAcIndex = firstIndex(this.accounts)
    const currencies = this.currencyList.map(({ currencyCode }) => currencyCode)
    const owedIn =
      currencyIn(this.context, asked) ||
      this.cardDetails.currencyCode ||
      this.context.root.appVersionDetails.currency
    this.currencyCode = currencies.includes(owedIn) ? owedIn : (currencies[0] ?? owedIn)
    // There is nothing to pay on a card that has money on it.
    const amount = shortestAmount(amountIn(asked))
    this.outStandingAmt = amount === '0' || this.currencyCode !== owedIn ? '' : amount
  }

  private findAccountAnew(offer: PaymentOffer): void {
    const accounts = accountsIn(offer)
    if (!accounts.length) return
    this.selectedAcIndex = accountAnew(this.selectedAcIndex, this.accounts, accounts)
    this.accounts = accounts
  }

  /** The amount was meant in the currency before. */
  onCurrencyChange(): void {
    this.outStandingAmt = ''
  }

  onPaymentOptionChange(): void {
    Object.assign(this, noSchedule())
    this.scheduleDate = this.context.root.businessDay()
  }

  /** What was entered for another frequency is not sent with this one. */
  onFreqencyChange(): void {
    if (!this.isNdays) this.everyNdays = ''
    if (!this.showInstallments) this.noOfInstallments = ''
  }

  selectScheduleDate(): void {
    Object.assign(this, scheduleParts(this.scheduleDate))
  }

  /** An amount that is no number stays as it was typed, and the form is then not sent. */
  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    const { authPaymentModel: payment } = this
    this.outStandingAmt = CurrencyConfigProcessor.plainAmount(this.outStandingAmt, this.currencyCode)
    payment.entryAmt = readBankAmount(payment.entryAmt) || payment.entryAmt
  }

  /** A bank's own page may have put numbers there. */
  changeToString(): void {
    for (const name of ['everyNdays', 'noOfInstallments', 'selectedAcIndex'] as const)
      this[name] = String(this[name])
  }

  /** Nothing while the customer has not chosen when to pay. */
  getSubmitClickEvent(): string | undefined {
    if (this.paymentOption === 'O') return 'onCreditAuthClick'
    if (this.paymentOption !== 'R') return undefined
    this.unFormatNumbers()
    this.changeToString()
    return 'onReccuringPayClick'
  }

  /**
   * Lets `raise` send the form, when the card and the account are the customer's. Who has no list of cards pays the one
   * that the bank shows, by its number.
   */
  submit(raise: (event: string) => void): void {
    const { root } = this.context
    const isKnown = this.ccIndexStr || (!this.creditAcCount && this.cardDetails.creditCardNumber)
    if (!isKnown) return root.showAlertReturnSamePage(root.appLiterals.APP.CREDIT_CARD.PAYMENT.NO_CARD)
    const event = this.getSubmitClickEvent()
    const missing = {
      selectedAcIndex: !accountAt(this.accounts, this.selectedAcIndex),
      paymentOption: !event,
    }
    const models = Object.entries(missing).flatMap(([name, isMissing]) =>
      isMissing ? `creditCard.${name}` : [],
    )
    if (root.refuseMissing(models) || !event) return
    root.resetAuthorisation()
    this.unFormatNumbers()
    this.selectScheduleDate()
    this.authPaymentModel = this.enteredPayment()
    raise(event)
  }

  /** Takes the payment as the bank has understood it. What it leaves out is as it was entered. */
  responsePaymentContinue(reply: EngineReply): void {
    this.authPaymentModel = withKnown(firstOf(reply, cardPayment), this.authPaymentModel)
  }

  getConfirmEvent(): string {
    return this.isPayment ? 'onCreditConfirmClick' : 'onRecurringPayAuthClick'
  }

  responsePaymentSuccess(reply: EngineReply): void {
    this.paymentSuccessModel = firstOf(reply, paymentResult)
  }

  private enteredPayment(): CardPayment {
    const account = accountAt(this.accounts, this.selectedAcIndex)
    const frequency = this.paymentFrequency.find(({ paymentCode }) => paymentCode === this.selectedFrequency)
    const holidayRule = this.holidayList.find(({ holidayCode }) => holidayCode === this.selectedHolidayCode)
    return read(cardPayment, {
      creditCardNo: this.cardDetails.creditCardNumber,
      accountNumber: account?.accountNumber,
      entryAmt: this.outStandingAmt,
      txnCurrency: this.currencyCode,
      frequency: frequency?.description,
      holCrit: holidayRule?.description,
    })
  }

  private get isNotified(): boolean {
    const { isClicked, eventName } = this.context.root.pushData
    return isClicked === 'true' && eventName === NOTIFICATION
  }

  /** A push message asks for the payment of its card, once. Answers the amount. */
  private takeNotification(): string | undefined {
    if (!this.isNotified) return undefined
    const { pushData } = this.context.root
    pushData.isClicked = 'false'
    const card = read(notifiedCard, pushData.cardDetails)
    this.showNumberedCard(card)
    return card.ccAmount
  }
}
