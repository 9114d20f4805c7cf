import { needed, type Read } from '@/utils/connection/blanks'
import { offeredAccount } from './RequestFields'

/** Accounts that can have a debit card. */
export const cardAccounts = { account: [offeredAccount] }
export const cardsOfAccount = { debitCardList: [{ cardNumber: needed('') }] }

/** Where a card can be used at home and abroad. "Y" is on, and anything else off. */
export const cardUse = {
  atmDomFlag: '',
  posDomFlag: '',
  eCommDomFlag: '',
  contactLessDomFlag: '',
  atmIntFlag: '',
  posIntFlag: '',
  eCommIntFlag: '',
  contactLessIntFlag: '',
  /** "DOM" works at home alone. */
  cardType: '',
  IsInternational: '',
  /** "N" for a card without contactless payments. */
  IsContactLess: '',
}
export type CardUse = Read<typeof cardUse>

/** What the bank gives every card of this kind, such as "INR|25,000.00". */
export const cardLimit = { standardValue: '' }
export type CardLimit = Read<typeof cardLimit>

/** The highest limits, by the first six digits of the cards. */
export const highestLimits = {
  debitCardMaxLimitsList: [{ bin: '', ATMLimit: '', POSLimit: '', CCLLimit: '' }],
}
export type HighestLimits = Read<typeof highestLimits>
