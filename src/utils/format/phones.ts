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
const isFromAbroad = (written: string): boolean => /^(?:\+|00)/.test(bareNumber(written))

export interface Countries {
  findFormat(code: string | undefined): PhoneFormat | undefined
  findHomeCountry(): string | undefined
}

export interface PhoneNumber {
  /** The dialling code of its country. Without one nobody knows where the number belongs. */
  code?: string
  national: string
}

const lengthIn = (code: string | undefined, countries: Countries): number =>
  Number(countries.findFormat(code)?.MAX_LENGTH) || Infinity

/**
 * A number as forms hold it: its dialling code, filled to three digits, and the rest. One from a country without a format
 * is kept as people write it, where the blank tells the two apart. A code alone is no number: it would pass for one where
 * a number is required.
 */
export function joinPhone(code: string, national: string, countries: Countries): string {
  if (!national) return ''
  return countries.findFormat(code) ? code.padStart(3, '0') + national : `+${code} ${national}`
}

const splitAtThree = (joined: string) => ({
  code: String(Number(joined.slice(0, 3))),
  national: joined.slice(3),
})

/** Splits what `joinPhone` has joined, however short it is. Any other text is left whole. */
export function splitPhone(joined: string, countries: Countries): PhoneNumber {
  const [, code, national] = /^\+(\d+) (.+)$/.exec(joined) ?? []
  if (code && national) return { code, national }
  const split = splitAtThree(joined)
  return countries.findFormat(split.code) ? split : { national: joined }
}

/** A number that is too long by just its country's code, or by the zero that is dialled at home, was written with it. */
function withoutPrefix(digits: string, code: string, countries: Countries): string {
  const longest = lengthIn(code, countries)
  if (digits.length <= longest) return digits
  const bare = [`^0?${code}`, '^0'].map(prefix => digits.replace(new RegExp(prefix), ''))
  return bare.find(one => one.length === longest) ?? digits
}

/**
 * Reads a number as people dial it, which without a code is one of the country `home`. Nothing for a text that is no number,
 * or whose country has neither a format nor the code `other`.
 */
export function readDialled(
  written: string,
  home: string,
  countries: Countries,
  other?: string,
): Required<PhoneNumber> | undefined {
  if (!isPhone(written)) return undefined
  const number = bareNumber(written)
  if (!isFromAbroad(written)) return { code: home, national: withoutPrefix(number, home, countries) }
  const digits = number.replace(/^\+?0*/, '')
  const code = [1, 2, 3]
    .map(end => digits.slice(0, end))
    .find(start => start === other || countries.findFormat(start))
  if (!code) return undefined
  return { code, national: withoutPrefix(digits.slice(code.length), code, countries) }
}

/** A number of the bank's own country, without all that can stand before it. Nothing for one from elsewhere. */
export function readOwn(written: string, countries: Countries): string | undefined {
  const home = countries.findHomeCountry() ?? ''
  const number = readDialled(written, home, countries)
  return number?.code === home ? number.national.replace(/^0+/, '') : undefined
}

/**
 * Reads a number as the bank has written it: whole in the way in which forms hold it, or else as people dial it. No country
 * is named where that could also be half a number of a form, or where it is no number to call from abroad: a helpline, or
 * one whose digits the bank has hidden.
 */
export function readPhone(told: string, countries: Countries): PhoneNumber {
  const asItCame = { national: told }
  const home = countries.findHomeCountry()
  if (!home || !isPhone(told)) return asItCame
  if (isFromAbroad(told)) return readDialled(told, home, countries) ?? splitPhone(told, countries)

  const digits = bareNumber(told)
  const joined = splitAtThree(digits)
  joined.national = withoutPrefix(joined.national, joined.code, countries)
  if (joined.national.length === lengthIn(joined.code, countries)) return joined
  const national = withoutPrefix(digits, home, countries)
  if (national.length === lengthIn(home, countries)) {
    return countries.findFormat(joined.code) ? asItCame : { code: home, national }
  }
  return national.length > lengthIn(home, countries) && !digits.startsWith('1') ? joined : asItCame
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
export const writtenPhone = ({ code, national }: PhoneNumber, countries: Countries): string =>
  code ? `+${code} ${maskPhone(national, countries.findFormat(code)?.FORMAT)}` : national
