import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { customerInfo, withPlaces } from '../dashboard/customerInfo'
import { askAbout, offerIn, openForm } from '../forms'
import { later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import {
  authModeIn,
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
  /** The `content` of the chosen country. */
  selectedCountry: '',
  /** The whole address in one text, as it is sent. */
  address: '',
  responseText: '',
  // For a bank's own workflow: the passwords are emptied with each answer to the form.
  remarks: '',
  transactionPwd: '',
  pwd: '',
})

const noDelink = () => ({
  /** The index of the card, and on the result its number. */
  selectedCardNumber: '',
  /** The number as the bank has understood it. */
  cardNo: '',
  remarks: '',
  responseText: '',
  /** For a bank's own workflow: emptied with each answer to the form. */
  transactionPwd: '',
  isBack: false,
})

const values = ({ root }: ViewModelContext) => ({
  linkCreditCard: {
    countryList: [] as LinkOffer['country'],
    /** For a bank's own workflow: how long the number may be. */
    maxSize: '',
  },
  linkCreditCardModel: {
    ...noLink(),
    /** How the request is to be authorised: empty when it needs no more than a tap. */
    authMode: later<string>(),
    /** The customer comes back to the form, which then keeps what it has. */
    isBack: false,

    resetLinkCreditCardModel(): void {
      Object.assign(this, noLink())
    },

    /** The pages that follow need no more than its last digits. */
    forgetNumber(): void {
      const cardNo = root.services.convertStringToMasked(this.cardNo)
      Object.assign(this, noNumber(), { cardNo })
    },
  },

  delinkCreditCard: { creditCardList: [] as CardOffer['ccList'] },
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
    openForm(this.linkCreditCardModel, offerIn(records, linkOffer), ({ country, cardSize }) => {
      this.linkCreditCardModel.resetLinkCreditCardModel()
      this.linkCreditCard = { countryList: country, maxSize: cardSize }
    })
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
    const take = (records: ResponseRecord[] = []): void => {
      const preview = firstOf(records, maybe(linkPreview))
      model.pwd = model.transactionPwd = ''
      if (!preview) return
      Object.assign(model, { cardNo: preview.cardNo || model.cardNo, authMode: authModeIn(records) })
    }
    const getEvent = () => (model.authMode === '' ? 'onConfirmClick' : 'onSuccessClick')
    return Object.assign(take, { getEvent })
  }

  linkCreditCardSuccess(records?: ResponseRecord[]): void {
    const result = firstOf(records, maybe(linkResult))
    if (!result) return
    const { linkCreditCardModel: model } = this
    model.responseText = result.linkCreditCardSuccessResponse
    model.cardNo = result.cardNo || model.cardNo
    model.address = result.mailingAddress || model.address
    void this.askForCreditCards()
  }

  initDelinkCreditCard(records?: ResponseRecord[]): void {
    const { delinkCreditCardModel: model, delinkCreditCard: form } = this
    openForm(model, offerIn(records, cardOffer), ({ ccList }) => {
      model.resetDelinkCreditCardModel()
      form.creditCardList = ccList
    })
  }

  /** The customer has left the form and what follows it. */
  forgetDelink(): void {
    this.delinkCreditCardModel.resetDelinkCreditCardModel()
    this.delinkCreditCard.creditCardList = []
  }

  delinkCreditCardConfirm(records: ResponseRecord[] = []): void {
    const { cardNo, remarks } = firstOf(records, delinkPreview)
    const { delinkCreditCardModel: model } = this
    model.cardNo = cardNo ?? ''
    model.transactionPwd = ''
    const authMode = authModeIn(records)
    if (cardNo !== undefined) Object.assign(model, { remarks: remarks || model.remarks, authMode })
    else if (authMode) model.authMode = authMode
  }

  delinkCreditCardSuccess(records?: ResponseRecord[]): void {
    const result = firstOf(records, maybe(delinkResult))
    if (!result) return
    const { delinkCreditCardModel: model } = this
    model.responseText = result.deLinkCreditCardResposne
    model.selectedCardNumber = result.cardNo || model.cardNo
    model.remarks = result.remarks || model.remarks
    void this.askForCreditCards()
  }

  /**
   * Has the pages of the credit cards show today's, also when nobody knows whether one was linked. Where a workflow doesn't
   * ask for them, or they can't be had, the next visit home brings them.
   */
  async askForCreditCards(): Promise<void> {
    const { context } = this
    const { creditCard, fields } = context.root
    creditCard.cardsBefore = fields.customerInfo?.ccList
    if (!context.services.ActionProcessor.isOnPage('onCreditCardsChange')) return
    const session = () => fields.customerInfo?.Cust_Id
    await askAbout('onCreditCardsChange', context, session, reply => {
      const { ccList: sent } = firstOf(reply, { ccList: maybe(customerInfo.ccList) })
      if (!fields.customerInfo || !sent) return
      const ccList = withPlaces(sent, 'index')
      creditCard.findCardAnew(fields.customerInfo.ccList, ccList)
      fields.customerInfo.ccList = ccList
    })
  }
}
