/**
 * Amounts as texts. The digits are moved about as they are: read into a number, a long amount would lose some.
 * A plain amount is the text that is sent: digits, perhaps a sign and a point.
 */

/** One currency of the currency document. Sizes may be written as texts. */
export interface CurrencyRecord {
  DECIMAL_SEP?: string
  GROUP_SEP?: string
  /** Digits in the group next to the decimal separator, and in each further one. */
  lgSize?: number | string
  gSize?: number | string
  decimalPlaces?: number | string
  /** Before and behind a negative amount. */
  negPre?: string
  negSuf?: string
  CURRENCY_SYM?: string
}

export type Amount = string | number

/** What bills, IMPS, UPI, deposits and taxes are in, whatever the customer's own currency is: `homeCurrency` knows that. */
export const RUPEES = 'INR'

/** An amount as a balance shows it: `curr`, then `rs`, `seperator` and `ps`. */
export interface ProcessedMoney {
  rs: string
  ps: string
  seperator: string
  curr: string
}

const DECIMAL = /^\s*[+-]?(?:\d+\.?\d*|\.\d+)\s*$/

export const isBlank = (value: unknown): value is undefined | null | '' =>
  value === undefined || value === null || value === ''

function size(setting: number | string | undefined, otherwise: number): number {
  const number = isBlank(setting) ? NaN : Math.abs(Number(setting))
  return Number.isNaN(number) ? otherwise : number
}

export const decimalPlacesOf = (currency: CurrencyRecord): number => size(currency.decimalPlaces, 2)

const ifDecimal = (text: string) => (DECIMAL.test(text) ? text.trim() : '')

function plainNumber(number: number): string {
  if (!Number.isFinite(number)) return ''
  const text = String(number)
  if (!text.includes('e')) return text
  return Math.abs(number) < 1 ? number.toFixed(20) : String(BigInt(number))
}

/** Reads an amount of the bank, which groups with "," in every currency. Empty when it is no number. */
export function readBankAmount(amount: Amount): string {
  return typeof amount === 'number' ? plainNumber(amount) : ifDecimal(amount.replaceAll(',', ''))
}

/** Where "." groups, a single one still is the point of a plain amount, unless a whole group follows it. */
function hasDecimalPoint(text: string, currency: CurrencyRecord): boolean {
  const digits = /^[^.]*\.(\d*)$/.exec(text.trim())?.[1]?.length
  return digits !== undefined && (digits === decimalPlacesOf(currency) || digits !== size(currency.lgSize, 3))
}

/** Reads an amount that is plain, or written in the manner of a currency. Empty when it is no number. */
export function readAmount(amount: Amount, currency: CurrencyRecord): string {
  if (typeof amount === 'number') return plainNumber(amount)
  const { GROUP_SEP = '', DECIMAL_SEP } = currency
  const keepsPoint = GROUP_SEP === '.' && hasDecimalPoint(amount, currency)
  const ungrouped = keepsPoint ? amount : amount.replaceAll(GROUP_SEP, '')
  return ifDecimal(DECIMAL_SEP ? ungrouped.replace(DECIMAL_SEP, '.') : ungrouped)
}

/** The magnitude of a plain amount, written in the manner of a currency. Even groups round, lakhs and crores cut. */
export function writeAmount(plain: string, currency: CurrencyRecord): string {
  const { GROUP_SEP = ',', DECIMAL_SEP = '.' } = currency
  const places = decimalPlacesOf(currency)
  const lowest = size(currency.lgSize, 3)
  const further = size(currency.gSize, 3)

  const magnitude = plain.replace(/^[+-]?0*/, '')
  let [whole = '', fraction = ''] = magnitude.split('.')
  if (lowest === further && fraction.length > places && whole.length <= 15) {
    ;[whole = '', fraction = ''] = Number(magnitude).toFixed(places).split('.')
  }

  let grouped = ''
  for (let group = lowest; group > 0 && whole.length > group; group = further) {
    grouped = GROUP_SEP + whole.slice(-group) + grouped
    whole = whole.slice(0, -group)
  }
  grouped = (whole || '0') + grouped
  return places > 0 ? grouped + DECIMAL_SEP + fraction.slice(0, places).padEnd(places, '0') : grouped
}

