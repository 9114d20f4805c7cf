/** One country of the phone format document. */
export interface PhoneFormat {
  /** Two letters, such as "IN". */
  COUNTRY_CODE: string
  /** The mask: every digit stands for one of the number, all else for itself. */
  FORMAT: string
  /** The longest number, without the dialling code. */
  MAX_LENGTH?: number | string
}

/** A stored number begins with its dialling code, filled to three digits: "0919876543210". */
export function splitPhone(stored: string): { code: string; national: string } {
  return { code: String(parseInt(stored.slice(0, 3))), national: stored.slice(3) }
}

interface Countries {
  findFormat(code: string | undefined): PhoneFormat | undefined
  findHomeCountry(): string | undefined
}

/**
 * The bank also holds numbers of its own country without a dialling code. Their length tells them, for they can begin
 * like one: 9745012345 is Indian, 97450123456 is of Qatar. No code is named where the countries are not known.
 */
export function readPhone(stored: string, countries: Countries): { code?: string; national: string } {
  const split = splitPhone(stored)
  if (stored.startsWith('0')) return split
  const home = countries.findHomeCountry()
  if (!home) return { national: stored }
  const lengthIn = (code: string) => Number(countries.findFormat(code)?.MAX_LENGTH)
  const isNational = countries.findFormat(split.code)
    ? stored.length === lengthIn(home) && split.national.length !== lengthIn(split.code)
    : stored.length <= lengthIn(home)
  return isNational ? { code: home, national: stored } : split
}

/** A dialling code alone is no number: it would pass for one where a number is required. */
export const joinPhone = (code: string, national: string): string =>
  national && code.padStart(3, '0') + national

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
