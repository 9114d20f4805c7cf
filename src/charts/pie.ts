export interface ChartItem {
  /** The item's share. Whatever is not above zero takes no room. */
  value: number
  label: string
}

/** The colour of the item with this index. */
export type Colours = (index: number) => string

export interface Pie {
  width: number
  height: number
  radius: number
  color: Colours
}

function append(parent: Element, name: string, attributes: Record<string, string | number> = {}): Element {
  const element = document.createElementNS('http://www.w3.org/2000/svg', name)
  for (const [attribute, value] of Object.entries(attributes)) element.setAttribute(attribute, String(value))
  return parent.appendChild(element)
}

/** Turns count clockwise from the top. */
function pointAt(turns: number, distance: number): string {
  const angle = turns * 2 * Math.PI
  return [Math.sin(angle), -Math.cos(angle)].map(part => Number((part * distance).toFixed(3))).join(',')
}

const shareOf = ({ value }: ChartItem) => (value > 0 ? Number(value) : 0)

/** Appends a pie to the target, and answers the group of each item. */
export function drawPie(
  target: Element,
  items: ChartItem[],
  { width, height, radius, color }: Pie,
): Element[] {
  const pie = append(append(target, 'svg', { width, height }), 'g', {
    transform: `translate(${radius},${radius})`,
  })
  const total = items.reduce((sum, item) => sum + shareOf(item), 0)
  const arcTo = (turns: number) => `A${radius},${radius} 0 0 1 ${pointAt(turns, radius)}`
  let end = 0
  return items.map((item, index) => {
    const slice = append(pie, 'g')
    const turns = shareOf(item) / total
    // The label of a slice without room would lie over its neighbours.
    if (!turns) return slice
    const [start, middle] = [end, end + turns / 2]
    end += turns
    // In two halves: one arc that ends where it began, as a whole circle does, is not drawn.
    append(slice, 'path', {
      d: `M0,0L${pointAt(start, radius)}${arcTo(middle)}${arcTo(end)}Z`,
      fill: color(index),
    })
    append(slice, 'text', {
      transform: `translate(${pointAt(middle, turns === 1 ? 0 : radius / 2)})`,
      'text-anchor': 'middle',
      'dominant-baseline': 'central',
      // The slices keep their colours on a dark page, so the labels do too.
      fill: 'black',
    }).textContent = item.label
    return slice
  })
}
