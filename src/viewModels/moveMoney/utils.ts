import dayjs from 'dayjs'
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { shortestAmount } from '@/utils/format/amounts'
import { dayParts, isValidDate } from '@/utils/format/dates'
import { ViewModel, type ViewModelContext } from '../ViewModel'
import { noKindOfTransfer, noTransfer, type Common } from './common'
import { moveMoneyType } from './enumerations'

/** Turns what the fields of `common` hold into what is sent, and empties them again. */
export class MoveMoneyUtils extends ViewModel {
  constructor(
    context: ViewModelContext,
    private readonly common: Common,
  ) {
    super(context)
  }

  /** False when the entered amount is no number: it then stays as it was typed, and nothing must be sent. */
  unFormatNumbers(): boolean {
    const { common } = this
    const { CurrencyConfigProcessor } = this.context.services
    const read = (amount: string) =>
      amount && shortestAmount(CurrencyConfigProcessor.unFormatAmount(amount, common.currency))
    const entered = read(common.displayAmt)
    common.amount = read(common.amount)
    common.displayAmt = entered || common.displayAmt
    return entered === common.displayAmt
  }

  /** An account that is not on offer gives no `fromIndex`. */
  parseNumbers(): void {
    const { common } = this
    const account = common.ownAccounts.find(one =>
      isSameIndex(one.fromAccountIndex ?? one.accountIndex, common.selectedFromAccount),
    )
    const isPendingBill = common.currentMoveMoneyType === moveMoneyType.PendingBillPayment
    common.amount = shortestAmount(common.displayAmt)
    common.fromIndex = String((isPendingBill ? account?.value : account?.accountIndex) ?? '')
  }

  populateCurrentDateDetails(): void {
    const { common } = this
    const day = common.displayDate
    if (!isValidDate(day)) return
    Object.assign(common, dayParts(day))
    common.displayDate = [common.date, common.month, common.year].join('-')
  }

  /** At the confirmation: its request may name the amount and the day again, which the form has formatted since. */
  keepAsSent(): void {
    const { common } = this
    common.displayAmt = common.amount || common.displayAmt
    this.populateCurrentDateDetails()
    common.transactionDate = common.displayDate
  }

  clearCommonData(): void {
    this.clearAdhocCommonData()
    Object.assign(this.common, noKindOfTransfer())
  }

  clearAdhocCommonData(): void {
    Object.assign(this.common, noTransfer(this.context.root.businessDay()))
  }

  /** One end of the period in which transfers are searched. @forBanks */
  getDateWithFormat(type: string, format: string): string {
    const { common } = this
    const [from, to] = common.searchDates
    return dayjs(common[type === 'from' ? from : to] ?? '').format(format)
  }

  /** Today, the first day of the list on the home page. @forBanks */
  getLandingPageFromDate(format: string): string {
    return dayjs(this.context.root.businessDay()).format(format)
  }

  /** The last day of the list on the home page, in a month. @forBanks */
  getLandingPageToDate(format: string): string {
    return dayjs(this.context.root.businessDay()).add(30, 'day').format(format)
  }
}
