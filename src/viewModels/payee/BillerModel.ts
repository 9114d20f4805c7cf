import { dayParts } from '@/utils/format/dates'
import { withValues } from '../ViewModel'
import type { AutoPayMode, DebitAccount, FilledLabel } from './billerReplies'

/** The bank takes as many label values, however few a biller has. */
export const LABELS_SENT = 11

const noBiller = () => ({
  /** The name as it is sent: with the biller's id and type behind it. */
  name: '',
  displayName: '',
  nickName: '',
  id: '',
  type: '',
  desc: '',
  labels: [] as FilledLabel[],
  labelValues: Array<string>(LABELS_SENT).fill(''),
  /** "L" pays up to `billerThresholdAmt`. */
  autoPayPaymentType: '',
  billerThresholdAmt: '',
  /** Checked in place of `billerThresholdAmt`: the empty text where a limit is missing. */
  isBillerThresholdAmt: false as false | '',
  accountsList: [] as DebitAccount[],
  /** The `accountIndex` of the account to debit. */
  selectedAccountNickName: '',
  autoPayModes: [] as AutoPayMode[],
  selectedDebitAccount: '',
  selectedCurrency: '',
  /** Today, until the customer chooses another day. */
  autoPayStartDate: '' as Date | string,
})

/** What the customer enters of a biller. */
export class BillerModel extends withValues(() => ({
  ...noBiller(),
  autoPayDay: '',
  autoPayMonth: '',
  autoPayYear: '',
})) {
  get isUpToLimit(): boolean {
    return this.autoPayPaymentType === 'L'
  }

  /** Notes the day as it is sent. */
  parseAutoPayDate(): void {
    if (this.context.root.payee.isEditBillerMode) return
    const { date, month, year } = dayParts(this.autoPayStartDate)
    Object.assign(this, { autoPayDay: date, autoPayMonth: month, autoPayYear: year })
  }

  resetTresholdAmount(): void {
    this.billerThresholdAmt = ''
  }

  unFormatNumbers(): void {
    const { root, services } = this.context
    const { CurrencyConfigProcessor: currencies } = services
    this.billerThresholdAmt = currencies.plainAmount(this.billerThresholdAmt, root.payee.homeCurrency)
  }

  reset(): void {
    Object.assign(this, noBiller())
  }
}
