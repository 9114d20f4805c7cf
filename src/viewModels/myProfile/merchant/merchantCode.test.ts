/*
 * Follows a merchant's QR code from its text to the record that is sent. Fields are written out as
 * text, `readCode` splits them, and `initQRData` fills the merchant on `root.myProfile` or reports
 * a fault through `showQRError`. Each test gets a new context, because a scan leaves its result
 * there. The amounts that a customer types are checked apart from any scan.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { startedContext } from '@tests/fixtures/context'
import { FILLER } from './record'
import { readCode } from './scannedCode'

/**
 * Tag, length in two digits, value: "00" with "01" becomes "000201". A value must stay below 100
 * characters, or the length takes a third digit.
 */
const field = (tag: string, value: string) => `${tag}${String(value.length).padStart(2, '0')}${value}`
/**
 * Drops the letter before each tag. Without it JavaScript would list whole-number keys such as
 * "52" before "00".
 */
const written = (fields: object) =>
  Object.entries(fields)
    .map(([tag, value]) => field(tag.slice(1), value))
    .join('')

/** All that a merchant's code must have, by tags with a letter before them, which keeps them in order. */
const SHOP = {
  t00: '01',
  t06: '6071940010000318',
  t08: 'KVRN000120711860045901',
  t52: '5261',
  t53: '356',
  t58: 'IN',
  t59: 'Seed "Shop" \\ <b>',
  t60: 'Palakkad',
  t61: '678001',
  t63: 'A1B2',
}
const without = (...tags: (keyof typeof SHOP)[]) =>
  Object.fromEntries(Object.entries(SHOP).filter(([tag]) => !tags.includes(tag as never)))

let root: RootScope
const showError = vi.fn<(message: string) => void>()
// The mock is shared by all tests, so its calls are cleared along with the new context.
beforeEach(async () => {
  root = (await startedContext(['merchantPay'])).root
  root.showQRError = showError.mockReset()
})

function scan(fields: object): boolean {
  const text = written(fields)
  return root.myProfile.initQRData(readCode(text)!, text)
}

// A length that isn't two digits counts as zero, so "01x2" gives an empty TAG01. In "0002010102"
// the last field claims two characters more than there are, and the whole code is refused. The
// same holds inside tag 62: "0104ABC" lacks one character. An empty tag 62 is kept, but has no
// fields of its own.
it.each([
  ['000201', { TAG00: '01' }],
  ['0000', { TAG00: '' }],
  ['00020101x2', { TAG00: '01', TAG01: '' }],
  ['000201000202', { TAG00: '02' }],
  ['62080104AB"\\', { TAG62: '0104AB"\\', fld62dt: [{ TAG6201: 'AB"\\' }] }],
  ['6200', { TAG62: '' }],
  ['0002010102', undefined],
  ['00020101021', undefined],
  ['000201010', undefined],
  ['00', undefined],
  ['', undefined],
  ['6203***', undefined],
  ['62070104ABC', undefined],
])('splits %j into its fields, which must end where it ends', (text, fields) => {
  expect(readCode(text)).toEqual(fields)
})

// The first checks end the reading at once, so a code with nothing but an empty tag 00 gets the
// message on its version alone. Later faults are gathered in the order of `RULES`: without tags
// 08, 52 and 63 the account is named first.
it.each<[fields: object, message: string]>([
  [without('t00'), 'not a valid Bharat QR code'],
  [{ t00: '' }, 'this version'],
  [{ ...SHOP, t00: '02' }, 'this version'],
  [without('t06'), 'Rupay enabled Merchants only'],
  [{ ...without('t06'), t07: '607194' }, 'identifying the Rupay details'],
  [without('t08', 't52', 't63'), 'Merchant Account and Branch'],
  [without('t52'), 'Merchant Category'],
  [without('t53'), 'Currency'],
  [{ ...SHOP, t53: '840', t54: '99.00' }, 'another currency'],
  ...['1e3', '-5', '1,000', '10.999', '₹250'].map((t54): [object, string] => [
    { ...SHOP, t54 },
    'amount in this code',
  ]),
  [without('t58'), 'Country'],
  [without('t59'), 'Merchant Name'],
  [without('t60'), 'City'],
  [without('t61'), 'Postal'],
  [without('t63'), 'mandatory information'],
])('says in one message why %j can’t be paid', (fields, message) => {
  expect(scan(fields)).toBe(false)
  expect(showError.mock.calls).toEqual([[expect.stringContaining(message)]])
})

