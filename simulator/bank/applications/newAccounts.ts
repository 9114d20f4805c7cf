/*
 * Offers, checks and opens new accounts. The preview reads the fields one after another, and the
 * first that fails ends it with a refusal. What passes is held in a request, whose `carryOut` runs
 * once it has been authorised. For today that books the money and opens the account; for a later
 * day it files the opening with the bank's requests, to be done then.
 */
import dayjs from 'dayjs'
import type { AccountDetails, AccountOffer } from '../../../src/viewModels/serviceRequests/applicationReplies'
import { Refusal, type Call } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import { account, type Account, type Customer } from '../customers'
import { dateText, readDay, today } from '../dates'
import { accountName, accountsOf, book, checkFunds, numberedAccount } from '../ledger'
import { locations } from '../locator/locations'
import { amountText, paise, RUPEES, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { perBank } from '../state'
import { checkPostalCode, readComingDay } from './answers'

/**
 * Held in the unit that `typedPaise` gives, so the two compare directly. Exactly 500 rupees is
 * enough.
 */
const LOWEST = paise('500')

/**
 * Worked out once, when the module loads. The preview searches this same list, so a branch that
 * was offered is also accepted.
 */
const branches = locations
  .filter(({ type }) => type === 'BRANCH')
  .map(({ city, area, branch_code }) => ({ branchName: `${city} ${area}`, branchId: branch_code }))

const INDIA = { countryName: 'India', countryCode: 'IN' }
/** What stands behind the bar is the bank's own number for it. */
const KEPT_IN = { currencyDescription: RUPEES, currencyCode: `${RUPEES}|1` }

export const offerNewAccount = ({ session: { customer } }: Call): Sent<AccountOffer>[] => [
  {
    branchList: branches,
    currencyList: [KEPT_IN],
    countryList: [INDIA],
    accountsList: accountsOf(customer, 'OPR').map(one => ({
      accountNickName: one.nickname,
      accountNumber: one.number,
      accountId: one.number,
    })),
  },
]

/**
 * Savings and current accounts share the counter. The first account opened gets 930001, which
 * makes 501000930001 for a person or 502000930001 for a company.
 */
const numbers = perBank(() => ({ next: 930_001 }))

/** People get a savings account, and companies a current one. */
function openAccount(bank: Bank, customer: Customer, name: string, from: Account, amount: Paise): Account {
  // Checked again although the preview has done so, because the balance may have changed by the
  // time this runs. It comes before the counter moves, so a refusal uses up no number and books
  // nothing.
  checkFunds(from, amount)
  const serial = numbers(bank).next++
  const opened =
    customer.kind === 'corporate'
      ? account('current', `502000${serial}`, name, '0')
      : account('savings', `501000${serial}`, name, '0')
  // The account starts at zero and gets its money by a booking, so the two entries balance: 2500
  // out of the one, 2500 into the other.
  book(from, -amount, `New account ${opened.number}`)
  book(opened, amount, 'Account opened')
  customer.accounts.push(opened)
  return opened
}

/** An account for today is opened at once, and one for a later day by an officer of the branch. */
export function askForNewAccount(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const day = readComingDay(readDay(fields.day, fields.month, fields.year))
  readChoice([KEPT_IN.currencyCode], fields.currency, 'the currency')
  const amount = typedPaise(fields.amount ?? '')
  if (amount < LOWEST) throw new Refusal(`An account is opened with ${writtenMoney(LOWEST)} or more.`)
  const branch = branches.find(({ branchId }) => branchId === fields.branch)
  if (!branch) throw new Refusal('Please choose a branch.')
  const from = numberedAccount(customer, fields.account)
  checkFunds(from, amount)
  const name = readText(fields.name, 'a name for the account')
  const address = readText(fields.address, 'the address')
  const city = readText(fields.city, 'the town')
  const postalCode = checkPostalCode(fields.postalCode)
  readChoice([INDIA.countryCode], fields.country, 'the country')

  // Settled here and kept by the functions below. A request entered for today still counts as
  // today's if it is carried out after midnight.
  const isOnline = dayjs(day).isSame(today(), 'day')
  const { branchName } = branch
  const details: Sent<AccountDetails> = {
    accountNumber: from.number,
    branchName,
    processDate: dateText(customer, day),
    minOpeningAmount: amountText(amount),
  }
  const description = `New account at ${branchName}`
  // The kind must fit the Submit adapter that is to carry this out, so it follows `isOnline`.
  const request: Request = {
    kind: isOnline ? 'newAccount' : 'newAccountByOfficer',
    auth: 'Transaction Password',
    matter: {
      type: 'SR',
      title: 'New account',
      rows: {
        Name: name,
        Amount: writtenMoney(amount),
        'Paid from': accountName(from),
        Branch: branchName,
        Date: dateText(customer, day),
        Address: `${address}, ${city}, ${postalCode}`,
      },
    },
    carryOut() {
      // Only wrapped here. Today's branch calls it at once and can tell the new number; the other
      // hands it to `fileRequest` with the day, and has no number to give yet.
      const open = () => openAccount(bank, customer, name, from, amount)
      if (isOnline) {
        const { number } = open()
        const { reference } = fileRequest(bank, customer, description)
        return `Your account is open. Its number is ${number}. Your reference number is ${reference}.`
      }
      const { reference } = fileRequest(bank, customer, description, open, day)
      return `The branch will open your account on ${dateText(customer, day)}. Your reference number is ${reference}.`
    },
    stands: () => true,
    // `SUC` needs both: carried out, and for today. An account for next week stays `PEN` even when
    // its request went through, since nothing is open yet.
    answer: (words, isDone) => [
      {
        ...details,
        operativeAccountOpeningResponse: words,
        responseStatus: isDone && isOnline ? 'SUC' : 'PEN',
      },
    ],
  }
  return askToAuthorise(call, request, { ...details, isOnline: String(isOnline) })
}
