/*
 * Stands in for the maps service. The configuration is pointed at addresses beside the app, and
 * answerMaps serves these: drawn tiles, the town at a position as JSON, and a page with
 * directions. Positions come from the query as text and are read into spots first; a missing one
 * leads to an error status, a 404 or a page without a start.
 */
import type { AppAddresses, AppConfiguration } from '../../src/processors/workflow'
import type { GeocodingReply } from '../../src/utils/maps/geocoding'
import { drawTile } from './tiles'
import { kilometres, radians, readSpot, townAt, type Spot } from './towns'

/** Beside the app, under whichever name that was opened. */
const MAP_ADDRESSES = {
  mapTiles: 'maps/tiles/{z}/{x}/{y}.svg',
  geocoding: 'maps/geocoding',
  directions: 'maps/directions',
} satisfies Partial<AppAddresses>

/** The app's configuration, with this service in the place of the real one. */
export const withSimulatedMaps = (configuration: AppConfiguration): AppConfiguration => ({
  ...configuration,
  addresses: { ...configuration.addresses, ...MAP_ADDRESSES },
})

/**
 * Allows zoom 0 to 19, and up to six digits for each of the tile's numbers.
 */
const TILE = /^\/maps\/tiles\/(1?\d)\/(\d{1,6})\/(\d{1,6})\.svg$/
/**
 * Clockwise from north in steps of 45 degrees; wayBetween counts on this order.
 */
const HEADINGS = ['north', 'north-east', 'east', 'south-east', 'south', 'south-west', 'west', 'north-west']

const area = (type: string, longName: string, shortName = longName) => ({
  types: [type],
  addressComponents: [{ longName, shortName }],
})

/**
 * A spot far from the known towns is no error: the status is OK and the results are empty.
 */
function geocode(spot: Spot | undefined): GeocodingReply {
  if (!spot) return { status: 'INVALID_REQUEST' }
  const town = townAt(spot)
  const results = town ? [area('locality', town.name), area('country', 'India', 'IN')] : []
  return { status: 'OK', results }
}

const nameOf = (spot: Spot) => `${townAt(spot)?.name ?? 'The place at'} (${spot.latitude}, ${spot.longitude})`

function wayBetween(from: Spot, to: Spot): string {
  // Degrees of longitude get narrower away from the equator, so they are scaled before they are
  // compared with latitude.
  const east = (to.longitude - from.longitude) * Math.cos(radians(from.latitude))
  // The angle is measured from north and is negative towards the west. Due west is -90 degrees,
  // which gives -2, and at(-2) counts from the end to "west".
  const heading = HEADINGS.at(Math.round(Math.atan2(east, to.latitude - from.latitude) / radians(45)))
  return `Head ${heading} for ${kilometres(from, to).toFixed(1)} km.`
}

function directionsPage(from: Spot | undefined, to: Spot): string {
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Directions</title>
<body style="max-width: 30rem; margin: auto; padding: 1rem; font: 1rem/1.5 system-ui, sans-serif">
<h1>Directions</h1>
<p><b>From</b><br>${from ? nameOf(from) : 'No start was given.'}</p>
<p><b>To</b><br>${nameOf(to)}</p>
${from ? `<h2>${wayBetween(from, to)}</h2>` : ''}
<p><small>This page stands for the phone's maps service.</small></p>`
}

/** The maps service: tiles, the town at a position, and directions. */
export function answerMaps(path: string, query: URLSearchParams) {
  const found = (type: string, body: string) => ({ status: 200, type, body })
  // Reads "latitude,longitude". If the parameter is missing, readSpot gets no arguments.
  const spotIn = (name: string) => readSpot(...(query.get(name)?.split(',', 2) ?? []))

  const tile = TILE.exec(path)
  if (tile) return found('image/svg+xml', drawTile(Number(tile[1]), Number(tile[2]), Number(tile[3])))
  if (path === `/${MAP_ADDRESSES.geocoding}`) {
    const spot = readSpot(query.get('latitude'), query.get('longitude'))
    return found('application/json', JSON.stringify(geocode(spot)))
  }
  // Directions need a destination, or the answer is 404. The start may be missing.
  const destination = spotIn('daddr')
  if (path === `/${MAP_ADDRESSES.directions}` && destination) {
    return found('text/html', directionsPage(spotIn('saddr'), destination))
  }
  return { status: 404, type: 'text/plain', body: 'Not found' }
}
