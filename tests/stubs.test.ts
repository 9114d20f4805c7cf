/*
 * Walks through the app on a Vite development server whose replies come from a table inside the
 * page, then searches the built customers' folders for traces of that table. The walk gathers page
 * errors and unexpected requests in one list and judges them only at the end. The search reads the
 * folders from disk, so both must be built beforehand.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createServer } from 'vite'
import { expect, it, onTestFinished } from 'vitest'
import { useApp } from './app'
import { inApp } from './inside'
import { page, pressEnter } from './phone'
import { authorise, chooseInMenu, enterTransfer, readResult, sees, takeMessage, tap, tapRow } from './words'

const app = useApp()

it('a developer walks through the app on canned replies, with no bank', async () => {
  // Port 0 takes any free port, so the address is known only after listen. Nothing watches the
  // files, so an edit during the run reloads nothing.
  const server = await createServer({
    mode: 'developer',
    logLevel: 'error',
    server: { port: 0, watch: null },
  })
  onTestFinished(() => server.close())
  const url = (await server.listen()).resolvedUrls!.local[0]!

  await app.takePhone()
  const faults: string[] = []
  page.on('pageerror', error => faults.push(error.message))
  page.on('request', request => {
    // Canned replies need no call to a bank, so anything but a GET to this server counts as a
    // fault.
    if (request.method() !== 'GET' || !request.url().startsWith(url)) faults.push(request.url())
  })

  await app.open(url)
  await page.locator('#agree').click()
  await page.locator('#signIn').click()
  await tapRow('Meera Pillai')
  await tapRow('Household')
  await tapRow('UPI, Krishna Stores')
  await sees('Counts from')

  await chooseInMenu('Payees')
  await tapRow('Amma')
  await sees('Kaverin Bank, Thrissur')

  await enterTransfer({
    'Transfer type': 'NEFT',
    From: 'Household - 501004471926',
    To: 'Amma - 30771204558',
    Amount: '500',
  })
  // As after an edit of a script: the form comes back as it was.
  const loaded = page.waitForEvent('load')
  // The wait for the load event starts before this message, or a quick reload could be missed.
  server.ws.send({ type: 'full-reload' })
  await loaded
  await tap('Continue')
  await authorise({ 'Transaction password': 'anything' })
  expect(await readResult()).toContain('The money is sent.')

  await chooseInMenu('Branches and ATMs')
  await sees('Bazaar Road, Palakkad')
  await page.getByRole('textbox').fill('Thrissur')
  await pressEnter()
  await tapRow('Temple Road, Thrissur')
  await sees('@dravelinbank.example')

  // An empty table must give an error that names the service; deleting it brings the canned
  // replies back.
  await inApp(({ root }) => (root.stubdata = []))
  await chooseInMenu('Payees')
  expect(await takeMessage()).toMatch(/stub table.*no reply for GetPayeeListService/)
  await inApp(({ root }) => delete root.stubdata)
  await chooseInMenu('Home')
  await sees('School fees')

  await chooseInMenu('Log out')
  await tap('Yes')
  await page.locator('#agree').waitFor()
  expect(await inApp(({ root }) => root.fields.customerInfo)).toBeNull()
  expect(faults).toEqual([])
})

it.each(['dist', 'dist-mobilefirst'])(
  "the customers' files in %s hold neither the table nor what is for developers",
  folder => {
    const files = (readdirSync(folder, { recursive: true }) as string[]).filter(path =>
      /\.(js|json|html)$/.test(path),
    )
    const ofStubs =
      /Meera Pillai|LOGOUT SUCCESS|messageList|stub table|\bisStubbed\b|beforeReload|Developer Settings|Set Bank Id/
    // Without this an empty folder would pass, as there would be no file to find a trace in.
    expect(files).toContain('mobileAppConfig.json')
    expect(files.filter(path => ofStubs.test(readFileSync(join(folder, path), 'utf8')))).toEqual([])
  },
)
