import type { AppLiterals } from '@/controllers/RootScope'
import type { Read } from '../connection/blanks'
import { filled } from '../format/filled'

/** What the bank asks of a new password or MPIN. Flags are "Y" or "N". */
export const credentialRules = {
  minLength: '',
  maxLength: '',
  splCharMandatory: '',
  /** The special characters that are allowed. */
  splCharset: '',
  isNumericOnly: '',
  digitMandatory: '',
  /** What the credential must not hold, with commas in between. An MPIN has lists of its own, each under two names. */
  numericCharactersExclude: '',
  numericPatternExclude: '',
  numberCharactersExclude: '',
  alphaMandatory: '',
  /** "U" allows no small letter, "L" no capital one. */
  charactersCaseType: '',
  alphaCharactersExclude: '',
  alphaPatternExclude: '',
  alphaCharExclude: '',
  fourDistinctChar: '',
}
export type CredentialRules = Read<typeof credentialRules>

/** What `PasswordNote` says, where the bank sends no rules. */
export const NOTED_RULES: CredentialRules = {
  ...credentialRules,
  minLength: '6',
  maxLength: '28',
  splCharMandatory: 'Y',
  splCharset: '$#^@./',
  digitMandatory: 'Y',
  alphaMandatory: 'Y',
}

/** Hyphens and blanks are never refused. */
const SPECIAL = /[^A-Za-z0-9 -]/g
const FEWEST_DISTINCT = 4

const holdsOneOf = (secret: string, list: string) =>
  list.split(',').some(entry => entry !== '' && secret.includes(entry))

/** What to tell the customer of the first rule that a new credential breaks; nothing when it keeps them all. */
export function brokenRule(
  secret: string,
  rules: CredentialRules,
  /** What the credential is called. */
  word: string,
  texts: AppLiterals['APP']['ERROR_MESSAGE'],
): string | undefined {
  const specials = secret.match(SPECIAL) ?? []
  const excludedNumbers =
    rules.numericPatternExclude || rules.numberCharactersExclude || rules.numericCharactersExclude
  const excludedLetters = rules.alphaPatternExclude || rules.alphaCharExclude || rules.alphaCharactersExclude
  // A bank that demands a special character and names none takes any.
  const takesAny = rules.splCharMandatory === 'Y' && !rules.splCharset
  const [least, most] = [parseInt(rules.minLength, 10), parseInt(rules.maxLength, 10)]

  const checks: [isBroken: boolean, message: string][] = [
    [secret.length < least, filled(texts.TOO_SHORT, { ...texts, word, length: least })],
    [secret.length > most, filled(texts.TOO_LONG, { ...texts, word, length: most })],
    [rules.splCharMandatory === 'Y' && !specials.length, `${texts.SPEC_CHAR}${word}`],
    [
      !takesAny && specials.some(character => !rules.splCharset.includes(character)),
      rules.splCharset
        ? filled(texts.OTHER_SPECIAL, { ...texts, word, characters: rules.splCharset })
        : `${word}${texts.NO_SPEC}`,
    ],
    [rules.isNumericOnly === 'Y' && /\D/.test(secret), `${word}${texts.IS_NUMERIC_ONLY}`],
    [rules.digitMandatory === 'Y' && !/\d/.test(secret), `${word}${texts.DIGIT}`],
    [holdsOneOf(secret, excludedNumbers), `${word}${texts.EXC_CHAR}${excludedNumbers}`],
    [rules.alphaMandatory === 'Y' && !/[A-Za-z]/.test(secret), `${texts.ALPHA}${word}`],
    [rules.charactersCaseType === 'U' && /[a-z]/.test(secret), `${word}${texts.LOW_CASE}`],
    [rules.charactersCaseType === 'L' && /[A-Z]/.test(secret), `${word}${texts.UP_CASE}`],
    [holdsOneOf(secret, excludedLetters), `${word}${texts.EXC_CHAR}${excludedLetters}`],
    [rules.fourDistinctChar === 'Y' && new Set(secret).size < FEWEST_DISTINCT, `${word}${texts.DIS_CHAR}`],
  ]
  return checks.find(([isBroken]) => isBroken)?.[1]
}

/** What a customer should know before they choose a credential: how long it is, and what it is made of. */
export function tellRules(
  rules: CredentialRules,
  texts: AppLiterals['APP']['MYPROFILE']['PASSWORD_RULES'],
): string {
  const { minLength: least, maxLength: most, splCharset, charactersCaseType } = rules
  const length = least === most ? least : filled(texts.RANGE, { least, most })
  const isNumeric = rules.isNumericOnly === 'Y'

  const lines: [applies: boolean, text: string][] = [
    [Boolean(least && most), filled(isNumeric ? texts.DIGITS_ONLY : texts.CHARACTERS, { length })],
    [!isNumeric && rules.alphaMandatory === 'Y', texts.LETTER],
    [!isNumeric && rules.digitMandatory === 'Y', texts.DIGIT],
    [charactersCaseType === 'U', texts.CAPITALS],
    [charactersCaseType === 'L', texts.SMALL],
    [rules.fourDistinctChar === 'Y', texts.DISTINCT],
    [
      rules.splCharMandatory === 'Y' && splCharset !== '',
      filled(texts.SPECIAL, { set: [...splCharset].join(' ') }),
    ],
  ]
  return lines
    .filter(([applies]) => applies)
    .map(([, text]) => text)
    .join(' ')
}
