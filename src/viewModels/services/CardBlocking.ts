import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { comesBack } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { chooseAccount } from './cardForms'
import { offeredAccount, RequestFields } from './RequestFields'

/** The accounts to choose from, or the cards of the one that was chosen. */
export const cardLists = {
  account: maybe([offeredAccount]),
  debitCardList: maybe([{ cardNumber: '', accountIndex: needed('') }]),
}
export type CardLists = Read<typeof cardLists>

/** The card that is to be blocked. */
const blockingPreview = { accountNumber: '', cardNumber: '' }
export type BlockingPreview = Read<typeof blockingPreview>

const blank = () => ({
  accountsList: [] as NonNullable<CardLists['account']>,
  accountNumber: '',
  /** Of the chosen account. */
  debitCardList: [] as NonNullable<CardLists['debitCardList']>,
  debitCardNumber: '',
  /** What the customer is asked to confirm. */
  authResponse: read(blockingPreview, undefined),
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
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
  /** Takes the accounts, with which a request begins, or the cards of the chosen one. An only account is chosen. */
  initHotlistDebitCardData(records?: ResponseRecord[]): void {
    const { hotlistDCModel: model } = this
    const lists = firstOf(records, maybe(cardLists))
    if (comesBack(model) || !lists) return
    const { debitCardList: cards, account: accounts } = lists
    if (cards) {
      Object.assign(model, { debitCardList: cards, debitCardNumber: cards[0]?.accountIndex ?? '' })
    } else if (accounts) {
      model.resethotlistDCModel()
      model.accountsList = accounts
      model.chooseOnlyAccount()
      this.leaveWithoutAccounts(accounts, 'onServiceReqCloseClick')
    }
  }

  async callOnHotlistDebitCardAccountNumberSelect(): Promise<void> {
    const event = 'onHotlistDebitCardAccountNumberSelect'
    const take = (records?: ResponseRecord[]) => this.initHotlistDebitCardData(records)
    await chooseAccount(event, this.context, this.hotlistDCModel, take)
  }

  initHotlistDebitCardConfirmData(records?: ResponseRecord[]): void {
    this.hotlistDCModel.authResponse = firstOf(records, blockingPreview)
  }
}
