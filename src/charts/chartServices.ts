import type { Services } from '@/controllers/Services'
import { CorvaneChart } from './CorvaneChart'
import { CorvaneSvgCharts } from './CorvaneSvgCharts'

/**
 * For a page that draws: `chartServices(useServices())`. The chart services come with that page's script and join
 * the registry then, where the chart document finds them by name. One that an extension has put there stays.
 * @forBanks
 */
export function chartServices(services: Services) {
  return {
    CorvaneChart: (services.CorvaneChart ??= new CorvaneChart(services)),
    CorvaneSvgCharts: (services.CorvaneSvgCharts ??= new CorvaneSvgCharts(services)),
  }
}
