/** The front of a cheque as the bank has photographed it: a drawing that a phone shows at the width of its screen. */
import dayjs from 'dayjs'
import { escaped } from '../../../src/utils/pdf/markup'
import { inWords } from '../certificates/words'
import type { Account, Customer } from '../customers'
import type { Entry } from '../ledger'
import { groupedText } from '../money'

/** About what a letter takes. A text that would leave its line is drawn closer. */
const LETTER = 6.4

const written = (x: number, y: number, width: number, text: string, style = 'pen') =>
  `<text x="${x}" y="${y}" class="${style}"${
    text.length * LETTER > width ? ` textLength="${width}" lengthAdjust="spacingAndGlyphs"` : ''
  }>${escaped(text)}</text>`

/** The words that fit on the first line, and the others. */
function broken(words: string, length: number): [string, string] {
  if (words.length <= length) return [words, '']
  const end = words.lastIndexOf(' ', length)
  return [words.slice(0, end), words.slice(end + 1)]
}

const line = (x: number, y: number, end: number) => `<path d="M${x} ${y}H${end}"/>`

const dateBoxes = (date: Date) =>
  [...dayjs(date).format('DDMMYYYY')]
    .map((digit, at) => {
      const x = 245 + at * 13
      return `<rect x="${x}" y="10" width="13" height="15"/>${written(x + 3.5, 21.5, 13, digit)}`
    })
    .join('')

/** The address of the picture, with the picture in it. */
export function drawCheque(holder: Customer, account: Account, payment: Entry): string {
  const amount = -payment.amount
  const [first, rest] = broken(`${inWords(amount)} only`, 49)
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 360 164" font-family="sans-serif" font-size="10">
<style>.pen{fill:#1c2f6e;font-size:11.5px;font-family:serif;font-style:italic;font-weight:600}.bank{font-size:13px;font-weight:700;fill:#1d5a3c}.digits{font-size:12px;font-family:monospace}rect,path{fill:none;stroke:#7d9a89;stroke-width:.7}</style>
<rect width="360" height="164" style="fill:#eef6ec;stroke:none"/>
${written(10, 21, 150, 'Dravelin Bank', 'bank')}
${dateBoxes(payment.at)}
<text x="10" y="48">Pay</text>${written(34, 47, 246, payment.remarks.replace(/^Cheque to /, ''))}${line(32, 51, 290)}<text x="349" y="48" text-anchor="end">or bearer</text>
<text x="10" y="71">Rupees</text>${written(50, 70, 298, first)}${line(48, 74, 349)}
${written(10, 93, 220, rest)}${line(10, 97, 232)}
<rect x="240" y="80" width="109" height="20" style="fill:#fff"/>${written(246, 94, 98, `Rs. ${groupedText(amount)}`)}
<text x="10" y="118">A/c No.</text><text x="50" y="118" class="digits">${escaped(account.number)}</text>
${written(205, 118, 144, holder.name)}${line(205, 122, 349)}
<text x="349" y="134" text-anchor="end" font-size="9.5">${escaped(holder.name)}</text>
<rect y="141" width="360" height="23" style="fill:#fff;stroke:none"/><rect width="360" height="164"/>
<text x="180" y="157" text-anchor="middle" class="digits">${payment.chequeNumber}  678019002  10</text>
</svg>`
  return `data:image/svg+xml,${encodeURIComponent(drawing)}`
}
