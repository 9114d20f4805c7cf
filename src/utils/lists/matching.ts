/** The entries with a field that contains the text, in capitals or not: any field, or one of those that are named. */
export function matching<Item extends object>(
  items: readonly Item[] | undefined,
  text = '',
  ...fields: (keyof Item)[]
): readonly Item[] {
  const wanted = text.toLowerCase()
  const contains = (value: unknown) =>
    ['string', 'number'].includes(typeof value) && String(value).toLowerCase().includes(wanted)
  if (!wanted) return items ?? []
  const valuesOf = (item: Item) => (fields.length ? fields.map(field => item[field]) : Object.values(item))
  return (items ?? []).filter(item => valuesOf(item).some(contains))
}
