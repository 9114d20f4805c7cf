/*
 * Drives the form for referring a friend, on a simulated Android phone, and holds what the form
 * shows against the requests that the simulated bank has on record. Both tests sign in first and
 * reach the form through the menu. The long one follows a single form from empty fields through
 * the phone's contact sheet and the checks on the number to one filed request. The short one looks
 * at a session that runs out while the contact sheet is open.
 */
import { expect, it } from 'vitest'
import { requestsOf } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { page, passTime, pickContact, pressOnSheet, sheet } from './phone'
import {
  chooseInMenu,
  fillIn,
  findRequest,
  messageBox,
  readResult,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

const NAME = "Your friend's name"
const NUMBER = 'Mobile number (10 digits)'
/**
 * Drops all but the digits, so a number that is shown with spaces compares equal to its plain
 * form.
 */
const friend = async () => [await valueOf(NAME), (await valueOf(NUMBER)).replace(/\D/g, '')]

it('shares the app, and has the bank call a friend from the address book, once', async () => {
  const requests = requestsOf(app.customer())
  // The list goes on growing while the bank works, so slicing it from this count leaves just what
  // this test filed.
  const before = requests.length
  await app.signIn('retail', '?phone=android')
  await chooseInMenu('Refer a friend')
  await tap('Share this message')
  expect(await sheet().innerText()).toContain('https://apps.dravelinbank.example/mobile')
  await pressOnSheet('cancel')

  await tapRow('Ask us to call a friend')
  await submit()
  expect(await takeMessage()).toBe('Please fill in the marked fields.')
  await tap('Choose from your contacts')
  await pickContact('Devika Menon')
  await expect.poll(friend).toEqual(['Devika Menon', '9446055120'])
  await tap('Choose from your contacts')
  await pressOnSheet('cancel')
  // A cancelled choice keeps the contact chosen before.
  expect(await friend()).toEqual(['Devika Menon', '9446055120'])
  await tap('Choose from your contacts')
  await pickContact('Malabar Stores')
  await expect.poll(friend).toEqual(['Malabar Stores', '9447330118'])
  expect(await page.locator('.friend').innerText()).toContain('Malabar Stores')
  await tap('Choose from your contacts')
  await pickContact('9745600321')
  // This contact has no name, so the former one must go and not stay beside a foreign number.
  await expect.poll(friend).toEqual(['', '9745600321'])
  await tap('Choose from your contacts')
  await pickContact('Ravi Tailor')
  expect(await takeMessage()).toBe('This contact has no phone number.')
  expect(await friend()).toEqual(['', ''])

  await fillIn({ [NAME]: 'Ravi Tailor', [NUMBER]: '98470' })
  await tap('Choose from your contacts')
  await pressOnSheet('cancel')
  expect(await takeMessage()).toContain('enter its 10 digits')
  // Leaving the sheet doesn't hide the complaint about the short number, which is emptied while
  // the typed name stays.
  expect(await friend()).toEqual(['Ravi Tailor', ''])
  await fillIn({ [NUMBER]: '98470' })
  await submit()
  expect(await takeMessage()).toContain('enter its 10 digits')
  // Ten digits alone don't do: this number begins with 1 and meets another message than the short
  // one.
  await fillIn({ [NUMBER]: '1847012345' })
  await submit()
  expect(await takeMessage()).toContain('check your friend')
  await fillIn({ [NUMBER]: '9847012345' })
  // The bank files the request but its answer is lost. Submitting again must find that same
  // request, which the empty rest of the list proves below.
  app.bank.failNext('ReferFriendService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  const [referral, ...others] = requests.slice(before)
  expect([referral?.description, others]).toEqual(['Call to Ravi Tailor, 9847012345', []])
  expect(await readResult()).toContain(referral!.reference)

  await tap('OK')
  await tapRow('Ask us to call a friend')
  await seesHeading('A friend to call')
  expect(await friend()).toEqual(['', ''])
  await tap('Back')
  await tap('Back')
  await tap('Services')
  await findRequest(referral!.description)
})

it('a contact that is chosen after the time-out brings no second message', async () => {
  await app.signIn('retail', '?phone=android')
  await chooseInMenu('Refer a friend')
  await tapRow('Ask us to call a friend')
  await tap('Choose from your contacts')
  // One hour, in milliseconds, goes by with the sheet still open.
  await passTime(3_600_000)
  await pickContact('Ravi Tailor')
  expect(await takeMessage()).toContain('Session has expired')
  expect(await messageBox().count()).toBe(0)
})
