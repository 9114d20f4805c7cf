/*
 * Checks the page for quiet hours against the record that the simulated bank keeps. `quietHoursOf`
 * hands out the record itself, so a test can prepare it before signing in and later see in it what
 * was stored. The page is compared through `chosen`, the bank through `hours`, and the two may
 * differ until a change is accepted.
 */
import { expect, it } from 'vitest'
import { quietHoursOf } from '../simulator/bank/quietHours/quietHours'
import { useApp } from './app'
import {
  chooseInMenu,
  field,
  fillIn,
  openInProfile,
  readResult,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

const ON = 'Do not disturb'
/**
 * A disabled placeholder doesn't match `:enabled`, so a time that was not chosen yet reads as an
 * empty string instead of failing.
 */
const timeIn = async (name: string) =>
  (await field(name).locator('option:enabled:checked').allInnerTexts()).join()
const chosen = async () => [await field(ON).isChecked(), await timeIn('From'), await timeIn('To')]

it('keeps alerts away at night, once both ends are right, and until it is turned off', async () => {
  const hours = quietHoursOf(app.customer())
  // The bank knows no end yet.
  hours.to = ''
  await app.signIn()
  await openInProfile('Quiet hours')
  expect([await field('From').isDisabled(), await field('To').isDisabled()]).toEqual([true, true])
  // Turned on and off again, the form is as it was opened, and nothing may be sent.
  await fillIn({ [ON]: true })
  await fillIn({ [ON]: false })
  await submit()
  expect(await takeMessage()).toBe('You have not changed anything yet.')
  await fillIn({ [ON]: true })
  await submit()
  expect(await takeMessage()).toBe('Please fill in the marked fields.')
  // The page proposes 22:00 as the start but leaves the end open, and the bank still has quiet
  // hours off.
  expect([await chosen(), hours.isOn]).toEqual([[true, '22:00', ''], false])

  await fillIn({ From: '21:00', To: '21:00' })
  await submit()
  expect(await takeMessage()).toContain('not the same as the start')
  // Whether the bank refuses or the request gets lost, the entries stay on the page and the record
  // stays off. Each failure is used up by one request, so the submit after the loop goes through.
  for (const failure of ['businessError', 'dropped'] as const) {
    app.bank.failNext('QuietHoursUpdateService', failure)
    await fillIn({ To: '05:00' })
    await submit()
    await takeMessage()
    expect([await chosen(), hours.isOn]).toEqual([[true, '21:00', '05:00'], false])
  }
  await submit()
  expect(await readResult()).toContain('no alerts from 21:00 to 05:00')
  expect(hours).toEqual({ isOn: true, from: '21:00', to: '05:00' })

  await tap('OK')
  await tapRow('Quiet hours')
  expect(await chosen()).toEqual([true, '21:00', '05:00'])
  // Left without submitting, so the page must show the stored hours when it opens again.
  await fillIn({ [ON]: false })
  await tap('Back')
  await tapRow('Quiet hours')
  expect(await chosen()).toEqual([true, '21:00', '05:00'])
  // Who takes back a change whose reply was lost changes something, although the page had that when it opened.
  app.bank.failNext('QuietHoursUpdateService', 'replyLost')
  await fillIn({ [ON]: false })
  await submit()
  await takeMessage()
  await fillIn({ [ON]: true })
  await submit()
  await readResult()
  // The bank had turned them off when its reply was lost, so this proves that the second change
  // was really sent.
  expect(hours.isOn).toBe(true)
  await tap('OK')
  await tapRow('Quiet hours')
  await fillIn({ [ON]: false })
  await submit()
  expect(await readResult()).toContain('are off')
  expect(hours.isOn).toBe(false)
})

it('asks for an alert first where there is none', async () => {
  await app.signIn('everything')
  await chooseInMenu('My details and settings')
  await tapRow('Quiet hours')
  expect(await takeMessage()).toContain('You have no alerts yet')
  await seesHeading('Alerts')
})
