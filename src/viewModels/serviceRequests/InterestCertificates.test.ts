/*
 * Checks the rules that keep a certificate from stating something wrong: sums are exact or not
 * given at all, only years that have ended are offered, and figures of an earlier reply don't
 * outlive the next request. The service tests call the methods in the order of the screens, choice
 * first and reply second, because the emptying happens between the two.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { totalOf } from './interestDocuments'

afterEach(() => vi.useRealTimers())

// Near 900719925474099 floating-point numbers lie 0.125 apart, so a plain sum could not end in
// .33. In the last row one amount has no currency, and the whole total is undefined instead of
// 10.00.
it.each([
  [[], '0.00'],
  [['INR|1,000.50', 'INR|999.50'], '2000.00'],
  [['INR|0.10', 'INR|0.20'], '0.30'],
  [['INR|90,07,19,92,54,74,099.30', 'INR|0.03'], '900719925474099.33'],
  [['INR|-0.50', 'INR|0.25'], '-0.25'],
  [['INR|.50', 'INR|1,000.5000'], '1001.00'],
  [['INR|10.00', '10.00'], undefined],
])('adds %j exactly', (moneys, total) => expect(totalOf(moneys)).toBe(total))

// On 31 March 2025 the year 2024-2025 is still running, so 2023-2024 comes first; a day later it
// has ended.
it.each([
  ['2025-03-31', '2023-2024', '2014-2015'],
  ['2025-04-01', '2024-2025', '2015-2016'],
])('offers on %s the ten years that have ended', async (day, latest, first) => {
  const { services } = (await startedContext(['certificates'])).root
  // Only `Date` is replaced; real timers go on running for whatever waits on them.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(`${day}T12:00`) })
  services.initializeECertificateList({})
  const years = services.financialyearsList.map(({ yearDesc }) => yearDesc)
  expect([years.length, years[0], years.at(-1)]).toEqual([10, latest, first])
})

it('asks for no year of a provisional certificate, and keeps no figures of the last one', async () => {
  const { services } = (await startedContext(['certificates'])).root
  const figures = { totalSumAmount: '10.00', totalRecoveryAmount: '5.00' }
  Object.assign(services, { typeOfCertificate: 'Home Loan Final', housingCertificateYear: '2023-2024' })
  services.setHousingECTScheme()
  expect([services.housingScheme, services.housingCertificateYear]).toEqual(['INTCERT56C', '2023-2024'])

  services.typeOfCertificate = 'Home Loan Provisional'
  services.setHousingECTScheme()
  expect([services.housingScheme, services.housingCertificateYear]).toEqual(['INTCERT56B', ''])
  services.initializeHousingCertDetails(figures)
  expect(services.hasHousingCertificate).toBe(true)
  // Without this second call the figures taken above would stay, since a reply with an error
  // brings none to replace them.
  services.setHousingECTScheme()
  services.initializeHousingCertDetails({ ...figures, errorMessage: 'No' })
  expect(services.hasHousingCertificate).toBe(false)
})

it('certifies the interest of deposits by the name that the app knows, where the reply has none', async () => {
  const { root } = await startedContext(['certificates'])
  const { services } = root
  root.dashboard.customerName = 'Meera Pillai'
  const account = [{ accountID: '601', interestAmount: 'INR|10.00', taxDeductedAtSource: 'INR|1.00' }]
  services.initializeDepositsCertList({ account })
  expect([services.hasDepositCertificate, services.depositCertCustomerName]).toEqual([true, 'Meera Pillai'])
  services.initializeDepositsCertList({})
  expect(services.hasDepositCertificate).toBe(false)
})
