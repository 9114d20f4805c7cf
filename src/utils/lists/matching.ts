/** The entries with a field that contains the text, in capitals or not. */
export function matching<Item extends object>(
  items: readonly Item[] | undefined,
  text = '',
): readonly Item[] {
  const wanted = text.toLowerCase()
  const contains = (value: unknown) =>
    ['string', 'number'].includes(typeof value) && String(value).toLowerCase().includes(wanted)
  return wanted ? (items ?? []).filter(item => Object.values(item).some(contains)) : (items ?? [])
}
