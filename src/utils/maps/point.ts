/** A place on earth. Its degrees come as numbers or as their texts. */
export interface Point {
  latitude: number | string
  longitude: number | string
}

/** Whether the bank or the phone gave a number, or the text of one. */
export const isNumeric = (value: unknown): boolean => Number.isFinite(parseFloat(String(value)))

export const isPoint = ({ latitude, longitude }: Point): boolean =>
  isNumeric(latitude) && isNumeric(longitude)

/** An address of the maps service with more in its query. It may have a key there already. */
export function withQuery(address: string, query: Record<string, string>): string {
  const url = new URL(address, document.baseURI)
  for (const [name, value] of Object.entries(query)) url.searchParams.set(name, value)
  return url.href
}
