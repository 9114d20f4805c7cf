/*
 * Runs the pension form on started services, from the nominee's birthday to the result of the
 * enrolment. `services` and `raised` are made anew before each test, and `setEvent` is replaced,
 * so events are only noted down in their order.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import type { RootScope } from '@/controllers/RootScope'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

let services: RootScope['services']
let raised: string[]
beforeEach(async () => {
  const { root, page } = await startedContext(['pension'])
  services = root.services
  // The business date is the clock's own day, the one `bornYearsAgo` counts from.
  Object.assign(root, { userDateFormat: 'dd-MM-yyyy', serverBusinessDate: dayjs().format('DD-MM-YYYY') })
  raised = []
  vi.spyOn(page, 'setEvent').mockImplementation(event => void raised.push(event))
  services.resetApyModels()
  services.initializeAtalPensionYojanaDropDowns()
})

/**
 * Run on 10 March 2025, `bornYearsAgo(18, 1)` gives 11 March 2007: one day short of 18.
 */
const bornYearsAgo = (years: number, days = 0) =>
  dayjs().startOf('day').subtract(years, 'year').add(days, 'day').toDate()

// After the birthday come the expected `apyNomineeMinor`, `enableNomMinorFlag` and `dateErr1()`,
// which is true for a date that can be accepted. The emptied date is the text "null", so it counts
// as no date and the customer is asked instead.
it.each([
  ['18 today', () => bornYearsAgo(18), 'N', false, true],
  ['18 tomorrow', () => bornYearsAgo(18, 1), 'Y', false, true],
  ['born tomorrow', () => bornYearsAgo(0, 1), 'Y', false, false],
  ['an emptied date', () => 'null', 'N', true, true],
])('tells by the birthday who is a minor: %s', (_case, birthday, isMinor, isAsked, isPossible) => {
  services.nomineeApyDOB = birthday()
  services.checkAPYDOB()
  expect([services.apyNomineeMinor, services.enableNomMinorFlag, services.dateErr1()]).toEqual([
    isMinor,
    isAsked,
    isPossible,
  ])
})

it('sends nothing of a spouse or guardian who no longer counts, nor an amount of the last time', () => {
  const spouse = { apySpouseName: 'Ravi', aplSpousecc1: '3456', aplSpousecc2: '7890', aplSpousecc3: '1234' }
  Object.assign(services, spouse, { apyMaritalStatus: 'Y', apyNomineeMinor: 'Y', apyGuardianName: 'Latha' })
  // The amount has to be there first, so that the second round has something to lose.
  services.AtalPensionYojanaConfResponse([{ contributionAmt: '564.00 INR' }])
  services.continueWithPension()
  expect(services).toMatchObject({ combinedSpousAdhar: '345678901234', apyGuardianName: 'Latha' })

  Object.assign(services, { apyMaritalStatus: 'N', apyNomineeMinor: 'N' })
  services.continueWithPension()
  // This reply names no amount and so changes nothing: the empty amount expected below comes from
  // `continueWithPension`.
  services.AtalPensionYojanaConfResponse([{}])
  expect(services).toMatchObject({
    combinedSpousAdhar: '',
    apySpouseName: '',
    apyGuardianName: '',
    AtalPensionYojanaContriAmt: '',
  })
  expect(raised).toEqual(['onAtalPensionConfirmationClick', 'onAtalPensionConfirmationClick1'])
})

it('shows a refused enrolment as a failure, without the number of the last one', () => {
  const reply = (record: ResponseRecord) => ({ responsesList: [record] })
  const enrolled = { successMessage: 'Welcome', registrationNumber: 'APY1' }
  // The first enrolment succeeds so that the refusal has a number to remove.
  expect(services.parseAPYSuccessResp(reply(enrolled))).toBe(false)
  expect(services).toMatchObject({ message: 'Welcome', registrationNum: 'APY1' })
  expect(services.parseAPYSuccessResp(reply({ errorMessage: 'Too late' }))).toBe(true)
  expect(services).toMatchObject({ message: 'Too late', registrationNum: '' })
})

/**
 * Text keeps the values of that moment, so later changes to `services` can't reach `before`.
 */
const state = () => JSON.stringify({ ...services, context: undefined })

it('begins each enrolment with nothing of the last one', () => {
  const before = state()
  Object.assign(services, { apyTitle: 'Smt', apyNomineeMinor: 'Y', apyGuardianName: 'Latha' })
  // Sets `apyNomineeMinorFlag`, which must be reset along with the entries.
  services.dropDownValidations('2')
  services.nomineeApyDOB = bornYearsAgo(9)
  services.continueWithPension()
  // The same two calls as in `beforeEach`, so both states are taken at the same point.
  services.resetApyModels()
  services.initializeAtalPensionYojanaDropDowns()
  expect(state()).toBe(before)
})
