/** One of a list of codes: what is sent, and what it means. */
export interface CodeRecord {
  Content: string | number
  Value: string
}

/** A code that isn't in the list means nothing. */
export const meaningOf = (codes: readonly CodeRecord[], code: string | number): string | undefined =>
  codes.find(({ Content }) => String(Content) === String(code))?.Value
