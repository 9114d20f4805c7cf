import { expect, it } from 'vitest'
import configuration from '../../../public/mobileAppConfig.json'
import { askAs } from '@tests/fixtures/asking'
import type { Fields } from '../adapter'
import { Bank } from '../Bank'
import { requestsOf } from '../requests/requests'
import { aadhaar } from './feature'
import { linksOf } from './links'

const CODE = { Mode: '123456' }
const [NUMBER, OTHER] = ['234567890123', '345678901234']

function signedIn(userId = 'retail', bank = new Bank()) {
  const customer = bank.customer(userId)
  const ask = askAs(bank, customer, aadhaar.adapters)
  const [household, harvest] = customer.accounts.map(({ number }) => number) as [string, string]
  const formOf = (accountNumber: string, aadhaarNumber: string) => ({ accountNumber, aadhaarNumber })
  function link(accountNumber: string, aadhaarNumber: string): void {
    ask('AadhaarLinkPreviewService', formOf(accountNumber, aadhaarNumber))
    ask('AadhaarLinkSubmitService', CODE)
  }
  const statusOf = (accountNumber: string, aadhaarNumber: string) =>
    ask('AepsStatusService', formOf(accountNumber, aadhaarNumber))[0]!
  /** As the app does it: with what the bank has said of the customer. */
  function switchAeps(accountNumber: string, aadhaarNumber: string, more: Fields = {}) {
    const { KYC_STATUS, CUST_NAME, GENDER } = statusOf(accountNumber, aadhaarNumber) as Fields
    return ask('AepsPreviewService', {
      ...formOf(accountNumber, aadhaarNumber),
      ...(configuration as { aadhaarAuthentication?: Fields }).aadhaarAuthentication,
      ...{ name: CUST_NAME, gender: GENDER, dob: '1990-03-05', rc: 'Y', kycStatusCheck: KYC_STATUS },
      ...more,
    })[0]!
  }
  return { bank, customer, ask, household, harvest, link, statusOf, switchAeps }
}

it('links a number to one account at a time, and to one customer', () => {
  const { bank, customer, household, harvest, link, ask } = signedIn()
  expect(() => link(household, '23456789012')).toThrow('twelve digits')
  expect(() => link('999', NUMBER)).toThrow('one of your accounts')
  link(household, NUMBER)
  expect(() => link(household, NUMBER)).toThrow('already')
  expect(() => signedIn('senior', bank).link(bank.customer('senior').accounts[0]!.number, NUMBER)).toThrow(
    "another customer's",
  )
  link(harvest, NUMBER)
  const [{ aadharList }] = ask('AadhaarLinksService') as [{ aadharList: object[] }]
  expect(aadharList).toMatchObject([
    { accountNumber: 'XXXX5538', aadhar: 'XXXXXXXX0123', status: 'Linked' },
    { accountNumber: 'XXXX1926', aadhar: 'XXXXXXXX0123', status: 'Delinked' },
  ])
  expect(requestsOf(customer).at(-1)).toMatchObject({
    description: `Aadhaar link for ${harvest}`,
    status: 'Completed',
  })
  link(household, NUMBER)
  expect(linksOf(customer)).toHaveLength(2)
})

it('switches payments on and off, and off with the link', () => {
  const { customer, household, harvest, link, statusOf, switchAeps, ask } = signedIn()
  link(household, NUMBER)
  expect(statusOf(household, OTHER)).toEqual({ KYC_STATUS: 'N', AADHAR_STATUS: 'N' })
  expect(() => switchAeps(household, OTHER)).toThrow('not linked')
  expect(switchAeps(household, NUMBER)).toMatchObject({ RESPONSE: 'Success' })
  ask('AepsSubmitService', CODE)
  expect(statusOf(household, NUMBER)).toMatchObject({ KYC_STATUS: 'Y', AADHAR_STATUS: 'Y' })

  // It is switched off, and then on again, but the number goes elsewhere before that is confirmed.
  switchAeps(household, NUMBER)
  expect(ask('AepsSubmitService', CODE)[0]).toMatchObject({
    referenceNumber: requestsOf(customer).at(-1)!.reference,
  })
  expect(linksOf(customer)[0]!.allowsPayments).toBe(false)
  switchAeps(household, NUMBER)
  linksOf(customer)[0]!.isDelinked = true
  expect(() => ask('AepsSubmitService', CODE)).toThrow('no longer linked')
  link(harvest, NUMBER)
  expect(statusOf(harvest, NUMBER)).toMatchObject({ KYC_STATUS: 'N', AADHAR_STATUS: 'Y' })
})

it.each<[number: string, fields: Fields, answer: string]>([
  [NUMBER, { dob: '1991-03-05' }, 'Identity data mismatch'],
  ['234567890000', {}, 'Identity data mismatch'],
  ['234567899999', {}, ''],
])('has %s with %o checked by the Aadhaar service: "%s"', (number, fields, answer) => {
  const { household, link, switchAeps, ask } = signedIn()
  link(household, number)
  expect(switchAeps(household, number, fields)).toMatchObject({ RESPONSE: answer })
  expect(() => ask('AepsSubmitService', CODE)).toThrow('no longer open')
})

it("tells when the bank has to see a customer's papers again", () => {
  const kycOf = (userId: string) => signedIn(userId).ask('KycStatusService')[0]
  expect(kycOf('retail')).toMatchObject({ DATE: '16-08-2021', KYC_DUE_DATE: '16-08-2031' })
  expect(kycOf('senior')!.KYC_STATUS).toContain('Overdue')
})
