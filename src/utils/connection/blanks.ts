/**
 * A bank may leave out any member of a reply, or send something else in its place. So no record is used as it came: it
 * is read into its blank, which names the members and what each holds when there is nothing to put there.
 *
 *     const statement = { period: maybe(''), transactions: [{ date: '', amount: '' }] }
 *     read(statement, record).transactions[0].amount
 */

import { isRecord } from './records'

/** A member whose absence means something: it then stays absent. */
class Maybe<Blank> {
  constructor(private readonly blank: Blank) {}

  read(sent: unknown): Read<Blank> | undefined {
    return fit(this.blank, sent) as Read<Blank> | undefined
  }
}

export const maybe = <Blank>(blank: Blank) => new Maybe(blank)

type Optional<Blank> = {
  [Name in keyof Blank]: Blank[Name] extends Maybe<unknown> ? Name : never
}[keyof Blank]

/** What `read` makes of a blank. */
export type Read<Blank> =
  Blank extends Maybe<infer Inner>
    ? Read<Inner> | undefined
    : Blank extends readonly (infer Row)[]
      ? Read<Row>[]
      : Blank extends object
        ? { [Name in Exclude<keyof Blank, Optional<Blank>>]: Read<Blank[Name]> } & {
            [Name in Optional<Blank>]?: Read<Blank[Name]>
          }
        : Blank

/**
 * A copy of what was sent in which every member of the blank is of the blank's kind. A list loses the rows that are of
 * another kind. Members that the blank doesn't name stay as they came, for documents and extensions.
 */
export function read<Blank>(blank: Blank, sent: unknown): Read<Blank> {
  if (blank instanceof Maybe) return blank.read(sent) as Read<Blank>
  const nothing = Array.isArray(blank) ? [] : isRecord(blank) ? fit(blank, {}) : blank
  return (fit(blank, sent) ?? nothing) as Read<Blank>
}

/** Nothing when what was sent is of another kind. Numbers and texts stand for each other. */
function fit(blank: unknown, sent: unknown): unknown {
  if (Array.isArray(blank)) {
    if (!Array.isArray(sent)) return undefined
    return sent.map(row => fit(blank[0], row)).filter(row => row !== undefined)
  }
  if (isRecord(blank)) {
    if (!isRecord(sent)) return undefined
    const record = { ...sent }
    for (const [name, member] of Object.entries(blank)) {
      record[name] = read(member, sent[name])
      if (record[name] === undefined) delete record[name]
    }
    return record
  }
  if (typeof sent !== 'string' && typeof sent !== 'number') return undefined
  if (typeof blank === 'string') return String(sent)
  return sent !== '' && Number.isFinite(Number(sent)) ? Number(sent) : undefined
}
