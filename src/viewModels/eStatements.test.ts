/*
 * Checks how the statement form judges a period, marks missing fields, reads passbook lines, and
 * fetches or opens files. Each test builds its own context, where the page's setEvent is a mock,
 * so a request shows only as a recorded call and the tests hand the replies to the view model
 * themselves. The last test is one sequence: its later steps need the list and the download flag
 * that earlier ones left.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

// The plugin bridge is a global of the window and would otherwise outlast the test that sets it.
afterEach(() => delete window.cordova)

async function started() {
  const { root, services, page } = await startedContext()
  root.MBLocale = 'es'
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  page.setEvent = vi.fn<typeof page.setEvent>()
  return {
    root,
    eStatements: root.eStatements,
    raised: page.setEvent,
    messages: () => message.mock.calls.map(([, text]) => text),
  }
}

// 2024 is a leap year, so 1 January to 31 December is 365 days apart, the longest period taken,
// and 1 January 2025 is 366.
it.each([
  ['one day', '2024-01-01', '2024-01-01', undefined],
  ['365 days', '2024-01-01', '2024-12-31', undefined],
  ['366 days', '2024-01-01', '2025-01-01', 'Please choose a period of 365 days or less.'],
  ['an end before the start', '2024-01-02', '2024-01-01', 'The first day must not be after the last one.'],
])('takes a period of up to 365 days: %s', async (_, from, to, refusal) => {
  const { eStatements, messages } = await started()
  // With a time and no zone the text is read as local time, as the day comparison needs; a bare
  // date would be read as UTC.
  const [first, last] = [from, to].map(day => new Date(`${day}T00:00`))
  expect(eStatements.validateMPassbookDate(first, last)).toBe(!refusal)
  expect(messages()).toEqual([refusal].filter(Boolean))
})

// The text "null" counts as missing, just as an empty value does. The account is marked only along
// with a missing date, so the third case passes without one.
it.each([
  [false, {}, ['selectedAccount', 'selectedFromDate', 'selectedToDate']],
  [false, { selectedAccount: '1', selectedFromDate: new Date(), selectedToDate: 'null' }, ['selectedToDate']],
  [false, { selectedFromDate: new Date(), selectedToDate: new Date() }, []],
  [true, {}, []],
])('marks a missing date and account, unless for files (%s): %j', async (files, entered, marked) => {
  const { eStatements, root } = await started()
  Object.assign(eStatements, entered)
  expect(eStatements.beginSearch(files)).toBe(!marked.length)
  expect(Object.keys(root.pageErrorArr)).toEqual(marked.map(name => `eStatements.${name}`))
})

it('reads each part of a line by itself, in the currency of the account', async () => {
  const { eStatements, root } = await started()
  const read = (line: object) => {
    eStatements.parseResponse({ transactionList: [line] })
    return eStatements.transSearchList[0]
  }
  expect(
    read({ date: '2020-05-01 00:00:00', amount: '1500.00 INR', runningBalance: 'INR|9,500.00' }),
  ).toEqual({
    date: '2020-05-01',
    amount: '1500.00 INR',
    runningBalance: '9,500.00',
    remarks: '',
    amountType: '',
    currency: 'INR',
  })
  // Without a bar the whole text is the balance.
  expect(read({ date: '', runningBalance: '9500.00 INR' })).toMatchObject({ runningBalance: '9500.00 INR' })
  for (const line of [
    { amount: '15.00 USD', runningBalance: '95.00' },
    { amount: '15.00', runningBalance: 'USD|95.00' },
  ])
    expect(read(line)).toMatchObject({ runningBalance: '95.00', currency: 'USD' })
  root.fields.customerInfo = {
    operativeAccountsList: [{ accountId: 'XXXX5011 Farm', currency: 'USD' }],
  } as never
  // Neither part names a currency now, so the name of the chosen account has to lead to the
  // customer's own account, which is in USD.
  Object.assign(eStatements, {
    accountList: [{ accountIdValue: '9935011', accountNameValue: 'Farm - 9935011' }],
    selectedAccount: '9935011',
  })
  expect(read({ amount: '15.00' })).toMatchObject({ currency: 'USD' })
  expect(read({ date: '2020-05-01', runningBalance: null })).toMatchObject({
    date: '2020-05-01',
    runningBalance: '',
  })
})

it('fetches only files that it can open, and opens one reply for each', async () => {
  const { eStatements, raised, messages } = await started()
  const exec = vi.fn()
  window.cordova = { exec }
  // The text after the last dot must equal "pdf" exactly. Without a dot the whole name counts as
  // the extension, so "stmt" and "" are refused too.
  for (const fileName of ['stmt.PDF', 'stmt', ''])
    eStatements.chooseFile({ fileName, fileObjectID: '7', File_Name: '' })
  expect(messages()).toEqual(Array(3).fill("The app can't open files of this kind."))
  expect(raised).not.toHaveBeenCalled()

  const list = [{ estatementsList: [{ fileName: 'a.pdf', fileObjectID: 7, File_Name: 'A7' }] }]
  eStatements.getEStatementsGoResponse(list)
  expect(eStatements).toMatchObject({ objectId: '7', actualFileName: 'a.pdf', fileName: 'A7' })
  eStatements.chooseFile(eStatements.estatementsList[0]!)
  expect(raised).toHaveBeenCalledOnce()
  // The refusal uses up the download flag without opening anything. The file that follows is
  // therefore taken as a reply for the list, which ignores it because it has fileData.
  eStatements.getEStatementsGoResponse([{ errorMessage: 'It is gone.' }])
  // The workflow may lead back to the list with the file.
  eStatements.takeFileList([{ fileName: 'a.pdf', fileData: 'JVBERi0=' }])
  expect(eStatements.estatementsList).toHaveLength(1)
  // With the flag down, an empty record counts as a list without files and clears the first file's
  // names and id.
  eStatements.getEStatementsGoResponse([{}])
  expect(exec).not.toHaveBeenCalled()
  expect(eStatements).toMatchObject({ estatementsList: [], objectId: '', actualFileName: '', fileName: '' })

  eStatements.isDownloadRequest = true
  eStatements.getEStatementsGoResponse([{ fileData: 'JVBERi0=' }])
  // The first two arguments are the callbacks. No file is chosen any more, hence the name
  // "test.pdf".
  expect(exec.mock.calls[0]!.slice(2)).toEqual([
    'CorvaneOpenPDF',
    'openFile',
    ['JVBERi0=', 'test.pdf', 'es', undefined],
  ])
})
