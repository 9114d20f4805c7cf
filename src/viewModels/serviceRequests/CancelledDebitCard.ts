import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { cardForm, chooseAccount, chosenNumbers } from './cardForms'
import { cancellation, cancellationLists, cardAccounts, type Cancellation } from './newDebitCardReplies'
import { askedProof, isOnline, RequestFields } from './RequestFields'

/** How the request is called, by whether the bank's host or an officer carries it out. */
const REQUESTS = {
  host: { hifRequestID: 'CANCELDEBITCARD_SUBMITTOHOST', eventExecuted: 'SubmitToHost' },
  officer: { hifRequestID: 'CANCELDEBITCARD_SUBMITTORM', eventExecuted: 'SubmitToRm' },
}

const blank = () => ({
  ...cardForm(),
  /** The last lists, with the address to which a new card would go. */
  responceList: read(cancellationLists, undefined),
  /** A new card is wanted. */
  address: false,
  /** Whether a new card is wanted, as it is sent: "Y" or "N". */
  addr: '',
  hifRequestID: '',
  eventExecuted: '',
  authResponceList: read(cancellation, undefined),
})

/** What is entered to cancel a debit card, with a new one in its place or without. */
class CancelledCardData extends withValues(blank) {
  /** Not every bank asks for a reason. */
  get hasReasons(): boolean {
    return this.reasonsList.length > 0
  }

  get chosen() {
    return chosenNumbers(this)
  }

  clearCancelApplyDCData(): void {
    Object.assign(this, blank())
  }

  initCancelApplyDCData(records?: ResponseRecord[]): void {
    const lists = firstOf(records, cancellationLists)
    if (lists.accountsList) this.accountsList = lists.accountsList
    if (lists.reason) Object.assign(this, { reasonsList: lists.reason, reason: '' })
    if (!lists.debitCardList) return
    this.responceList = lists
    this.debitCardList = lists.debitCardList
  }

  async chooseAccount(): Promise<void> {
    const event = 'onCancelAndApplyDebitCardAccountNumberSelect'
    await chooseAccount(event, this.context, this, records => this.initCancelApplyDCData(records))
  }

  addrFlag(): void {
    this.addr = this.address ? 'Y' : 'N'
  }

  initCancelApplyDCConfirmData(records?: ResponseRecord[]): void {
    const request = firstOf(records, maybe(cancellation))
    this.transactionPassword = ''
    if (!request) return
    const { requestMode } = request
    Object.assign(this, { authResponceList: request }, askedProof(records))
    this.isOnline = isOnline(requestMode, request.isOnline)
    if (['O', 'F', 'B'].includes(requestMode))
      Object.assign(this, this.isOnline ? REQUESTS.host : REQUESTS.officer)
  }

  /** What the bank has done: what was confirmed, where it doesn't say. Only it tells whether a new card will come. */
  resultIn(records?: ResponseRecord[]): Cancellation {
    const { accountNickname, accountId, debitCardNumber, reasonDescription } = this.authResponceList
    const confirmed = { accountNickname, accountId, debitCardNumber, reasonDescription }
    return withKnown(firstOf(records, cancellation), confirmed)
  }
}

const values = (context: ViewModelContext) => ({ cancelApplyDebitCard: new CancelledCardData(context) })

/** Debit cards are cancelled. */
export class CancelledDebitCard extends subject({ values, uses: [RequestFields] }) {
  enterCancelApplyDC(records?: ResponseRecord[]): void {
    const { cancelApplyDebitCard: form } = this
    openForm(form, offerIn(records, cardAccounts), () => {
      form.clearCancelApplyDCData()
      form.initCancelApplyDCData(records)
    })
    this.leaveWithoutAccounts(form.accountsList, 'onServiceReqCloseClick')
  }
}
