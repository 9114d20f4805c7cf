import { toldApart } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { comesBack } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { chooseAccount } from './cardForms'
import { askedProof, isOnline, noProof, offeredAccount, offeredName, RequestFields } from './RequestFields'

/** The accounts to choose from, or the cards of the one that was chosen. */
export const cardLists = {
  account: maybe([offeredAccount]),
  debitCardList: maybe([{ cardNumber: needed('') }]),
}
export type CardLists = Read<typeof cardLists>

/** What else a bank may send with the accounts. */
const toldBeside = { reasonsList: [{ reasonIndex: '', reasonDescription: '' }], nameOnCard: '', status: '' }

/** How a card is to be blocked: by whom, and with which proof. */
const blocking = { requestMode: '', auth: '', status: '' }

const blank = () => ({
  accountsList: [] as NonNullable<CardLists['account']>,
  accountNumber: '',
  /** The cards of the chosen account. */
  debitCardList: [] as NonNullable<CardLists['debitCardList']>,
  /** The `cardNumber` of the chosen card. */
  debitCardNumber: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,

  // For a bank's own workflow: ours asks for no reason, and blocks the card itself.
  ...read(toldBeside, undefined),
  reasonIndex: '',
  reasonDescription: '',
  authResponse: read(blocking, undefined),
  statusFlag: '' as boolean | '',
  transactionPassword: '',
  ...noProof(),
  isOnline: true,
})

class HotlistDebitCard extends withValues(blank) {
  resethotlistDCModel(): void {
    Object.assign(this, blank())
    this.context.root.services.cardlessAmount = ''
  }

  chooseOnlyAccount(): void {
    const { accountsList } = this
    if (accountsList.length === 1) this.accountNumber = accountsList[0]!.accountNumber
  }
}

const values = (context: ViewModelContext) => ({ hotlistDCModel: new HotlistDebitCard(context) })

/** A lost debit card, which the bank blocks at once. */
export class CardBlocking extends subject({ values, uses: [RequestFields] }) {
  /** Opens the form, which a reply with accounts begins anew. Whoever has none with a card is led away. */
  enterCardBlocking(records?: ResponseRecord[]): void {
    this.initHotlistDebitCardData(records)
    this.leaveWithoutAccounts(this.hotlistDCModel.accountsList, 'onServiceReqCloseClick')
  }

  /** A card is blocked. A workflow may lead back to the form without asking for the accounts again. */
  endCardBlocking(): void {
    const { hotlistDCModel: model } = this
    const { accountsList } = model
    model.resethotlistDCModel()
    model.accountsList = accountsList
    model.chooseOnlyAccount()
  }

  /** Takes the accounts, with which a request begins, or the cards of one. An only account is chosen. */
  initHotlistDebitCardData(records?: ResponseRecord[]): void {
    const { hotlistDCModel: model } = this
    const { account: accounts, debitCardList } = firstOf(records, cardLists)
    if (comesBack(model)) return
    if (!accounts) {
      if (debitCardList) this.takeDebitCards(records)
      return
    }
    model.resethotlistDCModel()
    const { reasonsList, nameOnCard, status } = firstOf(records, toldBeside)
    Object.assign(model, { reasonsList, nameOnCard, status })
    model.accountsList = toldApart(accounts, 'accountNumberMasked', 'accountNumber')
    model.chooseOnlyAccount()
  }

  /** Takes the cards of the chosen account. The first is chosen. */
  private takeDebitCards(records?: ResponseRecord[]): void {
    const { debitCardList = [] } = firstOf(records, cardLists)
    const debitCardNumber = debitCardList[0]?.cardNumber ?? ''
    Object.assign(this.hotlistDCModel, { debitCardList, debitCardNumber })
  }

  async callOnHotlistDebitCardAccountNumberSelect(): Promise<void> {
    const event = 'onHotlistDebitCardAccountNumberSelect'
    const take = (records?: ResponseRecord[]) => this.takeDebitCards(records)
    await chooseAccount(event, this.context, this.hotlistDCModel, take)
  }

  initHotlistDebitCardConfirmData(records?: ResponseRecord[]): void {
    const { hotlistDCModel: model } = this
    const response = firstOf(records, maybe(blocking))
    model.transactionPassword = ''
    if (!response) return
    Object.assign(model, { authResponse: response, statusFlag: !response.status }, askedProof(records))
    model.isOnline = isOnline(response.requestMode, model.isOnline)
  }

  /** The chosen account as the customer reads it. */
  get hotlistAccountName(): string {
    return offeredName(this.hotlistDCModel.accountsList, this.hotlistDCModel.accountNumber)
  }
}
