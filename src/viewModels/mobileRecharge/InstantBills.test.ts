import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { InstantBiller } from './RechargeForm'

const { mobileRecharge } = (await startedContext(['instantBills'])).root

const biller = (billerId: string, cate: string, asked: number): Partial<InstantBiller> => ({
  billerId,
  cate,
  event: `onclickinstapay${asked}`,
  field1: 'Consumer number',
  field2: 'Section',
  field3: 'Area',
  error1: 'On your bill',
})

function beginForm(): void {
  const instaPay = [biller('A', 'Gas', 1), biller('B', 'Tax', 2), biller('C', 'Gas', 3)]
  mobileRecharge.mobileRechargeInitSuccessResponse([{ fromAccountsList: [], instaPay }])
}

it('asks for what the chosen biller knows its customers by, and for nothing of the last one', () => {
  beginForm()
  const asked = ['C', 'B', 'A', 'nobody'].map(billerId => {
    mobileRecharge.selectedBillerName = billerId
    mobileRecharge.selectedBillVal()
    const { authenticators, authenticator1 } = mobileRecharge
    mobileRecharge.authenticator1 = billerId
    return [authenticators.map(({ label }) => label).join(), authenticator1]
  })
  expect(asked).toEqual([
    ['Consumer number,Section,Area', ''],
    ['Consumer number,Section', ''],
    ['Consumer number', ''],
    ['', ''],
  ])
})

it('lists the billers of a category, and keeps none of another', () => {
  beginForm()
  const ids = (list: InstantBiller[]) => list.map(({ billerId }) => billerId).join()
  const { selectedCateGasVal, selectedCateTaxVal, selectedCateLandlineVal } = mobileRecharge
  expect([selectedCateGasVal, selectedCateTaxVal, selectedCateLandlineVal].map(list => ids(list()))).toEqual([
    'A,C',
    'B',
    '',
  ])
  Object.assign(mobileRecharge, { billerCate: 'Tax', selectedBillerName: 'A' })
  mobileRecharge.selectedBillVal()
  mobileRecharge.chooseCategory()
  expect(ids(mobileRecharge.billersOfCategory)).toBe('B')
  const { selectedBillerName, selectedBillerId, authenticators } = mobileRecharge
  expect([selectedBillerName, selectedBillerId, authenticators]).toEqual(['', [], []])
})

const SHOWN = ['showbillno', 'showbillamt', 'showbilldate', 'showbillduedate', 'showpartialpay'] as const

it.each([
  [
    'a bill that is paid as a whole',
    { resp_bill_num: '77', bill_amount: 'INR|1,250.00', bill_date: '01-03-2025 10:00', is_partial_pay: 'N' },
    ['showbillno', 'showbillamt', 'showbilldate'],
    { amtEntered: '1,250.00', respbilldate: '20250301', respbilldateui: '01-03-2025' },
  ],
  [
    'a bill that may be paid in part',
    { bill_amount: 'INR|640.00', bill_due_date: '21/03/2025', is_partial_pay: 'Y' },
    ['showbillamt', 'showbillduedate', 'showpartialpay'],
    { amtEntered: '50', respbillamt: '640.00', respbillduedate: '20250321' },
  ],
  [
    'a biller who tells nothing',
    { resp_bill_num: '', bill_amount: 'NA', bill_date: 'NANA', bill_due_date: 'NA', is_partial_pay: 'Y' },
    ['showpartialpay'],
    { amtEntered: '50' },
  ],
  ['an error', { errorMessage: 'No bill', bill_amount: 'INR|640.00' }, [], { amtEntered: '50' }],
])('shows what there is of %s', (_what, record, shown, values) => {
  mobileRecharge.amtEntered = '50'
  mobileRecharge.BillPaymentContinueSuccessResponse(record)
  expect(SHOWN.filter(name => mobileRecharge[name])).toEqual(shown)
  expect(mobileRecharge).toMatchObject(values)
})

it('pays what the bill comes to where the bank doesn’t say whether it can be changed', () => {
  mobileRecharge.amtEntered = ''
  mobileRecharge.BillPaymentContinueSuccessResponse({ bill_amount: 'INR|1,250.00' })
  expect([mobileRecharge.showpartialpay, mobileRecharge.amtEntered]).toEqual([false, '1,250.00'])
})
