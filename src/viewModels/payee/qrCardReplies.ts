import { maybe, needed, type Read } from '@/utils/connection/blanks'

/** A debit card that pays merchants by their QR codes. */
export const linkedCard = {
  cardIndex: needed(''),
  cardNumber: needed(''),
  cardType: '',
  accountNo: '',
  mobileNumber: '',
  userId: '',
}
export type LinkedCard = Read<typeof linkedCard>

export const linkedCards = { cardsList: maybe([linkedCard]) }
export type LinkedCards = Read<typeof linkedCards>
