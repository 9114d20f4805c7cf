/** One choice of a drop-down. */
export interface DropDownOption<Value = unknown> {
  label: string | number
  value: Value
}

/** What the customer reads of a choice. */
export const chosenLabel = (options: readonly DropDownOption[], chosen: string): string =>
  String(options.find(({ value }) => value === chosen)?.label ?? '')

type Records<Item> = readonly Item[] | null | undefined

/** What a label is put together from: names of fields, and texts between them, which stand for themselves. */
type LabelPart<Item> = (keyof Item & string) | '' | ` ${string}` | `${string} `

/** The choices of a drop-down, one a record. In their labels a part that is empty is a blank. */
export function createDropDownOptionArray<Item extends object, Key extends keyof Item>(
  records: Records<Item>,
  parts: readonly LabelPart<Item>[],
  valueKey: Key,
  before: readonly string[] = [],
  after: readonly string[] = [],
): DropDownOption<Item[Key]>[] {
  return (records ?? []).map(record => {
    const texts = parts.map(part => {
      const value = (record as Record<string, unknown>)[part]
      return value === undefined ? part || ' ' : (value ?? '')
    })
    const value = record[valueKey]
    // A choice that the bank has not described shows its code.
    return { label: [...before, ...texts, ...after].join('') || String(value ?? ''), value }
  })
}

/** Takes what `createDropDownOptionArray` does, but labels an account with the last of the `parts` alone: its number. */
export function createDropDownOptionAccountArray<Item extends object, Key extends keyof Item>(
  records: Records<Item>,
  parts: readonly LabelPart<Item>[],
  valueKey: Key,
  _before?: readonly string[],
  _after?: readonly string[],
): DropDownOption<Item[Key]>[] {
  return (records ?? []).map(record => ({
    label: record[parts.at(-1) as keyof Item] as DropDownOption['label'],
    value: record[valueKey],
  }))
}
