import type { Uses } from '@/controllers/Services'
import { isApple, readAnswer } from '@/plugins/native'
import type { ExternalServiceResponse } from '@/utils/connection/messages'
import { readDocument } from '@/utils/documents/readDocument'
import { call, evaluate } from '@/utils/expressions/expressions'
import { drawPie, type ChartItem, type Colours } from './pie'

/** `plugins` names chart services; under the name of each stand the operations that prepare it. */
export type ChartDocument = Partial<Record<string, string[]>>

export interface ExternalLink {
  protocol: string
  host: string
  port: number | string
  method: string
  parameters?: unknown
}

/** What every way of drawing charts has in common. */
export class CorvaneChart {
  constructor(private readonly services: Uses<'Logger' | 'MBaaS' | 'HTTPConnector'>) {}

  /** Runs the operations that the chart document lists. Rejected when it names one that does not exist. */
  async init(): Promise<ChartDocument> {
    const charts = await readDocument<ChartDocument>('charts/chart.json')
    for (const name of charts.plugins ?? []) {
      for (const operation of charts[name] ?? []) {
        const path = `${name}.${operation}`
        if (typeof evaluate(this.services, path) !== 'function') throw new Error(`No chart operation ${path}`)
        call(this.services, path)
      }
    }
    return charts
  }

  /** @forBanks */
  async setupDataFromExternalSource(externalLink: ExternalLink): Promise<ExternalServiceResponse> {
    const { protocol, host, port, method, parameters } = externalLink
    const service = { protocol, host, port, apiEndpoint: '' }
    try {
      return await this.services.HTTPConnector.invokeService({ service, method, data: parameters })
    } catch (error) {
      // The status alone: what a server answered does not belong in the log.
      this.services.Logger.fatal(`HTTP service invocation failed : ${JSON.stringify(error, ['status'])}`)
      throw error
    }
  }

  /** Draws into the element with the id "chart", if the page has one. @forBanks */
  getPieChart(chartData: ChartItem[], width: number, height: number, radius: number, color: Colours): void {
    const target = document.getElementById('chart')
    if (target) drawPie(target, chartData, { width, height, radius, color })
  }

  /** Draws nothing: it is for a bank's own chart service to replace. @forBanks */
  getLineChart(..._args: unknown[]): void {}

  /** Has the phone draw the chart. Only the log tells how that went. @forBanks */
  getNativeChart(
    chartData: ChartItem[],
    width: number,
    height: number,
    radius: number,
    chartType: string,
    color: unknown,
    chartOptions: unknown,
  ): void {
    const { Logger, MBaaS } = this.services
    const failure = () => Logger.fatal('The phone drew no chart')
    const success = (answer: unknown) =>
      isApple(MBaaS) && !readAnswer(answer) ? failure() : Logger.debug('The phone drew a chart')
    if (!window.createNativeChart) return failure()
    window.createNativeChart(
      success,
      failure,
      chartData,
      width,
      height,
      radius,
      chartType,
      color,
      chartOptions,
    )
  }
}
