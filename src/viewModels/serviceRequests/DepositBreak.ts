import { homeCurrency } from '@/utils/accounts/numbers'
import type { ResponseRecord } from '@/utils/connection/messages'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import { proofIn } from '@/utils/connection/records'
import { shortestAmount, readMoney } from '@/utils/format/amounts'
import { paddedDayParts } from '@/utils/format/dates'
import { currencyIn } from '../bankMoney'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { breakDetails, breakOffer, type BreakOffer } from './depositChangeReplies'
import { isOnline, RequestFields } from './RequestFields'

const blank = () => ({
  /** The `accountIdValue` of the deposit, as `initorID` is that of the account that gets the money. */
  depositAccount: '',
  depositAccountCrn: '',
  /** Formatted on screen, and a number once it is ready to be sent. */
  amountBroken: '' as string | number,
  confirmamountBroken: '',
  date: new Date() as Date | string,
  dateDay: '',
  dateMonth: '',
  dateYear: '',
  /** How the money is paid: "account" asks for an account. */
  transferType: '',
  initorID: '',
  previewResponse: read(breakDetails, undefined),
  successResponse: read(breakDetails, undefined),
  /** The bank's host carries it out, not an officer. */
  onlineMode: false,
  /** For a bank's own workflow: the proof that the reply asks for. */
  auth: '',
  /** The same: proofs are typed for `StepupAuthenticate`. */
  transactionPwD: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

/** What the customer enters to get a part of a deposit back. */
export class BreakFixedDeposit extends withValues(blank) {
  resetbreakFixedDepositModel(): void {
    Object.assign(this, blank())
  }

  /**
   * Takes the currency of the deposit, or of the first one: the bank's own where its balance isn't told. Answers whether
   * the deposit is on offer, and says so if not.
   */
  setCurrency(): boolean {
    const { root } = this.context
    const deposits = root.services.breakFDInitResponse.depositAccountsList
    const deposit = this.depositAccount
      ? deposits.find(({ accountIdValue }) => accountIdValue === this.depositAccount)
      : deposits[0]
    this.depositAccountCrn = currencyIn(this.context, deposit?.balance ?? '') || homeCurrency(root)
    const isMissing = this.depositAccount !== '' && !deposit
    if (isMissing) root.showAlertReturnSamePage(root.appLiterals.APP.GENERIC_ERRORS.NO_CURRENCY)
    return !isMissing
  }

  /** Makes the amounts ready to be sent. One that is no number stays as it was typed, and the form is not sent. */
  unFormatNumbers(): void {
    const { CurrencyConfigProcessor } = this.context.services
    const plain = (amount: string | number) =>
      amount === ''
        ? ''
        : shortestAmount(String(CurrencyConfigProcessor.unFormatAmount(amount, this.depositAccountCrn)))
    const { previewResponse: preview } = this
    const entered = plain(this.amountBroken)
    if (entered) this.amountBroken = Number(entered)
    preview.amount = plain(readMoney(preview.amount).amount) || preview.amount
  }

  get responseText(): string {
    return this.successResponse.fixedDepositBreakSuccessResponse
  }

  getBreakFDSubmitEvent(): string {
    return this.onlineMode ? 'breakFixedDepositOnlineClick' : 'breakFixedDepositOfflineClick'
  }
}

/** What the form offers. Whoever has no account can't be paid into one. */
const offerOf = ({ TransferTo, ...lists }: BreakOffer) => ({
  ...lists,
  /** What the deposits hold is from before the last withdrawal. */
  hasOldBalances: false,
  TransferType: TransferTo.filter(({ Value }) => lists.Account.length || Value !== 'account'),
})

const values = (context: ViewModelContext) => ({
  breakFDInitResponse: offerOf(read(breakOffer, undefined)),
  breakFixedDepositModel: new BreakFixedDeposit(context),
})

/** Parts of a deposit that are paid back before its end. */
export class DepositBreak extends subject({ values, uses: [RequestFields] }) {
  initBreakFDPage(records?: ResponseRecord[]): void {
    openForm(this.breakFixedDepositModel, offerIn(records, breakOffer), offer =>
      this.beginBreakFD(offerOf(offer)),
    )
    this.leaveWithoutDeposits(this.breakFDInitResponse.depositAccountsList)
  }

  private beginBreakFD(offer: ReturnType<typeof offerOf>): void {
    const { breakFixedDepositModel: model } = this
    model.resetbreakFixedDepositModel()
    this.breakFDInitResponse = offer
    model.setCurrency()
    model.date = this.context.root.businessDay()
    this.parseBreakFDDate()
  }

  /** After a withdrawal. A workflow may lead back to the form without asking for the deposits again. */
  endBreakFD(): void {
    this.beginBreakFD({ ...this.breakFDInitResponse, hasOldBalances: true })
  }

  /** The customer has left the form and what follows it. */
  forgetBreakFD(): void {
    this.breakFDInitResponse = offerOf(read(breakOffer, undefined))
    this.breakFixedDepositModel.resetbreakFixedDepositModel()
  }

  parseBreakFDDate(): void {
    const { breakFixedDepositModel: model } = this
    const { day, month, year } = paddedDayParts(model.date)
    Object.assign(model, { dateDay: day, dateMonth: month, dateYear: year })
  }

  /** Makes the form ready to be sent. Answers whether it may be: nothing is asked about a deposit that isn't on offer. */
  prepareBreakFD(): boolean {
    const { breakFixedDepositModel: model, breakFDInitResponse } = this
    this.context.root.resetAuthorisation()
    model.previewResponse = read(breakDetails, undefined)
    model.onlineMode = false
    if (!model.setCurrency()) return false
    const isOnOffer = breakFDInitResponse.Account.some(one => one.accountIdValue === model.initorID)
    if (model.transferType !== 'account' || !isOnOffer) model.initorID = ''
    model.unFormatNumbers()
    return true
  }

  breakFDAuthpageInit(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(breakDetails))
    if (!details) return
    const { breakFixedDepositModel: model } = this
    model.previewResponse = { ...details, amount: details.amount.replaceAll(',', '') }
    model.onlineMode = isOnline(details.requestMode, model.onlineMode)
    model.auth = proofIn(records)
  }

  breakFDSuccesspageInit(records?: ResponseRecord[]): void {
    const { breakFixedDepositModel: model } = this
    model.successResponse = withKnown(firstOf(records, breakDetails), model.previewResponse)
  }
}
