/** What is known of a merchant who is paid by QR code, and which tag of the code fills it. */

/** Stands in a request for a value that there is none of. */
export const FILLER = 'HVLKZZZZZZ'

export const withoutFiller = (value = ''): string => (value === FILLER ? '' : value)

const TAGS = {
  payloadFmtInd: '00',
  /** "11" for a code that many customers use, "12" for one that is made for a single payment. */
  initMethod: '01',
  /** What the RuPay network knows the merchant by. */
  id1forNwk3: '06',
  /** The IFSC, and behind it the account number. */
  ifscAcct: '08',
  mchntCateCd: '52',
  txnCrnCd: '53',
  txnAmt: '54',
  /** "01" for a tip, "02" for a fixed fee and "03" for one in per cent. */
  tipConvInd: '55',
  valConvFxdFee: '56',
  valConvPctFee: '57',
  cntryCd: '58',
  mchntName: '59',
  mchntCity: '60',
  mchntPstlCd: '61',
  adtnlData: '62',
  crc: '63',
} as const

export type MerchantField = keyof typeof TAGS
export const merchantFields = Object.keys(TAGS) as MerchantField[]

const RESERVED = Array.from({ length: 43 }, (_, at) => `rsvFld${at + 9}` as const)
/** Fields of other networks, or of nobody yet. No code fills them, and a request holds the filler. */
export const unreadFields = [
  'id1forNwk1',
  'id2forNwk1',
  'id1forNwk2',
  'id2forNwk2',
  'id2forNwk3',
  ...RESERVED,
] as const

/** The fields of tag 62, in the order of their own tags from "01" on. */
export const paymentFields = [
  'billNum',
  'mobNum',
  'strId',
  'lyltNum',
  'refId',
  'consumerId',
  'tmnlId',
  'purpose',
  'nwk1RsvFld1',
  'nwk1RsvFld2',
  'nwk2RsvFld1',
  'nwk2RsvFld2',
  'nwk3RsvFld1',
  'nwk3RsvFld2',
  'rsvFld15',
  'rsvFld16',
  'rsvFld17',
  'rsvFld18',
  'rsvFld19',
  'rsvFld20',
  'rsvFld21',
  'rsvFld22',
] as const
export type PaymentField = (typeof paymentFields)[number]

export const tagOf = (field: MerchantField) => `TAG${TAGS[field]}` as const
export const paymentTagOf = (field: PaymentField) =>
  `TAG62${String(paymentFields.indexOf(field) + 1).padStart(2, '0')}` as const

const emptied = <Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map(name => [name, ''])) as Record<Name, string>

export const noMerchant = () =>
  emptied([
    /** The fields of the code as JSON, and its text. */
    'rcvQRString',
    'scannedQRString',
    ...merchantFields,
    ...unreadFields,
    /** Where the merchant is, to be shown. */
    'mchntDetails',
  ])

export const noPaymentData = () => emptied(paymentFields)
