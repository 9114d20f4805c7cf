import type { EngineReply } from '@/utils/connection/messages'
import { maskedAccounts, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import { amountIn } from '@/utils/format/amounts'
import { askAbout, offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { CODE_OF, CodeLink } from './CodeLink'
import {
  closableDeposits,
  closureAccounts,
  closurePenalty,
  type ClosableDeposits,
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
  /** The customer comes back to the form, which then keeps what it has. */
  closureForm: { isBack: false },
  depAcc: [] as ClosableDeposits['otherAccount'],
  oprAcc: [] as NonNullable<ClosureAccounts['account']>,
  /** Those that the form has opened with, for deposits of which the bank tells none of their own. */
  usualOprAcc: [] as NonNullable<ClosureAccounts['account']>,
  /** The numbers of the deposit, and of the account that gets the money. */
  selectedDepAcc: '',
  selectedOprAcc: '',
  fdAccountHolderName: '',
  ...noPenalty(),
})

/** Deposits that are closed before their maturity. */
export class DepositClosure extends subject({ values, uses: [RequestFields, CodeLink] }) {
  get depositsToClose(): OwnAccount[] {
    return maskedAccounts(this.depAcc, 'accountNumber', 'accountNumberUnmasked')
  }

  get accountsToCredit(): OwnAccount[] {
    return maskedAccounts(this.oprAcc, 'accountNumberMasked', 'accountID')
  }

  /** The customer has left the form and what follows it. */
  forgetClosure(): void {
    Object.assign(this, values())
  }

  initPrematureFd({ responsesList: [first, second] = [] as never }: EngineReply): void {
    openForm(this.closureForm, offerIn([second ?? {}], closableDeposits), ({ otherAccount }) => {
      this.forgetClosure()
      this.depAcc = otherAccount
      this.oprAcc = this.usualOprAcc = read(closureAccounts, first).account ?? []
    })
    this.leaveWithoutDeposits(this.depAcc)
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
    if (root.refuseWithout(amountIn(this.amountPayable))) return
    root.resetAuthorisation()
    this.askForMode('deletePayee')
    this.backFlag = CODE_OF.depositClosure
    page.setEvent('onFetchAuth')
  }
}