it('shows the first thing that is wrong with a code, and keeps the last', () => {
  expect(scan(without('t59', 't60'))).toBe(false)
  expect(showError).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('Merchant Name'))
  expect(root.myProfile.msg).toContain('City')
})

it('reads a code with all its data, and then another with nothing left of the first', () => {
  const { myProfile } = root
  // Tag 01 in here is `billNum`, which the customer must fill in, and tag 07 is `tmnlId`, the
  // seventh payment field.
  const data = { t01: '***', t07: 'T02' }
  // Tag 55 is "02", so the fee is taken from tag 56, and the "2" in tag 57 stays unread.
  expect(scan({ ...SHOP, t54: '245.50', t55: '02', t56: '5', t57: '2', t62: written(data) })).toBe(true)
  expect(myProfile.mechantQRCode).toMatchObject({
    initMethod: '11',
    mchntName: SHOP.t59,
    mchntDetails: 'Palakkad, 678001, IN',
    txnAmt: '245.50',
    isAmtEditable: 'N',
    valConvFxdFee: '5',
    valConvPctFee: '',
  })
  expect(myProfile.mechantQRCodeAdtnlData).toMatchObject({ billNum: '', tmnlId: 'T02' })
  expect(myProfile).toMatchObject({ isbillNumPr: 'Y', isbillNumEd: 'Y', istmnlIdPr: 'Y', istmnlIdEd: 'N' })

  // `qrDataSet` changes the record in place, so the state before it is copied for the comparison
  // after the reset.
  const read = structuredClone({ ...myProfile.mechantQRCode })
  myProfile.qrDataSet()
  expect(Object.values(myProfile.mechantQRCode)).not.toContain('')
  // `rsvFld51` is the last of the reserved fields; an amount that is there isn't overwritten.
  expect(myProfile.mechantQRCode).toMatchObject({ rsvFld51: FILLER, valConvPctFee: FILLER, txnAmt: '245.50' })
  expect(myProfile.mechantQRCodeAdtnlData).toMatchObject({ billNum: FILLER, tmnlId: 'T02' })
  myProfile.qrDataReset()
  expect({ ...myProfile.mechantQRCode }).toEqual(read)

  // `SHOP` has no tags 54, 55 and 62, so whatever the first code left in them would show.
  expect(scan(SHOP)).toBe(true)
  expect(myProfile.mechantQRCode).toMatchObject({ txnAmt: '', isAmtEditable: 'Y', tipConvInd: '' })
  expect(myProfile).toMatchObject({ isfld62dtPr: 'N', isbillNumPr: 'N', istmnlIdPr: 'N', isbillNumEd: 'N' })
  expect(myProfile.mechantQRCodeAdtnlData.tmnlId).toBe('')
  myProfile.forget()
  expect(myProfile.mechantQRCode.mchntName).toBe('')
})

it('refuses amounts that can’t be paid, where the customer types them', () => {
  const { myProfile } = root
  const wrong = [
    '0',
    '0.0',
    '0.00',
    '.0',
    '.00',
    '000',
    '1.',
    '.',
    '12345678',
    '12345678.1',
    '1.234',
    '1,000',
    '1.2.3',
  ]
  const right = ['', '1', '.5', '1234567', '1234567.89', '0.01']
  // `validateQRData` answers true for a wrong amount, so each filter keeps the exceptions. ".00"
  // has the right form but no digit above zero, and "12345678" has one digit too many. An empty
  // amount isn't reported.
  expect(wrong.filter(amount => !myProfile.validateQRData(amount))).toEqual([])
  expect(right.filter(amount => myProfile.validateQRData(amount))).toEqual([])
  myProfile.mechantQRCode.isAmtEditable = 'N'
  // An amount fixed by the code isn't checked here, so even "0" passes.
  expect(myProfile.validateQRData('0')).toBe(false)
})
