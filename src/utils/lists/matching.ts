/** The entries with a field that contains the text, in capitals or not: any field, or the one that is named. */
export function matching<Item extends object>(
  items: readonly Item[] | undefined,
  text = '',
  field?: keyof Item,
): readonly Item[] {
  const wanted = text.toLowerCase()
  const contains = (value: unknown) =>
    ['string', 'number'].includes(typeof value) && String(value).toLowerCase().includes(wanted)
  if (!wanted) return items ?? []
  return (items ?? []).filter(item => (field ? contains(item[field]) : Object.values(item).some(contains)))
}
