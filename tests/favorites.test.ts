/*
 * Follows a customer's favourites through adding, removing and opening them, and compares the list
 * on the page after the steps that change it. Two of the bank's answers are spoilt on the way, so
 * the page has to show what the bank has really kept. The second test lets the list arrive late,
 * after favourites have already been added.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { holdReplies, page } from './phone'
import { button, chooseInMenu, main, readList, seesHeading, takeMessage, tap, tapRow } from './words'

const app = useApp()

it('keeps favourites, and leads from one to its feature', async () => {
  await app.signIn()
  await chooseInMenu('Favourites')
  expect(await readList()).toEqual(['Payees', 'Branches and ATMs'])

  await tap('Add a favourite')
  await expect.poll(() => page.locator(':focus').innerText()).toBe('Add a favourite')
  // The bank's answer is lost, so the message can only advise to check. The entry still leaves the
  // choices and turns up in the list, as the bank did add it.
  app.bank.failNext('AddFavoriteService', 'replyLost')
  await tapRow('My details and settings')
  expect(await takeMessage()).toContain('Check whether')
  await main().getByText('My details and settings').waitFor({ state: 'detached' })
  await tap('Back')
  await seesHeading('Favourites')
  expect(await readList()).toEqual(['Payees', 'Branches and ATMs', 'My details and settings'])

  app.bank.failNext('RemoveFavoriteService', 'unknownMembers')
  await tap('Remove from favourites: Branches and ATMs')
  await takeMessage()
  // The bank has not said what it has done: its list tells.
  expect(await readList()).toEqual(['Payees', 'Branches and ATMs', 'My details and settings'])
  await tap('Remove from favourites: Payees')
  expect(await takeMessage()).toBe('“Payees” is no longer among your favourites.')
  await main().getByText('Payees').waitFor({ state: 'detached' })
  await tap('Add a favourite')
  await chooseInMenu('Favourites')
  await seesHeading('Favourites')
  expect(await readList()).toEqual(['Branches and ATMs', 'My details and settings'])
  await tapRow('My details and settings')
  await seesHeading('My details and settings')
})

it('offers no favourite again that was added before the lists had come', async () => {
  await app.signIn('company')
  await chooseInMenu('Favourites')
  await tap('Add a favourite')
  // Both names are added while the bank's list is held. When it comes, the choices must not bring
  // back Mails.
  const release = await holdReplies('FavoriteListService')
  for (const name of ['Cheques', 'Mails']) {
    await tapRow(name)
    await takeMessage()
  }
  release()
  await button('Mails').waitFor({ state: 'detached' })
  await tap('Back')
  expect(await readList()).toEqual(['Cheques', 'Mails'])
})
