/*
 * Runs the money, date and option helpers against a started context, so that amounts and dates
 * pass through the services behind the root scope. The balance cases check how one text or number
 * splits into currency, whole part, separator and fraction. The model cases work by path: a helper
 * evaluates the path, rewrites the amount and assigns it back, so they compare the model and not a
 * return value. The date cases depend on a fixed clock, because an unusable pattern yields the
 * present moment.
 */
import { afterEach, describe, expect, it, vi } from 'vitest'
import { readDocuments, startedContext } from '@tests/fixtures/context'

// The date cases set the system time. Without this reset, later tests would run on that frozen
// date.
afterEach(() => vi.useRealTimers())

/**
 * Paths such as "model.euros" are evaluated from the root, so the model has to hang on the root
 * itself.
 */
async function withModel<Model extends object>(model: Model) {
  const { root } = await startedContext()
  return Object.assign(root, { model })
}

describe('a balance', () => {
  // Each row holds the money, the currency passed along and the four parts joined by slashes; an
  // empty separator shows as two slashes in a row. Money that can't be read, such as "INR 12 CR",
  // comes back whole and without a currency.
  it.each<[string | number | null | undefined, string | undefined, string]>([
    ['1234.50 INR', undefined, 'INR/1,234/./50'],
    ['INR 1234.50', undefined, 'INR/1,234/./50'],
    ['INR|10,00,000.00', undefined, 'INR/10,00,000/./00'],
    [' 1234.50  INR ', undefined, 'INR/1,234/./50'],
    ['INR | 1,234.50', undefined, 'INR/1,234/./50'],
    ['100.00 USD', 'INR', 'USD/100/./00'],
    ['1,234.5', 'EUR', 'EUR/1.234/,/50'],
    [-1234.5, undefined, 'INR/-1,234/./50'],
    ['1500 JPY', undefined, 'JPY/1,500//'],
    [undefined, 'INR', ' /0/./00'],
    ['₹250', 'INR', '/₹250//'],
    ['250/- INR', undefined, '/250/- INR//'],
    ['N/A', 'INR', '/N/A//'],
    ['1 234', 'INR', '/1 234//'],
    ['INR 12 CR', 'INR', '/INR 12 CR//'],
    [' ', 'INR', '/-//'],
    ['-12,000.125 XXX', undefined, 'XXX/-12,000/./125'],
    ['12 XXX', undefined, 'XXX/12//'],
    ['1.5 BHD', undefined, 'BHD/1/./500'],
    [null, 'INR', '/-//'],
  ])('%j in %s is %s', async (money, currency, expected) => {
    const { root } = await startedContext()
    // Needed by the row with the bare number -1234.5, which brings no currency of its own and is
    // given none.
    root.homeCurrencyCode = 'INR'
    const { curr, rs, seperator, ps } = root.parseMoney(money, currency)
    expect([curr, rs, seperator, ps].join('/')).toBe(expected)
  })

  it('is negative in the manner of its currency', async () => {
    const { root, services } = await startedContext()
    const brackets = { negPre: '(', negSuf: ')' }
    await readDocuments([services.CurrencyConfigProcessor], {
      A: brackets,
      B: { ...brackets, decimalPlaces: 0 },
    })
    expect(root.parseMoney('-5 A')).toMatchObject({ rs: '(5', seperator: '.', ps: '00)' })
    expect(root.parseMoney('-5 B')).toMatchObject({ rs: '(5', seperator: '', ps: ')' })
    // No currency record is consulted here, so the sign stays a plain minus.
    expect(root.showCurrencyFormat('-1234567.5 INR')).toBe('-1,234,567.50')
  })
})

