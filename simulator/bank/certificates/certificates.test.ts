/*
 * Holds the certificates against the ledger they are drawn from: amounts are read back from the
 * replies into paise and compared with sums over the entries of the sample accounts. Requests pass
 * through `bank.serve`, as text fields with a session key, so refusals arrive in the reply. The
 * clock can be moved past 31 March to see a financial year end.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { closeDeposit, settleInterest } from '../deposits/deposits'
import { sumOf } from '../ledger'
import { textFields } from '../wire'
import { inWords } from './words'

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }))
afterEach(() => vi.useRealTimers())

const HOUSE = '701000341529'
const STUDIES = '701000342816'

/**
 * Each request signs in anew, so nothing that one certificate leaves in a session can help the
 * next. The bank stays the same, and changes to its accounts show in later replies.
 */
function openBank() {
  const bank = new Bank()
  const ask = (adapter: AdapterName, fields: object) => {
    const session = bank.sessions.begin(bank.customer('retail'))
    bank.sessions.signIn(session)
    return bank.serve(adapter, { fields: textFields(fields) }, session.sessKey).responsesList![0]!
  }
  return {
    ask,
    customer: bank.customer('retail'),
    account: (number: string) => bank.customer('retail').accounts.find(one => one.number === number)!,
  }
}

/** "25,00,000.00" in paise. */
const paiseOf = (text: unknown) => BigInt(String(text).replace(/[,.]/g, ''))

// The last two digits are paise and the others are grouped in the Indian way: 25_00_000_00n is
// 25,00,000 rupees, or twenty five lakh. The last row has 123 crore, so the crores themselves need
// a "Hundred".
it.each([
  [0n, 'Zero'],
  [1900n, 'Nineteen'],
  [10050n, 'One Hundred and Paise Fifty'],
  [21_540_07n, 'Twenty One Thousand Five Hundred Forty and Paise Seven'],
  [25_00_000_00n, 'Twenty Five Lakh'],
  [
    1_23_45_67_890_00n,
    'One Hundred Twenty Three Crore Forty Five Lakh Sixty Seven Thousand Eight Hundred Ninety',
  ],
])('writes %s paise as on a cheque', (amount, words) => {
  expect(inWords(amount)).toBe(words)
})

it('certifies a year of a loan as its statement has it', () => {
  const { ask, account } = openBank()
  const { entries, balance } = account(HOUSE)
  // Entries must add up to the balance, or their sums below would be no measure for the
  // certificate.
  expect(sumOf(entries)).toBe(balance)
  // Months count from zero in Date, so 3 is April. The year includes 1 April 2023 and ends before
  // 1 April 2024.
  const inYear = entries.filter(({ at }) => at >= new Date(2023, 3, 1) && at < new Date(2024, 3, 1))
  expect(inYear).toHaveLength(24)

  const request = { accountNumber: HOUSE, scheme: 'INTCERT56C', financialYear: '2023-2024' }
  const certificate = ask('HousingCertificateService', request)
  const interest = paiseOf(certificate.totalInterestDebitAmount)
  // Interest is a negative entry in a loan account, while the certificate states it as a positive
  // amount.
  expect(interest).toBe(-sumOf(inYear.filter(({ remarks }) => remarks === 'Interest')))
  // Twelve instalments of 21,540 make 2,58,480; what isn't interest has paid back the loan.
  expect(paiseOf(certificate.recoveryPrincipalComponent)).toBe(12n * 21_540_00n - interest)
  // What is owed at the end of the year comes from all entries since the loan began, not just
  // those of the year.
  expect(paiseOf(certificate.bal)).toBe(-sumOf(entries.filter(({ at }) => at < new Date(2024, 3, 1))))
  expect(certificate).toMatchObject({ startDate: '01-04-2023', endDate: '31-03-2024' })
})

it('expects of the current year what the loan will really cost until 31 March', () => {
  const { ask } = openBank()
  const certificate = ask('EducationCertificateService', { accountNumber: STUDIES, scheme: 'INTCERT56G' })
  const amount = (name: string) => paiseOf(certificate[name])
  // Eleven instalments are paid, and one is due on 27 March.
  expect([certificate.totalRecoveryAmount, certificate.provisionalAmtRecovered]).toEqual([
    '1,06,194.00',
    '9,654.00',
  ])
  // Eleven instalments of 9,654 make 1,06,194, and the twelfth brings the year to 1,15,848.
  // Interest and principal must share that sum to the paisa.
  expect(amount('provisionalRecoveryRecoveredAmnt') + amount('repayableAmount')).toBe(12n * 9_654_00n)
  // Interest charged so far and interest still expected must add up to the forecast for the whole
  // year.
  expect(amount('totalInterestChargedAmnt') + amount('provisionalIntCharged')).toBe(
    amount('provisionalRecoveryRecoveredAmnt'),
  )
  // The year is over now, so the final certificate must state the very interest that was forecast,
  // and all twelve instalments as recovered.
  vi.setSystemTime(new Date(2025, 3, 2))
  const final = { accountNumber: STUDIES, scheme: 'INTCERT56H', financialYear: '2024-2025' }
  expect(ask('EducationCertificateService', final)).toMatchObject({
    totalInterestDebitAmount: certificate.provisionalRecoveryRecoveredAmnt,
    recoveryPrincipalComponent: '1,15,848.00',
  })
})

it('certifies what was taken back of a deposit that has been closed early since', () => {
  const { ask, account, customer } = openBank()
  // From 1 April 'CUR' means 2025-2026, so interest of the year before doesn't mix with what is
  // taken back here.
  vi.setSystemTime(new Date(2025, 3, 2))
  const deposit = account('601000914402')
  // Takes back 1,500 rupees, written in paise. This amount other than zero keeps the deposit on
  // the certificate after it is closed.
  settleInterest(customer, deposit, -1_500_00n)
  closeDeposit(deposit, account('501004471926'))
  const certificate = ask('DepositCertificateService', { customerId: customer.id, financialYear: 'CUR' })
  expect(certificate.account).toContainEqual({
    accountID: deposit.number,
    interestAmount: 'INR|-1,500.00',
    taxDeductedAtSource: 'INR|0.00',
  })
})

// Some rows name a real loan or scheme in the wrong place: the education loan is not found by the
// housing service, which also refuses INTCERT56G, a scheme the education service takes.
it.each<[AdapterName, object, string]>([
  ['HousingCertificateService', { accountNumber: STUDIES, scheme: 'INTCERT56B' }, 'loan was not found'],
  ['HousingCertificateService', { accountNumber: HOUSE, scheme: 'INTCERT56G' }, 'choose a kind'],
  ['HousingCertificateService', { accountNumber: HOUSE, scheme: 'INTCERT56C' }, 'choose a financial year'],
  [
    'HousingCertificateService',
    { accountNumber: HOUSE, scheme: 'INTCERT56C', financialYear: '2024-2025' },
    'choose a financial year',
  ],
  [
    'HousingCertificateService',
    { accountNumber: HOUSE, scheme: 'INTCERT56C', financialYear: '2020-2021' },
    'no interest on this loan in 2020-2021',
  ],
  [
    'DepositCertificateService',
    { customerId: '200007754', financialYear: 'CUR' },
    'customer ID was not found',
  ],
  ['BalanceCertificateService', { certificateType: 'P', accountNumber: '502007754001' }, 'was not found'],
])('%s refuses %o', (adapter, fields, reason) => {
  // `serve` turns a refusal into a reply with an error message, so nothing is thrown here.
  expect(openBank().ask(adapter, fields).errorMessage).toContain(reason)
})
