import type { AppLiterals } from '@/controllers/RootScope'
import { subject } from '../../subjects'
import { PasswordRecovery } from '../PasswordRecovery'
import {
  FILLER,
  merchantFields,
  noMerchant,
  noPaymentData,
  paymentFields,
  paymentTagOf,
  tagOf,
  unreadFields,
  withoutFiller,
  type MerchantField,
  type PaymentField,
} from './record'
import type { ScannedCode, ScannedFields } from './scannedCode'

type Answer = 'Y' | 'N'
type Fault = keyof AppLiterals['APP']['QRCODE']['FAULTS']

/** Which part of the payment's data was in the code, and which of it the customer is asked for. */
type Flags = Record<`is${PaymentField}Pr` | `is${PaymentField}Ed`, Answer>

const noFlags = () =>
  Object.fromEntries(
    paymentFields.flatMap(name => [`is${name}Pr`, `is${name}Ed`].map(flag => [flag, 'N'])),
  ) as Flags

/** Stands in a code for what the customer has to fill in. */
const TO_BE_ENTERED = '***'

/** What no merchant's code lacks, and the pattern of what it must be where it is there, each with what to say otherwise. */
const RULES: [MerchantField, Fault, RegExp?][] = [
  ['ifscAcct', 'NO_ACCOUNT'],
  ['mchntCateCd', 'NO_CATEGORY'],
  ['txnCrnCd', 'NO_CURRENCY'],
  // Nothing but rupees is paid, and nothing that is shown in any other way than it is sent.
  ['txnCrnCd', 'OTHER_CURRENCY', /^356$/],
  ['txnAmt', 'UNCLEAR_AMOUNT', /^(\d+(\.\d{1,2})?)?$/],
  ['cntryCd', 'NO_COUNTRY'],
  ['mchntName', 'NO_NAME'],
  ['mchntCity', 'NO_CITY'],
  ['mchntPstlCd', 'NO_POSTAL_CODE'],
  ['crc', 'INCOMPLETE'],
]

/** The fee that each kind of "tip or fee" brings along. */
const FEES: Partial<Record<string, MerchantField>> = { '02': 'valConvFxdFee', '03': 'valConvPctFee' }

const values = () => ({
  mechantQRCode: Object.assign(noMerchant(), {
    /** "N" when the code fixes the amount. */
    isAmtEditable: 'Y' as Answer,
  }),
  mechantQRCodeAdtnlData: noPaymentData(),
  isfld62dtPr: 'N' as Answer,
  ...noFlags(),
})

/** The merchant whose QR code was scanned last, and what is to be paid. */
export class MerchantCode extends subject({ values, uses: [PasswordRecovery] }) {
  /** Takes a scanned code. Answers whether the merchant can be paid; if not, the customer is told the first reason. */
  initQRData(scanned: ScannedCode, text: string): boolean {
    Object.assign(this, values())
    const merchant = this.mechantQRCode
    merchant.scannedQRString = text
    merchant.rcvQRString = JSON.stringify(scanned)
    const { root } = this.context
    const messages = this.readMerchant(scanned).map(fault => root.appLiterals.APP.QRCODE.FAULTS[fault])
    merchant.mchntDetails = [merchant.mchntCity, merchant.mchntPstlCd, merchant.cntryCd].join(', ')
    if (!messages.length) return true
    this.msg = messages.at(-1)!
    root.showQRError(messages[0]!)
    return false
  }

  /** Makes the record ready to be sent: none of its fields is empty then. */
  qrDataSet(): void {
    const [merchant, data] = [this.mechantQRCode, this.mechantQRCodeAdtnlData]
    for (const name of unreadFields) merchant[name] = FILLER
    for (const name of merchantFields) merchant[name] ||= FILLER
    for (const name of paymentFields) data[name] ||= FILLER
  }

  /** Empties again what `qrDataSet` has filled. */
  qrDataReset(): void {
    const [merchant, data] = [this.mechantQRCode, this.mechantQRCodeAdtnlData]
    for (const name of [...unreadFields, ...merchantFields]) merchant[name] = withoutFiller(merchant[name])
    for (const name of paymentFields) data[name] = withoutFiller(data[name])
  }

  qrDataClear(): void {
    Object.assign(this.mechantQRCode, noMerchant())
    Object.assign(this.mechantQRCodeAdtnlData, noPaymentData())
  }

  /** Whether something is wrong with the amount that the customer has typed. */
  validateQRData(amount: string): boolean {
    if (this.mechantQRCode.isAmtEditable !== 'Y' || !amount) return false
    return !/^(\d{1,7}|\d{0,7}\.\d{1,2})$/.test(amount) || !/[1-9]/.test(amount)
  }

  /** Reads a code. Answers what is wrong with it, the gravest first. */
  private readMerchant(scanned: ScannedCode): Fault[] {
    const merchant = this.mechantQRCode
    const take = (name: MerchantField) => (merchant[name] = scanned[tagOf(name)] ?? '')
    if (scanned.errorMsg !== undefined || scanned.TAG00 === undefined) return ['NO_MERCHANT']
    if (take('payloadFmtInd') !== '01') return ['VERSION']
    merchant.initMethod = scanned.TAG01 ?? '11'
    if (scanned.TAG06 === undefined) return [scanned.TAG07 === undefined ? 'NO_RUPAY' : 'RUPAY_UNCLEAR']

    take('id1forNwk3')
    take('txnAmt')
    if (scanned.TAG54 !== undefined) merchant.isAmtEditable = 'N'
    const fee = FEES[take('tipConvInd')]
    if (fee) take(fee)
    take('adtnlData')
    if (scanned.fld62dt) this.readPaymentData(scanned.fld62dt[0])
    for (const [name] of RULES) take(name)
    return RULES.filter(([name, , pattern]) => {
      const value = scanned[tagOf(name)]
      return pattern ? value !== undefined && !pattern.test(value) : value === undefined
    }).map(([, fault]) => fault)
  }

  private readPaymentData(data: ScannedFields): void {
    this.isfld62dtPr = 'Y'
    for (const name of paymentFields) {
      const value = data[paymentTagOf(name)]
      if (value === undefined) continue
      this[`is${name}Pr`] = 'Y'
      if (value === TO_BE_ENTERED) this[`is${name}Ed`] = 'Y'
      else this.mechantQRCodeAdtnlData[name] = value
    }
  }
}