describe('amounts in models', () => {
  it('are read in the currency in which each was written', async () => {
    const root = await withModel({ euros: 1234.5, code: 'EUR', rupees: '1.234' })
    root.formatAmountCrn('model.euros', 'model.code')
    root.formatAmountCrn('model.rupees', "'INR'")
    expect(root.model).toMatchObject({ euros: '1.234,50', rupees: '1.23' })

    // The text is now "1.234,50", written for EUR. It must still be read as euros although the
    // code has changed, which gives "1,234.50".
    root.model.code = 'INR'
    root.formatAmountCrn('model.euros', 'model.code')
    expect(root.model.euros).toBe('1,234.50')
    root.unFormatAmount('model.euros', 'model.code')
    expect(root.model.euros).toBe('1234.50')
  })

  it('are found in rows and lists', async () => {
    const root = await withModel({ amounts: ['1000', '', '2000'], codes: ['INR', 'INR', 'EUR'] })
    root.formatAmountCrn('model.amounts[$index]', 'model.codes[$index]', 0)
    expect(root.model.amounts).toEqual(['1,000.00', '', '2000'])
    // The blank second amount fails inside its own rewrite, so the loop still reaches the third.
    root.formatAmountCrn('model.amounts', 'model.codes', 'ALL')
    expect(root.model.amounts).toEqual(['1,000.00', '', '2.000,00'])
  })

  it.each([
    ['abc', 'INR'],
    ['', 'INR'],
    ['1,000', undefined],
    ['1,000', 'XXX'],
  ])('stay as they are: %j in %s', async (amount, code) => {
    const root = await withModel({ amount, code })
    root.formatAmountCrn('model.amount', 'model.code')
    root.unFormatAmount('model.amount', 'model.code')
    expect(root.model.amount).toBe(amount)
  })
})

const NOW = new Date(2025, 4, 6, 7, 8)

// A date that the calendar lacks rolls over: 31 February 2019 becomes 3 March. Text that has the
// pattern's separator but unreadable parts gives the string "Invalid Date", while a missing
// separator or unusable pattern gives the current time.
it.each([
  ['15-08-19', 'dd-MM-yy', new Date(2019, 7, 15)],
  ['15-08-35', 'dd-MM-yy', new Date(2035, 7, 15)],
  ['15-08-36', 'dd-MM-yy', new Date(1936, 7, 15)],
  ['15-aug-2019', 'dd-MMM-yyyy', new Date(2019, 7, 15)],
  ['2019-08-15 10:20:30', 'yyyy-MM-dd', new Date(2019, 7, 15)],
  ['31-02-2019', 'dd-MM-yyyy', new Date(2019, 2, 3)],
  ['03/04/2026', 'dd/MM/yyyy', new Date(2026, 3, 3)],
  ['17,08,2016 10:10:40 AM', 'dd,MM,yyyy', new Date(2016, 7, 17)],
  ['15-XYZ-2019', 'dd-MMM-yyyy', 'Invalid Date'],
  ['15-08', 'dd-MM-yyyy', 'Invalid Date'],
  ['15/08/2019', 'dd-MM-yyyy', NOW],
  ['15-08-2019', '', NOW],
  ['15-08-2019', 'no-pattern', NOW],
])("reads the bank's date %s as %j", async (text, pattern, expected) => {
  const { root } = await startedContext()
  vi.setSystemTime(NOW)
  root.userDateFormat = pattern
  expect(root.formatServerDate(text)).toEqual(expected)
})

it('makes options of records and names', async () => {
  const { root } = await startedContext()
  const accounts = [
    { nick: 'Farm', number: '5521', index: 0 },
    { nick: null, number: '7730', index: 1 },
  ]
  // A null nick leaves its place empty, but the separators around it stay.
  expect(
    root.createDropDownOptionArray(accounts, ['nick', '', '- ', 'number'], 'index', ['('], [')']),
  ).toEqual([
    { label: '(Farm - 5521)', value: 0 },
    { label: '( - 7730)', value: 1 },
  ])
  expect(root.createDropDownOptionAccountArray(accounts, ['nick', ' - ', 'number'], 'index')[0]).toEqual({
    label: '5521',
    value: 0,
  })
  expect(root.createDropDownOptionArray(null as typeof accounts | null, ['nick'], 'index')).toEqual([])
  expect(root.dynamicDayList('day', 'value', false, ['Sun'])).toEqual([{ day: 'Sun', value: '1' }])
})
