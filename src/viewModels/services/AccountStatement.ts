import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { dayParts } from '@/utils/format/dates'
import { subject } from '../subjects'
import type { ChosenDate } from './Periods'
import { RequestFields } from './RequestFields'

const statementOffer = {
  accountsList: maybe([{ accountNumber: '', index: needed('') }]),
  statementfrequencyList: [{ content: '', value: needed('') }],
  dispatchMode: [{ value: needed('') }],
  /** Where post would go. */
  address: '',
}
export type StatementOffer = Read<typeof statementOffer>

/** The order as the bank has understood it. */
const statementOrder = {
  accountNumber: '',
  selectedFreq: '',
  userEnteredDate: '',
  depatchMode: '',
  email: '',
  address: '',
}
export type StatementOrder = Read<typeof statementOrder>

const statementResult = {
  accountStatementResponse: '',
  frequency: '',
  statementDate: '',
  depatchMode: '',
  email: '',
  address: '',
}
export type StatementResult = Read<typeof statementResult>

/** What the bank calls the ways to send a statement, by the numbers of their buttons. */
export const DISPATCH_MODES = ['Email', 'Post', 'Both'] as const
export const dispatchNumber = (value: string) => DISPATCH_MODES.findIndex(mode => mode === value)

const blank = () => ({
  accountsList: [] as { accountNumber: string; index: string }[],
  statementfrequencyList: [] as StatementOffer['statementfrequencyList'],
  dispatchMode: [] as StatementOffer['dispatchMode'],
  address: '',
  /** The index of the account. */
  cardNumber: '',
  frequency: '',
  startDate: '' as ChosenDate,
  day: '',
  month: '',
  year: '',
  email: '',
  emailValidationRequired: true,
  selectedDispatchMode: '',
  /** The number of its button. */
  highLightselectedDispatchMode: 0,
})

const values = () => ({
  accountStatement: {
    ...blank(),
    confirmResponse: firstOf(undefined, statementOrder),
    successResponse: firstOf(undefined, statementResult),

    /** Begins a new order. A reply without accounts leads back to the one that is being entered. */
    initAccountService(records?: ResponseRecord[]): void {
      const { accountsList, statementfrequencyList, dispatchMode, address } = firstOf(records, statementOffer)
      if (!accountsList) return
      this.resetAccountStatement()
      Object.assign(this, { accountsList, statementfrequencyList, dispatchMode, address })
      const first = dispatchMode[0]?.value ?? DISPATCH_MODES[0]
      this.onClickDispatchButton(first, dispatchNumber(first))
    },

    onDateChange(): void {
      const { date: day, month, year } = dayParts(this.startDate)
      Object.assign(this, { day, month, year })
    },

    onClickDispatchButton(value: string, flag: number): void {
      this.selectedDispatchMode = value
      this.highLightselectedDispatchMode = flag
      this.emailValidationRequired = flag !== 1
    },

    /** Post takes no e-mail address along, whatever was typed before it was chosen. */
    dropUnusedEmail(): void {
      if (!this.emailValidationRequired) this.email = ''
    },

    resetAccountStatement(): void {
      Object.assign(this, blank())
    },
  },
})

/** Orders statements of an account, which come by e-mail or post from then on. */
export class AccountStatement extends subject({ values, uses: [RequestFields] }) {
  initACCStatementConfirm(records?: ResponseRecord[]): void {
    const order = firstOf(records, maybe(statementOrder))
    if (order) this.accountStatement.confirmResponse = order
  }

  /** Keeps the result. Answers whether it is a failure. */
  initACCStatementSuccess(records?: ResponseRecord[]): boolean {
    const result = firstOf(records, statementResult)
    this.accountStatement.successResponse = result
    this.message = result.accountStatementResponse
    return this.keepFailure(records?.[0])
  }
}
