import { maybe, needed, nickName, type Read } from '@/utils/connection/blanks'
import { billAccount } from '../moveMoney/billPayment/replies'

/** Somebody whom the customer can make one of their billers. */
const offeredBiller = {
  billerId: needed(''),
  billerName: '',
  payeeCategoryCd: '',
  /** What the biller knows its customers by: "Consumer number|numeric|13:tSection code|alphanumeric|4". */
  payeeFormat: '',
}
export type OfferedBiller = Read<typeof offeredBiller>

export const registrationOffer = { billerList: maybe([offeredBiller]) }
export type RegistrationOffer = Read<typeof registrationOffer>

const registeredBiller = {
  billerIndex: '',
  billerName: '',
  billerNickName: nickName,
  SubscriptionId: '',
}
export type RegisteredBiller = Read<typeof registeredBiller>

export const registeredBillerList = { billerList: maybe([registeredBiller]) }
export type RegisteredBillerList = Read<typeof registeredBillerList>

const openBill = {
  billID: needed(''),
  /** Of the biller who has sent it. */
  billerIndex: '',
  billBeneficiaryName: '',
  billDueDate: '',
  /** Amount, a blank, currency code. */
  billAmount: '',
}
export type OpenBill = Read<typeof openBill>

export const openBillList = { billerList: maybe([openBill]) }
export type OpenBillList = Read<typeof openBillList>

export const payingAccounts = { fromAccountDetails: maybe([billAccount]) }
export type PayingAccounts = Read<typeof payingAccounts>
