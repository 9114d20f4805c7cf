import type { ResponseRecord } from '@/utils/connection/messages'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import { proofIn } from '@/utils/connection/records'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { renewalDetails, renewalOffer, type RenewalOffer } from './depositChangeReplies'
import { RequestFields } from './RequestFields'

const blank = () => ({
  /** The `accountIdValue` of the deposit, as `account` is that of the account that gets what it yields. */
  depositAccount: '',
  /** "A" renews all of it, so that no account is asked for. */
  renewList: '',
  dateMonth: '' as string | number,
  dateDay: '' as string | number,
  /** "CalculateInflow" or "CalculateOutflow" */
  interestInstruction: '',
  /** How often interest is due, by an instruction of the same name. */
  inflow: '',
  outflow: '',
  account: '',
  accountStatus: true,
  confirmResponse: read(renewalDetails, undefined),
  successResponse: read(renewalDetails, undefined),
  /** The bank's host carries it out, not an officer. */
  onlineMode: false,
  /** For a bank's own workflow: the proof that the reply asks for. */
  auth: '',
  /** The same: proofs are typed for `StepupAuthenticate`. */
  transactionPwD: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

/** How the customer wants a deposit to go on after its maturity. */
export class RenewFixedDeposit extends withValues(blank) {
  resetRenewFixedDepositModel(): void {
    Object.assign(this, blank())
  }

  // For a bank's own workflow: what it has said of the result.
  get responseText(): string {
    return this.successResponse.successMessage
  }
  get transferType(): string {
    return this.successResponse.transferTo
  }

  /** @forBanks */
  get confirmFlow(): string {
    return this.successResponse.inOutFlow
  }

  /** All of it is renewed, and its interest goes where the deposit has come from. */
  get isWithoutAccount(): boolean {
    return this.renewList === 'A' && this.interestInstruction === 'CalculateOutflow'
  }

  getEvent(): string {
    return this.isWithoutAccount ? 'onContinueClick' : 'onConfirmClick'
  }

  getRenewFDSubmitEvent(): string {
    return this.onlineMode ? 'renewFixedDepositOnlineClick' : 'renewFixedDepositOfflineClick'
  }
}

/** What the form offers. Whoever has no account can only renew all of a deposit. */
const offerOf = ({ accountsList, renewalList, InstructionType, ...lists }: RenewalOffer) => ({
  ...lists,
  accountList: accountsList,
  renewalList: renewalList.filter(({ renewalCode }) => accountsList.length || renewalCode === 'A'),
  interestInstruction: InstructionType,
})

const values = (context: ViewModelContext) => ({
  renewFDResponseself: offerOf(read(renewalOffer, undefined)),
  renewFixedDepositModel: new RenewFixedDeposit(context),
})

/** Instructions for the renewal of deposits. */
export class DepositRenewal extends subject({ values, uses: [RequestFields] }) {
  initRenewFDPage(records?: ResponseRecord[]): void {
    openForm(this.renewFixedDepositModel, offerIn(records, renewalOffer), offer =>
      this.beginRenewFD(offerOf(offer)),
    )
    this.leaveWithoutDeposits(this.renewFDResponseself.depositAccountsList)
  }

  private beginRenewFD(offer: ReturnType<typeof offerOf>): void {
    const { renewFixedDepositModel: model } = this
    model.resetRenewFixedDepositModel()
    this.renewFDResponseself = offer
    const { depositAccountsList: deposits } = offer
    model.depositAccount = deposits[0]?.accountIdValue ?? ''
    // Where there is nothing to choose, nobody is asked to.
    const [renewal, ...others] = this.renewFDResponseself.renewalList
    if (renewal && !others.length) {
      model.renewList = renewal.renewalCode
      this.onRenewListChange()
    }
  }

  /** After a renewal. A workflow may lead back to the form without asking for the deposits again. */
  endRenewFD(): void {
    this.beginRenewFD(this.renewFDResponseself)
  }

  /** The customer has left the form and what follows it. */
  forgetRenewFD(): void {
    this.renewFDResponseself = offerOf(read(renewalOffer, undefined))
    this.renewFixedDepositModel.resetRenewFixedDepositModel()
  }

  /** What the customer has chosen, in the words of the lists. */
  get renewalTexts() {
    const { renewFDResponseself: offer, renewFixedDepositModel: model } = this
    const { renewList, interestInstruction } = model
    const { inflowDescription } = offer.inflow.find(one => one.inflowCode === model.inflow) ?? {}
    const { outFlowDescription } = offer.outflow.find(one => one.outFlowCode === model.outflow) ?? {}
    return {
      renewal: offer.renewalList.find(one => one.renewalCode === renewList)?.renewalDescription,
      instruction: offer.interestInstruction.find(({ Value }) => Value === interestInstruction)?.Content,
      frequency: interestInstruction === 'CalculateInflow' ? inflowDescription : outFlowDescription,
    }
  }

  onRenewListChange(): void {
    const { renewFixedDepositModel: model } = this
    model.accountStatus = model.renewList !== 'A'
    model.account = ''
  }

  /** How often interest is due belongs to its instruction, and to no other. An only choice is made already. */
  onInstructionChange(): void {
    const { renewFixedDepositModel: model, renewFDResponseself: offer } = this
    const [only, ...others] = model.interestInstruction === 'CalculateInflow' ? offer.inflow : []
    Object.assign(model, { inflow: only && !others.length ? only.inflowCode : '', outflow: '' })
  }

  /** What isn't on offer is not sent: its field asks for another choice. */
  prepareRenewFD(): void {
    const { renewFixedDepositModel: model, renewFDResponseself: offer } = this
    this.context.root.resetAuthorisation()
    model.confirmResponse = read(renewalDetails, undefined)
    const isIn = (accounts: { accountIdValue: string }[], value: string) =>
      accounts.some(({ accountIdValue }) => accountIdValue === value)
    if (!isIn(offer.depositAccountsList, model.depositAccount)) model.depositAccount = ''
    if (!isIn(offer.accountList, model.account)) model.account = ''
  }

  initRenewFDConfirm(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(renewalDetails))
    if (!details) return
    const { online, offline } = details
    Object.assign(this.renewFixedDepositModel, {
      confirmResponse: details,
      onlineMode: online === 'Y' || offline !== 'Y',
      auth: proofIn(records),
    })
  }

  initRenewFDSuccess(records?: ResponseRecord[]): void {
    const { renewFixedDepositModel: model } = this
    model.successResponse = withKnown(firstOf(records, renewalDetails), model.confirmResponse)
  }
}
