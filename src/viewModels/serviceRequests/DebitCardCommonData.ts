import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { cardForm, chooseAccount, chosenNumbers } from './cardForms'
import {
  cardAccounts,
  cardRequestDetails,
  requestLists,
  type CardRequestDetails,
} from './newDebitCardReplies'
import { askedProof, isOnline, RequestFields } from './RequestFields'

const noPin = () => ({ pinFirstDigit: '', pinSecondDigit: '', pinThirdDigit: '', pinFourthDigit: '' })
const noCardNumber = () => ({ ccNo1: '', ccNo2: '', ccNo3: '', ccNo4: '' })

const blank = () => ({
  ...cardForm(),
  ...noPin(),
  ...noCardNumber(),
  authResponceList: read(cardRequestDetails, undefined),
})

/** What is entered to activate a debit card, or to get a new PIN for one. */
class DebitCardData extends withValues(blank) {
  /** Not every bank asks for a reason. */
  get hasReasons(): boolean {
    return this.reasonsList.length > 0
  }

  get chosen() {
    return chosenNumbers(this)
  }

  /** Never kept beside its digits: it is gone when they are. */
  get pin(): string {
    return this.pinDigits.join('')
  }

  clearDebitCardCommonData(): void {
    Object.assign(this, blank())
  }

  /** Takes the lists that a reply has. Of the cards the first is chosen. */
  initDebitCardData(records?: ResponseRecord[]): void {
    const { accountsList, debitCardList, reasonsList } = firstOf(records, requestLists)
    if (accountsList) this.accountsList = accountsList
    if (reasonsList) Object.assign(this, { reasonsList, reason: '' })
    if (!debitCardList) return
    this.debitCardList = debitCardList
    this.debitCardNumber = debitCardList[0]?.debitCardIndex ?? ''
  }

  async chooseAccount(
    eventName: 'onAccountNumberSelect' | 'onRequestDebitCardPINAccountNumberSelect',
  ): Promise<void> {
    this.onBackBtnClick()
    await chooseAccount(eventName, this.context, this, records => this.initDebitCardData(records))
  }

  onBackBtnClick(): void {
    Object.assign(this, noPin())
  }

  forgetCardNumber(): void {
    Object.assign(this, noCardNumber())
  }

  /** A PIN that lacks a digit is typed anew. */
  activeDebitCardContinueClick(): void {
    if (this.pinDigits.includes('')) this.onBackBtnClick()
  }

  initDebitCardConfirmData(records?: ResponseRecord[]): void {
    const request = firstOf(records, maybe(cardRequestDetails))
    this.transactionPassword = ''
    if (!request) return
    Object.assign(this, { authResponceList: request }, askedProof(records))
    this.isOnline = isOnline(request.requestMode, request.isOnline)
  }

  /** What the bank has done. It did what was confirmed, also where it doesn't say so. */
  resultIn(records?: ResponseRecord[]): CardRequestDetails {
    return withKnown(firstOf(records, cardRequestDetails), this.authResponceList)
  }

  private get pinDigits(): string[] {
    return [this.pinFirstDigit, this.pinSecondDigit, this.pinThirdDigit, this.pinFourthDigit]
  }
}

const values = (context: ViewModelContext) => ({ debitCardCommonData: new DebitCardData(context) })

/** New debit cards are activated, and forgotten PINs replaced. */
export class DebitCardCommonData extends subject({ values, uses: [RequestFields] }) {
  enterDebitCardForm(records?: ResponseRecord[]): void {
    const { debitCardCommonData: form } = this
    openForm(form, offerIn(records, cardAccounts), () => {
      form.clearDebitCardCommonData()
      form.initDebitCardData(records)
    })
    this.leaveWithoutAccounts(form.accountsList, 'onServiceReqCloseClick')
  }
}
