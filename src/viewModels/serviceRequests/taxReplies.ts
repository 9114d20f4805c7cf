import { maybe, needed, type Read } from '@/utils/connection/blanks'

/** Who declares that no tax is due on their interest. */
export const taxpayer = {
  accountName: '',
  pan: '',
  /** May have a time behind a blank. */
  DOB: '',
  mobileNumber: '',
  address: '',
  emailId: '',
  pinCode: '',
  /** "Y" lives abroad, "N" doesn't. */
  residenceStatus: '',
}

/** "G" or "H", and what the customer's deposits earn in this financial year. */
export const formOffer = { formType: maybe(''), fdInterest: maybe('') }

export const formResult = { form15Success: '' }

/** The number stands for one statement of one customer id. */
export const taxCustomer = { custId: needed(''), uniqTxNum: '' }

/** What the tax service wants to see before it shows a statement. */
export const signedRequest = { sign: '', data: '' }

export type Taxpayer = Read<typeof taxpayer>
export type FormOffer = Read<typeof formOffer>
export type FormResult = Read<typeof formResult>
export type TaxCustomer = Read<typeof taxCustomer>
export type SignedRequest = Read<typeof signedRequest>
