/*
 * Enrols a customer in the two schemes and checks who is accepted, what the form must contain, and
 * what is charged at once and in later years. The tests move the date themselves and call the
 * renewal directly. Premiums are read from what has left the first account.
 */
import dayjs from 'dayjs'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { detailsOf } from '../identity/people'
import { amountText, paise } from '../money'
import { requestsOf } from '../requests/requests'
import { insurance } from './feature'
import { renewCover } from './insurance'
import { enrolmentsOf } from './schemes'

// Just the date is faked, so real timers keep running. It has to be in place before a test sets a
// day.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

/**
 * Complete but for the nominee's relation, which depends on the scheme.
 */
const FORM = {
  accountNumber: '501004471926',
  email: 'meera@example.com',
  fatherSpouseName: 'Ravi Pillai',
  nomineeName: 'Asha Pillai',
  nomineeBirthday: '14-08-1992',
  nomineeAddress: '14 Temple Road',
  nomineeCity: 'Palakkad',
  nomineeState: 'Kerala',
  nomineePin: '678001',
}
const RELATION = { PMJJBY: 'SI', PMSBY: '04' }
type Name = keyof typeof RELATION

/**
 * Builds a new bank for each test, so no enrolment or charge carries over.
 */
function openBank() {
  const bank = new Bank()
  const customer = bank.customer('retail')
  // Emptied so that the requests found later are those of the enrolments alone.
  requestsOf(customer).length = 0
  const ask = askAs(bank, customer, insurance.adapters)
  // The fields of a test come last and so replace those of the form.
  const continueWith = (name: Name, fields: Fields = {}) =>
    ask(`${name}ContinueService`, { ...FORM, nomineeRelation: RELATION[name], ...fields })
  const enrol = (name: Name) => {
    continueWith(name)
    return ask(`${name}SubmitService`, { Mode: '123456' })[0]
  }
  const [account] = customer.accounts as [(typeof customer.accounts)[0]]
  const before = account.balance
  // A function, because the balance has to be read anew after each charge.
  const paid = () => amountText(before - account.balance)
  return { bank, customer, account, paid, ask, continueWith, enrol }
}

it('enrols an account once in each scheme, for its premium', () => {
  const { customer, paid, ask, continueWith, enrol } = openBank()
  const [lists, relations] = ask('PMSBYInitService', { reqTypeForRelation: 'RLN' })
  // The deposit that a later test refuses is not among the accounts that can be chosen.
  expect(lists!.account).toHaveLength(3)
  expect(relations!.cocdList).toContainEqual({ Content: '04', Value: 'Brother or sister' })

  const { registrationNumber } = enrol('PMJJBY')!
  expect(paid()).toBe('114.00')
  // An account already in the scheme is refused both when the form is sent and when it is opened.
  expect(() => continueWith('PMJJBY')).toThrow()
  expect(() => ask('PMJJBYInitService', { reqTypeForRelation: 'JRL' })).toThrow()
  enrol('PMSBY')
  // PMSBY adds 20.00 to the 114.00 of PMJJBY.
  expect(paid()).toBe('134.00')
  expect(enrolmentsOf(customer)).toMatchObject([
    { registrationNumber, nominee: { name: 'Asha Pillai', relation: 'Sister', guardian: undefined } },
    { particulars: { email: 'meera@example.com', nomineePin: '678001' } },
  ])
  expect(requestsOf(customer).map(({ description }) => description)).toEqual([
    'PMJJBY for 501004471926',
    'PMSBY for 501004471926',
  ])
})

// The rows sit on both sides of each limit: PMJJBY takes ages 18 to 50, and PMSBY still takes 70
// but not 71.
it.each<[Name, years: number, mayEnrol: boolean]>([
  ['PMJJBY', 17, false],
  ['PMJJBY', 18, true],
  ['PMJJBY', 50, true],
  ['PMJJBY', 51, false],
  ['PMSBY', 70, true],
  ['PMSBY', 71, false],
])('%s takes somebody of %i years: %s', (name, years, mayEnrol) => {
  const { customer, continueWith } = openBank()
  // Makes today the birthday, so the customer is exactly that many years old.
  detailsOf(customer).birthday = dayjs().subtract(years, 'year').format('YYYY-MM-DD')
  // Nothing is asked yet: the function runs when toThrow is called.
  const ask = expect(() => continueWith(name))
  if (mayEnrol) ask.not.toThrow()
  else ask.toThrow()
})

