/** Whether two texts of a bank, which spells things now in one way and now in another, say the same. */
import { amountIn, shortestAmount } from '../format/amounts'
import { plainText } from '../format/typed'

/** What stands for hidden digits. */
const MASKS = /[*#\u2022\u25cf\u2219\u00b7]{2,}|\u2026|x{2,}|\.{2,}/g

/** What sets a number apart from a name or a currency beside it: "Salary 2 - 501001122334", "XXXX3170 (INR)". */
const ASIDE = /\s[-\u2013\u2014]\s|[()[\]|,:;]/

/** "3077120/01" and "SB/12345" are one word each, of which all counts. */
const WORDS = /[\p{L}\d*]+(?:[/.][\p{L}\d*]+)*/gu

const plain = (text: string): string => plainText(text).toLowerCase()

/** "Loan 2024", beside a number. */
const isName = (text: string): boolean =>
  /\p{L}{2}/u.test(text) && /^\D*(?:\d\D*){1,4}$/.test(text) && !text.includes('*')

const isOfNumber = (word: string): boolean => /\d|^\*/.test(word)

interface AccountNumber {
  /** "SB" of "SB 12345", which some banks leave out and others write as a part of the number. */
  code: string
  /** "6521-*-3170": in groups, as it is written. */
  number: string
}

/**
 * The number with all its parts. Only words before and behind it are left out, and names beside it. Four digits alone end a
 * number, and zeros before it only fill it up.
 */
function numberIn(text: string): AccountNumber {
  const masked = plain(text)
    .replace(MASKS, '*')
    .replace(/(\D)\./g, '$1 ')
  const parts = masked.split(ASIDE).filter(part => /\d/.test(part))
  const numbers = parts.filter(part => !isName(part))
  const words = (numbers.length ? numbers : parts).join(' ').match(WORDS) ?? []
  while (words.length && !isOfNumber(words.at(-1)!)) words.pop()
  const start = words.findIndex(isOfNumber)
  const [code = ''] = /^\p{L}{1,2}$/u.exec(words[start - 1] ?? '') ?? []
  const number = words.slice(start).join('-')
  return { code, number: /^\d{4}$/.test(number) ? `*${number}` : number.replace(/^0+/, '') }
}

const ungrouped = (number: string): string => number.replaceAll('-', '')

/** Whether a number hides nothing: it then names one account. */
export const isWholeNumber = (text: string): boolean => /^[^*]{5,}$/.test(ungrouped(numberIn(text).number))

/** Whether two numbers can be of one account or card. Where a part of one is hidden, the rest must fit. */
export function isSameNumber(one: string, other: string): boolean {
  const [first, second] = [numberIn(one), numberIn(other)]
  if (!first.number || !second.number) return isSameText(one, other)
  const isCodeOpen = !first.code || !second.code
  return (
    fit(first.code + first.number, second.code + second.number) ||
    (isCodeOpen && fit(first.number, second.number))
  )
}

/** "12-345" is not "123-45", but both may stand for "12345". */
function fit(one: string, other: string): boolean {
  const [seen, told] = [ungrouped(one).split(/\*+/), ungrouped(other).split(/\*+/)]
  if (seen.length + told.length > 2) {
    return fitAt('startsWith', seen[0]!, told[0]!) && fitAt('endsWith', seen.at(-1)!, told.at(-1)!)
  }
  return one === other || (seen[0] === told[0] && !(one.includes('-') && other.includes('-')))
}

const fitAt = (way: 'startsWith' | 'endsWith', one: string, other: string): boolean =>
  one[way](other) || other[way](one)

/** The same where one of them may be missing. */
export const mayBeSameNumber = (one: string | number, other: string | number): boolean =>
  !one || !other || isSameNumber(String(one), String(other))

/** "500" of "Rs. 500.00" and "500/-". */
const amountOf = (text: string): string => shortestAmount(amountIn(plainText(text)))

export const isSameAmount = (one: string, other: string): boolean =>
  (amountOf(one) || plain(one)) === (amountOf(other) || plain(other))

/** For names, addresses and references. */
export const isSameText = (one: string, other: string): boolean =>
  plain(one).replace(/\s/g, '') === plain(other).replace(/\s/g, '')
