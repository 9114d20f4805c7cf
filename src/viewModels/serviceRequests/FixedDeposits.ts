import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { writeAmount } from '@/utils/format/amounts'
import { dayParts, isValidDate, MONTHS } from '@/utils/format/dates'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { yesOrNo, type Choice } from './choices'
import { openingReceipt, sentencesOf } from './depositOpening'
import { openedFixedDeposit, openingOffer, openingSetUp, type OpenedFixedDeposit } from './depositReplies'
import { ECertificates } from './ECertificates'
import { Landing } from './Landing'
import { OpenNewFDAccount } from './OpenNewFDAccount'
import { RequestFields } from './RequestFields'

const SHORTEST_DAYS = 6

const daysIn = (years: string | number, months: string | number, days: string | number) =>
  Number(years) * 365 + Number(months) * 30 + Number(days)

/** What the bank has said of the deposit that was opened last, for its receipt. */
const keptOf = (opened: OpenedFixedDeposit) => ({
  depositAccountForPDF: opened.depositeAccount,
  amountForPDF: opened.amount,
  yearsForPDF: opened.years,
  monthsForPDF: opened.months,
  daysForPDF: opened.days,
  depositSchemeForPDF: opened.depositScheme,
  userChosenIDForPDF: opened.userChosenId,
  maturityAmountForPDF: opened.maturityAmount,
  fdMaturityDateForPDF: opened.fdMaturityDate,
  customerNameForPDF: opened.customerName,
  interestrateForPDF: opened.interestRate,
  fdTypeForPDF: opened.fdType,
})

const values = (context: ViewModelContext) => ({
  openNewFDAccount: new OpenNewFDAccount(context),
  ...keptOf(read(openedFixedDeposit, {})),

  /** For a bank whose form asks: in ours everybody is "General". */
  customerTypeList: [] as Choice[],
  fdTypeList: [] as Choice[],
  partialWithdrawList: [] as Choice[],
  maturityInstrList: [] as Choice[],
  maturityInstrTaxList: [] as Choice[],
  interestPaymentOptionList: [] as Choice[],
  interestPaymentOptionTaxList: [] as Choice[],
  interestPaymentFrequencyList: [] as Choice[],
  interestPaymentTaxFrequencyList: [] as Choice[],
})

/** Opening a fixed deposit. What the customer chooses is in `fDAccountModel`. */
export class FixedDeposits extends subject({ values, uses: [RequestFields, Landing, ECertificates] }) {
  /** Fills the lists. What the customer finds on their way back stays as they have left it. */
  initializeFDDropDowns(): void {
    if (this.fDAccountModel.initialPage) {
      Object.assign(this.fDAccountModel, {
        selectedMaturityInstruction: '',
        partialWithdraw: '',
        selectedCustomerType: '',
        selectedFDType: '',
        depositAmount: '',
      })
    }
    const { CONTACT_US, SERVICES } = this.context.root.appLiterals.APP
    const texts = SERVICES.SERV_LANDPG
    const close = { code: 'Redeem', desc: texts.AUTO_CLOSE }
    const quarterly = { code: 'Quarterly', desc: texts.QUATERLY }
    Object.assign(this, {
      customerTypeList: [
        { code: 'General', desc: CONTACT_US.FAQ.FAQ_HEADING_GENERAL },
        { code: 'Staff', desc: texts.HVL_STAFF },
      ],
      fdTypeList: [
        { code: 'Normal', desc: texts.NORMAL },
        { code: 'Tax Saver', desc: texts.TAX_SAVER },
      ],
      partialWithdrawList: yesOrNo(this.context.root.appLiterals, 'Yes', 'No'),
      maturityInstrList: [{ code: 'Renew', desc: texts.AUTO_RENEW }, close],
      maturityInstrTaxList: [close],
      interestPaymentOptionList: [{ code: 'Income', desc: texts.INCOME }],
      interestPaymentOptionTaxList: [
        { code: 'Maturity', desc: texts.MATURITY },
        { code: 'Income', desc: texts.TAX_INCOME },
      ],
      interestPaymentFrequencyList: [{ code: 'Monthly', desc: texts.MONTHLY }, quarterly],
      interestPaymentTaxFrequencyList: [quarterly],
    })
  }

  /** Takes the accounts when the form opens for the first time. A reply without any leaves those that are there. */
  initFixedDepositAccount(records?: ResponseRecord[]): void {
    const model = this.fDAccountModel
    if (!model.initialPage) return
    const offer = firstOf(records, { account: maybe(openingSetUp.account) })
    const { account = this.openNewFDAccount.accountList } = offer
    this.openNewFDAccount.accountList = account
    model.initialPage = false
    model.fDCalendarDate = this.context.root.businessDay()
    model.selectedAccountNumber ||= account[0]?.accountNumber ?? ''
    this.leaveWithoutAccounts(account, 'onServiceReqCloseClick')
  }

  /** Empties what each kind of deposit has choices of its own for. A tax saver runs for five years. */
  taxSaverChange(): void {
    const isNormal = this.fDAccountModel.selectedFDType === 'Normal'
    Object.assign(this.fDAccountModel, {
      partialWithdraw: isNormal ? 'No' : '',
      selectedMaturityInstruction: '',
      selectedInterestPaymentOption: '',
      selectedInterestPaymentFrequency: '',
      fDyear: isNormal ? '0' : '5',
      fDmonth: '0',
      fDDate: '0',
    })
    this.calculateFDDays()
  }

