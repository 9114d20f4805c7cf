/**
 * Draws an invented countryside around the known towns. All that stands on it follows from its place alone, so tiles
 * fit their neighbours and a road stays where it is at every zoom. Lengths are pixels at zoom 12.
 */
import { radians, towns, type Spot } from './towns'

const TILE = 256
const WORLD = TILE * 2 ** 12

type XY = [x: number, y: number]

/** What one tile shows. */
interface View {
  origin: XY
  /** How many of its pixels stand for one at zoom 12. */
  scale: number
}

/** Roads join the corners of a crooked grid. `share` of the grid's edges are roads. */
const ROADS = [
  { cell: 12, share: 0.5, width: 2, fill: '#fff', edge: '#e2ddd2' },
  { cell: 48, share: 0.62, width: 2, fill: '#fff', edge: '#d8d2c4' },
  { cell: 192, share: 0.75, width: 3.5, fill: '#fdf0b8', edge: '#d9c88a' },
  { cell: 768, share: 0.85, width: 4.5, fill: '#f9cf94', edge: '#dba562' },
]

/** At most one patch stands in each cell of a grid. */
const PATCHES = [
  { cell: 1100, share: 0.5, size: 0.4, fill: '#e6ecd5' },
  { cell: 130, share: 0.45, size: 0.42, fill: '#d5e6c3' },
  { cell: 34, share: 0.3, size: 0.4, fill: '#e3ebcf' },
  { cell: 90, share: 0.14, size: 0.13, fill: '#b3d7e6' },
]

/** Cells of fewer pixels would make a tile grey and heavy. */
const SMALLEST_CELL = 30
const RIVER_SPACING = 520

/** A number from 0 to 1, the same for the same seeds. */
function chance(...seeds: number[]): number {
  let hash = 0x811c9dc5
  for (const seed of seeds) {
    hash = Math.imul(hash ^ Math.round(seed), 0x9e3779b1)
    hash ^= hash >>> 15
  }
  return (Math.imul(hash, 0x85ebca6b) >>> 0) / 2 ** 32
}

const project = ({ latitude, longitude }: Spot): XY => [
  (longitude / 360 + 0.5) * WORLD,
  (0.5 - Math.asinh(Math.tan(radians(latitude))) / (2 * Math.PI)) * WORLD,
]

const onTile = ({ origin, scale }: View, [x, y]: XY) =>
  `${((x - origin[0]) * scale).toFixed(1)} ${((y - origin[1]) * scale).toFixed(1)}`

/** The cells of a grid whose content can reach into the tile. */
function cellsOf({ origin, scale }: View, cell: number): XY[] {
  if (cell * scale < SMALLEST_CELL) return []
  const steps = (start: number) =>
    Array.from({ length: Math.ceil(TILE / scale / cell) + 4 }, (_, i) => Math.floor(start / cell) - 2 + i)
  return steps(origin[0]).flatMap(x => steps(origin[1]).map((y): XY => [x, y]))
}

/** A place in a grid, pushed a little aside. */
const crooked = (cell: number, x: number, y: number): XY => [
  (x + (chance(cell, x * 2, y * 2, 1) - 0.5) * 0.6) * cell,
  (y + (chance(cell, x * 2, y * 2, 2) - 0.5) * 0.6) * cell,
]

function patch(view: View, [x, y]: XY, radius: number, fill: string): string {
  const corner = (i: number): XY => {
    const reach = radius * (0.55 + chance(x, y, i % 9) * 0.8)
    return [x + reach * Math.cos(radians(i * 40)), y + reach * Math.sin(radians(i * 40))]
  }
  const after = (i: number) =>
    onTile(view, [(corner(i)[0] + corner(i + 1)[0]) / 2, (corner(i)[1] + corner(i + 1)[1]) / 2])
  const curves = Array.from({ length: 9 }, (_, i) => `Q${onTile(view, corner(i + 1))} ${after(i + 1)}`)
  return `<path d="M${after(0)}${curves.join('')}" fill="${fill}"/>`
}

const line = (path: string, colour: string, width: number) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`

function patches(view: View): string[] {
  return PATCHES.flatMap(({ cell, share, size, fill }) =>
    cellsOf(view, cell)
      .filter(([x, y]) => chance(cell, x, y) < share)
      .map(([x, y]) => patch(view, crooked(cell, x, y), cell * size, fill)),
  )
}

function rivers(view: View): string[] {
  const rows = new Set(cellsOf(view, RIVER_SPACING).map(([, y]) => y))
  return [...rows].map(row => {
    const course = Array.from({ length: 41 }, (_, i) => {
      const x = view.origin[0] + ((i - 4) * 8) / view.scale
      const bend = 70 * Math.sin(x / 130 + row) + 18 * Math.sin(x / 31 + row * 2)
      return onTile(view, [x, row * RIVER_SPACING + bend])
    })
    return line(`M${course.join('L')}`, '#b3d7e6', 5 * Math.sqrt(view.scale))
  })
}

function roads(view: View): string[] {
  return ROADS.flatMap(({ cell, share, width, fill, edge }) => {
    const road = (x: number, y: number, east: number, south: number) => {
      if (chance(cell, x, y, 3 + east) > share) return ''
      const at = (part: number) => onTile(view, crooked(cell, x + east * part, y + south * part))
      return `M${at(0)}Q${at(0.5)} ${at(1)}`
    }
    const path = cellsOf(view, cell)
      .map(([x, y]) => road(x, y, 1, 0) + road(x, y, 0, 1))
      .join('')
    const shown = width * view.scale ** 0.3
    return [line(path, edge, shown + 1.5), line(path, fill, shown)]
  })
}

export function drawTile(zoom: number, x: number, y: number): string {
  const scale = 2 ** (zoom - 12)
  const view: View = { origin: [(x * TILE) / scale, (y * TILE) / scale], scale }
  const shownTowns = towns.filter(town => town.size > 11 - zoom)
  const names = shownTowns.map(
    town =>
      `<text transform="translate(${onTile(view, project(town))})" y="16" font-size="${10 + town.size}">${town.name}</text>`,
  )
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${TILE}" height="${TILE}">`,
    `<rect width="${TILE}" height="${TILE}" fill="#f1efe4"/>`,
    ...patches(view),
    ...shownTowns.map(town => patch(view, project(town), 10 + town.size * 14, '#e6ddd3')),
    ...rivers(view),
    ...roads(view),
    '<g font-family="sans-serif" font-weight="600" text-anchor="middle" fill="#4d4a43" stroke="#fff" stroke-width="3" paint-order="stroke">',
    ...names,
    '</g></svg>',
  ].join('')
}
