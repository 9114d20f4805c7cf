import { DIGIT_LETTERS } from '../../../src/viewModels/serviceRequests/digitLetters'
import { Refusal } from '../adapter'

/** Any twelve digits. `whose` stands in the sentence that refuses others: "your". */
export function readAadhaar(text = '', whose = 'your'): string {
  const number = text.replace(/[A-Z]/g, letter => String(DIGIT_LETTERS.indexOf(letter)))
  if (!/^\d{12}$/.test(number)) {
    throw new Refusal(`Please check ${whose} Aadhaar number. It has twelve digits.`)
  }
  return number
}

export const maskedAadhaar = (number: string): string => number.slice(-4).padStart(12, 'X')
