import { readBankAmount } from '@/utils/format/amounts'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { ApplyCarLoanModel } from './applyCarLoanModel'
import { DepositBreak } from './DepositBreak'
import { DepositRenewal } from './DepositRenewal'

const values = (context: ViewModelContext) => ({ applyCarLoanModel: new ApplyCarLoanModel(context) })

/** An amount keeps its paise. */
const numberIn = (text: string | number) => (text === '' ? '' : Number(readBankAmount(text)))
const wholeIn = (text: string | number) => Math.floor(Number(text)) || 0

/** The figures of forms that lead to a confirmation: texts on the way there, numbers on the way back. */
export class AmountTexts extends subject({ values, uses: [DepositBreak, DepositRenewal] }) {
  convertToStr(): void {
    const { applyCarLoanModel: loan, breakFixedDepositModel: part, renewFixedDepositModel: renewal } = this
    loan.confirmLoanAmount = String(loan.loanAmount)
    part.confirmamountBroken = String(part.amountBroken)
    renewal.dateDay = String(renewal.dateDay)
    renewal.dateMonth = String(renewal.dateMonth)
  }

  convertToNumber(): void {
    const { applyCarLoanModel: loan, breakFixedDepositModel: part, renewFixedDepositModel: renewal } = this
    loan.loanAmount = numberIn(loan.loanAmount)
    part.amountBroken = numberIn(part.amountBroken)
    renewal.dateDay = wholeIn(renewal.dateDay)
    renewal.dateMonth = wholeIn(renewal.dateMonth)
  }
}
