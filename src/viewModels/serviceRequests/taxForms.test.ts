/*
 * Checks the tax form part of the services, and at the end the page that shows the result of a
 * submission. Each test gets services from a newly started context and an empty `raised`, in which
 * the replaced `setEvent` collects event names. Most tests hand reply records straight to a method
 * and compare the fields it leaves. Within a test the order of calls counts, since later steps
 * look at what earlier ones left behind.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import Form15GHSubmitSuccessPage from '@/navigation/taxForms/resources/Form15GHSubmitSuccessPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'

let services: RootScope['services']
let raised: string[]

beforeEach(async () => {
  const context = await startedContext(['taxForms', 'services', 'payee'])
  ;({ services } = context.root)
  raised = []
  // `void` drops the new length that `push` returns, so the replacement answers nothing.
  context.page.setEvent = event => void raised.push(event)
})
// Only the test of the years fakes the clock. Undoing it here, also after a failed test, keeps its
// date out of the next one.
afterEach(() => void vi.useRealTimers())

// An empty amount passes both checks. Amounts below 1 are wrong only as a deduction. Seven digits
// before the point pass and eight don't, and a point needs one or two digits after it.
it.each([
  // Income, deduction
  ['', false, false],
  ['0', false, true],
  ['.00', false, true],
  ['0.50', false, true],
  ['1', false, false],
  ['9999999.99', false, false],
  ['12345678', true, true],
  ['5.', true, true],
  ['1.234', true, true],
  ['-1', true, true],
  ['1.2.3', true, true],
])('the amount "%s" is wrong as an income: %s, as a deduction: %s', (amount, asIncome, asDeduction) => {
  expect([services.checkAmount4(amount), services.checkAmount1(amount)]).toEqual([asIncome, asDeduction])
})

// Months count from 0, so the first day is 15 February 2025, still in the year that began in April
// 2024, and the second is 1 April 2025. Seven years going back from 2024 end with 2018.
it.each([
  [new Date(2025, 1, 15), '2024-2025', '2018-2019'],
  [new Date(2025, 3, 1), '2025-2026', '2019-2020'],
])('on %s the years begin with %s', (today, first, last) => {
  vi.useFakeTimers({ toFake: ['Date'], now: today })
  services.initialize15GHList()
  const years = services.financialyearsList.map(({ yearDesc }) => yearDesc)
  expect([years.length, years[0], years[6]]).toEqual([7, first, last])
})

it('sends plain amounts, and those of other banks when there are any', () => {
  Object.assign(services, { estimatedTotalIncome: '2,40,000.50', lossAmount: '1,500.00' })
  // Two empty arguments raise the first event. Any text in either one, even "0", raises the
  // second.
  services.fetch15GHAuthModeClick('', '')
  services.fetch15GHAuthModeClick('0', '')
  services.fetch15GHAuthModeClick('', '5')
  expect(raised).toEqual(['onFORM15GHFetchAuth', 'onFORM15GHFetchAuth2', 'onFORM15GHFetchAuth2'])
  expect(services).toMatchObject({
    estimatedTotalIncome: '240000.5',
    lossAmount: '1500',
    deductionAmount80C: '',
  })
})

it('takes the amount of other banks away with their number, unless that is emptied', () => {
  // The amount is set again before each call, so the three results don't depend on each other: "2"
  // clears it, an empty count keeps 700, and "0" makes it "0".
  const amountsAfter = ['2', '', '0'].map(count => {
    services.aggregateAmountFromOtherBanks = '700'
    services.aggregateAmountFromOtherBanksValidation(count)
    return services.aggregateAmountFromOtherBanks
  })
  expect(amountsAfter).toEqual(['', '700', '0'])
})

it('leaves nothing of the last customer, form or signature after a reply that tells nothing', () => {
  const failure = [{ errorMessage: 'Not now', status: '500' }]
  services.fetchCustAccountDetails(
    [{ accountName: 'Asha', DOB: '01-02-1950 00:00', residenceStatus: 'X' }],
    true,
  )
  expect(services).toMatchObject({ customerName: 'Asha', DOB: '01-02-1950', residentialStatus: 'X' })
  services.resetCustDetails()
  services.fetchCustAccountDetails(failure, true)
  expect(services).toMatchObject({ customerName: '', origDOB: '', emailId: '', pinCode: '' })

  services.initialize15GHList([{ formType: 'H', fdInterest: '10' }])
  // Neither preview names a form type, so the form stays "H". The next offer does name one, and
  // its missing interest clears the 10.
  for (const preview of [{ auth: 'SMS OTP' }, { fdInterest: '10' }]) services.initialize15GHList([preview])
  expect(services).toMatchObject({ formType: 'H', formType15: '15H', fdInterest: '10' })
  services.initialize15GHList([{ formType: 'G' }])
  expect(services).toMatchObject({ formType15: '15G', fdInterest: '' })
  services.resetForm15GHDetails()
  services.initialize15GHList(failure)
  expect(services).toMatchObject({ formType: '', formType15: '', fdInterest: '' })

  services.custSignData([{ sign: 'for one', data: '1' }])
  services.showBottomSheetForTaxCreditForm({ custId: '2', uniqTxNum: 'T2' })
  services.custSignData(failure)
  expect(services).toMatchObject({ signature: '', data: '', message: 'Not now', statusCode: '500' })
})

it.each([
  [{ form15Success: 'We have it.' }, 'We have it.', false],
  [{ errorMessage: 'Not filed' }, 'Not filed', true],
])('shows %o as what it is', async (record, message, isFailure) => {
  const { find } = await openPage(Form15GHSubmitSuccessPage, undefined, { responsesList: [record] })
  expect(find('#successMessage')?.textContent.trim()).toBe(message)
  expect(find('.error-container') !== null).toBe(isFailure)
})
