import { RUPEES } from '@/utils/format/amounts'
import { digitsIn } from './figures'

/** How this phone writes a half: as 0.5, or as 0,5. */
export const decimalSign = (): string => ((0.5).toLocaleString().includes(',') ? ',' : '.')

/** A plain amount with the sign that this phone's keypad has. */
export const asTyped = (amount: string): string =>
  /^\d*\.\d*$/.test(amount) ? amount.replace('.', decimalSign()) : amount

/** What people write around an amount of rupees: "Rs. 500", "₹500/-", "500 INR". */
const RUPEE_MARKS = ['₹', 'RS', RUPEES]
const FLOURISHES = ['/-', '/=']

const LONGEST = 23

/** The digits of an amount and the signs between them, where nothing but a name of its currency stands around it. */
function bare(typed: string, marks: readonly string[]): string | undefined {
  const isMark = (part: string) =>
    [...marks, ...FLOURISHES].includes(part.replace(/\.$/, '').trim().toUpperCase())
  const text = typed
    .trim()
    .replace(/^[^\d.,٫،]+\.?|[^\d.,٫،]+\.?$/g, part => (isMark(part) ? '' : part))
    .trim()
    .replaceAll('٫', '.')
    .replaceAll('،', ',')
    .replace(/[\s’٬]/g, "'")
  return text === '' || /^[.,']*\d[\d.,']*$/.test(text) ? text : undefined
}

/** "1,250" and "1,25,000" and "1'250", but "1.250.000" in thousands only. */
const GROUPED = /^\d{1,3}(?:([,'])(?:\d\d\d?\1)*|(\.)(?:\d{3}\2)*)\d{3}$/
const ONE_GROUP = /^[1-9]\d{0,2}\D\d{3}$/

/**
 * The plain amount that a typed text means: "1,25,000", "1.250,50" and "Rs. 500/-" are 125000, 1250.50 and 500. Nothing for
 * a text that could mean another one, or none. A single sign that three digits follow is the point where the phone writes
 * its decimals with it, and groups thousands where not. `marks` are the names of the currency in capitals.
 */
export function readTypedAmount(typed: string, marks: readonly string[] = RUPEE_MARKS): string | undefined {
  const text = bare(typed, marks)
  if (text === undefined) return undefined
  const signs = text.match(/\D/g) ?? []
  const last = signs.at(-1)
  const isOwn = last === decimalSign()
  const hasDecimals = signs.length === 1 ? isOwn || !ONE_GROUP.test(text) : last !== signs[0]
  const end = hasDecimals ? text.lastIndexOf(last!) : text.length
  const [whole, fraction] = [text.slice(0, end), text.slice(end + 1)]

  // Behind the other sign, four digits are a group with one too many.
  const isOdd = hasDecimals && (last === "'" || (!isOwn && signs.length === 1 && fraction.length > 3))
  if (isOdd || (/\D/.test(whole) && !GROUPED.test(whole))) return undefined
  const plain = digitsIn(whole) + (hasDecimals ? `.${fraction}` : '')
  return plain.length > LONGEST ? undefined : plain
}

/** Whether a plain amount has no more decimals than its currency. Cut, "1.250" could be a thousandth of what was meant. */
export const amountInputValidate = (plain: string, decimalPlaces: number): boolean =>
  (plain.split('.')[1] ?? '').length <= decimalPlaces

/** The digits of an amount in the currency's smallest unit. What is no amount, or has a sixteenth digit, changes nothing. */
export function amountInputFormat(typed: string, before: string): string {
  const isAmount = readTypedAmount(typed) !== undefined || !/[^\d.,]/.test(typed)
  return digitsIn(!isAmount || digitsIn(typed).length > 15 ? before : typed)
}
