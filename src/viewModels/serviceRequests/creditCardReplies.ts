import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'

/** The cards that can be blocked. */
export const blockOffer = { creditCardList: [{ creditcardNumber: '', index: needed('') }] }
export type BlockOffer = Read<typeof blockOffer>

export const blockPreview = { creditCardNo: '', remarks: '' }
export type BlockPreview = Read<typeof blockPreview>

export const blockResult = { reportLostCardResponse: '', creditCardNo: '' }
export type BlockResult = Read<typeof blockResult>

/** How a request is to be authorised: empty when it needs no more than a tap, and nothing when the bank doesn't say. */
export const authModeIn = (records: ResponseRecord[]): string | undefined =>
  proofIn(records) || firstOf(records, { auth: maybe('') }).auth

export const linkOffer = { country: [{ content: needed('') }], cardSize: '' }
export type LinkOffer = Read<typeof linkOffer>

export const linkPreview = { cardNo: '' }
export type LinkPreview = Read<typeof linkPreview>

export const linkResult = {
  linkCreditCardSuccessResponse: '',
  cardNo: '',
  mailingAddress: '',
}
export type LinkResult = Read<typeof linkResult>

/** The cards that can be taken out of the app, or given another limit. */
export const cardOffer = {
  ccList: [{ creditCardNo: '', index: needed('') }],
  /** How long a limit and a note may be. */
  limitSize: maybe(0),
  remarksSize: maybe(0),
}
export type CardOffer = Read<typeof cardOffer>

export const delinkPreview = { cardNo: maybe(''), remarks: '' }
export type DelinkPreview = Read<typeof delinkPreview>

/** The bank spells the first member so. */
export const delinkResult = {
  deLinkCreditCardResposne: '',
  cardNo: '',
  remarks: '',
}
export type DelinkResult = Read<typeof delinkResult>

export const pinOffer = { cardList: [{ cardNumber: '', cardIndex: needed('') }] }
export type PinOffer = Read<typeof pinOffer>

export const pinPreview = { cardNumber: '', remarks: '', requestMode: '' }
export type PinPreview = Read<typeof pinPreview>

export const pinResult = { message: '', cardNumber: '', remarks: '' }
export type PinResult = Read<typeof pinResult>

/** The limit is a plain amount in the home currency. */
const limitDetails = { newLimit: '', remarks: '' }

export const limitPreview = { ...limitDetails, cardNo: maybe('') }
export type LimitPreview = Read<typeof limitPreview>

export const limitResult = { ...limitDetails, cardNo: '', creditcardChangeLimitResponse: maybe('') }
export type LimitResult = Read<typeof limitResult>
