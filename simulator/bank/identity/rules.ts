/** What the bank asks of new passwords, as the replies that open their pages have it. */

const level = (char: number, digits: number, specials: number) => ({ char, digits, specials })

/** For the strength meter. */
export const STRENGTH = {
  minLengthOfPassword: 6,
  weak: level(0, 0, 0),
  fair: level(0, 1, 1),
  strong: level(3, 2, 1),
  ironclad: level(6, 2, 2),
}

export const PASSWORD_RULES = {
  minLength: 6,
  maxLength: 28,
  splCharMandatory: 'Y',
  splCharset: '$#^@.',
  digitMandatory: 'Y',
  numericCharactersExclude: '',
  alphaMandatory: 'Y',
  charactersCaseType: 'B',
  alphaCharactersExclude: 'password,dravelin',
  fourDistinctChar: 'Y',
}

/** Digits only, as it is typed into a message. */
export const SMS_RULES = {
  ...PASSWORD_RULES,
  minLength: 4,
  maxLength: 4,
  splCharMandatory: 'N',
  isNumericOnly: 'Y',
  alphaMandatory: 'N',
  fourDistinctChar: 'N',
}

export const USSD_RULES = { pinRequired: 'Y', pinLength: 4 }

export const MPIN_RULES = {
  ...STRENGTH,
  minLength: 4,
  maxLength: 6,
  splCharMandatory: 'N',
  splCharset: '',
  isNumericOnly: 'Y',
  digitMandatory: 'Y',
  numericPatternExclude: '0000,9999',
  alphaMandatory: 'N',
  charactersCaseType: 'B',
  alphaPatternExclude: '',
  fourDistinctChar: 'N',
  maxMpinHistory: 3,
}
