import { toldApart } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, withKnown, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { openForm, tellWithoutAccounts } from '../forms'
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

  /** For a bank's own workflow: the app asks for proofs elsewhere. */
  authenticationPassword: '',
})

const values = () => ({
  /** What the bank has offered last, and the lists of that. */
  chequeBookInitResponse: undefined as BookOffer | undefined,
  fromAccountNumbers: [] as BookOffer['fromAccountNo'],
  noOfCheques: [] as BookOffer['noOfChequeLeaves'],
  countryList: [] as BookOffer['country'],
  chargeAccounts: [] as BookOffer['chargeAccount'],
  model: nothingOrdered(),
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack: false,
})

/** Orders a new cheque book. */
export class CheckBookRequest extends withValues(values) {
  resetModel(): void {
    Object.assign(this.model, nothingOrdered())
    this.isBack = false
  }

  parseChequeBookRequestInit(records?: ResponseRecord[]): void {
    openForm(this, firstOf(records, maybe(bookOffer)), offer => this.beginOrder(offer))
  }

  private beginOrder(offer: BookOffer): void {
    this.resetModel()
    this.chequeBookInitResponse = offer
    this.fromAccountNumbers = toldApart(offer.fromAccountNo, 'accountID', 'accountValue')
    this.noOfCheques = offer.noOfChequeLeaves
    this.countryList = offer.country
    tellWithoutAccounts(this.context, offer.fromAccountNo)
    // A bank that names none for the fee may take it from any.
    const charged = offer.chargeAccount.length ? offer.chargeAccount : offer.fromAccountNo
    this.chargeAccounts = toldApart(charged, 'accountID', 'accountValue')
  }

  /** Before the bank is asked: what its reply leaves out is shown as it was entered, not as in the order before. */
  prepareRequest(): void {
    const { model } = this
    this.context.root.resetAuthorisation()
    model.requestChequeProceedResponse = {
      accountToBeCharged: model.selectedChargeAccount,
      accountNo: model.selectedfromAccountNumber,
      name: model.AddresseeName,
      address1: model.selectedAddress1,
      address2: model.selectedAddress2,
      address3: model.selectedAddress3,
    }
    model.chequeRequestResponse = ''
  }

  parseRequestChequeProceedResponse(records?: ResponseRecord[]): void {
    const { model } = this
    const sent = { ...firstOf(records, bookOrder), auth: proofIn(records) }
    const order = withKnown(sent, model.requestChequeProceedResponse ?? {})
    model.requestChequeProceedResponse = order
    const linesOf = (one: BookOrder) => [one.address1, one.address2, one.address3, one.address4]
    // The bank may put the lines together in another way.
    const lines = linesOf(sent).some(Boolean) ? linesOf(sent) : linesOf(order)
    const address = lines.map(line => line ?? '')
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
