import { homeCurrency } from '@/utils/accounts/numbers'
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { offerIn, openForm } from '../forms'
import { later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import {
  authModeIn,
  cardOffer,
  limitPreview,
  limitResult,
  pinOffer,
  pinPreview,
  type CardOffer,
  type PinOffer,
} from './creditCardReplies'
import { askedProof, isOnline, noProof } from './RequestFields'

const noPin = () => ({
  cardList: [] as PinOffer['cardList'],
  /** The `cardIndex` of the chosen card. */
  cardNumber: '',
  remarks: '',
  /** The bank's host sends the PIN, and not an officer. */
  isOnline: false,
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
  /** For a bank's own workflow, as the proof is: emptied with each answer to the form. */
  transactionPassword: '',
  ...noProof(),
})

const noLimit = () => ({
  /** The `index` of the chosen card. */
  ccSelected: '',
  /** Formatted on screen, and a number once it is ready to be sent. */
  newLimitAmt: '' as string | number,
  newLimitAmtString: '',
  note: '',
})

const noLimitAnswer = () => ({
  /** What the bank has understood. */
  cardNoContinue: '',
  newLimitContinue: '' as string | number,
  remarksContinue: '',
  /** How the request is to be authorised: empty when it needs no more than a tap. */
  authTypeContinue: later<string>(),
  /** What the bank has done. */
  creditcardChangeLimitResponse: '',
  cardNoSuccess: '',
  newLimitSuccess: '',
  remarksSuccess: '',
})

const values = ({ root, services }: ViewModelContext) => ({
  reqCCPinModel: {
    ...noPin(),
    authResponce: read(pinPreview, undefined),

    /** For a bank's own workflow: the same as `cardNumber`. */
    get cardIndex(): string {
      return this.cardNumber
    },

    resetReqCreditCardPinModel(): void {
      Object.assign(this, noPin())
    },

    begin(cards?: PinOffer['cardList']): void {
      Object.assign(this, noPin(), { cardList: cards ?? this.cardList })
    },
  },

  creditCardLimitChange: {
    ...noLimit(),
    ...noLimitAnswer(),
    ccList: [] as CardOffer['ccList'],
    /** The customer comes back to the form, which then keeps what it has. */
    isBack: false,
    // For a bank's own workflow.
    limitSizeInit: 0,
    remarksSizeInit: 0,
    auth: '',

    init(record?: ResponseRecord): void {
      const offer = offerIn(record && [record], cardOffer)
      openForm(this, offer, ({ ccList, limitSize = 0, remarksSize = 0 }) => {
        this.begin()
        Object.assign(this, { ccList, limitSizeInit: limitSize, remarksSizeInit: remarksSize })
      })
    },

    begin(): void {
      Object.assign(this, noLimit())
    },

    /** The customer has left the form and what follows it. */
    forgetCards(): void {
      Object.assign(this, noLimit(), { ccList: [] })
    },

    /** Makes the form ready to be sent. What the bank leaves out must not be that of the last request. */
    prepare(): void {
      Object.assign(this, noLimitAnswer())
      this.unFormatNumbers()
    },

    /** Takes the records of the bank's answer to the form: any of them may name the proof. */
    continueInit(...records: ResponseRecord[]): void {
      this.auth = ''
      const { cardNo, newLimit, remarks } = read(limitPreview, records[0])
      if (cardNo === undefined) return
      this.cardNoContinue = cardNo
      this.newLimitContinue = newLimit.replaceAll(',', '')
      this.remarksContinue = remarks
      this.authTypeContinue = authModeIn(records)
    },

    successInit(record?: ResponseRecord): void {
      const result = read(limitResult, record)
      if (result.creditcardChangeLimitResponse === undefined) return
      this.creditcardChangeLimitResponse = result.creditcardChangeLimitResponse
      // It did what was confirmed, also where it doesn't say so.
      this.cardNoSuccess = result.cardNo || this.cardNoContinue
      this.newLimitSuccess = result.newLimit || String(this.newLimitContinue)
      this.remarksSuccess = result.remarks || this.remarksContinue
    },

    /** Makes the limits ready to be sent. One that is no number stays as it was typed, and the form is then not sent. */
    unFormatNumbers(): void {
      for (const name of ['newLimitAmt', 'newLimitContinue'] as const) {
        const plain = services.CurrencyConfigProcessor.plainAmount(String(this[name]), homeCurrency(root))
        this[name] = plain && Number.isFinite(Number(plain)) ? Number(plain) : plain
      }
      this.newLimitAmtString = String(this.newLimitAmt)
    },
  },
})

/** The PIN and the limit of a credit card. */
export class CreditCardSettings extends subject({ values }) {
  initReqCCPinData(records?: ResponseRecord[]): void {
    const { reqCCPinModel: model } = this
    openForm(model, offerIn(records, pinOffer), ({ cardList }) => model.begin(cardList))
  }

  initReqCCPinAuthpage(records?: ResponseRecord[]): void {
    const { reqCCPinModel: model } = this
    const preview = firstOf(records, maybe(pinPreview))
    model.transactionPassword = ''
    if (!preview) return
    Object.assign(model, { authResponce: preview }, askedProof(records))
    model.isOnline = isOnline(preview.requestMode, model.isOnline)
  }
}
