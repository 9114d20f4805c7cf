/** What the openings of fixed and recurring deposits share. */
import { shortestAmount } from '@/utils/format/amounts'
import { displayDate } from '@/utils/format/dates'
import { bold, dateLine, disclaimer, lineBreak, receiptTable, text, title, type Row } from '@/utils/pdf/parts'
import type { ViewModelContext } from '../ViewModel'

/** An amount as it is sent. One that is no number stays as it was typed, and the form is then not sent. */
export function plainAmount({ services }: ViewModelContext, typed: string, currency: string): string {
  const plain = typed && services.CurrencyConfigProcessor.unFormatAmount(typed, currency)
  return shortestAmount(plain) || typed
}

/** The bank's words are cut at every point. */
export const sentencesOf = (message: string): string[] => message.split('.')

/** The day of the application is that on which the receipt is written. */
export function openingReceipt(
  kind: 'fixed' | 'recurring',
  [first, second]: string[],
  customerName: string,
  rows: Row[],
) {
  const day = displayDate(new Date())
  const isFixed = kind === 'fixed'
  return [
    title('SUCCESS'),
    text(first, isFixed ? { align: 'center', size: 4 } : { align: 'center', isBold: true }),
    text(second, { align: 'center' }),
    lineBreak(),
    receiptTable([['Customer Name', customerName], ['Date of Application', day], ...rows]),
    isFixed ? dateLine(day) : text([bold('Date:'), day]),
    disclaimer('registration'),
  ]
}
