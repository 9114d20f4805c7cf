import { CorvaneChart } from './CorvaneChart'
import { drawPie, type ChartItem, type Colours } from './pie'

/** Twenty colours, light enough for black labels: ten hues, neighbours far apart, then the same ten paler. */
const palette: Colours = index => `hsl(${(210 + index * 108) % 360}, 65%, ${index % 20 < 10 ? 66 : 84}%)`

/** Pies in the app's own colours, anywhere on a page. */
export class CorvaneSvgCharts extends CorvaneChart {
  /** `id` is a selector. Every slice gets the attribute that `classname` names, with the value "slice". @forBanks */
  override getPieChart(
    chartData: ChartItem[],
    width: number,
    height: number,
    radius: number,
    _color?: Colours,
    classname = 'class',
    id = '#chart',
  ): void {
    const target = document.querySelector(id)
    if (!target) return
    for (const slice of drawPie(target, chartData, { width, height, radius, color: palette })) {
      slice.setAttribute(classname, 'slice')
    }
  }
}
