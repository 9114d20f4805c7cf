/**
 * A bank may leave out any member of a reply, or send something else in its place. So no record is used as it came: it
 * is read into its blank, which names the members and what each holds when there is nothing to put there.
 *
 *     const statement = { period: maybe(''), transactions: [{ id: needed(''), date: '', amount: '' }] }
 *     firstOf(page.successResponse, statement).transactions
 */

import { upToBar } from '../format/names'
import type { EngineReply, ResponseRecord } from './messages'
import { isRecord, tellsOfError } from './records'

/** A blank with a rule of its own. */
class Marked<Mark extends string, Blank> {
  constructor(
    readonly mark: Mark,
    readonly blank: Blank,
  ) {}
}

/** A member whose absence means something: it then stays absent. */
export const maybe = <Blank>(blank: Blank) => new Marked('maybe', blank)

/** What a row is chosen by. A row without it could not be sent, so its list leaves it out. */
export const needed = <Blank>(blank: Blank) => new Marked('needed', blank)

/** Stays the text or the number that it was, and is otherwise the empty text. */
export const textOrNumber = new Marked('textOrNumber', '' as string | number)

type Optional<Blank> = {
  [Name in keyof Blank]: Blank[Name] extends Marked<'maybe', unknown> ? Name : never
}[keyof Blank]

/** What somebody, an account or a card is called. The bank may put a bar and more behind it. */
export const nickName = new Marked('nickName', '')

/** What `read` makes of a blank. */
export type Read<Blank> =
  Blank extends Marked<infer Mark, infer Inner>
    ? Read<Inner> | (Mark extends 'maybe' ? undefined : never)
    : Blank extends readonly (infer Row)[]
      ? Read<Row>[]
      : Blank extends object
        ? { [Name in Exclude<keyof Blank, Optional<Blank>>]: Read<Blank[Name]> } & {
            [Name in Optional<Blank>]?: Read<Blank[Name]>
          }
        : Blank

/**
 * A copy of what was sent in which every member of the blank is of the blank's kind. A list loses the rows that are of
 * another kind, and may come as its one row. Members that the blank doesn't name stay as they came, for documents and
 * extensions.
 */
export function read<Blank>(blank: Blank, sent: unknown): Read<Blank> {
  return (fit(blank, sent) ?? emptied(blank)) as Read<Blank>
}

/**
 * Reads the first record of a reply, or of its records. One that tells of an error counts as none: the answer is then
 * the empty blank, or nothing for a `maybe`.
 */
export function firstOf<Blank>(reply: EngineReply | ResponseRecord[] | undefined, blank: Blank): Read<Blank> {
  const first = (Array.isArray(reply) ? reply : reply?.responsesList)?.[0]
  return read(blank, tellsOfError(first) ? undefined : first)
}

/** The record with what is known without the bank, wherever it is empty: what the customer has just entered or chosen. */
export function withKnown<Value extends object>(record: Value, known: Partial<Value>): Value {
  const isEmpty = (value: unknown) => (Array.isArray(value) ? !value.length : (value ?? '') === '')
  const missing = Object.entries(known).filter(([name]) => isEmpty(record[name as keyof Value]))
  return { ...record, ...Object.fromEntries(missing) }
}

function emptied(blank: unknown): unknown {
  if (blank instanceof Marked) return blank.mark === 'maybe' ? undefined : emptied(blank.blank)
  return Array.isArray(blank) ? [] : isRecord(blank) ? filled(blank, {}) : blank
}

function filled(blank: object, sent: Record<string, unknown>): Record<string, unknown> {
  const record = { ...sent }
  for (const [name, member] of Object.entries(blank)) {
    const value = read(member, sent[name])
    if (value !== undefined) record[name] = value
    else if (name in record) delete record[name]
  }
  return record
}

/** Nothing when what was sent is of another kind. A text and what it spells, a number or a truth value, stand for each other. */
function fit(blank: unknown, sent: unknown): unknown {
  const isPlain = typeof sent === 'string' || typeof sent === 'number'
  if (blank === textOrNumber) return isPlain ? sent : undefined
  if (blank === nickName) return isPlain ? upToBar(String(sent)) : undefined
  if (blank instanceof Marked) return fit(blank.blank, sent)
  if (Array.isArray(blank)) {
    const rows = isRecord(sent) && Object.keys(sent).length ? [sent] : sent
    return Array.isArray(rows)
      ? rows.map(row => fit(blank[0], row)).filter(row => row !== undefined)
      : undefined
  }
  if (isRecord(blank)) {
    if (!isRecord(sent)) return undefined
    const isLacking = ([name, member]: [string, unknown]) =>
      member instanceof Marked && member.mark === 'needed' && (fit(member, sent[name]) ?? '') === ''
    return Object.entries(blank).some(isLacking) ? undefined : filled(blank, sent)
  }
  if (typeof blank === 'boolean') return [true, false].find(value => sent === value || sent === `${value}`)
  if (typeof blank === 'string') return isPlain || typeof sent === 'boolean' ? String(sent) : undefined
  if (!isPlain) return undefined
  return sent !== '' && Number.isFinite(Number(sent)) ? Number(sent) : undefined
}
