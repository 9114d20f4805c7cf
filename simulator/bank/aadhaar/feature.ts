/*
 * Binds the names of the Aadhaar requests to the functions that answer them. Linking a number and
 * switching payments each take two steps: the preview checks the form and asks for authorisation
 * under a kind, and the submit request is bound to the same kind, `linkAadhaar` or `switchAeps`,
 * so the two texts have to match.
 */
import { authorises, confirms } from '../authorisation'
import type { Feature } from '../Feature'
import { tellKycState } from './kyc'
import { linkAadhaar } from './links'
import { askToSwitch, BANK_CODES, listAepsAccounts, tellStatus } from './payments'
import { askToLink, listLinks } from './seeding'

export const aadhaar = {
  adapters: {
    AadhaarLinksService: listLinks,
    AadhaarLinkPreviewService: askToLink,
    AadhaarLinkConfirmService: confirms('linkAadhaar'),
    AadhaarLinkSubmitService: authorises('linkAadhaar'),
    AepsAccountsService: listAepsAccounts,
    AepsStatusService: tellStatus,
    AepsPreviewService: askToSwitch,
    AepsSubmitService: authorises('switchAeps'),
    KycStatusService: tellKycState,
  },
  /** The number of a partner, which the branch has linked. */
  samples(bank) {
    // Linked directly, so no code is asked for, `checkNumber` isn't run and no request is filed.
    const company = bank.customer('company')
    linkAadhaar(company, company.accounts[0]!, '548277053319')
  },
  stubs({ customer, ask }) {
    const form = { accountNumber: customer.accounts[0]!.number, aadhaarNumber: '234567890123' }
    ask('AadhaarLinkPreviewService', form)
    ask('AadhaarLinksService')
    const [status] = ask('AepsStatusService', form)
    const codes = Object.fromEntries(BANK_CODES.map(code => [code, code]))
    const person = { name: status!.CUST_NAME, gender: status!.GENDER, dob: '1990-03-05', rc: 'Y' }
    ask('AepsPreviewService', { ...form, ...person, ...codes, kycStatusCheck: 'N' })
    // Turning payments off skips the Aadhaar service, so neither the person nor the bank's codes
    // are sent.
    ask('AepsPreviewService', { ...form, kycStatusCheck: 'Y' })
  },
} satisfies Feature
