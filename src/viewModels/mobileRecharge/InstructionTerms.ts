import { nameOfNumber, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { checkPeriod } from '../forms'
import { subject } from '../subjects'
import { businessDay, type ViewModelContext } from '../ViewModel'
import { amountVerdict, BillerForm } from './BillerForm'
import { dayText } from './BillOrder'
import { codeList, inWords, type BillerTerms, type Code } from './billReplies'
import { instruction, payingAccounts, type InstructionType, type PayingAccount } from './instructionReplies'

/** The record's place on the root scope. */
export const PATH = 'mobileRecharge.BbpsSI'

/** What the customer can choose again later. */
const noTerms = () => ({
  SMSAlertNotify: '',
  isSMSRequired: '',
  accountNumber: '',
  autopayStartDate: '' as ChosenDate,
  autopayEndDate: '' as ChosenDate,
  /** The text of a day for a new instruction, and its code for one that is there. */
  autopayDay: '',
  /** Of a new instruction: what the biller asks for now, or what it is to be paid every time. */
  autopayAmount: '',
  /** Of an instruction that is there: what the biller is paid every time. */
  autopayAmt: '',
  /** A higher bill isn't paid. */
  maxBillAmt: '',
})

const noFormattedDates = () => ({ formattedAutopayStartDate: '', formattedAutopayEndDate: '' })

/** What the bank offers for the terms. */
export const noLists = () => ({
  accountList: [] as PayingAccount[],
  bbpsfrequencyList: [] as Code[],
  bbpsAutoPayDayList: [] as Code[],
})

export const noInstruction = (context: ViewModelContext) => ({
  ...noTerms(),
  ...noFormattedDates(),
  ...noLists(),
  SI_ID: '',
  CATEGORY: '',
  BILLER_NAME: '',
  BILLER_NICK_NAME: '',
  SI_TYPE: '' as InstructionType | '',
  TXN_DATE: '',
  /** The instruction as the bank has it, with the frequency that is chosen, also for a new one. */
  selectedStandInstDetails: read(instruction, undefined),
  /** What the biller knows the customer by. */
  customFields: [] as string[],
  customFieldValues: [] as string[],
  /** The customer names the amount. Otherwise it is that of the bill. */
  editableAmountFlag: false,
  checkSITermsConditions: false,
  /** The first day on which a bill can be paid. */
  minDate: businessDay(context),
})

/** What is done with the bills of a biller, how often, and until when. */
export class InstructionTerms extends subject({ values: noInstruction, uses: [BillerForm] }) {
  get accounts(): OwnAccount[] {
    return this.accountList.map(account => ({ ...account, accountIndex: account.accountNumber }))
  }

  get accountName(): string {
    return nameOfNumber(this.accountList, this.accountNumber)
  }

  /** What the bank adds to the bill. */
  get BANK_COU_AMT(): string {
    return this.billDetails?.BANK_COU_AMT ?? ''
  }

  /** How the biller takes its money. @forBanks */
  get finalCallDetails(): BillerTerms | undefined {
    return this.billerDetailsResponse
  }

  /** The member of a day that the field holds. */
  get dayMember(): keyof Code {
    return this.SI_ID ? 'Content' : 'Value'
  }

  get dayName(): string {
    return inWords(this.bbpsAutoPayDayList, this.dayMember, this.autopayDay, 'Value')
  }

  get frequencyName(): string {
    return inWords(this.bbpsfrequencyList, 'Value', this.selectedStandInstDetails.FrequencyDDown)
  }

  get isAutopay(): boolean {
    return this.SI_TYPE === 'Autopay'
  }

  /** The bank pays the same every time, and doesn't ask the biller. */
  get hasFixedAmount(): boolean {
    return this.isAutopay && this.editableAmountFlag
  }

  get hasMaximum(): boolean {
    return this.isAutopay && !this.editableAmountFlag
  }

  /** Takes the lists that come: the accounts, then the frequencies, then the days of a month. */
  takeLists(reply: EngineReply): void {
    const [, frequencies, days] = reply.responsesList ?? []
    this.accountList = firstOf(reply, payingAccounts).account ?? this.accountList
    this.bbpsfrequencyList = read(codeList, frequencies).cocdList ?? this.bbpsfrequencyList
    this.bbpsAutoPayDayList = read(codeList, days).cocdList ?? this.bbpsAutoPayDayList
  }

  resetBillDetails(): void {
    Object.assign(this, noTerms())
    this.selectedStandInstDetails.FrequencyDDown = ''
  }

  /** Answers whether something is wrong with the amount. */
  checkAmount(amount: string): boolean {
    return this.judgeAmount(amount, `${PATH}.autopayAmt`, `${PATH}.autopayAmount`)
  }

  /** A period that ends before it begins is refused, and so is one of more than `most` days. */
  validateBbpsSIDate(start: unknown, end: unknown, most = 365): boolean {
    const { DATE_GREATER_ERROR } = this.context.root.appLiterals.APP.GENERIC_ERRORS
    return checkPeriod(this.context, start, end, most, undefined, DATE_GREATER_ERROR)
  }

  /** Tells what is wrong with the amount that was typed. The event itself asks for one that is missing. */
  protected refuseAmounts(amount: string): boolean {
    const { root } = this.context
    if (this.editableAmountFlag) {
      const isWrong = amount !== '' && this.checkAmount(amount)
      if (isWrong) root.showAlertReturnSamePage(this.amountProblem)
      return isWrong
    }
    const isWrong = this.hasMaximum && this.maxBillAmt !== '' && amountVerdict(this.maxBillAmt) !== undefined
    if (isWrong) root.refuseField(`${PATH}.maxBillAmt`, root.appLiterals.APP.BBPS.MAX_BILL_AMT_ERR)
    return isWrong
  }

  /** Writes the days of an "Autopay" instruction as they are sent. */
  formatDate(start: ChosenDate, end: ChosenDate): void {
    if (!this.isAutopay) return
    this.formattedAutopayStartDate = dayText(start)
    this.formattedAutopayEndDate = dayText(end)
  }
}
