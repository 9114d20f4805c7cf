import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { withValues } from '../ViewModel'

const account = { accountID: '', accountValue: needed('') }
const choice = { content: '', value: needed('') }

const bookOffer = {
  noOfChequeLeaves: needed([choice]),
  fromAccountNo: [account],
  country: [choice],
  chargeAccount: [account],
}
export type BookOffer = Read<typeof bookOffer>

/** The order as the bank has understood it. */
const bookOrder = {
  accountToBeCharged: maybe(''),
  accountNo: maybe(''),
  name: maybe(''),
  address1: maybe(''),
  address2: maybe(''),
  address3: maybe(''),
  address4: maybe(''),
  /** The proof that the bank asks for. Empty for none. */
  auth: maybe(''),
}
export type BookOrder = Read<typeof bookOrder>

const bookResult = { chequeRequestResponse: maybe('') }
export type BookResult = Read<typeof bookResult>

const nothingOrdered = () => ({
  selectedfromAccountNumber: '',
  selectedCheque: '',
  selectedCountry: '',
  selectedChargeAccount: '',
  selectedAddress1: '',
  selectedAddress2: '',
  selectedAddress3: '',
  /** As it was typed, and then as the bank has understood it. */
  AddresseeName: '',

  requestChequeProceedResponse: undefined as BookOrder | undefined,
  ChargeAccountID: '',
  AccountID: '',
  Address1: '',
  Address2: '',
  Address3: '',
  Address4: '',
  Address: '',
  authMode: '',
  chequeRequestResponse: '',
})

const values = () => ({
  /** The last offer, and its lists. */
  chequeBookInitResponse: undefined as BookOffer | undefined,
  fromAccountNumbers: [] as BookOffer['fromAccountNo'],
  noOfCheques: [] as BookOffer['noOfChequeLeaves'],
  countryList: [] as BookOffer['country'],
  chargeAccounts: [] as BookOffer['chargeAccount'],
  model: nothingOrdered(),
})

/** Orders a new cheque book. */
export class CheckBookRequest extends withValues(values) {
  resetModel(): void {
    Object.assign(this.model, nothingOrdered())
  }

  /** An offer begins a new order. A reply without one leads back to the order that is being entered. */
  parseChequeBookRequestInit(records?: ResponseRecord[]): void {
    const offer = firstOf(records, maybe(bookOffer))
    if (!offer) return
    this.resetModel()
    this.chequeBookInitResponse = offer
    this.fromAccountNumbers = offer.fromAccountNo
    this.noOfCheques = offer.noOfChequeLeaves
    this.countryList = offer.country
    this.chargeAccounts = offer.chargeAccount
  }

  /** Before the bank is asked: a reply that leaves something out must not show it as it was in the order before. */
  prepareRequest(): void {
    this.context.root.resetAuthorisation()
    this.model.requestChequeProceedResponse = undefined
    this.model.chequeRequestResponse = ''
  }

  parseRequestChequeProceedResponse(records?: ResponseRecord[]): void {
    const { model } = this
    const sent = firstOf(records, bookOrder)
    if (sent.accountToBeCharged) model.requestChequeProceedResponse = sent
    const order = { ...model.requestChequeProceedResponse, ...sent }
    const address = [order.address1, order.address2, order.address3, order.address4].map(line => line ?? '')
    const [Address1, Address2, Address3, Address4] = address
    Object.assign(model, {
      ChargeAccountID: order.accountToBeCharged ?? '',
      AccountID: order.accountNo ?? '',
      AddresseeName: order.name ?? model.AddresseeName,
      ...{ Address1, Address2, Address3, Address4 },
      Address: address.join(', '),
      authMode: order.auth ?? '',
    })
  }

  parseChequeBookRequestSubmit(records?: ResponseRecord[]): void {
    const { chequeRequestResponse } = firstOf(records, bookResult)
    if (chequeRequestResponse !== undefined) this.model.chequeRequestResponse = chequeRequestResponse
  }
}
