/*
 * Checks passbooks, monthly statements and their PDFs by booking entries on an account and asking
 * the adapters as its owner would. Each test that asks starts from signedIn, whose fresh bank
 * keeps bookings out of the other tests and whose usual search is overridden field by field. PDFs
 * are read back into plain text, so the tests compare what a reader would see. The clock stands at
 * 11 March 2026, which makes February the last month that has ended.
 */
import { extractText, getDocumentProxy } from 'unpdf'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { OpenedFile, Passbook, StatementFiles } from '../../../src/viewModels/eStatements'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { book } from '../ledger'
import { paise } from '../money'
import { eStatements } from './feature'
import { text } from './pdf'

// Only Date is replaced. Real timers keep running, so that awaiting the PDF reader can't hang on a
// stopped clock.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 11, 10), toFake: ['Date'] }))
afterEach(() => void vi.useRealTimers())

// What reads the PDF extends it, and Node.js 20 has no name for it.
vi.stubGlobal('Iterator', { prototype: Object.getPrototypeOf(Object.getPrototypeOf([].values())) })

/**
 * Splits D-M-YYYY into the six fields of a search: 1-2-2026 becomes day 1, month 2 and year 2026,
 * all as text.
 */
const period = (from: string, to: string): Fields => {
  const [fromDay, fromMonth, fromYear] = from.split('-')
  const [toDay, toMonth, toYear] = to.split('-')
  return { fromDay, fromMonth, fromYear, toDay, toMonth, toYear }
}

/** The account "Shop" has no entries of its own. */
function signedIn() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  const shop = customer.accounts[2]!
  const usual = { accountId: shop.number, ...period('1-1-2026', '11-3-2026') }
  return { shop, ask: askAs(bank, customer, eStatements.adapters, usual) }
}

/**
 * Runs of white space become one space, so the cells of a table row can be compared as one line of
 * words.
 */
async function readPages([record]: object[]): Promise<{ name: string; pages: string[] }> {
  const { fileName, fileData } = record as OpenedFile
  const pdf = await getDocumentProxy(new Uint8Array(Buffer.from(fileData, 'base64')))
  return { name: fileName, pages: (await extractText(pdf)).text.map(page => page.replace(/\s+/g, ' ')) }
}

it('sums each line and each month from the ledger', async () => {
  const { shop, ask } = signedIn()
  // Takes months from 1, whereas Date counts them from 0.
  const on = (month: number, day: number, hour = 11) => new Date(2026, month - 1, day, hour)
  // The entries lie on both sides of February's edges: the first and last belong to January and
  // March. The first is therefore part of the opening balance of 10,075.20, and the last must not
  // lower February's closing balance although the account's present balance includes it.
  book(shop, paise('1000'), 'Till', on(1, 31, 23))
  book(shop, paise('-250.50'), 'Cheque to (Periyar \\ Sons)', on(2, 1, 0), '104522')
  book(shop, paise('100000'), 'Sale – पम्प', on(2, 28, 23))
  book(shop, paise('-40'), 'Tea', on(3, 1, 0))

  const [{ transactionList }] = ask('PassbookService', period('1-2-2026', '28-2-2026')) as [Passbook]
  expect(transactionList).toEqual([
    {
      date: '28-02-2026 23:00:00',
      amount: '100000.00 INR',
      amountType: 'CR',
      remarks: 'Sale – पम्प',
      runningBalance: 'INR|1,09,824.70',
    },
    {
      date: '01-02-2026 00:00:00',
      amount: '250.50 INR',
      amountType: 'DR',
      remarks: 'Cheque to (Periyar \\ Sons)',
      runningBalance: 'INR|9,824.70',
    },
  ])

  const listed = (fields?: Fields) =>
    (ask('StatementFilesService', fields) as [StatementFiles])[0].estatementsList.map(
      file => file.fileObjectID,
    )
  // March has not ended.
  expect(listed()).toEqual(['502001183340_2026-02', '502001183340_2026-01'])
  // One day is enough to list the whole month it falls in.
  expect(listed(period('31-1-2026', '31-1-2026'))).toEqual(['502001183340_2026-01'])
  expect(listed(period('1-3-2026', '11-3-2026'))).toEqual([])

  const { name, pages } = await readPages(ask('StatementFileService', { fileObjectID: listed()[0] }))
  expect([name, pages.length]).toEqual(['502001183340_2026-02.pdf', 1])
  // The figures follow from each other: 10,075.20 - 250.50 = 9,824.70, and with 100,000.00 more
  // 1,09,824.70. The remarks cover what the fonts lack: the long dash becomes a hyphen, and the
  // four code points of the Hindi word become four question marks. Brackets and the backslash must
  // survive their escaping.
  for (const words of [
    'Meera Pillai',
    'Account 502001183340',
    'Period 01-02-2026 to 28-02-2026',
    '01-02-2026 Opening balance 10,075.20',
    '01-02-2026 Cheque to (Periyar \\ Sons) (104522) 250.50 9,824.70',
    '28-02-2026 Sale - ???? 1,00,000.00 1,09,824.70',
    '28-02-2026 Closing balance 250.50 1,00,000.00 1,09,824.70',
  ])
    expect(pages[0]).toContain(words)
})

it('goes on over as many pages as the passbook needs', async () => {
  const { shop, ask } = signedIn()
  // The words are repeated nought to five times, so rows of different heights meet the ends of the
  // pages.
  for (let at = 1; at <= 90; at++) book(shop, paise('1'), `Entry ${at} ${'of the till '.repeat(at % 6)}`)
  const { name, pages } = await readPages(ask('PassbookFileService'))
  expect(name).toBe('502001183340_2026-01-01_2026-03-11.pdf')
  expect(pages.length).toBeGreaterThan(2)
  // Comparing the whole sequence shows that no entry is lost, doubled or moved where a page ends.
  const entries = pages.join(' ').match(/Entry \d+/g)
  expect(entries).toEqual(Array.from({ length: 90 }, (_, at) => `Entry ${at + 1}`))
  pages.forEach((page, at) => expect(page).toContain(`Page ${at + 1} of ${pages.length}`))
})

it('writes an amount that is too wide for its column in smaller figures', () => {
  // Reads where the text begins from the drawing command. The long amount would be about 90 points
  // wide at size 9, so it shrinks to exactly 50 and begins at 100 - 50. The short one takes about
  // 27.5 and keeps its size.
  const startOf = (amount: string) =>
    Number(/([\d.]+) 0 Td/.exec(text(100, 0, amount, { isAtEnd: true, widest: 50 }))![1])
  expect(startOf('13,82,71,62,89,289.00')).toBe(50)
  expect(startOf('250.50')).toBeGreaterThan(50)
})

// Each case replaces some fields of a valid search. The fourth spans 366 days, one more than
// allowed.
it.each<[Fields, string]>([
  [{ accountId: '502007754001' }, 'one of your accounts'],
  [{ fromDay: '' }, 'both dates'],
  [period('12-3-2026', '11-3-2026'), 'end before it begins'],
  [period('10-3-2025', '11-3-2026'), '365 days'],
  [period('31-2-2026', '11-3-2026'), 'valid date'],
])('refuses %o', (fields, reason) => {
  const { ask } = signedIn()
  // These three share one reading of the search, so each must refuse for the same reason.
  for (const name of ['PassbookService', 'PassbookFileService', 'StatementFilesService'] as const) {
    expect(() => ask(name, fields)).toThrow(reason)
  }
})

it('sends nobody the statement of another customer', () => {
  const { ask } = signedIn()
  expect(() => ask('StatementFileService', { fileObjectID: '502007754001_2026-02' })).toThrow('not found')
})
