import dayjs from 'dayjs'
import { contractOf, type Terms } from '../accounts/contracts'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import type { Account } from '../customers'
import { today } from '../dates'
import { depositRequestsOf, openDeposit, type Agreement, type DepositRequest } from '../deposits/deposits'
import { accountsOf } from '../ledger'
import { paise } from '../money'
import { requestsOf } from '../requests/requests'

const daysAgo = (days: number) => dayjs(today()).subtract(days, 'day').hour(11).toDate()

const agreeOn = (type: Agreement['type'], from: Account): Agreement => ({
  type,
  from,
  renews: true,
  keepsNominee: true,
})

/** The sample deposits, two that were refused, and one that an officer opens the day after. */
export function sampleDepositRequests(bank: Bank): void {
  const customer = bank.customer('retail')
  const [, harvest, shop] = accountsOf(customer, 'OPR') as [Account, Account, Account]
  const opened = accountsOf(customer, 'DEP').map((deposit, at): DepositRequest => {
    const terms = contractOf(deposit).terms!
    return {
      id: `DSR24000${at + 1}`,
      at: terms.start,
      state: 'CLO',
      terms: { ...terms },
      agreement: agreeOn('Normal', harvest),
      deposit,
    }
  })
  const refused = (id: string, days: number, terms: Omit<Terms, 'start'>): DepositRequest => ({
    id,
    at: daysAgo(days),
    state: 'FAL',
    terms: { ...terms, start: daysAgo(days) },
    agreement: agreeOn(terms.instalment ? 'Recurring' : 'Normal', shop),
  })
  const waiting: DepositRequest = {
    id: 'DSR240116',
    at: new Date(),
    state: 'PEN',
    terms: { start: today(), months: 12, rate: 6.5, amount: paise('12000'), instalment: paise('1000') },
    agreement: { ...agreeOn('Recurring', shop), instalmentDay: 5 },
  }
  depositRequestsOf(customer).push(
    ...opened,
    refused('DSR240071', 45, { months: 24, rate: 6.8, amount: paise('48000'), instalment: paise('2000') }),
    refused('DSR240094', 20, { months: 18, days: 10, rate: 7.1, amount: paise('50000') }),
    waiting,
  )
  requestsOf(customer).push({
    reference: waiting.id,
    at: waiting.at,
    description: 'Recurring deposit',
    status: 'Pending',
    carryOut() {
      waiting.terms.start = today()
      try {
        waiting.deposit = openDeposit(bank, customer, waiting.terms, waiting.agreement)
        waiting.state = 'CLO'
      } catch (error) {
        if (error instanceof Refusal) waiting.state = 'FAL'
        throw error
      }
    },
  })
}
