import { HYPHENS, plainText } from './typed'

/** What people write between the digits. */
const BETWEEN = new RegExp(`[\\s().${HYPHENS}]`, 'g')

/** One country of the phone format document. */
export interface PhoneFormat {
  /** Two letters, such as "IN". */
  COUNTRY_CODE: string
  /** The mask: every digit stands for one of the number, all else for itself. */
  FORMAT: string
  /** The longest number, without the dialling code. */
  MAX_LENGTH?: number | string
}

/** Without all that people write between the digits. */
const bareNumber = (written: string) => plainText(written).replace(BETWEEN, '')

/** Whether a text is nothing but a number, as people write it at home or abroad. */
export const isPhone = (written: string): boolean => /^\+?\d+$/.test(bareNumber(written))

/** Whether a number is written for who calls from abroad. */
export const isFromAbroad = (written: string): boolean => /^(?:\+|00)/.test(bareNumber(written))

/** A stored number begins with its dialling code, filled to three digits: "0919876543210". */
export function splitPhone(stored: string): { code: string; national: string } {
  return { code: String(parseInt(stored.slice(0, 3))), national: stored.slice(3) }
}

/** The zero that people dial before a number at home has no place behind the country's code. */
export const behindCode = (national: string, format: PhoneFormat | undefined): string =>
  national.length > Number(format?.MAX_LENGTH) ? national.replace(/^0/, '') : national

interface Countries {
  findFormat(code: string | undefined): PhoneFormat | undefined
  findHomeCountry(): string | undefined
}

/**
 * Reads a number in whatever way it is written: as it is stored, as people dial it at home or abroad, with or without a
 * plus. Some could be read in two ways, so the first that gives a whole number counts. No country is named where none is
 * known, or where it is no number to call from abroad: a helpline, or one whose digits the bank has hidden.
 */
export function readPhone(stored: string, countries: Countries): { code?: string; national: string } {
  const asItCame = { national: stored }
  if (!isPhone(stored)) return asItCame
  const numberOf = (code: string, national: string) => ({
    code,
    national: behindCode(national, countries.findFormat(code)),
  })
  const digits = bareNumber(stored).replace(/^(\+|00)0*/, '+')
  if (digits.startsWith('+')) {
    const code = [2, 3, 4].map(end => digits.slice(1, end)).find(one => countries.findFormat(one))
    return code ? numberOf(code, digits.slice(1 + code.length)) : asItCame
  }

  const { code, national } = splitPhone(digits)
  const split = numberOf(code, national)
  const home = countries.findHomeCountry()
  if (!home) return digits.startsWith('0') ? split : asItCame
  const atHome = { code: home, national: digits.replace(/^0/, '') }
  const fromAbroad = numberOf(home, digits.startsWith(home) ? digits.slice(home.length) : '')
  const lengthIn = (code: string) => Number(countries.findFormat(code)?.MAX_LENGTH)
  const whole = [split, atHome, fromAbroad].find(one => one.national.length === lengthIn(one.code))
  if (whole) return whole
  if (digits.startsWith('1')) return asItCame
  return countries.findFormat(split.code) || atHome.national.length > lengthIn(home) ? split : atHome
}

/** A dialling code alone is no number: it would pass for one where a number is required. */
export const joinPhone = (code: string, national: string): string =>
  national && code.padStart(3, '0') + national

/** A number from a country without a format is kept as people write it: only the blank tells where its code ends. */
export const joinForeign = (code: string, national: string): string => national && `+${code} ${national}`

export function splitForeign(written: string): { code: string; national: string } | undefined {
  const [, code, national] = /^\+(\d+) (\d+)$/.exec(written) ?? []
  return code && national ? { code, national } : undefined
}

/** Ends with the last digit. A number that is too long for the mask stays as it is: cut, it would be another one. */
export function maskPhone(national: string, mask = ''): string {
  let shown = ''
  let taken = 0
  for (const character of mask) {
    if (taken === national.length) break
    shown += character >= '0' && character <= '9' ? national[taken++] : character
  }
  return taken === national.length ? shown : national
}

/** As people write it, with the country's code. */
export function writtenPhone(stored: string, countries: Countries): string {
  const { code, national } = readPhone(stored, countries)
  return code ? `+${code} ${maskPhone(national, countries.findFormat(code)?.FORMAT)}` : national
}
