import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'
import { cardAccount } from './newDebitCardReplies'
import { offeredAccount } from './RequestFields'

/** Before a new PIN is made for a card. */
export const greenPinAccounts = { account: maybe([offeredAccount]) }
export type GreenPinAccounts = Read<typeof greenPinAccounts>

export const greenPinResult = { successMessage: '' }
export type GreenPinResult = Read<typeof greenPinResult>

/** The accounts, and in a later reply the cards of the chosen one. */
export const pinChangeOffer = {
  accountsList: maybe([cardAccount]),
  debitCardsList: maybe([{ debitCardIndex: needed(''), debitCardNumber: '' }]),
}
export type PinChangeOffer = Read<typeof pinChangeOffer>

/** What is to be confirmed, and what was done. */
export const pinChangeDetails = {
  accountNickname: nickName,
  accountNumber: '',
  debitCardNumber: '',
  requestMode: '',
  changeDebitCardPinSuccessMessage: '',
}
export type PinChangeDetails = Read<typeof pinChangeDetails>
