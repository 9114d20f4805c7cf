import type { ResponseRecord } from '@/utils/connection/messages'
import { firstOf, maybe, read, withKnown } from '@/utils/connection/blanks'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { chooseAccount, chosenNumbers } from './cardForms'
import {
  pinChangeDetails,
  pinChangeOffer,
  type PinChangeDetails,
  type PinChangeOffer,
} from './cardPinReplies'
import { cardAccounts } from './newDebitCardReplies'
import { askedProof, isOnline, noProof } from './RequestFields'

const PINS = ['existing', 'new', 'confirm'] as const
const PLACES = ['First', 'Second', 'Third', 'Fourth'] as const
type Pin = (typeof PINS)[number]
type Box = `${Pin}Pin${(typeof PLACES)[number]}Digit`

/** The boxes of a PIN, one for each digit. */
const boxesOf = (pin: Pin) => PLACES.map((place): Box => `${pin}Pin${place}Digit`)
const noDigits = () => Object.fromEntries(PINS.flatMap(boxesOf).map(box => [box, ''])) as Record<Box, string>

/** How documents name a field. */
const modelOf = (name: string) => `services.ChangeDebitCardPinPageData.${name}`

/** The PINs as they are sent. */
const noPins = () => ({ oldpin: '', newpin: '', confirmpin: '', FORGOT_PIN: '' })

/** Everybody would try it first. */
const UNUSABLE = '0000'

const blank = () => ({
  accountsList: [] as NonNullable<PinChangeOffer['accountsList']>,
  debitCardList: [] as NonNullable<PinChangeOffer['debitCardsList']>,
  /** The indexes of the account and the card. */
  accountNumber: '',
  debitCardNumber: '',
  /** An officer then changes the PIN without the current one. */
  doNotRemember: false,
  ...noDigits(),
  ...noPins(),
  confirmResponse: read(pinChangeDetails, undefined),
  isOnline: true,
  /** For a bank's own workflow, as the proof is: emptied with each answer to the form. */
  transactionPwD: '',
  ...noProof(),
  /** The customer comes back to the form, which then keeps its lists. */
  isBackClick: false,
})

/** What the customer enters to change the PIN of a debit card. */
export class ChangeDebitCardPinPageData extends withValues(blank) {
  get chosen() {
    return chosenNumbers(this)
  }

  /** Opens the form, which a reply with accounts begins anew. */
  enterPinChange(records?: ResponseRecord[]): void {
    this.initchangeCreditCardPinData(records)
    this.context.root.services.leaveWithoutAccounts(this.accountsList, 'onServiceReqCloseClick')
  }

  /** A PIN is changed. A workflow may lead back to the form without asking for the accounts again. */
  endPinChange(): void {
    const { accountsList } = this
    this.clearChangeDebitCardPinData()
    this.accountsList = accountsList
  }

  initchangeCreditCardPinData(records?: ResponseRecord[]): void {
    const begin = () => {
      this.clearChangeDebitCardPinData()
      this.takeLists(records)
    }
    openForm(this, offerIn(records, cardAccounts), begin, undefined, 'isBackClick')
  }

  /** A bank may send the accounts once more with the cards of the chosen one. */
  private takeLists(records?: ResponseRecord[]): void {
    const { accountsList, debitCardsList } = firstOf(records, pinChangeOffer)
    this.accountsList = accountsList ?? this.accountsList
    this.debitCardList = debitCardsList ?? this.debitCardList
  }

  async chooseAccount(): Promise<void> {
    this.onBackBtnClick()
    const event = 'onChangePinAccountNumberSelect'
    await chooseAccount(event, this.context, this, records => this.takeLists(records))
  }

  /** Empties the boxes. */
  onBackBtnClick(): void {
    Object.assign(this, noDigits())
  }

  clearChangeDebitCardPinNumber(): void {
    Object.assign(this, noDigits(), noPins())
  }

  clearChangeDebitCardPinData(): void {
    Object.assign(this, blank())
  }

  /** Joins the digits for the request. A PIN that lacks one stays empty, and all are typed again. */
  changeDebitCardPinClick(): void {
    const joined = (pin: Pin) => {
      const digits = boxesOf(pin).map(box => this[box])
      return digits.every(Boolean) ? digits.join('') : ''
    }
    this.oldpin = this.doNotRemember ? '' : joined('existing')
    this.newpin = joined('new')
    this.confirmpin = joined('confirm')
    this.FORGOT_PIN = this.doNotRemember ? 'Y' : 'N'
    if (!this.oldpin || !this.newpin || !this.confirmpin) this.onBackBtnClick()
  }

  /** Goes on when the new PIN can be used and nothing is missing. */
  matchPin(): void {
    const { root, page } = this.context
    const { invalidPin, MATCHPINERROR } = root.appLiterals.APP.COMMON.MSG
    const { newpin, confirmpin } = this
    if ([newpin, confirmpin].includes(UNUSABLE)) {
      this.clearChangeDebitCardPinNumber()
      this.refusePins(invalidPin)
    } else if (root.refuseMissing(this.missingFields())) return
    else if (newpin !== confirmpin) {
      this.onBackBtnClick()
      this.refusePins(MATCHPINERROR)
    } else page.setEvent('onChangeDebitCardContinueClick')
  }

  private get shownBoxes(): Box[] {
    return PINS.filter(pin => pin !== 'existing' || !this.doNotRemember).flatMap(boxesOf)
  }

  /** Leads back to the boxes, which are all empty. */
  private refusePins(message: string): void {
    const { root } = this.context
    root.pageErrorArr = Object.fromEntries(this.shownBoxes.map(box => [modelOf(box), 'notValid']))
    root.showAlertReturnSamePage(message)
  }

  private missingFields(): string[] {
    const { doNotRemember, oldpin, newpin, confirmpin } = this
    const missing: (Box | 'accountNumber' | 'debitCardNumber')[] = []
    if (!this.accountNumber) missing.push('accountNumber')
    else if (!this.debitCardNumber) missing.push('debitCardNumber')
    const isTyped = newpin && confirmpin && (oldpin || doNotRemember)
    // There are no boxes before there is a card.
    if (!isTyped && this.debitCardList.length) {
      missing.push(...this.shownBoxes)
    }
    return missing.map(modelOf)
  }

  initchangeCreditCardConfirmData(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(pinChangeDetails))
    this.transactionPwD = ''
    if (!details) return
    Object.assign(this, { confirmResponse: details }, askedProof(records))
    this.isOnline = isOnline(details.requestMode, this.isOnline)
  }

  /** What the bank has done. It did what was confirmed, also where it doesn't say so. */
  resultIn(records?: ResponseRecord[]): PinChangeDetails {
    return withKnown(firstOf(records, pinChangeDetails), this.confirmResponse)
  }
}

const values = (context: ViewModelContext) => ({
  ChangeDebitCardPinPageData: new ChangeDebitCardPinPageData(context),
})

/** The PIN of a debit card, changed by whoever knows it, or by an officer. */
export class DebitCardPin extends subject({ values }) {}
