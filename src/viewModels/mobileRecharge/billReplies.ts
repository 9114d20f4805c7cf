import { maybe, needed, nickName, read, textOrNumber, type Read } from '@/utils/connection/blanks'

/** A list of codes. Which member is sent differs from list to list, and so does which one is written for customers. */
export const codeList = { cocdList: maybe([{ Content: needed(''), Value: '' }]) }
export type CodeList = Read<typeof codeList>
export type Code = NonNullable<CodeList['cocdList']>[number]

/** "M" or "R02" */
const isBare = (text: string) => /^[A-Z]{0,3}\d*$/.test(text)

const otherThan = (member: keyof Code) => (member === 'Content' ? 'Value' : 'Content')

/** The member that customers read: the `usual` one, unless only the other one has words. */
export function wordsOf(codes: readonly Code[], usual: keyof Code): keyof Code {
  const other = otherThan(usual)
  const hasWords = (member: keyof Code) => codes.some(code => !isBare(code[member]))
  return !hasWords(usual) && hasWords(other) ? other : usual
}

/** The entry whose `member` is this text. Some banks name it by the other member. */
export const codeNamed = (codes: readonly Code[], member: keyof Code, text: string): Code | undefined =>
  codes.find(code => code[member] === text) ?? codes.find(code => code[otherThan(member)] === text)

/** What customers read for the entry whose `member` is this text. One that isn't in the list stands for itself. */
export const inWords = (
  codes: readonly Code[],
  member: keyof Code,
  text: string,
  usual: keyof Code = otherThan(member),
) => codeNamed(codes, member, text)?.[wordsOf(codes, usual)] ?? text

export const categories = { categoryList: maybe([{ billerCategoryId: needed(''), billerCategory: '' }]) }
export type Categories = Read<typeof categories>

const networkBiller = { billerNumber: '', billerName: '', billerLogo: '' }
export const billers = {
  billerList: maybe([networkBiller]),
  /** The billers whom the customer has paid lately. Not every bank tells them. */
  recentBillerList: maybe([networkBiller]),
}
export type NetworkBillers = Read<typeof billers>
export type NetworkBiller = NonNullable<NetworkBillers['billerList']>[number]

/** A number or a name that a biller knows its customers by. */
const customerParameter = {
  custParamsStr: '',
  /** "numeric" or "alphanumeric", in capitals or not. */
  custParamsType: '',
  /** "0" for one that may be left out. */
  custParamsMinlength: textOrNumber,
  custParamsMaxlength: textOrNumber,
}
export type CustomerParameter = Read<typeof customerParameter>

/** What a biller knows its customers by, and how it takes their money. */
export const billerTerms = {
  /** Empty for a biller who asks for nothing. A reply without it tells of no biller. */
  BBPS_CUST_PARAMS_LIST: maybe([customerParameter]),
  /** "true" when the customer may pay another amount than that of the bill. */
  IS_ADHOC: '',
  /** Whether the biller is asked for the bill: "MANDATORY", "OPTIONAL" or "NOT_SUPPORTED". */
  VERIFY_REQ: '',
  MIN_AMOUNT: '',
  MAX_AMOUNT: '',
  /** The customer's mobile number. */
  CUSTOMER_ID: '',
}
export type BillerTerms = Read<typeof billerTerms>

/** A bill as the biller has sent it. What more it tells follows as `ADD_DET1`, `ADD_DET1_VAL` and so on. */
export const fetchedBill = {
  /** What is to be paid. */
  AMOUNT_2: '',
  BILL_DATE: '',
  BILL_PERIOD: '',
  BILL_DUE_DATE: '',
  BILL_NUMBER: '',
  CUSTOMER_NAME: '',
  BILL_AMOUNT: '',
  BANK_COU_AMT: '',
}
export type FetchedBill = Read<typeof fetchedBill>

/** The end of a payment. */
export const paymentResult = { successMessage: '', status: '', txnRefId: '', invoiceNo: '' }
export type PaymentResult = Read<typeof paymentResult>

/** What is about to be paid, and into which account. */
export const billOffer = {
  BILLER_NAME: '',
  /** The biller's account. */
  DESTINATION_NICK: nickName,
  CP_BANK_NAME: '',
  /** "INR|1,250.00" */
  ENTRY_AMT: '',
  AMT_IN_WORDS: '',
  /** What the bank takes for it, if anything. */
  CHARGE_AMT: '',
  /** The customer's mobile number. */
  CUSTOMER_ID: '',
}
export type BillOffer = Read<typeof billOffer>

/** Bill payments of the past, the latest first. */
export const pastPayments = {
  BBPS_REDO_LIST_ARRAY: maybe([
    {
      /** What a request names the payment by. */
      txnId: '',
      billerId: '',
      billerName: '',
      /** What the biller knows the customer by, with bars between. */
      custParams: '',
      amount: '',
      /** With its time. */
      creationDate: '',
      debitAccount: '',
      // Only some banks tell these, and use them.
      chargeAmount: '',
      billToken: '',
      refNo: '',
      billerCategory: '',
      creditAccount: '',
      userId: '',
    },
  ]),
}
export type PastPayments = Read<typeof pastPayments>
export type PastPayment = NonNullable<PastPayments['BBPS_REDO_LIST_ARRAY']>[number]

const PAIRS = 7

/** The labels and values that a record holds under numbered names, as far as it has both. */
export const numberedPairs = (record: object, namesOf: (number: number) => [label: string, value: string]) =>
  Array.from({ length: PAIRS }, (_, at) => {
    const [label, value] = namesOf(at + 1)
    const { [label]: Content, [value]: Value } = read({ [label]: '', [value]: '' }, record)
    return { Content: Content!, Value: Value! }
  }).filter(({ Content, Value }) => Content && Value)

/** Whose bill the phone's component has named. Not every bank tells it. */
export const phoneBillOffer = { BILLER_NAME: '' }
export type PhoneBillOffer = Read<typeof phoneBillOffer>

/** The customer's mobile number, or what became of a bill that the phone's component has named. */
export const phoneBillResult = {
  CUSTOMER_MOB_NO: '',
  successMessage: '',
  txnRefId: '',
  status: '',
  /** The account that has paid. */
  AccountNo: '',
  BBPS_SDK_TXN_NO: '',
}
export type PhoneBillResult = Read<typeof phoneBillResult>
