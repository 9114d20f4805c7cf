import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { isSameNumber, isSameText } from '@/utils/accounts/spellings'
import { read } from '@/utils/connection/blanks'
import { oneOfAlike } from '@/utils/lists/onlyOne'
import { later, subject } from '../../subjects'
import type { Biller, PendingBill, PresentedBillRecord } from '../replies'
import { scannedBill, type AdhocBiller } from './replies'

/** A biller as a list, the open details or a bill that was presented tell of them. */
export type BillerToPay = Partial<Biller & AdhocBiller & PendingBill & PresentedBillRecord>

export const billerTitle = ({ billerNickName = '', billerName = '' }: BillerToPay = {}): string =>
  billerNickName || billerName

export const nobodyBilled = () => ({
  selectedBiller: later<BillerToPay>(),
  /** The billers of the last reply: the customer's own, or those whom anybody can pay. */
  billerList: [] as BillerToPay[],
})

const values = () => ({
  ...nobodyBilled(),
  /** The customer's own billers, on the list of whom to pay. */
  billersList: [] as Biller[],
  /** The bill was scanned, and its code held `billerDataFromQRCode`. */
  scanQRCode: false,
  billerDataFromQRCode: read(scannedBill, {}),
})

const saySame = (isSame: typeof isSameText, one = '', other = ''): boolean =>
  !one || !other || isSame(one, other)

/** Whether both are called the same, and know the customer by one number, as far as both say it. */
const isNamesake = (one: BillerToPay, other: BillerToPay): boolean =>
  saySame(isSameNumber, one.billerConsumerCode, other.billerConsumerCode) &&
  (one.billerNickName && other.billerNickName
    ? isSameText(one.billerNickName, other.billerNickName)
    : isSameText(one.billerName ?? '', other.billerName ?? ''))

/** Whose bill is paid. */
export class ChosenBiller extends subject({ values }) {
  /**
   * Nothing when the list lacks the biller: any index would be somebody else's. The bank may number the billers anew in
   * the offer of a payment, so the index tells who was chosen only among those who are alike in all that is told.
   */
  getSelectedToIndex(): string | undefined {
    const chosen = this.selectedBiller
    if (!chosen) return undefined
    const namesakes = this.billerList.filter(biller => isNamesake(biller, chosen))
    const ofCompany = namesakes.filter(one => isSameText(one.billerName ?? '', chosen.billerName ?? ''))
    const alike = ofCompany.length ? ofCompany : namesakes
    return oneOfAlike(alike, one => isSameIndex(one.billerIndex, chosen.billerIndex))?.billerIndex?.toString()
  }
}
