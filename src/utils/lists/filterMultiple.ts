/**
 * Selects records field by field. A wanted list offers alternatives, and its matches come in the list's order.
 * A value matches when the field contains it, in upper or lower case. An empty wanted value leaves its field out.
 * A field that finds nothing selected, also because the one before it matched nothing, begins with all the items.
 */
export function filterMultiple<T extends object>(
  items: readonly T[],
  criteria: { readonly [Field in keyof T]?: unknown } = {},
): readonly T[] {
  let selected: readonly T[] = []
  for (const [field, wanted] of Object.entries(criteria)) {
    if (!selected.length) selected = items
    if (!wanted) continue
    const alternatives: unknown[] = Array.isArray(wanted) ? wanted : [wanted]
    const remaining = selected
    selected = alternatives.filter(isPresent).flatMap(value => remaining.filter(contains(field, value)))
  }
  return selected
}

const isPresent = (value: unknown) => value !== undefined && value !== null && value !== ''

function contains(field: string, value: unknown): (item: object) => boolean {
  const wanted = String(value).toLowerCase()
  return item => {
    const held = (item as Record<string, unknown>)[field]
    return isPresent(held) && String(held).toLowerCase().includes(wanted)
  }
}
