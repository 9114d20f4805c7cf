import { expect, it } from 'vitest'
import { choiceOf } from '../simulator/bank/channels/channels'
import { useApp } from './app'
import { inApp, inViewModel } from './inside'
import { page, pressBackKey } from './phone'
import {
  authorise,
  chooseInMenu,
  field,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  seesHeading,
  takeMessage,
  tap,
} from './words'

const app = useApp()
let n = 0
const shot = (name: string) =>
  page.screenshot({ path: `/tmp/shots-ch/${String(n++).padStart(2, '0')}-${name}.png` })

const TITLE = 'Ways to bank'
const SMS = { 'SMS password': '2580', 'SMS password again': '2580' }
const PIN = { 'USSD PIN': '1470', 'USSD PIN again': '1470' }

/** What the bank keeps of a customer's choice. */
const kept = (userId?: string) => choiceOf(app.customer(userId))

async function choose(channels: Record<string, boolean>): Promise<void> {
  await seesHeading(TITLE)
  await fillIn(channels)
  await tap('Proceed')
}

async function setPassword(secret: Record<string, string>): Promise<void> {
  await fillIn(secret)
  await tap('Submit')
}

/** By names, whether each is ticked. */
async function readTicks(): Promise<Record<string, boolean>> {
  await seesHeading(TITLE)
  const rows = page.locator('.tick-row')
  return Object.fromEntries(
    await rows.evaluateAll(all =>
      all.map(row => [(row as HTMLElement).innerText, row.querySelector('input')!.checked] as const),
    ),
  )
}

it('changes the ways to bank, with a password for each new one', async () => {
  await app.signIn()
  await chooseInMenu(TITLE)
  await choose({})
  expect(await takeMessage()).toContain('not changed anything')
  await choose({ 'SMS banking': true, 'USSD banking': true, 'Internet banking': false })

  await setPassword({ ...SMS, 'SMS password again': '2581' })
  expect(await takeMessage()).toBe('The two SMS passwords are not the same. Please enter them again.')
  app.bank.failNext('ChannelPasswordService', 'replyLost')
  await setPassword(SMS)
  await takeMessage()
  expect(await field('SMS password').inputValue()).toBe('2580')
  await tap('Submit')
  await setPassword(PIN)

  expect(await readRows()).toEqual({
    'SMS banking': 'Add',
    'USSD banking': 'Add',
    'Internet banking': 'Remove',
  })
  expect(kept()).toEqual({})
  expect(await inViewModel('register', ({ newSMSPwd, newUSSDPwd }) => newSMSPwd + newUSSDPwd)).toBe('')
  app.bank.failNext('ChannelSubmitService', 'replyLost')
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toContain('Removed - Internet banking')
  await shot('result')
  expect(kept()).toEqual({ channels: ['G', 'S', 'U'], smsPassword: '2580', ussdPin: '1470' })

  await tap('OK')
  await chooseInMenu(TITLE)
  expect(await readTicks()).toEqual({
    'This app': true,
    'Internet banking': false,
    'SMS banking': true,
    'USSD banking': true,
  })
})

it('leaves no blank page and no password behind, whatever goes wrong or is given up', async () => {
  await app.signIn('everything')
  await chooseInMenu(TITLE)
  await choose({ 'SMS banking': true })
  await fillIn(SMS)
  await pressBackKey()
  expect(await readTicks()).toMatchObject({ 'SMS banking': true })
  await tap('Proceed')
  expect(await field('SMS password').inputValue()).toBe('')

  app.bank.failNext('ChannelPreviewService', 'httpError')
  await setPassword(SMS)
  await takeMessage()
  expect(await readRows()).toEqual({ 'SMS banking': 'Add' })
  await shot('again')
  await tap('Try again')
  await field('Transaction password').waitFor()
  await tap('Back')
  await fillIn({ 'SMS banking': false, 'USSD banking': true })
  await tap('Proceed')
  await field('USSD PIN').fill('14')
  await chooseInMenu('Home')
  await chooseInMenu(TITLE)
  expect(await readTicks()).toMatchObject({ 'SMS banking': false, 'USSD banking': false })
  expect(kept('everything')).toEqual({})
})

it('leaves the app, which signs the customer out for good', async () => {
  await app.signIn('sparse')
  await chooseInMenu(TITLE)
  await fillIn({ 'Internet banking': false })
  await field('This app').click()
  await shot('leave')
  await tap('No')
  expect(await readTicks()).toMatchObject({ 'This app': true, 'Internet banking': false })
  await tap('Proceed')
  await authorise(PASSWORD)
  await tap('OK')

  await chooseInMenu(TITLE)
  await field('This app').click()
  await tap('Yes')
  await tap('Proceed')
  expect(await takeMessage()).toContain('at least one way')
  await choose({ 'SMS banking': true })
  await setPassword(SMS)
  expect(await readRows()).toEqual({ 'SMS banking': 'Add', 'This app': 'Remove' })
  await authorise(PASSWORD)
  await tap('OK')
  await page.locator('#signIn').waitFor()
  await fillIn({ Password: 'Sparse@123' })
  await shot('signed-out')
  await page.locator('#signIn').click()
  expect(await takeMessage()).toContain('any more')
})

it('takes a password for internet banking where the app has an MPIN', async () => {
  await app.signIn('company')
  await inApp(({ root }) => (root.appVersionDetails.appConfigParams[1].BUILDTYPE = 'MPIN'))
  await chooseInMenu(TITLE)
  await choose({ 'Internet banking': false })
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  await tap('OK')
  await chooseInMenu(TITLE)
  await choose({ 'Internet banking': true })
  await shot('eb')
  await tap('Submit')
  await shot('eb-empty')
  console.log(await takeMessage())
  await setPassword({ 'Login password': 'Company@123', 'Login password again': 'Company@123' })
  expect(await takeMessage()).toContain('last 3')
  await shot('eb-refused')
  expect(await field('Login password').inputValue()).toBe('')
  app.bank.failNext('ChannelPasswordService', 'httpError')
  await setPassword({ 'Login password': 'Monsoon@24', 'Login password again': 'Monsoon@24' })
  await takeMessage()
  expect(await field('Login password').inputValue()).toBe('Monsoon@24')
  await tap('Submit')
  await authorise({ Director: 'anita.rao' }, PASSWORD)
  expect(await readResult()).toContain('Added - Internet banking')
  expect(app.customer('company').password).toBe('Monsoon@24')
})
