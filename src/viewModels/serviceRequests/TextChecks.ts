import dayjs from 'dayjs'
import { meaningOf, type CodeRecord } from '@/utils/format/codes'
import { isWrongAmount } from '@/utils/format/plainAmounts'
import { subject } from '../subjects'

/** Amounts, codes and dates as service requests check and write them. A check answers whether something is wrong. */
export class TextChecks extends subject() {
  checkAmount(amount: string | number): boolean {
    return isWrongAmount(String(amount))
  }

  checkMaxAmount(amount: string | number, maximum: string | number): boolean {
    return this.checkAmount(amount) || Number(amount) > Number(maximum)
  }

  /** Whoever earns no more than the interest of a deposit has named too little. @forBanks */
  estimatedIncomeCheck(depositInterest: string | number, estimatedIncome: string | number): boolean {
    return Number(depositInterest) >= Number(estimatedIncome)
  }

  retrieveCode(codes: readonly CodeRecord[], code: string | number): string | undefined {
    return meaningOf(codes, code)
  }

  /** All but the last four characters are hidden. */
  convertStringToMasked(text: string): string {
    return text.slice(-4).padStart(text.length, '*')
  }

  setFormattedDate(date: Date | string | number): string {
    return dayjs(date).format('MM-DD-YYYY')
  }
}
