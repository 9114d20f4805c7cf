import { firstOf, maybe, needed, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'

/** Kinds of passwords. The profile keeps them as `passwordType`. */
export const passwordType = { Both: 0, Transaction: 1, Login: 2, MPINLogin: 3, None: -1 } as const
export type PasswordKind = (typeof passwordType)[keyof typeof passwordType]

/** How strong a password can be, from the shortest bar to the longest. */
export const OUTCOMES = [
  { flag: 'TooShort', text: 'TXT_TOO_SHORT' },
  { flag: 'Weak', text: 'TXT_WEAK' },
  { flag: 'Fair', text: 'TXT_FAIR' },
  { flag: 'Strong', text: 'TXT_STRONG' },
  { flag: 'Ironclad', text: 'TXT_VERY_STRONG' },
] as const
type Outcome = (typeof OUTCOMES)[number]['flag']

/** The kinds that have a meter, by what the names of its members hold. */
const METERS = {
  Login: { name: 'Lgn', hide: 'hideLgnPasswordStrength' },
  Transaction: { name: 'Txn', hide: 'hideTxnPasswordStrength' },
  MPINLogin: { name: 'MPIN', hide: 'hideMPINLgnPasswordStrength' },
} as const
export type MeterKind = keyof typeof METERS
type Name = (typeof METERS)[MeterKind]['name']
const KINDS = Object.keys(METERS) as MeterKind[]

/** Numbers may come as texts, and one that is none makes its level unreachable. */
const level = { char: '', digits: '', specials: '' }
const strengthRules = {
  minLengthOfPassword: '',
  weak: level,
  fair: level,
  strong: level,
  ironclad: level,
}
export type StrengthRules = Read<typeof strengthRules>
export const rulesReply = {
  rules: maybe([strengthRules]),
  /** Where the rules for an MPIN don't say how strong it is, later ones may. */
  mpinRules: maybe([{ ...strengthRules, minLengthOfPassword: needed('') }]),
}

const DIGIT = '0-9'
const SPECIAL = '!,@#$%^&*?_~<>'

/** At least so many characters of a class, anywhere in the text. */
function atLeast(count: unknown, characters: string): string {
  const times = parseInt(String(count), 10)
  if (!(times > 0)) return ''
  return times === 1 ? `[${characters}]` : `[^${characters}]*[${characters}]`.repeat(times)
}

const flagOf = (name: Name, outcome: Outcome) => `is${name}${outcome}` as const

/** Nothing is rated, and no meter shows. */
const noRating = () => ({
  ...(Object.fromEntries(
    KINDS.flatMap(kind => OUTCOMES.map(({ flag }) => [flagOf(METERS[kind].name, flag), false])),
  ) as Record<ReturnType<typeof flagOf>, boolean>),
  passwordStrengthLgnText: '',
  passwordStrengthTxnText: '',
  passwordStrengthMPINText: '',
  hideLgnPasswordStrength: true,
  hideTxnPasswordStrength: true,
  hideMPINLgnPasswordStrength: true,
})

/** Matches every text, until the rules say otherwise. */
const ANY = new RegExp('')
const values = () => ({
  ...noRating(),
  currentPasswordType: passwordType.None as PasswordKind,
})

/**
 * Rates a new password while it is typed, by the rules that came with the first reply that had some. It never keeps
 * anybody from sending one: that is up to the bank.
 */
export class StrengthMeter extends subject({ values }) {
  /** An empty list until there are rules. They belong to the bank, and stay when the customer signs out. */
  strengthRules: StrengthRules | [] = []
  icDigitsRE = ANY
  icSpecialsRE = ANY
  strongDigitsRE = ANY
  strongSpecialsRE = ANY
  fairDigitsRE = ANY
  fairSpecialsRE = ANY

  /** For a page that asks for a new password. */
  initPasswordStrengthRules(records?: ResponseRecord[]): void {
    this.clearStrengthData()
    if (!Array.isArray(this.strengthRules)) return
    const { rules = [], mpinRules = [] } = firstOf(records, rulesReply)
    const [first] = [...rules, ...mpinRules]
    if (first) this.takeStrengthRules(first)
  }

  /** Takes rules in place of any earlier ones. */
  takeStrengthRules(rules: StrengthRules): void {
    this.strengthRules = rules
    this.generateRegExpBasedOnRules()
  }

  generateRegExpBasedOnRules(): void {
    if (Array.isArray(this.strengthRules)) return
    const { ironclad, strong, fair } = this.strengthRules
    const digits = (count: unknown) => new RegExp(this.getDigitsRegExp(count))
    const specials = (count: unknown) => new RegExp(this.getSpecialsRegExp(count))
    this.icDigitsRE = digits(ironclad.digits)
    this.icSpecialsRE = specials(ironclad.specials)
    this.strongDigitsRE = digits(strong.digits)
    this.strongSpecialsRE = specials(strong.specials)
    this.fairDigitsRE = digits(fair.digits)
    this.fairSpecialsRE = specials(fair.specials)
  }

  getDigitsRegExp(count: unknown): string {
    return atLeast(count, DIGIT)
  }

  getSpecialsRegExp(count: unknown): string {
    return atLeast(count, SPECIAL)
  }

  rate(kind: MeterKind, password: string): void {
    this.currentPasswordType = passwordType[kind]
    this.checkPasswordStrength(password)
  }

  /** Rates a password of the current kind. Where that is no single kind, all get the result and no meter appears. */
  checkPasswordStrength(password: string): void {
    if (Array.isArray(this.strengthRules)) return
    const current = KINDS.find(kind => passwordType[kind] === this.currentPasswordType)
    const isRated = password !== '' && !/^\d+$/.test(password)
    if (current) this[METERS[current].hide] = !isRated
    if (!isRated) return

    const outcome = this.outcomeOf(password, this.strengthRules)
    const texts = this.context.root.appLiterals.APP.MYPROFILE.PASSWORD_STRENGTH
    for (const kind of current ? [current] : KINDS) {
      const { name } = METERS[kind]
      if (current) for (const { flag } of OUTCOMES) this[flagOf(name, flag)] = false
      this[flagOf(name, outcome.flag)] = true
      this[`passwordStrength${name}Text`] = texts[outcome.text]
    }
  }

  clearStrengthData(): void {
    Object.assign(this, noRating())
  }

  /** What the meter of a kind shows. */
  ratingOf(kind: MeterKind) {
    const { name, hide } = METERS[kind]
    return {
      isHidden: this[hide],
      text: this[`passwordStrength${name}Text`],
      outcome: OUTCOMES.find(({ flag }) => this[flagOf(name, flag)])?.flag,
    }
  }

  private outcomeOf(password: string, rules: StrengthRules): (typeof OUTCOMES)[number] {
    const [tooShort, weak, fair, strong, ironclad] = OUTCOMES
    const least = parseInt(rules.minLengthOfPassword, 10)
    if (password.length < least) return tooShort
    const reaches = (extra: string, ...patterns: RegExp[]) =>
      password.length >= least + parseInt(extra, 10) && patterns.every(pattern => pattern.test(password))
    if (reaches(rules.ironclad.char, this.icDigitsRE, this.icSpecialsRE)) return ironclad
    if (reaches(rules.strong.char, this.strongDigitsRE, this.strongSpecialsRE)) return strong
    if (reaches(rules.fair.char, this.fairDigitsRE, this.fairSpecialsRE)) return fair
    return weak
  }
}
