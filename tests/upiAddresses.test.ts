/*
 * Manages a customer's own UPI addresses and their UPI payees through the app, and checks both the
 * pages and the bank's record from `upiOf`. Entries are first refused for their form or by the
 * bank, then corrected, confirmed and finally found in the lists. Several tests go back halfway,
 * lose a reply or change the bank's data in between, to see that the form neither loses entries
 * nor keeps stale ones.
 */
import { expect, it } from 'vitest'
import { upiOf } from '../simulator/bank/upi/upi'
import type { ServerReply } from '../src/utils/connection/messages'
import { useApp } from './app'
import { page, pressBackKey } from './phone'
import {
  authorise,
  button,
  CODE,
  field,
  fillIn,
  openInUpi,
  PASSWORD,
  readList,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

it('makes an address for an account, and deletes it again', async () => {
  await app.signIn('everything')
  await openInUpi('My UPI addresses')
  await tap('New UPI address')
  // Two characters are one too few. The next attempt is long enough but taken, and the third is
  // accepted, each time by changing the same form.
  await fillIn({ Account: 'Household - 501005226801', 'UPI address': 'ni' })
  await submit()
  expect(await takeMessage()).toContain('at least 3 characters')
  await fillIn({ 'UPI address': 'nisha' })
  await submit()
  expect(await takeMessage()).toContain('nisha@dravelin already')
  await fillIn({ 'UPI address': 'nisha.workshop' })
  await submit()
  expect(await readRows()).toMatchObject({ Account: 'Household - 501005226801' })
  await pressBackKey()
  expect(await field('UPI address').inputValue()).toBe('nisha.workshop')
  // The account is changed after the first preview. The second preview and the result must name
  // Workshop, or they would be showing what was looked up before.
  await fillIn({ Account: 'Workshop - 502005226802' })
  await submit()
  const rows = { 'UPI address': 'nisha.workshop@dravelin', Account: 'Workshop - 502005226802' }
  // `toEqual` allows no further rows. The result page below has to show the same ones without
  // “Request”.
  expect(await readRows()).toEqual({ Request: 'New UPI address', ...rows })
  await tap('Create address')
  expect(await readResult()).toContain('now one of your UPI addresses')
  expect(await readRows()).toEqual(rows)

  await tap('OK')
  await tapRow('My UPI addresses')
  expect(await readList()).toEqual(['nisha@dravelin', 'nisha.workshop@dravelin'])
  // Both addresses begin with “nisha”, so the search narrows the list before a row is tapped. The
  // bank's record at the end shows that the right one was deleted.
  await fillIn({ Search: 'work' })
  await tapRow('nisha.workshop')
  await tap('Delete address')
  await tap('Delete')
  expect(await readResult()).toContain('is deleted')
  expect(upiOf(app.customer('everything')).addresses).toMatchObject([{ id: 'nisha@dravelin' }])
})

it('adds a payee by address, and deletes the one who was tapped', async () => {
  const upi = upiOf(app.customer('everything'))
  // Maps the bank's list afresh at each call, so it can be used before and after a change.
  const payees = () => upi.payees.map(({ nickName }) => nickName)
  await app.signIn('everything')
  await openInUpi('UPI payees')
  await tap('Add payee')
  await fillIn({ Nickname: 'Lakshmi', 'UPI address': 'lakshmi nair' })
  await submit()
  expect(await takeMessage()).toContain('looks like name@bank')
  await sees('looks like name@bank')
  await fillIn({ 'UPI address': 'nobody@sundel' })
  await submit()
  expect(await takeMessage()).toContain('Nobody can be reached')
  await fillIn({ 'UPI address': 'lakshmi.nair@sundel' })
  await submit()
  expect(await readRows()).toMatchObject({ Name: 'Lakshmi Nair', Nickname: 'Lakshmi' })
  await tap('Add payee')
  await authorise(PASSWORD)
  await seesHeading('Check and confirm')
  // Whoever goes back has lost nothing, and can confirm once more.
  await pressBackKey()
  await tap('Add payee')
  await authorise(PASSWORD)
  await fillIn(CODE)
  // The bank adds the payee but its reply is lost, so the customer confirms a second time. The
  // list further down must hold Lakshmi once.
  app.bank.failNext('UPIPayeeSubmitService', 'replyLost')
  await submit()
  await takeMessage()
  await fillIn(CODE)
  await submit()
  expect(await readResult()).toContain('Lakshmi is now one of your UPI payees')
  expect(await readRows()).toMatchObject({ Name: 'Lakshmi Nair', 'UPI address': 'lakshmi.nair@sundel' })
  expect(payees()).toEqual(['Ravi', 'Lakshmi'])

  await tap('Send money')
  await fillIn({
    'Pay from': 'nisha@dravelin - Household - 501005226801',
    'Who is it?': 'One of my UPI payees',
    'Pay to': 'Lakshmi - lakshmi.nair@sundel',
    Amount: '75',
  })
  // The customer deletes the payee on another phone, and adds them again.
  const lakshmi = upi.payees.pop()!
  await submit()
  expect(await takeMessage()).toContain('not in your list any more')
  upi.payees.push(lakshmi)
  await submit()
  expect(await readRows()).toMatchObject({ Payee: 'Lakshmi Nair', Amount: 'INR 75.00' })

  await openInUpi('UPI payees')
  await fillIn({ Search: 'laks' })
  await tapRow('Lakshmi')
  await page.getByRole('dialog').getByRole('button', { name: 'Delete payee' }).click()
  await sees('lakshmi.nair@sundel')
  await tap('Cancel')
  // Cancelling the question leads back to the payee's dialog and not to the list, so deleting can
  // be started again from there.
  await page.getByRole('dialog', { name: 'Lakshmi' }).waitFor()
  await button('Delete payee').click()
  await tap('Delete')
  await authorise(PASSWORD)
  expect(await readResult()).toContain('no longer one of your UPI payees')
  expect(payees()).toEqual(['Ravi'])
})

it('adds the address that was typed, not the one looked at before, when its check names none', async () => {
  await app.signIn('everything')
  await openInUpi('UPI payees')
  await tap('Add payee')
  await fillIn({ Nickname: 'Krishna', 'UPI address': 'lakshmi.nair@sundel' })
  await submit()
  expect(await readRows()).toMatchObject({ Name: 'Lakshmi Nair' })
  await tap('Back')
  // Set only after the first lookup, which still found a name. From here on, the real reply is
  // fetched and passed on without the payee's address and name in its first record.
  await page.route(/middleware/, async route => {
    const json = (await (await route.fetch()).json()) as Required<ServerReply>
    for (const member of ['payeeVPA', 'payeeName']) delete json.responsesList[0]![member]
    await route.fulfill({ json })
  })
  await fillIn({ 'UPI address': 'krishna.stores@malvera' })
  await submit()
  // An exact comparison, since what matters is the missing row: a “Name” left over from Lakshmi
  // Nair would make it fail. The address can only come from what was typed.
  expect(await readRows()).toEqual({
    Request: 'New UPI payee',
    Nickname: 'Krishna',
    'UPI address': 'krishna.stores@malvera',
  })
  await tap('Add payee')
  await authorise(PASSWORD)
  await authorise(CODE)
  await readResult()
  // The page alone wouldn't prove which address was sent, so the bank's last payee is checked too.
  expect(upiOf(app.customer('everything')).payees.at(-1)).toMatchObject({
    nickName: 'Krishna',
    address: 'krishna.stores@malvera',
  })
})