const child = dayjs().subtract(5, 'year').format('DD-MM-YYYY')
/**
 * Complete in itself, so that the row with the four-digit PIN code fails for that alone.
 */
const guardian = {
  guardianName: 'Ravi',
  guardianAddress: '2 Lake Road',
  guardianCity: 'Palakkad',
  guardianState: 'Kerala',
  guardianPin: '678002',
}

// SI is a code of PMJJBY and unknown to PMSBY, 31 February has the right form but is no day, and a
// disability described by a single space counts as not described.
it.each<[fault: string, fields: Fields, words: string]>([
  ['no birthday', { nomineeBirthday: '' }, 'date of birth'],
  ['a birthday to come', { nomineeBirthday: dayjs().add(1, 'day').format('DD-MM-YYYY') }, 'in the future'],
  ['no such day', { nomineeBirthday: '31-02-1990' }, 'valid date'],
  ['the relation of another scheme', { nomineeRelation: 'SI' }, 'related'],
  ['a child without a guardian', { nomineeBirthday: child }, 'guardian'],
  ['a guardian nowhere', { nomineeBirthday: child, ...guardian, guardianPin: '6780' }, 'PIN code'],
  ['a disability without a word', { disability: 'Y', disabilityDetails: ' ' }, 'disability'],
  ['an address that is none', { email: 'meera' }, 'e-mail'],
  ['a deposit', { accountNumber: '601000927715' }, 'one of your accounts'],
])('refuses %s', (_, fields, words) => {
  const { continueWith } = openBank()
  const errorMessage = expect.stringContaining(words) as string
  // The words for the customer are looked for in the record that the error carries, not in its own
  // message.
  expect(() => continueWith('PMSBY', fields)).toThrow(expect.objectContaining({ record: { errorMessage } }))
})

// The premium falls in steps through the year: 31 August still costs 436.00, and the next day
// 342.00. The last day of May costs 114.00.
it.each([
  ['2025-06-01', '436.00'],
  ['2025-08-31', '436.00'],
  ['2025-09-01', '342.00'],
  ['2026-01-15', '228.00'],
  ['2026-05-31', '114.00'],
])('asks on %s for the rest of the year: %s', (day, premium) => {
  // Without a zone this is noon local time, so the day is the same wherever the test runs. It is
  // set before the bank is made.
  vi.setSystemTime(new Date(`${day}T12:00`))
  const { bank, paid, enrol } = openBank()
  enrol('PMJJBY')
  // A renewal on the day of enrolment must not charge a second time.
  renewCover(bank)
  expect(paid()).toBe(premium)
})

it('takes each year’s premium on 1 June, until there is no money for it or the customer is too old', () => {
  const { bank, customer, account, paid, enrol } = openBank()
  enrol('PMJJBY')
  enrol('PMSBY')
  const passTo = (day: string) => {
    vi.setSystemTime(new Date(`${day}T12:00`))
    renewCover(bank)
  }
  passTo('2025-05-31')
  expect(paid()).toBe('134.00')
  // Two first days of June have passed since the last renewal, and both are made up for: twice 436
  // and twice 20 are 912, which with 134 makes 1046.
  passTo('2026-06-01')
  expect(paid()).toBe('1046.00')
  // The customer is 55 on 1 June 2027, too old for PMJJBY, whose cover ends. PMSBY takes its 20,
  // which makes 1066.
  detailsOf(customer).birthday = '1972-06-01'
  passTo('2027-06-01')
  expect(paid()).toBe('1066.00')
  expect(enrolmentsOf(customer)).toMatchObject([{ scheme: { name: 'PMSBY' } }])
  // One rupee short of the premium: the cover ends and the 19 rupees stay untouched.
  account.balance = paise('19')
  passTo('2028-06-01')
  expect([account.balance, enrolmentsOf(customer)]).toEqual([paise('19'), []])
})
