/*
 * Checks the chart services against a small page and a stubbed server: the geometry of a pie, the
 * operations that the chart document lists, data from another host and the hand-over to the phone.
 * A test builds its services and page anew through the setup, and stubs fetch before a service
 * asks for anything. Stubbed globals are taken away after each test, so that no server or phone
 * bridge reaches the next one.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { HTTPMiddlewareImpl } from '@/connectors/HTTPMiddlewareImpl'
import type { Services } from '@/controllers/Services'
import { chartServices } from './chartServices'

function setUp(others: object = {}) {
  const Logger = { info: vi.fn(), debug: vi.fn(), fatal: vi.fn() }
  const services = { Logger, MBaaS: { isIPhoneEnv: () => true }, ...others } as unknown as Services
  // The connector is given the registry that it joins, so it can only be added once that exists.
  // The chart services follow last, and one that came in `others` keeps its place.
  Object.assign(services, { HTTPConnector: new HTTPMiddlewareImpl(services) })
  document.body.innerHTML = '<div id="chart"></div><div id="spending"></div>'
  return { Logger, ...chartServices(services) }
}

function serve(body: object, status = 200) {
  const fetch = vi.fn(async () => new Response(JSON.stringify(body), { status }))
  vi.stubGlobal('fetch', fetch)
  return fetch
}

const items = (...values: number[]) => values.map((value, i) => ({ value, label: `<b>${i}</b>` }))
const all = (selector: string, attribute: string) =>
  [...document.querySelectorAll(selector)].map(element => element.getAttribute(attribute))

afterEach(() => void vi.unstubAllGlobals())

describe('a pie', () => {
  const arc = 'A10,10 0 0 1 '

  // Of 1 and 3 the first takes a quarter: its arc passes 7.071,-7.071 at an eighth of a turn and
  // ends at 10,0, with the label halfway out. A lone positive value fills the circle and has its
  // label in the centre. With a total of 0 the shares are NaN, and no path is drawn.
  it.each([
    [
      [1, 3],
      [`M0,0L0,-10${arc}7.071,-7.071${arc}10,0Z`, `M0,0L10,0${arc}-7.071,7.071${arc}0,-10Z`],
      ['3.536,-3.536', '-3.536,3.536'],
    ],
    [[0, 5, -2, NaN], [`M0,0L0,-10${arc}0,10${arc}0,-10Z`], ['0,0']],
    [[0, 0], [], []],
  ])('of %j has its slices and labels in place', (values, paths, labels) => {
    setUp().CorvaneChart.getPieChart(items(...values), 20, 20, 10, () => 'red')
    expect(all('#chart path', 'd')).toEqual(paths)
    expect(all('#chart text', 'transform')).toEqual(labels.map(place => `translate(${place})`))
  })

  it('goes where it is asked to, in twenty colours, with its labels as text', () => {
    const data = items(...Array<number>(21).fill(1))
    setUp().CorvaneSvgCharts.getPieChart(data, 20, 20, 10, () => 'red', 'data-part', '#spending')
    // The 21st slice repeats the first colour: index 20 comes to hue 210 and lightness 66 again,
    // as index 0 does. The red passed in has no effect here.
    expect(new Set(all('#spending [data-part=slice] path', 'fill')).size).toBe(20)
    expect(document.querySelector('text')?.textContent).toBe('<b>0</b>')
    expect(document.querySelector('b')).toBeNull()
  })
})

describe('the chart document', () => {
  it("has its operations run in order, also on a bank's own service", async () => {
    const own = {
      ran: '',
      first() {
        this.ran += '1'
      },
      second() {
        this.ran += '2'
      },
    }
    const charts = {
      plugins: ['CorvaneChart', 'CorvaneSvgCharts'],
      CorvaneChart: ['getLineChart'],
      CorvaneSvgCharts: ['second', 'first'],
    }
    serve(charts)
    expect(await setUp({ CorvaneSvgCharts: own }).CorvaneChart.init()).toEqual(charts)
    // The order is that of the list, not of the methods. Called without its service as `this`, an
    // operation could not add to `ran`.
    expect(own.ran).toBe('21')
  })

  it.each([
    [404, "can't be read"],
    [200, 'No chart operation Missing.draw'],
  ])('is refused when it is missing or names what is not there (%i)', async (status, message) => {
    serve({ plugins: ['Missing'], Missing: ['draw'] }, status)
    await expect(setUp().CorvaneChart.init()).rejects.toThrow(message)
  })
})

it('fetches data from the server that a link names, and logs a failure without the reply', async () => {
  const link = {
    protocol: 'https',
    host: 'data.example',
    port: 8443,
    method: 'GET',
    parameters: { year: 2024 },
  }
  const { CorvaneChart, Logger } = setUp()
  const fetch = serve(items(1))
  expect(await CorvaneChart.setupDataFromExternalSource(link)).toEqual({ status: 200, data: items(1) })
  expect(fetch).toHaveBeenCalledWith('https://data.example:8443?year=2024', { method: 'GET' })

  serve({ account: '5521' }, 500)
  await expect(CorvaneChart.setupDataFromExternalSource(link)).rejects.toMatchObject({ status: 500 })
  // Only the status may pass into the log, so the account in the reply must not turn up here.
  expect(Logger.fatal).toHaveBeenCalledWith('HTTP service invocation failed : {"status":500}')
})

it('hands a native chart to the phone, and does not break where there is none', () => {
  const { CorvaneChart, Logger } = setUp()
  const args = [items(1), 20, 30, 10, 'pie', 'red', {}] satisfies Parameters<
    typeof CorvaneChart.getNativeChart
  >
  const bridge = vi.fn((success: (answer: string) => void, ..._rest: unknown[]) => success('{}'))
  CorvaneChart.getNativeChart(...args)
  vi.stubGlobal('createNativeChart', bridge)
  CorvaneChart.getNativeChart(...args)
  // The two callbacks come first in the call, so the chart's own arguments start at index 2. The
  // one fatal entry stems from the call made before there was a bridge.
  expect(bridge.mock.calls[0]?.slice(2)).toEqual(args)
  expect(Logger.fatal).toHaveBeenCalledOnce()
})
