import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { dayParts, type ChosenDate } from '@/utils/format/dates'
import { plainAmount } from '../bankMoney'
import { askBank } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { yesOrNo, type Choice } from './choices'
import { openingReceipt, sentencesOf } from './depositOpening'
import { openedRecurringDeposit, openingOffer, openingSetUp, type DebitAccount } from './depositReplies'
import { ECertificates } from './ECertificates'
import { Landing } from './Landing'
import { RequestFields } from './RequestFields'

const [SHORTEST_MONTHS, LONGEST_MONTHS] = [12, 120]

const balanceRecord = { acc_balance: '' }
const setUpRecord = { ...balanceRecord, account: maybe(openingSetUp.account) }

/** What the customer chooses, and what the bank has said of it. */
const blank = () => ({
  selectedDepositScheme: '',
  /** The amount of one instalment. */
  depositAmount: '',
  years: '',
  month: '',
  selectedAccountNumber: '',
  /** "Yes" or "No", as is `scheduleInstallments`. */
  retainNomineeDetails: '',
  scheduleInstallments: '',
  selectedSchedulePaymentDate: '',
  interestRate: '',
  maturityAmt: '',
})

const values = (context: ViewModelContext) => ({
  /** The balance of the account that pays. */
  selectedOprAccBalance: '',
  rDAccountModel: {
    ...blank(),
    /** An instalment must be greater than this. */
    minAmt: 49,
    // For a bank's own validations: years and months lie between these.
    minYear: -1,
    maxYear: 11,
    minMonth: -1,
    maxMonth: 12,
    /** For a bank's own workflow: everybody gets the first. */
    depositSchemeList: [
      { schemeDesc: 'General', schemeCode: 'RDMBK' },
      { schemeDesc: 'DRVB Staff', schemeCode: 'RDSTF' },
    ],
    openingDate: '' as ChosenDate,
    /** As it is sent: "5-3-2025". */
    openingDate1: '',
    accountList: [] as DebitAccount[],
    parsedRDResponse: read(openedRecurringDeposit, {}),
    schedulePaymentDateList: Array.from({ length: 31 }, (_, at) => ({ dayOfMonth: String(at + 1) })),
    get retainNomineeDetailsList(): Choice[] {
      return yesOrNo(context.root.appLiterals, 'Yes', 'No')
    },
    get scheduleInstallmentsList(): Choice[] {
      return yesOrNo(context.root.appLiterals, 'Yes', 'No')
    },
  },
})

/** Opening a recurring deposit, into which an instalment is paid every month. */
export class RecurringDeposits extends subject({ values, uses: [RequestFields, Landing, ECertificates] }) {
  resetRd(): void {
    Object.assign(this.rDAccountModel, blank())
    this.selectedOprAccBalance = ''
  }

  /** Fills the form. A reply without accounts leaves those that are there. */
  initRecDepositAccount(records?: ResponseRecord[]): void {
    const record = firstOf(records, maybe(setUpRecord))
    if (!record) return
    if (record.acc_balance) {
      this.selectedOprAccBalance = record.acc_balance
      return
    }
    const model = this.rDAccountModel
    const { root } = this.context
    model.openingDate = root.businessDay()
    model.openingDate1 = Object.values(dayParts(model.openingDate)).join('-')
    if (!record.account) return
    model.accountList = record.account
    this.leaveWithoutAccounts(model.accountList, 'onServiceReqCloseClick')
  }

  /** Asks what the chosen account holds, while the customer goes on. Of another account, or of none, nothing shows. */
  async askForBalance(): Promise<void> {
    const { selectedAccountNumber: account } = this.rDAccountModel
    this.selectedOprAccBalance = ''
    const reply = await askBank('onAccountChangeFetchAccountBalance', this.context)
    if (reply && this.rDAccountModel.selectedAccountNumber === account) this.parseOprAccountBalance(reply)
  }

  parseOprAccountBalance(reply: EngineReply): void {
    this.selectedOprAccBalance = firstOf(reply, balanceRecord).acc_balance
  }

  /** Whether the deposit runs for one to ten years. Tells the customer when not. Without any length it has no answer. */
  validateRdDuration(): boolean | undefined {
    const { root } = this.context
    const model = this.rDAccountModel
    const [years, months] = [Number(model.years), Number(model.month)]
    if (!years && !months) {
      model.years = model.month = ''
      return undefined
    }
    model.years ||= '0'
    model.month ||= '0'
    const all = years * 12 + months
    if (all >= SHORTEST_MONTHS && all <= LONGEST_MONTHS) return true
    const { OPEN_RD_INVALID_DURATION_ERROR: message } = root.appLiterals.APP.SERVICES.VAL_ERROR
    root.refuseField('services.rDAccountModel.years', message)
    return false
  }

  /** Makes the form ready to be sent. Answers whether it can be: a length that is missing is told with all else. */
  prepareRecDeposit(): boolean {
    const model = this.rDAccountModel
    model.depositAmount = plainAmount(this.context, model.depositAmount)
    return this.validateRdDuration() !== false
  }

  /** Takes what the bank offers, and nothing of an earlier offer. */
  initRecurringDepositConfirmPage(records?: ResponseRecord[]): void {
    const { rateInterest, interestRate, maturityAmt } = firstOf(records, openingOffer)
    Object.assign(this.rDAccountModel, { interestRate: rateInterest || interestRate, maturityAmt })
  }

  /** Keeps the result, and nothing of an earlier one. Answers whether it is a failure. */
  parseRDResponse(reply: EngineReply): boolean {
    const { rDAccountModel: model, context } = this
    const opened = withKnown(firstOf(reply, openedRecurringDeposit), {
      amount: `${context.root.appVersionDetails.currency}|${model.depositAmount}`,
      years: model.years,
      months: model.month,
      userChosenId: model.selectedAccountNumber,
      customerName: context.root.dashboard.customerName,
      installmentSchedule: model.scheduleInstallments,
      dayOfMonth: model.selectedSchedulePaymentDate,
      interestRate: model.interestRate,
      maturityAmount: model.maturityAmt,
    })
    model.parsedRDResponse = opened
    this.fDAccountModel.responseText = sentencesOf(opened.successMessage)
    this.message = opened.successMessage
    return this.keepFailure(reply.responsesList?.[0])
  }

  convertPDFDownloadForRDSubmit(): void {
    const opened = this.rDAccountModel.parsedRDResponse
    this.savePdf('RD_', () =>
      openingReceipt(
        'recurring',
        this.fDAccountModel.responseText,
        opened.customerName,
        this.setFormattedDateForPDF(new Date()),
        [
          ['Deposit Account', opened.depositAccount],
          ['Deposit Amount', this.moneyForPDF(opened.amount)],
          ['Debit Account', opened.userChosenId],
          ['Deposit Duration Years', opened.years],
          ['Deposit Duration Months', opened.months],
          ['Maturity Date', opened.rdMaturityDate],
          ['Maturity Amount', this.moneyForPDF(opened.maturityAmount)],
          ['Intrest Rate', opened.interestRate],
          ['Installment Scheduled', opened.installmentSchedule],
          ['Day of Schedule', opened.dayOfMonth],
        ],
      ),
    )
  }
}
