/** Whether two texts of a bank, which spells things now in one way and now in another, say the same. */
import { readBankAmount, shortestAmount } from '../format/amounts'
import { plainText } from '../format/typed'

/** What stands for hidden digits. */
const MASKS = /[*#\u2022\u25cf\u2219\u00b7]{2,}|\u2026|x{2,}|\.{2,}/g

/** What parts a number into groups, or from two letters that begin it. */
const GAPS = /([\d*]|(?:^|\P{L})\p{L}{1,2})[\s-](?=[\d*])/gu

const plain = (text: string): string => plainText(text).toLowerCase()

const lengthIn = (word: string): number => word.replace(/\p{L}/gu, '').length

/**
 * "6521*3170" of "6521-XXXX-XXXX-3170 (Savings 2)": the word with the most digits and masks. Four digits alone end a number, and
 * zeros before it only fill it up.
 */
function numberIn(text: string): string {
  const words = plain(text)
    .replace(MASKS, '*')
    .replace(GAPS, '$1')
    .split(/[^\p{L}\d*]+/u)
  const numbers = words.filter(word => /\d/.test(word))
  const [number = ''] = numbers.sort((one, other) => lengthIn(other) - lengthIn(one))
  return /^\d{4}$/.test(number) ? `*${number}` : number.replace(/\*+/g, '*').replace(/^0+/, '')
}

/** Whether a number hides nothing: it then names one account. */
export const isWholeNumber = (text: string): boolean => /^[^*]{5,}$/.test(numberIn(text))

/** Whether two numbers can be of one account or card. Where a part of one is hidden, the rest must fit. */
export function isSameNumber(one: string, other: string): boolean {
  const [first, second] = [numberIn(one), numberIn(other)]
  if (first === second) return first !== '' || isSameText(one, other)
  if (!first || !second || !`${first}${second}`.includes('*')) return false
  const [seen, told] = [first.split('*'), second.split('*')]
  return fit('startsWith', seen[0]!, told[0]!) && fit('endsWith', seen.at(-1)!, told.at(-1)!)
}

/** The same where one of them may be missing. */
export const mayBeSameNumber = (one: string | number, other: string | number): boolean =>
  !one || !other || isSameNumber(String(one), String(other))

const fit = (way: 'startsWith' | 'endsWith', one: string, other: string): boolean =>
  one[way](other) || other[way](one)

/** "500" of "Rs. 500.00" and "500/-". */
const amountOf = (text: string): string =>
  shortestAmount(readBankAmount(/-?[\d,]*\.?\d+/.exec(plain(text).replace(/\p{L}+\.?/gu, ''))?.[0] ?? ''))

export const isSameAmount = (one: string, other: string): boolean =>
  (amountOf(one) || plain(one)) === (amountOf(other) || plain(other))

/** For names, addresses and references. */
export const isSameText = (one: string, other: string): boolean =>
  plain(one).replace(/\s/g, '') === plain(other).replace(/\s/g, '')
