/** The only module that knows Leaflet. Import it on demand: it brings the library and its style sheet along. */
import { divIcon, map, marker, tileLayer, type LatLngTuple } from 'leaflet'
import styles from 'leaflet/dist/leaflet.css?inline'
import { addStyles } from '@/utils/documents/addStyles'
import type { Point } from './point'

addStyles(styles)

export interface Pin {
  at: Point
  image: string
  /** Makes it a button that lies above the other pins. */
  action?: { name: string; run(): void }
}

export interface MapContent {
  tiles: string
  centre: Point
  pins: Pin[]
  ownPosition?: { at: Point; name: string }
  /** Every tile in sight has come or failed. Runs again after each move. */
  onLoaded(isComplete: boolean): void
}

export interface DrawnMap {
  zoomBy(steps: number): void
  remove(): void
}

const ZOOM = { zoom: 12, minZoom: 5, maxZoom: 18 }
/** As large as a finger needs it. The tip is in the middle of the lower edge. */
const PIN_SIZE = 48

const latLng = ({ latitude, longitude }: Point): LatLngTuple => [Number(latitude), Number(longitude)]

/** What has no name is passed over by a screen reader. */
const picture = (name?: string) =>
  Object.assign(document.createElement('div'), name ? { role: 'img', ariaLabel: name } : {})

function pinMarker({ at, image, action }: Pin) {
  const html = picture(action?.name)
  // As a background, an image that can't be fetched leaves no broken frame behind.
  html.style.backgroundImage = `url(${image})`
  const pin = marker(latLng(at), {
    icon: divIcon({
      html,
      className: '',
      iconSize: [PIN_SIZE, PIN_SIZE],
      iconAnchor: [PIN_SIZE / 2, PIN_SIZE],
    }),
    interactive: Boolean(action),
    keyboard: Boolean(action),
    zIndexOffset: action ? 2000 : 0,
  })
  if (!action) return pin
  return pin.on('click', action.run).on('keypress', ({ originalEvent: { key } }) => {
    if (key === 'Enter' || key === ' ') action.run()
  })
}

function ownMarker(at: Point, name: string) {
  return marker(latLng(at), {
    icon: divIcon({ html: picture(name), className: 'own-position', iconSize: [18, 18] }),
    interactive: false,
    keyboard: false,
    zIndexOffset: 1000,
  })
}

/** Fills an element with a map, which keeps its centre when the element changes its size. */
export function drawMap(element: HTMLElement, content: MapContent): DrawnMap {
  const { tiles, centre, pins, ownPosition, onLoaded } = content
  const drawn = map(element, {
    ...ZOOM,
    center: latLng(centre),
    zoomControl: false,
    attributionControl: false,
    trackResize: false,
    // Leaflet's timer for the end of a zoom would outlive a map that is removed meanwhile.
    zoomAnimation: false,
  })

  let isComplete = true
  const layer = tileLayer(tiles)
    .on('loading', () => (isComplete = true))
    .on('tileerror', () => (isComplete = false))
    .on('load', () => onLoaded(isComplete))
    .addTo(drawn)
  for (const pin of pins) pinMarker(pin).addTo(drawn)
  if (ownPosition) ownMarker(ownPosition.at, ownPosition.name).addTo(drawn)

  const size = new ResizeObserver(() => drawn.invalidateSize())
  size.observe(element)
  return {
    zoomBy: steps => drawn.setZoom(drawn.getZoom() + steps),
    remove() {
      size.disconnect()
      layer.off('load')
      drawn.remove()
    },
  }
}
