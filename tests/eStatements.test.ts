/*
 * Asks for the passbook of a period in two ways, as transactions on a page and as monthly PDF
 * files, and opens the PDFs on the phone. The form and its two tabs share one account and period,
 * so much of this checks what is kept and what is forgotten: going back from a result keeps the
 * form, while leaving the page empties it. Replies are lost, held back or edited in between, and
 * what was asked for last has to win.
 */
import { expect, it } from 'vitest'
import { ifTold, useApp } from './app'
import { holdReplies, loseConnection, pressOnSheet, regainConnection, sheet, takePdf } from './phone'
import {
  button,
  chooseTab,
  declineFinger,
  field,
  fillIn,
  readList,
  readPage,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

const HOUSEHOLD = { Account: 'Household - 501004471926', From: '01-01-2025', To: '11-03-2025' }
const FEBRUARY = '501004471926_2025-02.pdf'

async function openForm(): Promise<void> {
  await tap('Passbook')
  await seesHeading('Passbook')
}

it('shows the passbook of a period, and gives it to the customer as a PDF', async () => {
  await app.signIn('retail', '?phone=android')
  await openForm()
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // One day later than the end of the period, which is 11-03-2025.
  await fillIn({ ...HOUSEHOLD, From: '12-03-2025' })
  await submit()
  expect(await takeMessage()).toContain('must not be after')
  // From 10-03-2024 to 11-03-2025 are 366 days, one more than is allowed.
  await fillIn({ From: '10-03-2024' })
  await submit()
  expect(await takeMessage()).toContain('365 days')
  await fillIn({ From: '01-01-2025' })
  await loseConnection()
  await submit()
  await takeMessage()
  await regainConnection()
  // The form is sent again as it stands: a lost connection must not cost the customer what was
  // filled in.
  await submit()
  expect((await readList())[0]).toBe('UPI, Krishna Stores')
  const shown = await readPage()
  // [^] also matches line breaks, so the payment may stand on a later line than the heading. The m
  // flag lets ^ and $ fit that one line.
  expect(shown).toMatch(/^Household - 501004471926$[^]*?INR 1,284.00\s*\(out\)/m)
  expect(shown).toContain(ifTold('Balance INR 48,250.75'))

  await tap('Save as PDF')
  await tapRow('.pdf')
  // The phone can't open the file this time. The row must still be there, and work at the next
  // tap.
  await pressOnSheet('fail')
  expect(await takeMessage()).toContain('could not be opened')
  await tapRow('.pdf')
  const { name, pages } = await takePdf()
  expect(name).toBe('501004471926_2025-01-01_2025-03-11.pdf')
  expect(pages[0]).toContain('Meera Pillai')
  expect(pages[0]).toMatch(/Closing balance.*48,250\.75/)

  await tap('Back')
  expect((await readList())[0]).toBe('UPI, Krishna Stores')
  await tap('Back')
  expect(await field('From').inputValue()).toBe('01-01-2025')

  // The reply now lacks its list altogether, which has to read as a period without transactions
  // and not as an error.
  app.editReplies(([first]) => void delete first?.transactionList)
  await fillIn({ Account: 'Harvest - 501004475538' })
  await submit()
  await sees('No transactions were found')
})

it('lists the files of a period and opens one, also after one that could not be had', async () => {
  await app.signIn('retail', '?phone=ios')
  await declineFinger()
  await openForm()
  await chooseTab('Monthly PDFs')
  await fillIn(HOUSEHOLD)
  await submit()
  expect((await readList())[0]).toBe(FEBRUARY)
  for (const failure of ['replyLost', 'businessError'] as const) {
    app.bank.failNext('StatementFileService', failure)
    await tapRow(FEBRUARY)
    await takeMessage()
    // After either failure the same form can be sent again and lists the files as before.
    await submit()
    expect((await readList())[0]).toBe(FEBRUARY)
  }
  await tapRow(FEBRUARY)
  expect(await takePdf()).toMatchObject({
    name: FEBRUARY,
    pages: [expect.stringContaining('Period 01-02-2025 to 28-02-2025')],
  })

  await fillIn({ Account: 'Harvest - 501004475538' })
  // The files belong to the account that was chosen, so they must go as soon as another one is.
  await button(FEBRUARY).waitFor({ state: 'detached' })
  // The period now runs from 1 to 11 March, and there is no file for it.
  await fillIn({ From: '01-03-2025' })
  await submit()
  await sees('There are no files for this period')
  await chooseTab('Transactions')
  await submit()
  await readList()
  await tap('Back')
  await seesHeading('Passbook')
  // The files found earlier must not come back by way of the other tab.
  expect(await button(FEBRUARY).count()).toBe(0)
  await tap('Back')
  await openForm()
  expect(await field('From').inputValue()).toBe('')
})

it('lists the files of the account that is chosen, while one of another is on its way', async () => {
  // This bank tells the accounts again with each list, and writes an empty one beside them.
  let accounts: unknown
  // The accounts of the first reply are remembered and added to each later list of files. A reply
  // with accounts but no files gets an empty list. The app therefore can't tell the two kinds
  // apart by which key is there.
  app.editReplies(([first]) => {
    accounts ??= first?.accountDetailsJson
    if (first?.estatementsList) first.accountDetailsJson = accounts
    else if (first?.accountDetailsJson) first.estatementsList = []
  })
  await app.signIn('retail', '?phone=android')
  await openForm()
  await chooseTab('Monthly PDFs')
  await fillIn(HOUSEHOLD)
  await submit()
  // The February file stays on its way until release is called. By then the other account's list
  // is on the page.
  const release = await holdReplies('StatementFileService')
  await tapRow(FEBRUARY)
  await fillIn({ Account: 'Harvest - 501004475538' })
  await submit()
  const files = await readList()
  expect(files[0]).toBe('501004475538_2025-02.pdf')
  release()
  await tapRow(files[0]!)
  expect(await takePdf()).toMatchObject({ name: files[0], pages: [expect.stringContaining('501004475538')] })
  // The late reply has neither changed the list nor opened a sheet of its own. The PDF taken is
  // that of the row tapped last.
  expect(await readList()).toEqual(files)
  expect(await sheet().count()).toBe(0)
  await tap('Back')
  await openForm()
  expect(await field('Account').inputValue()).toBe('')
})
