import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { CardEntry } from '../dashboard/customerInfo'
import { comesBack } from '../forms'
import { later, subject } from '../subjects'
import {
  cardOffer,
  delinkPreview,
  delinkResult,
  linkOffer,
  linkPreview,
  linkResult,
  type CardOffer,
  type LinkOffer,
} from './creditCardReplies'

const noNumber = () => ({
  /** The boxes put together, and then the number as the bank writes it. */
  cardNo: '',
  /** Four digits each. An Aadhaar number is entered in the first three. */
  ccNo1: '',
  ccNo2: '',
  ccNo3: '',
  ccNo4: '',
})

const noLink = () => ({
  ...noNumber(),
  name: '',
  addrLn1: '',
  addrLn2: '',
  postal: '',
  city: '',
  /** The `content` of a country. */
  selectedCountry: '',
  /** All of these in one text, as it is sent. */
  address: '',
  responseText: '',
})

const noDelink = () => ({
  /** The index of the card, and on the result its number. */
  selectedCardNumber: '',
  remarks: '',
  responseText: '',
  isBack: false,
})

const values = () => ({
  linkCreditCard: { countryList: [] as LinkOffer['country'] },
  linkCreditCardModel: {
    ...noLink(),
    /** How the request is to be authorised: empty when it needs no more than a tap. */
    authMode: later<string>(),
    /** The customer comes back to the form, which then keeps what it has. */
    isBack: false,

    resetLinkCreditCardModel(): void {
      Object.assign(this, noLink())
    },

    forgetNumber(): void {
      Object.assign(this, noNumber())
    },
  },

  delinkCreditCard: { creditCardList: [] as NonNullable<CardOffer['ccList']> },
  delinkCreditCardModel: {
    ...noDelink(),
    authMode: later<string>(),

    resetDelinkCreditCardModel(): void {
      Object.assign(this, noDelink())
    },
  },
})

/** Credit cards that the app shows: one more by its number, or one less. */
export class CreditCardLinks extends subject({ values }) {
  initLinkCreditCard(records?: ResponseRecord[]): void {
    const offer = firstOf(records, maybe(linkOffer))
    if (comesBack(this.linkCreditCardModel) || !offer) return
    this.linkCreditCardModel.resetLinkCreditCardModel()
    this.linkCreditCard.countryList = offer.country
  }

  /** The address keeps a place for each of its parts, also for an empty one. */
  combineCardandAddress(): void {
    const { linkCreditCardModel: model } = this
    const { ccNo1, ccNo2, ccNo3, ccNo4, name, addrLn1, addrLn2, postal, city, selectedCountry } = model
    model.cardNo = ccNo1 + ccNo2 + ccNo3 + ccNo4
    model.address = [name, addrLn1, addrLn2, postal, city, selectedCountry].join(', ')
  }

  /** Takes the bank's answer to the form. Its `getEvent` then names the event that authorises the request. */
  get linkCreditCardConfirm() {
    const { linkCreditCardModel: model } = this
    const take = (records?: ResponseRecord[]): void => {
      const preview = firstOf(records, maybe(linkPreview))
      if (preview) Object.assign(model, { cardNo: preview.cardNo, authMode: preview.auth })
    }
    const getEvent = () => (model.authMode === '' ? 'onConfirmClick' : 'onSuccessClick')
    return Object.assign(take, { getEvent })
  }

  linkCreditCardSuccess(records?: ResponseRecord[]): void {
    const result = firstOf(records, maybe(linkResult))
    if (!result) return
    const { linkCreditCardSuccessResponse: responseText, cardNo, mailingAddress: address } = result
    Object.assign(this.linkCreditCardModel, { responseText, cardNo, address })
    this.showCards(result.ccList)
  }

  initDelinkCreditCard(records?: ResponseRecord[]): void {
    const { ccList } = firstOf(records, cardOffer)
    if (comesBack(this.delinkCreditCardModel) || !ccList) return
    this.delinkCreditCardModel.resetDelinkCreditCardModel()
    this.delinkCreditCard.creditCardList = ccList
  }

  delinkCreditCardConfirm(records?: ResponseRecord[]): void {
    const { cardNo, remarks, auth: authMode } = firstOf(records, delinkPreview)
    if (cardNo !== undefined) Object.assign(this.delinkCreditCardModel, { remarks, authMode })
  }

  delinkCreditCardSuccess(records?: ResponseRecord[]): void {
    const result = firstOf(records, delinkResult)
    const { deLinkCreditCardResposne: responseText, cardNo: selectedCardNumber, remarks } = result
    if (responseText === undefined) return
    Object.assign(this.delinkCreditCardModel, { responseText, selectedCardNumber, remarks })
    this.showCards(result.ccList)
  }

  /** The pages of the credit cards then show today's. A bank that names none does so on the next visit home. */
  private showCards(ccList: CardEntry[] | undefined): void {
    const { customerInfo } = this.context.root.fields
    if (customerInfo && ccList) customerInfo.ccList = ccList
  }
}
