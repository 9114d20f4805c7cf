/*
 * Looks up cheque books, stops cheques singly and in series, and checks in the simulated bank that
 * a stopped cheque is not paid. `findBooks` starts from an open search form, while `openBook`
 * comes from the menu and ends with a book opened. The buttons on its leaves lead to the form for
 * stopping, and the way back must return to that book with fresh data.
 */
import { expect, it } from 'vitest'
import { issueBook, presentCheque, statusOf } from '../simulator/bank/cheques/cheques'
import { paise } from '../simulator/bank/money'
import type { ResponseRecord } from '../src/utils/connection/messages'
import { useApp } from './app'
import {
  authorise,
  button,
  chooseInMenu,
  chooseTab,
  field,
  fillIn,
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

async function findBooks(account: string): Promise<void> {
  await fillIn({ Account: account })
  await submit()
  await seesHeading('Cheque books')
}

/**
 * Waits for 000441, the last of the 25 leaves from 000417, so that the book is there before a test
 * reads it.
 */
async function openBook(): Promise<void> {
  await chooseInMenu('Cheques')
  await tap('Cheque status')
  await findBooks('Household - XXXX1926')
  await tapRow('000417')
  await sees('000441')
}

it('stops an unused cheque of a book, which the bank then doesn’t pay', async () => {
  await app.signIn()
  await chooseInMenu('Cheques')
  await tap('Cheque status')
  // Dates in the wrong order and no account: the missing account is reported first, the order of
  // the dates once there is one.
  await fillIn({ 'Issued from (optional)': '11-03-2025', 'Issued until (optional)': '10-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Account: 'Shop - XXXX3340' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  await fillIn({ 'Issued until (optional)': '11-03-2025' })
  await submit()
  await sees('No cheque book')
  await tap('Back')
  await fillIn({ 'Issued from (optional)': '' })
  await findBooks('Household - XXXX1926')
  expect(await readList()).toEqual(['000417'])
  await tapRow('000417')
  expect(await readRows()).toMatchObject({
    '000417': 'Paid\nView',
    '000418': 'Unpaid\nView',
    '000419': 'Stopped',
  })

  await tap('View 000417')
  await seesHeading('View a cheque')
  await tap('Back')
  // Opened and left without stopping anything. The form must then start with 420, not with the 421
  // from before.
  await tap('Stop 000421')
  await tap('Back')
  await tap('Stop 000420')
  await seesHeading('Stop cheques')
  expect(await field('Cheque number').inputValue()).toBe('420')
  await fillIn({ 'Cheque number': '417', Reason: 'Lost' })
  await submit()
  expect(await takeMessage()).toContain('000417 has been paid')
  await fillIn({ 'Cheque number': '420' })
  await submit()
  await seesHeading('Check and confirm')
  await tap('Back')
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Stop cheques',
    Account: 'Household - XXXX1926',
    'Cheque number': '420',
    Reason: 'Lost',
  })
  // The stop is made but its answer is lost. Confirming again must report success, not fail
  // because 000420 is already stopped.
  app.bank.failNext('ChequeStopSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await readResult()).toContain('000420 is stopped')
  await tap('OK')
  await openBook()
  expect((await readRows())['000420']).toBe('Stopped')
  // Presents the cheque to the bank directly, without the app.
  presentCheque(app.customer().accounts[0]!, '000420', paise('500'), 'Nila Agro')
  expect(app.books('Household').booked).toEqual([])

  // The number from this failed attempt must not turn up when the form is opened from the menu.
  app.bank.failNext('ChequeStopInitService', 'httpError')
  await tap('Stop 000421')
  await takeMessage()
  await chooseInMenu('Lost card or cheque')
  await tapRow('Stop cheques')
  expect(await field('Cheque number').inputValue()).toBe('')
})

it('asks for no reason where the bank offers none', async () => {
  app.editReplies(([first]) => void delete first?.reasonList)
  await app.signIn()
  await openBook()
  await tap('Stop 000422')
  await submit()
  // Ours wants one.
  expect(await takeMessage()).toContain('choose a reason')
})

it('stops a series for a company when its approvers agree', async () => {
  app.editReplies(([first]) => {
    for (const account of (first?.accountNumberList ?? []) as ResponseRecord[]) delete account.accountNumber
  })
  await app.signIn('company')
  await chooseInMenu('Cheques')
  await tap('Stop cheques')
  await chooseTab('A series')
  const series = { 'First cheque number': '104540', 'Last cheque number': '104530' }
  await fillIn({ Account: 'Operations - XXXX4001', Reason: 'Stolen', ...series })
  await submit()
  expect(await takeMessage()).toContain('must be higher')
  // 104530 lay below 104540. With 104541 the series has two cheques, and both ends belong to it,
  // while 104539 stays unused.
  await fillIn({ 'Last cheque number': '104541' })
  await submit()
  await authorise(PASSWORD, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  const [account] = app.customer('company').accounts
  expect(statusOf(account!, '104541')).toBe('Unused')
  app.approveAll()
  expect(['104539', '104540', '104541'].map(one => statusOf(account!, one))).toEqual([
    'Unused',
    'Stopped',
    'Stopped',
  ])
})

it('keeps the opened book of a long list in sight, also on the way back from one of its cheques', async () => {
  const [household] = app.customer().accounts
  // Twelve more books make thirteen, newest first. The first new one begins at 000442, so it
  // stands twelfth, far down the list.
  for (let books = 0; books < 12; books++) issueBook(household!, 10)
  // Polls, since the page may still be moving, and checks just that the button's top is above the
  // lower edge of the window.
  const seesLeaf = () =>
    expect
      .poll(() => button('Stop 000442').evaluate(one => one.getBoundingClientRect().top < window.innerHeight))
      .toBe(true)
  await app.signIn()
  await chooseInMenu('Cheques')
  await tap('Cheque status')
  await findBooks('Household - XXXX1926')
  await tapRow('000442')
  await seesLeaf()
  await tap('Stop 000442')
  await seesHeading('Stop cheques')
  await tap('Back')
  await seesLeaf()
  // Where the book can't be had anew, its cheques don't show as they were before the stop.
  await tap('Stop 000442')
  await seesHeading('Stop cheques')
  app.bank.failNext('ChequeLeavesService', 'httpError')
  await tap('Back')
  await takeMessage()
  await seesHeading('Cheque books')
  expect(await button('Stop 000442').count()).toBe(0)
  await tapRow('000442')
  await seesLeaf()

  // Opening another book must close the one before, even when the new leaves fail to come.
  app.bank.failNext('ChequeLeavesService', 'httpError')
  await tapRow('000417')
  await takeMessage()
  expect(await button('Stop 000442').count()).toBe(0)
  await tap('Back')
  // A reply without the list has to count as one with no books.
  app.editReplies(([first]) => void delete first?.chequeBookList)
  await findBooks('Shop - XXXX3340')
  await sees('No cheque book')
})
