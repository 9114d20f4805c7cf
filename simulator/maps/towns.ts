/** The district that the simulated bank and the simulated maps know. */

export interface Spot {
  latitude: number
  longitude: number
}

export interface Town extends Spot {
  name: string
  pinCode: string
  /** From 1, a village, to 4. */
  size: number
}

/**
 * The order of the rows carries over to `towns`.
 */
const TABLE: [name: string, pinCode: string, latitude: number, longitude: number, size: number][] = [
  ['Palakkad', '678001', 10.7751, 76.6513, 4],
  ['Thrissur', '680001', 10.5244, 76.2144, 4],
  ['Ottapalam', '679101', 10.7735, 76.3772, 3],
  ['Chittur', '678101', 10.6997, 76.7467, 3],
  ['Mannarkkad', '678582', 10.9926, 76.4612, 3],
  ['Shoranur', '679121', 10.7612, 76.2709, 2],
  ['Pattambi', '679303', 10.8058, 76.1957, 2],
  ['Alathur', '678541', 10.6479, 76.5384, 2],
  ['Kollengode', '678506', 10.6139, 76.6908, 2],
  ['Nemmara', '678508', 10.5934, 76.6006, 2],
  ['Kanjikode', '678621', 10.7981, 76.7432, 2],
  ['Kuzhalmannam', '678702', 10.7131, 76.5938, 2],
  ['Kongad', '678631', 10.8573, 76.5214, 2],
  ['Pollachi', '642001', 10.6589, 77.0085, 2],
  ['Malampuzha', '678651', 10.8296, 76.6832, 1],
  ['Mundur', '678592', 10.8352, 76.5797, 1],
  ['Koduvayur', '678501', 10.6851, 76.6604, 1],
]

export const towns: Town[] = TABLE.map(([name, pinCode, latitude, longitude, size]) => ({
  name,
  pinCode,
  latitude,
  longitude,
  size,
}))

const EARTH_RADIUS = 6371
/**
 * Math's functions take radians while spots are in degrees: 180 gives Math.PI.
 */
export const radians = (degrees: number) => (degrees * Math.PI) / 180

/** As the crow flies. */
export function kilometres(from: Spot, to: Spot): number {
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2
  // Degrees of longitude shrink away from the equator. Near latitude 10.8 each cosine is about
  // 0.982, so the product is about 0.965.
  const narrowing = Math.cos(radians(from.latitude)) * Math.cos(radians(to.latitude))
  // For two equal spots this is 0, and so is the distance.
  const half = haversine(to.latitude - from.latitude) + narrowing * haversine(to.longitude - from.longitude)
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(half))
}

/** The nearest town, unless that is far away. */
export function townAt(spot: Spot): Town | undefined {
  // At Malampuzha's own coordinates three towns pass: Malampuzha at 0 km, Palakkad at about 7.0
  // and Kanjikode at about 7.4. The sort then puts Malampuzha first.
  const near = towns.filter(town => kilometres(town, spot) < 10)
  // The sort works in place, but on the array that `filter` made, so `towns` keeps its order. With
  // no town in reach, the first element is undefined.
  return near.sort((one, other) => kilometres(one, spot) - kilometres(other, spot))[0]
}

/** Nothing unless both texts are numbers. */
export function readSpot(latitude?: string | null, longitude?: string | null): Spot | undefined {
  // A missing text is read as an empty one, which parses to NaN.
  const spot = { latitude: parseFloat(latitude ?? ''), longitude: parseFloat(longitude ?? '') }
  // One NaN or infinite value rejects the whole spot, while 0 passes as a coordinate.
  return Object.values(spot).every(Number.isFinite) ? spot : undefined
}