/** An amount that can't be read stands as the bank has written it: it must not look like an empty account, nor like none. */
export const unreadableMoney = (money?: Amount | null): ProcessedMoney => ({
  rs: (typeof money === 'string' && money.trim()) || '-',
  ps: '',
  seperator: '',
  curr: '',
})

/** An amount of the bank in a currency that nobody has described: in thousands, with the decimals that it came with. */
export function moneyAsWritten(amount: Amount | null | undefined, curr: string): ProcessedMoney {
  const plain = isBlank(amount) ? '' : readBankAmount(amount)
  if (!plain) return unreadableMoney(amount)
  const decimalPlaces = plain.split('.')[1]?.length ?? 0
  const [whole = '', ps = ''] = writeAmount(plain, { decimalPlaces }).split('.')
  return { rs: plain.startsWith('-') ? `-${whole}` : whole, ps, seperator: ps && '.', curr }
}

/** An amount as a document prints it. */
export const moneyText = ({ curr, rs, seperator, ps }: ProcessedMoney): string =>
  `${curr} ${rs}${seperator}${ps}`.trim()

/**
 * "INR 640.00" of a text of the bank that says "640.00 INR", and "USD 1 = INR 83.10" of an exchange rate. Any other text
 * stays.
 */
export function currencyFirst(text: string): string {
  if (!/[.=]/.test(text)) return text
  const amounts = text.split(/\s*=\s*/).map(side => /^([+-]?[\d,]+(?:\.\d+)?) ([A-Z]{3})$/.exec(side.trim()))
  return amounts.every(amount => amount !== null)
    ? amounts.map(([, amount, currency]) => `${currency} ${amount}`).join(' = ')
    : text
}

const BEGINS_WITH_NUMBER = /^\s*[+-]?\.?\d/

/** The bank writes "1234.50 INR", "INR 1234.50" or "INR|1234.50". Any other text is all amount. */
export function splitMoney(text: string): { amount: string; currency?: string } {
  const parts = text.trim().split(/\s*\|\s*|\s+/)
  if (parts.length !== 2) return { amount: text }
  const [first, second] = parts as [string, string]
  if (BEGINS_WITH_NUMBER.test(first)) {
    return BEGINS_WITH_NUMBER.test(second) ? { amount: text } : { amount: first, currency: second }
  }
  return BEGINS_WITH_NUMBER.test(second) ? { amount: second, currency: first } : { amount: text }
}

/** The same for an amount that is sent on, not shown. Its currency may then touch it: "INR500", "₹500" or "Rs.500/-". */
export const readMoney = (text: string): ReturnType<typeof splitMoney> =>
  splitMoney(text.replace(/^\s*([A-Z]{3}|\p{Sc}|Rs\.?)(?=\d)/u, '$1 ').replace(/\/-\s*$/, ''))

/** "1250.00" of "INR|1,250.00". What can't be read goes on as it is, and is then refused: it must not become no amount. */
export const amountIn = (money: string): string => readBankAmount(readMoney(money).amount) || money.trim()

/** An amount of the bank with its sign, in thousands and with two decimals, whatever its currency. */
export function inThousands(amount: string): string | undefined {
  const plain = readBankAmount(amount)
  return plain ? (Number(plain) < 0 ? '-' : '') + writeAmount(plain, {}) : undefined
}

/** A plain amount without the zeros that say nothing: "0100.50" is "100.5". Empty when it is no number, or signed. */
export function shortestAmount(plain: string): string {
  const [, whole, fraction] = /^(?=\.?\d)0*(\d*)(?:\.(\d*?)0*)?$/.exec(plain) ?? []
  return whole === undefined ? '' : (whole || '0') + (fraction ? `.${fraction}` : '')
}
