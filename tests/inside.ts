import { expect } from 'vitest'
import type { Bank } from '../simulator/bank/Bank'
import { page } from './phone'
import { chooseInMenu, takeMessage } from './words'

/**
 * The only way from a journey into the running app, for what no customer can see or do. What is handed over runs in
 * the browser: it can use nothing around it but `given`.
 */

type App = Window['App']
type Root = App['root']

export async function inApp<Result, Given = undefined>(
  run: (app: App, given: Given) => Result,
  given?: Given,
) {
  const app = await page.evaluateHandle(() => window.App)
  return app.evaluate<Awaited<Result>, unknown>(run as never, given)
}

/** What view models hold. The bank's marks of its session are left out: any digits can stand in them by chance. */
export const memoryOf = (...names: (keyof Root)[]) =>
  inApp(
    ({ root }, held) =>
      JSON.stringify(
        held.map(name => root[name]),
        (name, value: unknown) => (['context', 'jsessionid', 'mbParam'].includes(name) ? '' : value),
      ),
    names,
  )

/** Waits until the view model is there. */
export async function inViewModel<Name extends keyof Root, Result, Given = undefined>(
  name: Name,
  run: (viewModel: Root[Name], given: Given) => Result,
  given?: Given,
) {
  const viewModel = await page.waitForFunction(
    member => window.App?.root[member as keyof Root],
    name as string,
  )
  return viewModel.evaluate<Awaited<Result>, unknown>(run as never, given)
}

/** The formats are read after the first page, and a customer who types gives it the time. */
export async function untilFormatsAreRead(): Promise<void> {
  const areRead = ({ root, services }: App) =>
    services.FeatureLoader.isLoaded('common') &&
    Boolean(services.PhoneFormatConfigProcessor.findHomeCountry()) &&
    root.parseMoney('100000 INR').rs === '1,00,000'
  await expect.poll(() => inApp(areRead), { message: 'The formats are read' }).toBe(true)
}

/** Raises an event, for the pages to which no control leads. */
export const raise = (event: string) =>
  inApp(({ services }, name) => services.ActionProcessor.setEvent(name), event)

export const sessionKey = () => inApp(({ root }) => root.fields.corvaneUserSessionId!)

/** The bank ends the session. The customer learns of it at the next request, and the app starts anew. */
export async function loseSession(bank: Bank, menuEntry = 'Payees'): Promise<void> {
  const before = await page.evaluateHandle(() => window.App.root.dashboard)
  bank.sessions.end(await sessionKey())
  await chooseInMenu(menuEntry)
  await takeMessage()
  await page.waitForFunction(dashboard => window.App.root.dashboard !== dashboard, before)
  await page.locator('#signIn').waitFor()
}
