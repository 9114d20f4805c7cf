/** What the openings of fixed and recurring deposits share. */
import { bold, dateLine, disclaimer, lineBreak, receiptTable, text, title, type Row } from '@/utils/pdf/parts'

/** The bank's words, cut where a sentence ends: not within an amount, nor between "No." and its number. */
export const sentencesOf = (message: string): string[] => message.split(/\.(?=\s*$|\s+\D)/)

/** The day of the application, `day`, is that on which the receipt is written. */
export function openingReceipt(
  kind: 'fixed' | 'recurring',
  [first, second]: string[],
  customerName: string,
  day: string,
  rows: Row[],
) {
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
