import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

/** An account that a form offers. */
export const cardAccount = { accountIndex: needed(''), accountNumber: '', accountNickName: nickName }

export const newCardOffer = {
  accountDetailsList: [cardAccount],
  cardTypeList: [{ cardType: needed(''), cardTypeIndex: needed('') }],
}
export type NewCardOffer = Read<typeof newCardOffer>

/** What a type of card costs and can do. */
export const cardTypeDetails = { cardDetails: '' }
export type CardTypeDetails = Read<typeof cardTypeDetails>

/** The request as the bank has understood it, and once more with its result. */
export const newCardRequest = {
  accountNickName: nickName,
  accountNumber: '',
  nameOnCard: '',
  cardType: '',
  requestMode: '',
  successMessage: '',
}
export type NewCardRequest = Read<typeof newCardRequest>

/** What a request about a card begins with. */
export const cardAccounts = { accountsList: [cardAccount] }

/** What the forms for a card are filled with: the accounts at first, the rest for the account that is chosen. */
const cardLists = {
  accountsList: maybe([cardAccount]),
  debitCardList: maybe([{ debitCardNumber: '', debitCardIndex: needed('') }]),
}

const reason = { reasonDescription: '', reasonIndex: needed('') }

export const requestLists = { ...cardLists, reasonsList: maybe([reason]) }
export type RequestLists = Read<typeof requestLists>

/** An activation, or a request for a new PIN. Each has members of its own for the nick name and the result. */
export const cardRequestDetails = {
  accountNickName: nickName,
  accountNickname: nickName,
  accountNumber: '',
  debitCardNumber: '',
  reasonForReissue: '',
  remarks: '',
  requestMode: '',
  isOnline: maybe(false),
  activateDebitCardSuccessMessage: '',
  message: '',
}
export type CardRequestDetails = Read<typeof cardRequestDetails>

/** Where post goes. */
const address = { address1: '', address2: '', address3: '', city: '', state: '', country: '' }
export type Address = Read<typeof address>

export const cancellationLists = { ...cardLists, reason: maybe([reason]), ...address }
export type CancellationLists = Read<typeof cancellationLists>

/** Without `address1` no new card was asked for. */
export const cancellation = {
  accountNickname: nickName,
  /** The account's number, which the result has as `accountNumber`. */
  accountId: '',
  accountNumber: '',
  /** The card's number, which the result has as `cardNumber`. */
  debitCardNumber: '',
  cardNumber: '',
  reasonDescription: '',
  requestMode: '',
  isOnline: maybe(false),
  message: '',
  ...address,
}
export type Cancellation = Read<typeof cancellation>
