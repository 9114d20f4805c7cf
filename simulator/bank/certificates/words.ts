/*
 * Writes an amount in words with the Indian steps of crore, lakh, thousand and hundred.
 */
import type { Paise } from '../money'

const SMALL =
  'Zero One Two Three Four Five Six Seven Eight Nine Ten Eleven Twelve Thirteen Fourteen Fifteen Sixteen Seventeen Eighteen Nineteen'.split(
    ' ',
  )
const TENS = 'Twenty Thirty Forty Fifty Sixty Seventy Eighty Ninety'.split(' ')
/**
 * Largest first, because numberInWords takes the first step that fits. 1,25,000 becomes one lakh
 * and a rest of 25,000, each spelled by the same function: "One Lakh Twenty Five Thousand". A rest
 * of zero is left out.
 */
const STEPS = [
  [10_000_000, 'Crore'],
  [100_000, 'Lakh'],
  [1000, 'Thousand'],
  [100, 'Hundred'],
] as const

function numberInWords(number: number): string {
  const [size, name] = STEPS.find(([size]) => number >= size) ?? []
  if (size) {
    const rest = number % size
    return `${numberInWords(Math.floor(number / size))} ${name}${rest ? ` ${numberInWords(rest)}` : ''}`
  }
  if (number < 20) return SMALL[number]!
  return `${TENS[Math.floor(number / 10) - 2]}${number % 10 ? ` ${SMALL[number % 10]}` : ''}`
}

/** As it is written on a cheque, between "Rupees" and "only". "Nine Hundred and Forty Two" would be another sum. */
export function inWords(amount: Paise): string {
  const paise = Number(amount % 100n)
  return `${numberInWords(Number(amount / 100n))}${paise ? ` and Paise ${numberInWords(paise)}` : ''}`
}
