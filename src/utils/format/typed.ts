/** Arabic, Persian and the scripts of India, whose keyboards write digits of their own. */
const OTHER_DIGITS = /[\u0660-\u0669\u06f0-\u06f9]|(?=\p{Nd})[\u0966-\u0d6f]/gu

/** They come along with a number that is copied out of a message, and say how it runs, not what it is. */
const DIRECTION_MARKS = /[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g

/**
 * A text as the bank reads it: it knows the digits 0 to 9 only, and nothing of unseen marks. In Unicode, a script's zero
 * ends in 0 or, in India, in 6.
 */
export const plainText = (typed: string): string =>
  typed.replace(DIRECTION_MARKS, '').replace(OTHER_DIGITS, digit => {
    const code = digit.charCodeAt(0)
    return String((code % 16) - (code < 0x900 ? 0 : 6))
  })

/** As signs of one class: people write any of them between the digits of a long number. */
export const HYPHENS = '\\-\u2010-\u2015\u2212'
