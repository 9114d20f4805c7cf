/** Cheques that customers have photographed, and what an officer has made of them. */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import dayjs from 'dayjs'
import type { Bank } from '../Bank'
import type { CurrencyCode } from '../branches'
import type { Account } from '../customers'
import { today } from '../dates'
import { book } from '../ledger'
import { paise, RUPEES, type Paise } from '../money'
import { perBank, perCustomer } from '../state'

export interface ChequeDeposit {
  reference: string
  at: Date
  account: Account
  /** As it stands on the cheque, in hundredths of its currency. */
  entered: Paise
  currency: CurrencyCode
  /** What the account gets. */
  amount: Paise
  /** A PNG in Base64 text. */
  front: string
  status: 'Pending' | 'Accepted' | 'Rejected'
}

/** The latest last. */
export const depositsOf = perCustomer<ChequeDeposit[]>(() => [])

const references = perBank(() => ({ next: 310_042 }))

export const newReference = (bank: Bank): string => `CHQ${references(bank).next++}`

/** Officers look at the cheques of the day before. One whose picture was paid already is not paid again. */
export function workOffDeposits({ customers }: Bank): void {
  const all = customers.flatMap(depositsOf)
  const isDue = ({ status, at }: ChequeDeposit) => status === 'Pending' && at < today()
  const due = all.filter(isDue).sort((one, other) => one.at.getTime() - other.at.getTime())
  for (const deposit of due) {
    const { account, amount, front, reference } = deposit
    const wasPaid = all.some(one => one.status === 'Accepted' && one.front === front)
    deposit.status = wasPaid ? 'Rejected' : 'Accepted'
    if (!wasPaid) book(account, amount, `Cheque deposit ${reference}`)
  }
}

const SAMPLE = readFileSync(join(import.meta.dirname, 'sample.png'), 'base64')

/** The cheque for the paddy, which the account's statement shows. It was then photographed once more. */
export function sampleDeposits(bank: Bank): void {
  const customer = bank.customer('retail')
  const amount = paise('86400')
  const cheque = {
    account: customer.accounts[1]!,
    entered: amount,
    currency: RUPEES,
    amount,
    front: SAMPLE,
  } as const
  const daysAgo = (days: number) => dayjs(today()).subtract(days, 'day').hour(16).toDate()
  depositsOf(customer).push(
    { ...cheque, reference: 'CHQ310029', at: daysAgo(24), status: 'Accepted' },
    { ...cheque, reference: 'CHQ310037', at: daysAgo(20), status: 'Rejected' },
  )
}
