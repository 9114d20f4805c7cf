import dayjs from 'dayjs'
import type {
  AepsAccounts,
  AepsPreview,
  AepsResult,
  AepsStatus,
} from '../../../src/viewModels/serviceRequests/aadhaarReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise } from '../authorisation'
import type { Account, Customer } from '../customers'
import { detailsOf } from '../identity/people'
import { accountName, accountsOf, numberedAccount } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { linkOf, type AadhaarLink } from './links'
import { maskedAadhaar, readAadhaar } from './numbers'

export const listAepsAccounts = ({ session }: Call): Sent<AepsAccounts>[] => [
  {
    account: accountsOf(session.customer, 'OPR').map(({ number, nickname }) => ({
      accountNumber: number,
      accountNickName: nickname,
    })),
  },
]

/** The account that a form names, and its link when it has the Aadhaar number that was entered. */
function readLink({ session: { customer }, fields }: Call): { account: Account; link?: AadhaarLink } {
  const account = numberedAccount(customer, fields.accountNumber)
  const number = readAadhaar(fields.aadhaarNumber)
  const link = linkOf(customer, account)
  return { account, link: link?.number === number ? link : undefined }
}

/** As the Aadhaar service knows somebody, in its own form. */
const personOf = (customer: Customer) => {
  const { birthday, gender } = detailsOf(customer)
  return { name: customer.name, gender, dob: birthday }
}

export function tellStatus(call: Call): Sent<AepsStatus>[] {
  const { customer } = call.session
  const { account, link } = readLink(call)
  const KYC_STATUS = linkOf(customer, account)?.allowsPayments ? 'Y' : 'N'
  if (!link) return [{ KYC_STATUS, AADHAR_STATUS: 'N' }]
  const { name, gender, dob } = personOf(customer)
  return [
    {
      KYC_STATUS,
      AADHAR_STATUS: 'Y',
      AADHAAR_NO: link.number,
      CUST_NAME: name,
      GENDER: gender,
      DOB: dayjs(dob).format('DD-MM-YYYY'),
    },
  ]
}

/** What a bank is known by at the Aadhaar service. */
export const BANK_CODES = [
  'auaCode',
  'subAuaCode',
  'merchantCategoryCode',
  'posEntryMode',
  'posConditionCode',
  'cardAcptTerminalId',
  'cardAcptIdCode',
  'cardAcptNameLoc',
  'communicationId',
]

/**
 * The Aadhaar service, which knows everybody as the bank does, apart from two kinds of numbers: those that end with
 * 0000 belong to somebody else, and it has no answer for those with 9999.
 */
function authenticate(customer: Customer, number: string, fields: Fields): string {
  for (const code of BANK_CODES) readText(fields[code], `the bank's ${code}`)
  if (fields.rc !== 'Y') throw new Refusal('The Aadhaar service needs your consent.')
  if (number.endsWith('9999')) return ''
  const isSame = Object.entries(personOf(customer)).every(([name, value]) => (fields[name] ?? '') === value)
  return isSame && !number.endsWith('0000') ? 'Success' : 'Identity data mismatch'
}

/** Asks for the switch to be authorised. Before payments go on, the Aadhaar service has to know the customer. */
export function askToSwitch(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const { account, link } = readLink(call)
  if (!link) throw new Refusal('This Aadhaar number is not linked to this account.')
  const isOn = readChoice(['Y', 'N'], fields.kycStatusCheck, 'whether to turn payments on or off') === 'N'
  const preview: Sent<AepsPreview> = {}
  if (isOn) {
    preview.RESPONSE = authenticate(customer, link.number, fields)
    if (preview.RESPONSE !== 'Success') return [preview]
  }

  const title = `Payments with Aadhaar ${isOn ? 'on' : 'off'}`
  let reference = ''
  return askToAuthorise(
    call,
    {
      kind: 'switchAeps',
      auth: 'SMS OTP',
      matter: {
        type: 'SR',
        title,
        rows: { Account: accountName(account), 'Aadhaar number': maskedAadhaar(link.number) },
      },
      carryOut() {
        if (link.isDelinked) throw new Refusal('This Aadhaar number is no longer linked to this account.')
        link.allowsPayments = isOn
        reference = fileRequest(bank, customer, `${title} for ${account.number}`).reference
        return `Payments with Aadhaar are turned ${isOn ? 'on' : 'off'}.`
      },
      answer: (message): Sent<AepsResult>[] => [{ message, referenceNumber: reference }],
    },
    preview,
  )
}
