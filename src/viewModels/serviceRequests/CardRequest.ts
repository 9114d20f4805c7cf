import { toldApart } from '@/utils/accounts/ownAccounts'
import { firstOf, type Read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { askAbout } from '../forms'
import { withValues } from '../ViewModel'
import { cardAccounts, cardsOfAccount } from './cardReplies'
import { offeredName } from './RequestFields'

/** One of an account's cards, and what only its holder knows. */
const noCard = () => ({
  cardList: [] as Read<typeof cardsOfAccount>['debitCardList'],
  selectedCard: '',
  expiryMonth: '',
  expiryYear: '',
  cardPin: '',
})

const values = () => ({
  selectedAccount: '',
  accountList: [] as Read<typeof cardAccounts>['account'],
  ...noCard(),
  /** The bank's words on what it has done. */
  responseText: '',
})

/** A request about a debit card, for which the customer has to show that it is at hand. */
export class CardRequest extends withValues(values) {
  get isCardFilled(): boolean {
    return Boolean(
      this.selectedAccount && this.selectedCard && this.expiryMonth && this.expiryYear && this.cardPin,
    )
  }

  /** The chosen account as customers know it. */
  get accountName(): string {
    return offeredName(this.accountList, this.selectedAccount)
  }

  /** Begins a request. */
  accountLoadInit(reply: EngineReply): void {
    const { account: accountList } = firstOf(reply, cardAccounts)
    this.emptyCard()
    this.accountList = toldApart(accountList, 'accountNumberMasked', 'accountNumber')
    this.selectedAccount = this.responseText = ''
    // Once the form is open: its page would otherwise take the place of the one that this leads to.
    setTimeout(() => {
      this.context.root.services.leaveWithoutAccounts(accountList, 'onServiceReqCloseClick')
    })
  }

  /** Asks for the cards of the chosen account. Without an answer none is chosen: it would seem to have no card. */
  async onAccountSelect(): Promise<void> {
    this.emptyCard()
    const account = () => this.selectedAccount
    await askAbout('onAccountSelect', this.context, account, reply => {
      if (reply) this.parseCardList(reply)
      else this.selectedAccount = ''
    })
  }

  parseCardList(reply: EngineReply): void {
    this.emptyCard()
    this.cardList = firstOf(reply, cardsOfAccount).debitCardList
  }

  /** The card has to be shown once more before the next request. */
  forgetProof(): void {
    this.cardPin = ''
  }

  /** Forgets the card, with all that was shown of it. */
  emptyCard(): void {
    Object.assign(this, noCard())
  }
}
