import { inTime } from '@/utils/connection/inTime'
import { withQuery } from './point'

/** What the maps service answers: the areas that a position lies in, the smallest first. */
export interface GeocodingReply {
  /** "OK", or a word for what went wrong. */
  status: string
  results?: { types: string[]; addressComponents: { longName: string; shortName: string }[] }[]
}

export interface Place {
  status: string
  isFound: boolean
  city?: string
  /** The country's two-letter code. */
  country?: string
}

const TIME_LIMIT = 10_000

/** Rejected when the service is out of reach, or answers what can't be read. */
export async function reverseGeocode(address: string, latitude: string, longitude: string): Promise<Place> {
  const answer = fetch(withQuery(address, { latitude, longitude })).then(response => response.json())
  const { status, results = [] } = (await inTime(answer, TIME_LIMIT)) as GeocodingReply
  if (typeof status !== 'string') throw new Error('The answer has no status')
  if (status !== 'OK' || results.length < 2) return { status, isFound: false }

  const named = (type: string) =>
    results.filter(({ types }) => types[0] === type).at(-1)?.addressComponents[0]
  return { status, isFound: true, city: named('locality')?.longName, country: named('country')?.shortName }
}
