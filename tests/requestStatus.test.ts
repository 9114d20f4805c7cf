/*
 * Looks up requests at the simulated bank in three ways: deposits by period, service requests by
 * status, dates or number, and a single request by its number alone. The simulated day is
 * 11-03-2025, and the dates typed here are chosen around it. Searches are made to fail once and
 * are then sent again from the same form, which has to keep its input. The second test also
 * changes two configuration files on their way to the app, so they must be in place before it
 * signs in.
 */
import { expect, it } from 'vitest'
import menu from '../public/navigation/menuUIAccessConfig.json'
import workflow from '../public/navigation/requestStatus/templates/RequestStatusWorkflow.json'
import { fileRequest } from '../simulator/bank/requests/requests'
import { useApp } from './app'
import { page, takePdf } from './phone'
import {
  button,
  chooseInMenu,
  field,
  fillIn,
  main,
  readList,
  readPage,
  readRows,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

it('follows the deposits that were asked for, to their details and the document', async () => {
  await app.signIn('retail', '?phone=android')
  await tap('Services')
  await tapRow('My recurring deposit requests')
  // Nothing can be shown yet, whereas the same form works at the end of this test, once a period
  // was chosen for the fixed deposits.
  expect(await button('Show').isDisabled()).toBe(true)
  await tap('Back')

  await tapRow('My fixed deposit requests')
  await submit()
  // With the dates untouched the list holds three. The period from 01-11-2024 used below leaves
  // DSR240002 out.
  expect(await readList()).toEqual(['DSR240094', 'DSR240001', 'DSR240002'])
  await tap('Back')
  await fillIn({ From: '12-03-2025', To: '11-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  await fillIn({ From: '11-03-2025' })
  await submit()
  await sees('You asked for no deposit in this period')
  await tap('Back')
  await fillIn({ From: '01-11-2024' })
  app.bank.failNext('DepositRequestListService', 'replyLost')
  await submit()
  await takeMessage()
  await submit()
  expect(await readList()).toEqual(['DSR240094', 'DSR240001'])
  await tapRow('DSR240094')
  // This deposit has no account yet, and the row is left out and not shown empty.
  expect(Object.keys(await readRows())).not.toContain('Deposit account')
  await tap('Back')
  await tapRow('DSR240001')
  expect(await readRows()).toMatchObject({
    Status: 'Opened',
    Deposit: 'INR 2,00,000.00',
    Term: '2 years',
    'Deposit account': '601000927715',
  })
  await tap('Save as PDF')
  const { name, pages } = await takePdf()
  expect(name).toBe('FD_11-03-2025.pdf')
  // The pattern also fixes the order in the document: status, request number, account, amount.
  expect(pages[0]).toMatch(/Request Status : SUCCESS.*DSR240001.*601000927715.*INR 2,00,000\.00/)

  await tap('Back')
  await tap('Back')
  await tap('Back')
  await tapRow('My recurring deposit requests')
  // Both kinds of deposit share the chosen period.
  expect(await field('From').inputValue()).toBe('01-11-2024')
  await submit()
  expect(await readList()).toEqual(['DSR240116', 'DSR240071'])
})

it('finds a request by its status, its dates and its number', async () => {
  // At another bank the way back from what was found is a request, and the list stands in the menu itself.
  const inMenu = JSON.stringify(menu, (_, value) =>
    value?.menuId === 'RQNCST' ? { ...value, parentMenuId: 'ROOT' } : value,
  )
  const body = JSON.stringify(workflow, (_, value) =>
    value?.eventName === 'onServicesRequestSearchResultCloseClick'
      ? { ...value, actionType: 'service', action: 'PendingRequestsService' }
      : value,
  )
  await app.takePhone()
  await page.route('**/RequestStatusWorkflow.json', route => route.fulfill({ body }))
  await page.route('**/menuUIAccessConfig.json', route => route.fulfill({ body: inMenu }))
  await app.signIn()
  await chooseInMenu('My requests')
  await sees('DSR240115')
  expect(await readPage()).not.toContain('Completed')

  await tap('Search')
  await seesHeading('Search')
  await fillIn({ 'Reference number': '00A1' })
  await submit()
  expect(await takeMessage()).toContain('not a reference number')
  // The To date is one day after the simulated today and is refused.
  await fillIn({ 'Reference number': '', Status: 'Completed', To: '12-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('or an earlier date')
  await fillIn({ To: '10-03-2025' })
  app.bank.failNext('RequestSearchService', 'replyLost')
  await submit()
  await takeMessage()
  expect(await field('From').inputValue()).toBe('')
  await submit()
  await sees('Completed requests')
  // The empty From was filled for the search: 30 days before 10-03-2025 is 08-02-2025, as February
  // has 28 days.
  expect(await main().locator('p').first().innerText()).toContain('from 08-02-2025 to 10-03-2025')
  expect(await readList()).toEqual(['DSR240109 - Passbook for 501004475538'])

  await tap('Back')
  expect(await field('Status').inputValue()).toBe('C')
  // Small letters find the request too, and the number is searched with the status left at
  // Completed.
  await fillIn({ 'Reference number': 'dsr240058', To: '' })
  await submit()
  expect(await readList()).toEqual(['DSR240058 - Statement by post for 501004471926'])
  await tap('Close')
  await seesHeading('My requests')
  expect(await readPage()).not.toContain('DSR240058')
  await tap('Search')
  await submit()
  await readList()
  // Close asks the bank for the open requests, because of the change made above, and this time
  // that fails.
  app.bank.failNext('PendingRequestsService', 'httpError')
  await tap('Close')
  await takeMessage()
  // Filed behind the app's back, so it shows up only if the menu loads the list anew.
  fileRequest(app.bank, app.customer(), 'Key for a locker', () => {})
  await chooseInMenu('My requests')
  await sees('Key for a locker')

  await tap('Back')
  await tap('Services')
  await tapRow('More services')
  await tapRow('Find a request by its number')
  await submit()
  expect(await takeMessage()).toContain('enter the reference number')
  // Well formed, unlike 00A1 above, so it gets as far as the search and finds nothing.
  await fillIn({ 'Reference number': 'DSR1' })
  await submit()
  expect(await takeMessage()).toContain('no request with this')
  await fillIn({ 'Reference number': 'DSR240096' })
  await submit()
  await sees('Larger locker: Rejected')
  await tap('Done')
  await seesHeading('Services')
})