  /** Counts the days while the customer types. Twelve months beside a number of years are one more year. */
  calculateFDDays(): void {
    // The zero that the field began with would stand before what is typed, and leave room for one digit.
    for (const part of ['fDyear', 'fDmonth', 'fDDate'] as const) {
      this.fDAccountModel[part] = this.fDAccountModel[part].replace(/^0+(?=\d)/, '')
    }
    this.context.root.pageErrorArr['services.fDAccountModel.fDDate'] = null
    const { fDyear, fDmonth, fDDate } = this.fDAccountModel
    const isWholeYear = fDyear !== '' && Number(fDmonth) === 12
    this.fDAccountModel.fDDays = isWholeYear
      ? daysIn(Number(fDyear) + 1, 0, fDDate)
      : daysIn(fDyear, fDmonth, fDDate)
  }

  /** Makes the form ready to be sent. Answers whether the deposit runs long enough, and tells the customer if not. */
  onFixedAccountContinueClick(): boolean {
    const { root } = this.context
    const model = this.fDAccountModel
    model.fDyear ||= '0'
    model.fDmonth ||= '0'
    model.fDDate ||= '0'
    model.fDDays = daysIn(model.fDyear, model.fDmonth, model.fDDate)
    if (model.fDDays < SHORTEST_DAYS) {
      root.refuseField('services.fDAccountModel.fDDate', root.appLiterals.APP.SERVICES.ON_FDACC.FD_ERROR1)
      return false
    }
    Object.assign(model, {
      fixedAccountDepositAmount: String(model.depositAmount),
      fixedAccountYear: String(model.fDyear),
      fixedAccountMonth: String(model.fDmonth),
      fixedAccountDate: String(model.fDDate),
    })
    if (!isValidDate(model.fDCalendarDate)) return true
    const { date, month, year } = dayParts(model.fDCalendarDate)
    const monthName = root.appLiterals.APP.COMMON.MONTHS[MONTHS[model.fDCalendarDate.getMonth()]!]
    Object.assign(model, {
      fixedAccountOpenDay: date,
      fixedAccountOpenMonth: month,
      fixedAccountOpenYear: year,
      accountOpenDateFormat: [date, monthName, year].join(','),
    })
    return true
  }

  /** Takes what the bank offers, and nothing of an earlier offer. */
  initFixedDepositConfirmPage(records?: ResponseRecord[]): void {
    const { interestRate, maturityAmt, frequency, online } = firstOf(records, openingOffer)
    Object.assign(this.fDAccountModel, {
      interestRate,
      maturityAmt,
      frequency,
      onlineStatus: online === 'Y',
      authMode: proofIn(records),
    })
  }

  /** Keeps the result, and nothing of an earlier one. Answers whether it is a failure. */
  initFixedDepositAccountSuccess(records?: ResponseRecord[]): boolean {
    const { fDAccountModel: model, context } = this
    const opened = withKnown(firstOf(records, openedFixedDeposit), {
      amount: `${model.currency}|${model.depositAmount}`,
      years: model.fDyear,
      months: model.fDmonth,
      days: model.fDDate,
      userChosenId: model.selectedAccountNumber,
      customerName: context.root.dashboard.customerName,
      fdType: model.selectedFDType,
      interestRate: model.interestRate,
      maturityAmount: model.maturityAmt,
    })
    Object.assign(this, keptOf(opened), { message: opened.successMessage })
    this.fDAccountModel.frequency = opened.renew
    this.fDAccountModel.responseText = sentencesOf(opened.successMessage)
    return this.keepFailure(records?.[0])
  }

  convertPDFDownloadForFDSubmit(): void {
    this.savePdf('FD_', () =>
      openingReceipt(
        'fixed',
        this.fDAccountModel.responseText,
        this.customerNameForPDF,
        this.setFormattedDateForPDF(new Date()),
        [
          ['Deposit Account', this.depositAccountForPDF],
          ['Deposit Amount', this.moneyForPDF(this.amountForPDF, this.fDAccountModel.currency)],
          ['Debit Account', this.userChosenIDForPDF],
          ['Deposit Duration Years', this.yearsForPDF],
          ['Deposit Duration Months', this.monthsForPDF],
          ['Deposit Duration Days', this.daysForPDF],
          ['Maturity Date', this.fdMaturityDateForPDF],
          ['Maturity Amount', this.moneyForPDF(this.maturityAmountForPDF, this.fDAccountModel.currency)],
          ['Intrest Rate', this.interestrateForPDF],
          ['FD Type', this.fdTypeForPDF],
        ],
      ),
    )
  }

  /** Writes a number into the amount, in lakhs and crores. Its decimals stay as they are. @forBanks */
  convertNumberToRupeeFormat(amount: number): void {
    const text = String(amount)
    const decimalPlaces = text.split('.')[1]?.length ?? 0
    this.fDAccountModel.depositAmount = writeAmount(text, { lgSize: 3, gSize: 2, decimalPlaces })
  }
}
