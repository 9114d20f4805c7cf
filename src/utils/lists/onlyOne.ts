/** The one entry that fits. Where several do, nobody knows which is meant. */
export function onlyOne<Row>(rows: readonly Row[], fits: (row: Row) => boolean): Row | undefined {
  const [only, another] = rows.filter(fits)
  return another ? undefined : only
}
