import type { EngineReply } from '@/utils/connection/messages'
import { maskedAccounts, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import { amountIn } from '@/utils/format/amounts'
import { askAbout } from '../forms'
import { subject } from '../subjects'
import {
  closableDeposits,
  closureAccounts,
  closurePenalty,
  type ClosureAccounts,
} from './depositChangeReplies'
import { RequestFields } from './RequestFields'

/** What the deposit was to yield, and what it yields when it is closed now. */
const noPenalty = () => ({
  originalFDAmount: '',
  maturityDate: '',
  maturityAmount: '',
  originalInterest: '',
  amountPayable: '',
  applicableInterest: '',
})

const values = () => ({
  depAcc: read([closableDeposits.otherAccount.blank[0]!], undefined),
  oprAcc: [] as NonNullable<ClosureAccounts['account']>,
  /** Those that the form has opened with, for deposits of which the bank tells none of their own. */
  usualOprAcc: [] as NonNullable<ClosureAccounts['account']>,
  /** The numbers of the deposit, and of the account that gets the money. */
  selectedDepAcc: '',
  selectedOprAcc: '',
  fdAccountHolderName: '',
  ...noPenalty(),
  /** The customer comes back to the form, which then keeps what it has. */
  isClosureBack: false,
})

/** Deposits that are closed before their maturity. */
export class DepositClosure extends subject({ values, uses: [RequestFields] }) {
  get depositsToClose(): OwnAccount[] {
    return maskedAccounts(this.depAcc, 'accountNumber', 'accountNumberUnmasked')
  }

  get accountsToCredit(): OwnAccount[] {
    return maskedAccounts(this.oprAcc, 'accountNumberMasked', 'accountID')
  }

  /** The amount as it is sent back: the customer agrees to it. */
  get plainAmountPayable(): string {
    return amountIn(this.amountPayable)
  }

  /** Opens the form: empty, unless the customer comes back to it. */
  enterPrematureFd(reply: EngineReply): void {
    const { isClosureBack } = this
    Object.assign(this, isClosureBack ? { isClosureBack: false } : values())
    if (isClosureBack) return
    this.initPrematureFd(reply)
    this.leaveWithoutDeposits(this.depAcc)
  }

  initPrematureFd({ responsesList: [first, second] = [] as never }: EngineReply): void {
    const { otherAccount } = read(closableDeposits, second)
    if (!otherAccount) return
    this.depAcc = otherAccount
    this.oprAcc = this.usualOprAcc = read(closureAccounts, first).account ?? []
  }

  /** Asks whose the chosen deposit is. Without an answer none is chosen: it could be taken for another's. */
  async fetchOperativeAccountDetails(): Promise<void> {
    this.fdAccountHolderName = ''
    const deposit = () => this.selectedDepAcc
    await askAbout('fetchOperativeAccountDetails', this.context, deposit, reply => {
      const holder = firstOf(reply, maybe(closureAccounts))
      if (!holder) this.selectedDepAcc = ''
      this.oprAcc = holder?.account ?? this.usualOprAcc
      this.fdAccountHolderName = holder?.fdAccountName ?? ''
    })
  }

  /** Before the bank is asked what the deposit yields. What isn't on offer is not sent. */
  preparePenalty(): void {
    Object.assign(this, noPenalty())
    if (!this.depAcc.some(one => one.accountNumberUnmasked === this.selectedDepAcc)) this.selectedDepAcc = ''
    if (!this.oprAcc.some(one => one.accountID === this.selectedOprAcc)) this.selectedOprAcc = ''
  }

  /** On the way back from the authorisation there are no figures, and the last ones stay. */
  prematureFdParsePenalty(reply: EngineReply): void {
    const penalty = firstOf(reply, closurePenalty)
    if (!penalty.OriginalFDAmt && !penalty.MaturityAmt) return
    Object.assign(this, {
      originalFDAmount: penalty.OriginalFDAmt,
      maturityDate: penalty.OriginalMatDate,
      maturityAmount: penalty.OriginalMatAmt,
      originalInterest: penalty.OriginalIntRate,
      amountPayable: penalty.MaturityAmt,
      applicableInterest: penalty.AppIntRate,
    })
  }

  /** Nobody is asked to confirm an amount that they have not seen. */
  fetchAuthMode(): void {
    const { root, page } = this.context
    if (root.refuseWithout(this.plainAmountPayable)) return
    root.resetAuthorisation()
    this.askForMode('deletePayee')
    page.setEvent('onFetchAuth')
  }
}
