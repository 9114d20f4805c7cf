import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { isRecord, tellsOfError } from '../../src/utils/connection/records'

const AMOUNT = /^-?\d+\.\d\d$/

const grouped = (amount: string) => amount.replace(/\B(?=(\d{3})+\.)/g, ',')

/** Adapters whose reply shows what the customer has opened or asked for. */
const SHOWING = /(Details|Preview|Continue)Service$/

/** Ways to write the number of an account or a card. */
const SPELLINGS = [
  (number: string) => `${number.slice(0, 4)}-XXXX-XXXX-${number.slice(-4)}`,
  (number: string) => `\u2022\u2022\u2022\u2022${number.slice(-4)}`,
  (number: string) => `${number}(INR)`,
  (number: string) => `A/c ${number}`,
  (number: string) => `SB ${number.slice(0, 4)}-${number.slice(4)}`,
]

/** Ways to write the amount that the customer is to confirm. */
const AMOUNT_SPELLINGS = [
  (amount: string) => `\u20b9 ${amount}`,
  (amount: string) => `Rs. ${amount}`,
  (amount: string) => `Rs.${amount}`,
  (amount: string) => `INR${amount}`,
  (amount: string) => `${amount} Rupees`,
]

/** One of the ways, and always the same for a text. */
const spell = (ways: ((text: string) => string)[], text: string): string =>
  ways[Number(text.replace(/\D/g, '')) % ways.length]!(text)

/** Numbers with hidden digits or more behind them, and the codes of branches in small letters. What is on offer stays. */
function spelled(name: string, value: unknown): unknown {
  if (isRecord(value)) return spelledRecord(value)
  if (typeof value !== 'string') return value
  if (/^[A-Z]{4}0[A-Z\d]{6}$/.test(value)) return value.toLowerCase()
  if (name === 'enteredAmt' && AMOUNT.test(value)) return spell(AMOUNT_SPELLINGS, grouped(value))
  return /acc|card/i.test(name) ? value.replace(/\b\d{9,}$/, number => spell(SPELLINGS, number)) : value
}

const spelledRecord = (record: object): ResponseRecord =>
  Object.fromEntries(Object.entries(record).map(([name, value]) => [name, spelled(name, value)]))

/** These steer the session and its proofs, and have one form. */
const FIXED = ['sessKey', 'action', 'actionDetails', 'authorization_action']

/** Adapters whose reply must say whether it was successful. */
const MARKED = ['AuthenticationService', 'LogoutService']

const WHOLE_NUMBER = /^(0|[1-9]\d{0,14})$/
function retold(name: string, value: unknown): unknown {
  if (Array.isArray(value)) {
    const rows = value.map(row => retold(name, row))
    return rows.length === 1 && isRecord(rows[0]) ? rows[0] : rows
  }
  if (isRecord(value)) return retoldRecord(value)
  if (typeof value === 'number' || typeof value === 'boolean') return String(value)
  if (typeof value !== 'string') return value
  if (/nick_?name/i.test(name) && value) return `${value}|INR`
  if (value === 'true' || value === 'false') return value === 'true'
  if (WHOLE_NUMBER.test(value)) return Number(value)
  if (AMOUNT.test(value)) return grouped(value)
  const [amount = '', currency, ...more] = value.split(' ')
  return AMOUNT.test(amount) && currency && !more.length ? `${currency}|${grouped(amount)}` : value
}

/** Members that tell of no error and ask for nothing. Some banks write them into every good record. */
const SILENT = {
  errors: '',
  errorMessage: '',
  genericErrorMsg: '',
  errorCode: 'SUCCESS',
  auth: '',
  authentication: '',
  authorization_action: '',
  action: '',
}

const retoldRecord = (record: object) =>
  Object.fromEntries(
    Object.entries(record).map(([name, value]) => [name, FIXED.includes(name) ? value : retold(name, value)]),
  )

/** The token stands beside the records only. */
const withoutToken = ({ mbParam: _token, ...record }: ResponseRecord): ResponseRecord => record

/** The proof for a request may stand in the record after the one that describes it. */
function withLaterProof(records: ResponseRecord[]): ResponseRecord[] {
  const [first, second, ...others] = records
  if (!first?.auth || second?.auth) return records
  return [{ ...first, auth: '' }, { ...second, auth: first.auth }, ...others]
}

/**
 * The same reply in the words of another bank. What was a text is a number or a truth value and the other way round, a
 * list of one is its row, amounts are grouped behind their currency, and nick names go on behind a bar. Good records
 * have room for an error and for a proof, and leave it empty. Numbers are written in many ways where they are only read.
 */
export function otherwise(adapter: string, reply: ServerReply): ServerReply {
  const { responsesList, isSuccessful, ...marks } = reply
  const records = SHOWING.test(adapter) ? responsesList?.map(spelledRecord) : responsesList
  const retell = (record: ResponseRecord) =>
    tellsOfError(record) ? withoutToken(record) : { ...SILENT, ...retoldRecord(withoutToken(record)) }
  return {
    ...marks,
    ...(MARKED.includes(adapter) && { isSuccessful }),
    ...(records && { responsesList: withLaterProof(records.map(retell)) }),
  }
}
