/*
 * Fills the retail customer's history with deposit requests in each state: opened, refused and
 * waiting. Every sample goes through `file`, which records it both as a deposit request and as a
 * general request under one reference. The waiting one also carries the function that opens it
 * later.
 */
import dayjs from 'dayjs'
import { contractOf, type Terms } from '../accounts/contracts'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Account } from '../customers'
import { today } from '../dates'
import { depositRequestsOf, openDeposit, type Agreement, type DepositRequest } from '../deposits/deposits'
import { describeRequest, STATUS } from '../deposits/openings'
import { accountsOf } from '../ledger'
import { paise } from '../money'
import { requestsOf, type ServiceRequest } from '../requests/requests'

/** The sample deposits, two that were refused, and one that an officer opens the day after. */
export function sampleDepositRequests(bank: Bank): void {
  const customer = bank.customer('retail')
  const [, harvest, shop] = accountsOf(customer, 'OPR') as [Account, Account, Account]
  const agree = (from: Account, type: Agreement['type']): Agreement => ({
    type,
    from,
    renews: type !== 'Recurring',
    keepsNominee: true,
  })

  // The status text is taken from the state at this moment, and a later change of `state` does not
  // reach it.
  function file(request: DepositRequest, carryOut?: ServiceRequest['carryOut']): void {
    const { id: reference, at, state, agreement } = request
    const description = describeRequest(agreement)
    depositRequestsOf(customer).push(request)
    requestsOf(customer).push({ reference, at, description, status: STATUS[state], carryOut })
  }
  function refuse(id: string, daysAgo: number, asked: Omit<Terms, 'start'>): void {
    const at = dayjs(today()).subtract(daysAgo, 'day').hour(11).toDate()
    // An instalment makes the request a recurring one.
    const agreement = agree(shop, asked.instalment ? 'Recurring' : 'Normal')
    file({ id, at, state: 'FAL', terms: { ...asked, start: at }, agreement })
  }

  for (const [at, deposit] of accountsOf(customer, 'DEP').entries()) {
    // A copy, so that the request and the contract do not share one object.
    const terms = { ...contractOf(deposit).terms! }
    const agreement = agree(harvest, 'Normal')
    file({ id: `DSR24000${at + 1}`, at: terms.start, state: 'CLO', terms, agreement, deposit })
  }
  // For recurring deposits `amount` is the sum of all instalments: 24 times 2,000.00 is 48,000.00.
  refuse('DSR240071', 45, { months: 24, rate: 6.8, amount: paise('48000'), instalment: paise('2000') })
  refuse('DSR240094', 20, { months: 18, days: 10, rate: 7.1, amount: paise('50000') })

  const waiting: DepositRequest = {
    id: 'DSR240116',
    at: new Date(),
    state: 'PEN',
    terms: { start: today(), months: 12, rate: 6.5, amount: paise('12000'), instalment: paise('1000') },
    agreement: { ...agree(shop, 'Recurring'), instalmentDay: 5 },
  }
  // Changes the same object that was filed, so the list shows the new state at once. The term
  // starts on the day of opening, not on the day of the request.
  file(waiting, () => {
    try {
      const terms = { ...waiting.terms, start: today() }
      const deposit = openDeposit(bank, customer, terms, waiting.agreement)
      Object.assign(waiting, { state: 'CLO', terms: { ...terms }, deposit })
    } catch (error) {
      // A refusal marks the request as failed, while any other error leaves it waiting. Both are
      // thrown on, so the caller learns that nothing was opened.
      if (error instanceof Refusal) waiting.state = 'FAL'
      throw error
    }
  })
}
