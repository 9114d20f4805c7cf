import { readBankAmount } from '@/utils/format/amounts'
import { isPlainAmount, isWrongAmount } from '@/utils/format/plainAmounts'
import { later, subject } from '../subjects'
import { businessDay, withValues, type ViewModelContext } from '../ViewModel'
import { Confirmation } from './Confirmation'

const MOST_PAID = 50_000
const LIMIT_DIGITS = 7

const nothingTyped = () => ({
  mmid: '',
  mobileNumber: '',
  mobileNumberTestFlag: false,
  invalidAmountFlag: false,
})

/** A payment before anything is entered. Our own pages use only what the checks below do. The others are for a bank's. */
const noPayment = (today: Date) => ({
  ...nothingTyped(),
  fromAccountList: [] as object[],
  toAccountList: [] as object[],
  toAccountPPFList: [] as object[],
  toAccountSSYList: [] as object[],
  fromAccountDetails: {},
  toPPFAccountDetails: {},
  toSSYAccountDetails: {},
  toAccountDetails: {},
  currency: later<string>(),
  amount: '',
  remarks: '',
  adhocType: 'H',
  noOfDays: '',
  installments: '',
  timeslot: '',
  timeSlotValue: '',
  successMessage: '',
  displayDate: today,
  displayDateString: '',
  actualDate: '',
  isScheduleTransfer: false,
  isExchangeRate: false,
  frequencyType: '',
  scheduleType: '',
  paymentType: [] as object[],
  isNoOfDaysEmpty: false,
  showInstallments: false,
  showFrequency: false,
  showTermsAndCondition: false,
  minimumNoOfInstallments: 1,
  minimumNoOfDays: 1,
  exchangeRate: '',
  termsAndConditionContent: '',
  acceptTC: '',
  availableBalance: '',
  toggleEnabled: true,
  validateToAccount: '',
  displayTimeSlot: '',
  displayFrequencyType: '',
  displayScheduleType: '',
  isNFTTransfer: false,
})

/** What stays from one payment to the next. */
const keptValues = () => ({
  toInstaAccountList: [] as object[],
  frequencyList: [] as object[],
  currencyList: [] as object[],
  fromPage: 'Menu',
  fromPageConfirmation: '',
  fromAccountsPageSelectedAccount: '',
  twoPlacedFloatAmount: '',
})

const payment = (context: ViewModelContext) => ({ ...noPayment(businessDay(context)), ...keptValues() })

/** Checks of what is typed. They answer whether something is wrong, and nothing typed yet is no mistake. */
class TypedPayment extends withValues(payment) {
  override forget(): void {
    Object.assign(this, noPayment(this.context.root.businessDay()))
  }

  /** True for one digit ten times, which is nobody's number. */
  checkValidNumber(mobileNumber: string | null | undefined): boolean {
    return this.context.root.moveMoney.common.checkValidNumber(mobileNumber)
  }

  /** @forBanks */
  resetValidationsFlags(): void {
    Object.assign(this, nothingTyped())
  }

  /** Whoever is to earn less than the amount is told so. @forBanks */
  validateEligibleAmount(estimated: string | number, amount: string | number): boolean {
    const { root } = this.context
    const isEligible = Number(estimated) >= Number(amount)
    if (!isEligible) root.showErrorPopup(root.appLiterals.HVLMISC.ODFDTNC.ERROR_MESSAGE)
    return isEligible
  }

  /** @forBanks */
  checkAmount(amount: string): boolean {
    return isWrongAmount(amount)
  }

  /** @forBanks */
  checkMaxAmount(amount: string, maximum: string | number): boolean {
    return isWrongAmount(amount) || Number(amount) > parseFloat(String(maximum))
  }

  /** Of the amount that is held, which loses its commas. @forBanks */
  checkAmount2(): boolean {
    this.amount = this.amount.replaceAll(',', '')
    return this.amount !== '' && (!isPlainAmount(this.amount) || /^(0|0?\.00?)$/.test(this.amount))
  }

  /** @forBanks */
  checkAmount1(amount: string): boolean {
    return isWrongAmount(amount, 1)
  }

  /** Shortens the new limit of a debit card. No payment needs that feature otherwise. @forBanks */
  async checkAmount3(): Promise<void> {
    const { root, services } = this.context
    await services.FeatureLoader.loadFeature('cardLimits')
    const { changeDCLimit } = root.services
    changeDCLimit.newUserLimit = changeDCLimit.newUserLimit.replaceAll('.', '').slice(0, LIMIT_DIGITS)
  }

  /** @forBanks */
  checkAmount4(amount: string): boolean {
    return isWrongAmount(amount, 0)
  }

  checkRechargeBillAmount(amount: string): boolean {
    return isWrongAmount(amount, 1, MOST_PAID)
  }
}

const values = (context: ViewModelContext) => ({
  common: new TypedPayment(context),
  /** The amount as its field holds it, and as it is sent. */
  amtEntered: '',
})

/** What is typed to be paid: whether it can be, and as it is sent. */
export class AmountChecks extends subject({ values, uses: [Confirmation] }) {
  /** Turns the amounts that fields hold into what is sent. What is no number stays as it was typed. */
  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    const { continueAuth } = this
    this.amtEntered = CurrencyConfigProcessor.plainAmount(this.amtEntered, this.homeCurrecy)
    continueAuth.amtEntered = readBankAmount(continueAuth.amtEntered) || continueAuth.amtEntered
  }
}
