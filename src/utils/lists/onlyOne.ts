/** The one entry that fits. Where several do, nobody knows which is meant. */
export function onlyOne<Row>(rows: readonly Row[], fits: (row: Row) => boolean): Row | undefined {
  const [only, another] = rows.filter(fits)
  return another ? undefined : only
}

/** Which of several entries that look alike is meant. Only where there is more than one does the index tell. */
export const oneOfAlike = <Row>(alike: readonly Row[], isAt: (row: Row) => boolean): Row | undefined =>
  alike.length === 1 ? alike[0] : alike.find(isAt)
