import { read } from '@/utils/connection/blanks'
import { readMoney } from '@/utils/format/amounts'
import type { ChosenDate } from '@/utils/format/dates'
import { withValues } from '../ViewModel'
import { carLoanDetails } from './applicationReplies'

/** The modes that take an account along. */
export const INTO_ACCOUNT = 'Credit to Account'
export const FROM_ACCOUNT = 'Debit to Account'
/** What the bank calls such a mode once it is chosen. */
export const ACCOUNT = 'Account'

const blank = () => ({
  currency: '',
  /** Formatted on screen, and plain once it is ready to be sent. */
  loanAmount: '' as string | number,
  /** The amount as a text, for the confirmation. */
  confirmLoanAmount: '',
  /** The day on which the loan begins. */
  date: '' as ChosenDate,
  loanDay: '',
  loanMonth: '',
  loanYear: '',
  InterestRate: '',
  purpose: '',
  disbursementMode: '',
  accountNumberDisbursement: '',
  principalPayment: '',
  accountNumberPrincipal: '',
  interestPaymentMode: '',
  accountNumberInterest: '',
  /** There is a purpose to show, in spite of its name. */
  hidePurpose: true,
  previewResponse: read(carLoanDetails, undefined),
  responseText: '',
  /** For a bank's own workflow: the proof that the confirmation asks for. */
  auth: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

/** What the customer asks for a car, and in the end what the bank has taken down. */
export class ApplyCarLoanModel extends withValues(blank) {
  resetAplyCarLoanModel(): void {
    Object.assign(this, blank())
  }

  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    const { previewResponse: preview } = this
    this.loanAmount = CurrencyConfigProcessor.plainAmount(String(this.loanAmount), this.currency)
    preview.userEnteredAmount = CurrencyConfigProcessor.plainAmount(
      readMoney(preview.userEnteredAmount).amount,
      preview.userChosenCurrencyValue,
    )
  }
}
