import type { ResponseRecord } from '../../src/utils/connection/messages'
import { isRecord } from '../../src/utils/connection/records'
import type { Feature } from './Feature'

/** What a bank sends where the app reads a `Value`: it may leave out any member. */
export type Sent<Value> = Value extends (infer Row)[]
  ? Sent<Row>[]
  : Value extends object
    ? { [Name in keyof Value]?: Sent<Value[Name]> }
    : Value

/** The records as a bank of few words sends them: without the optional members, and without empty texts. */
export function sparsely(
  records: ResponseRecord[],
  { optionalMembers = [], tellingMembers = [] }: Pick<Feature, 'optionalMembers' | 'tellingMembers'> = {},
): ResponseRecord[] {
  function leaveOut(value: unknown): unknown {
    if (Array.isArray(value)) return value.map(leaveOut)
    if (!isRecord(value)) return value
    const kept = Object.entries(value).filter(
      ([name, member]) => (member !== '' || tellingMembers.includes(name)) && !optionalMembers.includes(name),
    )
    // A company's rules are always told, whatever else a feature calls by that name.
    return Object.fromEntries(
      kept.map(([name, member]) => [name, name === 'ruleAuthority' ? member : leaveOut(member)]),
    )
  }
  return leaveOut(records) as ResponseRecord[]
}
