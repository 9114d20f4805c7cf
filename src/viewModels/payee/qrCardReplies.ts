import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'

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

/** An account that a UPI address or a card for QR payments can belong to. */
const upiAccount = { accountIndex: needed(''), accountNumber: needed(''), accountNickName: nickName }
export type UpiAccount = Read<typeof upiAccount>
export const upiAccounts = { AccountList: maybe([upiAccount]) }
export type UpiAccounts = Read<typeof upiAccounts>
