/** What the government's schemes share: who may enrol, who can be named in them, and how an account is enrolled. */
import { isMinor } from '../../../src/utils/format/ages'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { CodeRecord } from '../../../src/utils/format/codes'
import { Refusal, type Call, type Fields } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise } from '../authorisation'
import type { Account, Customer } from '../customers'
import { readDay } from '../dates'
import { ageOf } from '../identity/people'
import { accountsOf, book, checkFunds, numberedAccount } from '../ledger'
import { moneyText, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import { perBank, perCustomer } from '../state'

/** By what a form asks for as `reqTypeForRelation`. */
const RELATIONS = {
  JRL: { SP: 'Spouse', SO: 'Son', DA: 'Daughter', FA: 'Father', MO: 'Mother', BR: 'Brother', SI: 'Sister' },
  RLN: { '01': 'Spouse', '02': 'Child', '03': 'Parent', '04': 'Brother or sister', '05': 'Other relative' },
}

export interface Scheme {
  /** As customers and statements call it. */
  name: string
  /** Full years of age at the enrolment. */
  youngest: number
  oldest: number
  relations: keyof typeof RELATIONS
}

export interface Nominee {
  name: string
  birthday?: Date
  relation: string
  /** The guardian of a minor. */
  guardian?: string
}

export interface Enrolment {
  scheme: Scheme
  registrationNumber: string
  account: Account
  nominee: Nominee
  /** What else the scheme has asked for. */
  particulars?: Record<string, string>
  since: Date
  /** How many the scheme has had, the one at the enrolment included. */
  payments: number
}

export const enrolmentsOf = perCustomer<Enrolment[]>(() => [])
const registrations = perBank(() => ({ next: 4101 }))

export function checkMayEnrol(customer: Customer, { name, youngest, oldest }: Scheme): void {
  const known = enrolmentsOf(customer).find(({ scheme }) => scheme.name === name)
  if (known) {
    throw new Refusal(
      `You have joined ${name} already. Your registration number is ${known.registrationNumber}.`,
    )
  }
  const age = ageOf(customer)
  if (age < youngest || age > oldest) {
    throw new Refusal(`${name} takes people from ${youngest} to ${oldest} years of age.`)
  }
}

const relationsFor = (type: keyof typeof RELATIONS): CodeRecord[] =>
  Object.entries(RELATIONS[type]).map(([Content, Value]) => ({ Content, Value }))

/** Fills the form with the accounts that can be enrolled and the relations. Nobody fills it in for nothing. */
export const offersForm =
  (scheme: Scheme) =>
  ({ session: { customer }, fields: { reqTypeForRelation: type } }: Call): ResponseRecord[] => {
    checkMayEnrol(customer, scheme)
    if (type !== 'JRL' && type !== 'RLN') throw new Refusal('The form could not be filled. Please try again.')
    const account = accountsOf(customer, 'OPR').map(({ number, nickname, balance }) => ({
      accountNumber: number,
      accountNickName: nickname,
      accountBalance: moneyText(balance),
    }))
    return [{ account }, { cocdList: relationsFor(type) }]
  }

/** The birthday comes as "05-03-2015", or not at all where a scheme can do without. A relation comes as code or text. */
export function readNominee({ relations }: Scheme, fields: Fields): Nominee {
  const name = readText(fields.nomineeName, 'the name of your nominee')
  const [day, month, year] = fields.nomineeBirthday?.split('-') ?? []
  const birthday = day ? readDay(day, month, year) : undefined
  if (birthday && birthday > new Date())
    throw new Refusal("The nominee's date of birth can't lie in the future.")
  const relation = relationsFor(relations).find(({ Content, Value }) =>
    [Content, Value].includes(fields.nomineeRelation ?? ''),
  )
  if (!relation) throw new Refusal('Please choose how your nominee is related to you.')
  const needsGuardian = birthday ? isMinor(birthday) : fields.nomineeMinor === 'Y'
  const guardian = needsGuardian
    ? readText(fields.guardianName, 'the name of the guardian: your nominee is under 18')
    : undefined
  return { name, birthday, relation: relation.Value, guardian }
}

export interface EnrolmentRequest {
  scheme: Scheme
  nominee: Nominee
  /** Is paid from the account as soon as it is enrolled. */
  amount: Paise
  /** What the statement calls that, such as "premium". */
  purpose: string
  particulars?: Record<string, string>
}

/** Asks to confirm the enrolment of the account whose number the app has sent. The details are the app's to show. */
export function askToEnrol(
  call: Call,
  { scheme, nominee, amount, purpose, particulars }: EnrolmentRequest,
  details: ResponseRecord,
): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const account = numberedAccount(customer, fields.accountNumber)

  // Much can change while a company's approvers let it wait.
  function check(): void {
    checkMayEnrol(customer, scheme)
    checkFunds(account, amount)
  }
  check()

  let registrationNumber = ''
  const request = {
    kind: scheme.name,
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: scheme.name,
      rows: { Account: account.number, Amount: writtenMoney(amount), Nominee: nominee.name },
    },
    carryOut() {
      check()
      book(account, -amount, `${scheme.name} ${purpose}`)
      registrationNumber = `${scheme.name}${new Date().getFullYear()}${registrations(bank).next++}`
      enrolmentsOf(customer).push({
        scheme,
        registrationNumber,
        account,
        nominee,
        particulars,
        since: new Date(),
        payments: 1,
      })
      fileRequest(bank, customer, `${scheme.name} for ${account.number}`)
      return `You have joined ${scheme.name} with your account ${account.number}.`
    },
    answer: (words: string, isDone: boolean) => [
      { successMessage: words, ...(isDone && { registrationNumber }) },
    ],
  } as const
  return askToAuthorise(call, request, details)
}
