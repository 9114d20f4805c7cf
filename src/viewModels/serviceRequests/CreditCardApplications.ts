import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { isValidDate, paddedDayParts, type ChosenDate } from '@/utils/format/dates'
import { offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import {
  cardApplication,
  creditCardOffer,
  type CardApplication,
  type CreditCardOffer,
} from './applicationReplies'

const blank = () => ({
  name: '',
  dateOfBirth: '' as ChosenDate,
  DOBday: '',
  DOBmonth: '',
  DOByear: '',
  /** The chosen code, as for the occupation and the type of card, and in the end what the bank calls it. */
  selectedIncome: '',
  selectedOccupation: '',
  selectedCardType: '',
  /** Where the card is sent. */
  address1: '',
  address2: '',
  city: '',
  postalCode: '',
  selectedCountry: '',
  detailedAddress: '',
  responseText: '',
  // For a bank's own workflow: the proof that the answer to the form asks for, and what this or another birthday empties.
  auth: '',
  transactionPwd: '',
  dateReq: '',
  /** The customer comes back to the form, which then keeps what it has. */
  isBack: false,
})

const offerOf = ({ country, ...lists }: CreditCardOffer) => ({ ...lists, countryList: country })

/** What the bank has understood, under the names of the form. */
export const enteredOf = (application: CardApplication) => ({
  name: application.name,
  dateOfBirth: application.dateOfBirth as ChosenDate,
  selectedIncome: application.income,
  selectedOccupation: application.occupation,
  selectedCardType: application.cardType,
  detailedAddress: application.mailingAddress,
})
export type WantedCard = ReturnType<typeof enteredOf>

const values = () => ({
  newCreditCard: offerOf(read(creditCardOffer, undefined)),
  newCreditCardModel: {
    ...blank(),
    /** The application as the bank has understood it. The result shows what the bank doesn't repeat of it. */
    previewResponse: read(cardApplication, undefined),
    resetNewCreditCardModel(): void {
      Object.assign(this, blank())
    },
  },
})

/** Applying for a credit card. */
export class CreditCardApplications extends subject({ values }) {
  initNewCreditCardModel(records?: ResponseRecord[]): void {
    openForm(this.newCreditCardModel, offerIn(records, creditCardOffer), offer =>
      this.beginNewCreditCard(offerOf(offer)),
    )
  }

  /** After an application, a workflow may lead back to the form without asking the bank for its lists again. */
  beginNewCreditCard(offer = this.newCreditCard): void {
    const { newCreditCardModel: model } = this
    model.resetNewCreditCardModel()
    this.newCreditCard = offer
    if (offer.countryList.length === 1) model.selectedCountry = offer.countryList[0]!.value
  }

  /** The customer has left the form and what follows it. */
  forgetNewCreditCard(): void {
    this.beginNewCreditCard(offerOf(read(creditCardOffer, undefined)))
  }

  parseDOBDate(): void {
    const { day, month, year } = paddedDayParts(this.newCreditCardModel.dateOfBirth)
    Object.assign(this.newCreditCardModel, {
      DOBday: day,
      DOBmonth: month,
      DOByear: year,
      dateReq: '',
    })
  }

  /** Puts the address together as it is sent. */
  appendAddress(countryName: string): void {
    const { newCreditCardModel: model } = this
    const { address1, address2, city, postalCode } = model
    model.detailedAddress = [address1, address2, city, postalCode, countryName].join(' ')
  }

  /** Makes the form ready to be sent. */
  prepareNewCreditCard(): void {
    const { newCreditCardModel: model, newCreditCard } = this
    this.context.root.resetAuthorisation()
    model.previewResponse = read(cardApplication, undefined)
    const country = newCreditCard.countryList.find(({ value }) => value === model.selectedCountry)
    this.appendAddress(country?.content ?? '')
  }

  newCreditCardConfirm(records?: ResponseRecord[]): void {
    const application = firstOf(records, cardApplication)
    const { newCreditCardModel: model } = this
    model.previewResponse = withKnown(application, this.enteredCard())
    Object.assign(model, { auth: proofIn(records), transactionPwd: '' })
  }

  newCreditCardSuccess(records?: ResponseRecord[]): void {
    const { newCreditCardModel: model } = this
    const application = withKnown(firstOf(records, cardApplication), model.previewResponse)
    Object.assign(model, enteredOf(application), {
      responseText: application.successMessage || model.responseText,
    })
  }

  /** The application as it was entered, in the words of the form. */
  private enteredCard(): Partial<CardApplication> {
    const { newCreditCardModel: model, newCreditCard: offer } = this
    const { name, dateOfBirth, selectedIncome, selectedOccupation, selectedCardType, detailedAddress } = model
    const income = offer.incomeList.find(one => one.incomeDescriptionCode === selectedIncome)
    const occupation = offer.occupationList.find(one => one.occupationDescriptionCode === selectedOccupation)
    const type = offer.cardTypeList.find(one => one.cardTypeDescriptionCode === selectedCardType)
    return {
      name,
      dateOfBirth: isValidDate(dateOfBirth) ? this.context.root.displayDate(dateOfBirth) : '',
      income: income?.income ?? '',
      occupation: occupation?.occupation ?? '',
      cardType: type?.cardType ?? '',
      mailingAddress: detailedAddress,
    }
  }
}
