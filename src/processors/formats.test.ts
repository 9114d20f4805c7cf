import { describe, expect, it, vi } from 'vitest'
import { readDocuments, startedContext } from '@tests/fixtures/context'
import { Logger } from '@/utils/logging/Logger'
import { BackgroundDocument } from './BackgroundDocument'
import { QRCodeModelConfigProcessor } from './QRCodeModelConfigProcessor'

const A = { DECIMAL_SEP: '.', GROUP_SEP: ',', lgSize: 3, gSize: 2, decimalPlaces: 2 }
const B = { ...A, gSize: '3' }
const C = { ...B, DECIMAL_SEP: ',', GROUP_SEP: '.' }
const WHOLE = { ...B, decimalPlaces: 0 }

describe('amounts', async () => {
  const currencies = (await startedContext()).services.CurrencyConfigProcessor
  await readDocuments([currencies], { A, B, C, WHOLE })
  const inEach = (operation: (code: string) => unknown) => ['A', 'B', 'C'].map(operation)

  it.each([
    [1234567.5, '12,34,567.50', '1,234,567.50', '1.234.567,50'],
    [12345678.9, '1,23,45,678.90', '12,345,678.90', '12.345.678,90'],
    [123456, '1,23,456.00', '123,456.00', '123.456,00'],
    [999, '999.00', '999.00', '999,00'],
    [1234.567, '1,234.56', '1,234.57', '1.234,57'],
    [999.999, '999.99', '1,000.00', '1.000,00'],
    [0.5, '0.50', '0.50', '0,50'],
    [0, '0.00', '0.00', '0,00'],
    [1e-7, '0.00', '0.00', '0,00'],
    [-1234.5, '1,234.50', '1,234.50', '1.234,50'],
    ['1234.5', '1,234.50', '1,234.50', '1.234,50'],
    ['007.', '7.00', '7.00', '7,00'],
    ['12,34,567.50', '12,34,567.50', '1,234,567.50', '0,00'],
    ['abc', '0.00', '0.00', '0,00'],
    [
      '9007199254740993',
      '9,00,71,99,25,47,40,993.00',
      '9,007,199,254,740,993.00',
      '9.007.199.254.740.993,00',
    ],
  ])('formats %j', (amount, ...expected) => {
    expect(inEach(code => currencies.formatAmount(amount, code))).toEqual(expected)
  })

  it.each([
    ['12,34,567.50', '1234567.50', '1234567.50', ''],
    ['1.234.567,50', '', '', '1234567.50'],
    ['1234.50', '1234.50', '1234.50', '1234.50'],
    ['1.234', '1.234', '1.234', '1234'],
    [1.234, '1.234', '1.234', '1.234'],
    ['1,2,3', '123', '123', ''],
    ['1,2x', '', '', ''],
  ])('reads %j', (amount, ...expected) => {
    expect(inEach(code => currencies.unFormatAmount(amount, code))).toEqual(expected)
  })

  it.each([
    ['5', '0.05', '0.05', '0,05'],
    ['1,234.5', '123.45', '123.45', '123,45'],
    ['100000000', '10,00,000.00', '1,000,000.00', '1.000.000,00'],
    ['0,00', '', '', ''],
    ['x', '0.00', '0.00', '0,00'],
  ])('takes %j for the smallest unit', (typed, ...expected) => {
    expect(inEach(code => currencies.formatAmountNew(typed, code))).toEqual(expected)
  })

  it('knows currencies without a fraction, and reads the bank alike in all', () => {
    expect(currencies.formatAmount(12.5, 'WHOLE')).toBe('13')
    expect(currencies.formatAmountNew('1234', 'WHOLE')).toBe('1,234')
    expect(currencies.formatAmount('1,234.5', 'C', true)).toBe('1.234,50')
  })

  it('formats nothing without an amount and a currency, and leaves unread what it can not try', () => {
    expect(() => currencies.formatAmount('', 'A')).toThrow('Either amount or currency is blank')
    expect(() => currencies.formatAmountNew('1', 'constructor')).toThrow(
      'Format Amount Error:: Currency config',
    )
    expect(() => currencies.getCurrencyConfig(null)).toThrow('Currency is blank')
    expect(() => currencies.getCurrencyConfig('')).toThrow('is not defined')
    expect([null, 'X'].map(code => currencies.unFormatAmount('1,000', code))).toEqual(['1,000', '1,000'])
  })
})

describe('phone formats', () => {
  it('lists the countries by their codes, and knows the current one', async () => {
    const { root, services } = await startedContext()
    const phones = services.PhoneFormatConfigProcessor
    await readDocuments([phones], { 971: { COUNTRY_CODE: 'AE' }, 91: { COUNTRY_CODE: 'IN' } })
    expect(phones.getAllCountriesConfig()).toEqual([
      { label: 'IN(+91)', value: '91' },
      { label: 'AE(+971)', value: '971' },
    ])
    expect([91, '33'].map(code => phones.validateCountry(code))).toEqual([true, false])
    expect(() => phones.getPhoneFormatConfig('')).toThrow('Phone Format is not defined')
    expect([phones.getCurrentCountry(), root.currentCountry]).toEqual(['91', 'IN'])

    root.currentCountry = 'FR'
    expect(() => phones.getCurrentCountry()).toThrow('Cannot assign device country')
    expect(phones.findCurrentCountry()).toBe('91')
  })
})

it('a table is fetched when it is needed, after a connection that was lost at the start', async () => {
  const table = new BackgroundDocument({ Logger: new Logger() }, 'table.json', 'sample')
  const fetch = vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError())
  await expect(table.load()).rejects.toThrow("can't be reached")
  fetch.mockResolvedValueOnce(Response.json({ a: 1 }))
  expect(table.get('a')).toBeUndefined()
  await expect.poll(() => table.get('a')).toBe(1)

  fetch.mockResolvedValueOnce(new Response('', { status: 404 }))
  await expect(table.load()).rejects.toThrow('404')
  expect(table.entries()).toEqual([['a', 1]])
  expect(fetch).toHaveBeenCalledTimes(3)
})

describe("the app's own QR codes", () => {
  it('fill the places that the document names, and no others', async () => {
    const { root, services } = await startedContext()
    const codes = services.QRCodeModelConfigProcessor
    await readDocuments([codes], { bill: { name: 'fields.userName', id: 'fields.custid' } })
    root.fields.custid = 'of an earlier scan'

    codes.QRScannedPopulateModel({ constructor: { name: 'Nobody' } })
    expect(root.fields.userName).toBe('')
    codes.QRScannedPopulateModel({ bill: { name: 'Water board', 'fields.masterUserID': 'x' } })
    expect(root.fields).toMatchObject({ userName: 'Water board', custid: undefined, masterUserID: '' })
    expect(() => codes.QRScannedPopulateModel({})).toThrow()
  })

  it('fill nothing when the document is out of reach', async () => {
    const { root, services } = await startedContext(['common'])
    const codes = new QRCodeModelConfigProcessor(root, services)
    vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError())
    await expect(codes.init()).rejects.toThrow("can't be reached")
    expect(() => codes.QRScannedPopulateModel({ billPayment: {} })).not.toThrow()
  })
})
