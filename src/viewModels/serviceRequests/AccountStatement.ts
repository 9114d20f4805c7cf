import { withChosen } from '@/utils/accounts/chosen'
import { accountsByNumber, nameOfNumber } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, nickName, withKnown, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { chosenLabel, type DropDownOption } from '@/utils/format/options'
import { dayParts, isValidDate, type ChosenDate } from '@/utils/format/dates'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { RequestFields } from './RequestFields'

const statementOffer = {
  accountsList: [{ accountNumber: '', accountNickName: nickName, index: needed('') }],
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

/** The ways to send a statement, by the numbers of their buttons. */
export const DISPATCH_MODES = ['Email', 'Post', 'Both'] as const

/** How banks write the ways: as a word, in a few words such as "By post", or as a letter. */
const SIGNS = [/^e|e-?mail/i, /^p|post/i, /^b(?!y\b)|both/i]

/** The number of the way that a bank's words name. It is below zero for any other. */
export function dispatchNumber(value: string): number {
  const [first = -1, ...more] = SIGNS.flatMap((sign, number) => (sign.test(value.trim()) ? number : []))
  return more.length ? 2 : first
}

/** An order in words, as its pages show it. */
export type OrderText = Record<'account' | 'frequency' | 'start' | 'mode' | 'email' | 'address', string>

const blank = () => ({
  accountsList: [] as StatementOffer['accountsList'],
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
  /** The number of the chosen way's button. */
  highLightselectedDispatchMode: 0,
  isBack: false,
})

const values = ({ root }: ViewModelContext) => ({
  /** For a bank's own workflow: how the last confirmation has its dates written. */
  dateFormat: '',
  accountStatement: {
    ...blank(),
    confirmResponse: firstOf(undefined, statementOrder),
    successResponse: firstOf(undefined, statementResult),
    /** For a bank's own workflow: the confirmation asks for a proof. */
    isAuth: false,

    initAccountService(records?: ResponseRecord[]): void {
      openForm(this, offerIn(records, statementOffer), offer => this.beginOrder(offer))
    },

    /** After an order, a workflow may lead back to the form without asking the bank for its lists again. */
    beginOrder(offer?: StatementOffer): void {
      const { accountsList, statementfrequencyList, dispatchMode, address } = offer ?? this
      this.resetAccountStatement()
      Object.assign(this, { accountsList, statementfrequencyList, address })
      this.dispatchMode = dispatchMode.length ? dispatchMode : DISPATCH_MODES.map(value => ({ value }))
      const first = this.dispatchMode[0]!.value
      this.onClickDispatchButton(first, dispatchNumber(first))
    },

    get accounts(): DropDownOption<string>[] {
      return accountsByNumber(this.accountsList, ({ index }) => index)
    },

    /** The order as it was entered, for what the bank doesn't say of it. */
    get entered(): OrderText {
      const { startDate, selectedDispatchMode: mode, email, highLightselectedDispatchMode: button } = this
      return {
        account: chosenLabel(this.accounts, this.cardNumber),
        frequency: this.statementfrequencyList.find(({ value }) => value === this.frequency)?.content ?? '',
        start: isValidDate(startDate) ? root.displayDate(startDate) : '',
        mode,
        email,
        address: button > 0 ? this.address : '',
      }
    },

    /** The order as it was confirmed: in the bank's words, and else as it was entered. */
    get confirmed(): OrderText {
      const { accountNumber, selectedFreq, userEnteredDate, depatchMode, email, address } =
        this.confirmResponse
      const account = nameOfNumber(this.accountsList, accountNumber)
      const told = { account, frequency: selectedFreq, start: userEnteredDate, mode: depatchMode }
      return withChosen({ ...told, email, address }, this.entered, 'account')
    },

    /** The order as the bank has taken it. */
    get ordered(): OrderText {
      const { frequency, statementDate, depatchMode, email, address } = this.successResponse
      const told = { account: '', frequency, start: statementDate, mode: depatchMode, email, address }
      return withKnown(told, this.confirmed)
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
      Object.assign(this, blank(), { isAuth: false })
    },
  },
})

/** Orders statements of an account, which come by e-mail or post from then on. */
export class AccountStatement extends subject({ values, uses: [RequestFields] }) {
  initACCStatementConfirm(records?: ResponseRecord[]): void {
    const order = firstOf(records, maybe(statementOrder))
    if (!order) return
    const { appVersionDetails, userDateFormat } = this.context.root
    const { dateFormat } = firstOf(records, { dateFormat: '' })
    this.dateFormat = dateFormat || appVersionDetails.dateFormat || userDateFormat
    this.accountStatement.confirmResponse = order
    this.accountStatement.isAuth = proofIn(records) !== ''
  }

  /** Keeps the result. Answers whether it is a failure. */
  initACCStatementSuccess(records?: ResponseRecord[]): boolean {
    const result = firstOf(records, statementResult)
    this.accountStatement.successResponse = result
    this.message = result.accountStatementResponse
    return this.keepFailure(records?.[0])
  }
}
