import dayjs from 'dayjs'
import type { AccountDetails } from '../../../src/viewModels/dashboard/accountReplies'
import type { Account, Customer } from '../customers'
import { dateText, today } from '../dates'
import { moneyText, type Paise } from '../money'
import type { Sent } from '../sparse'
import { perAccount } from '../state'
import { impsOf } from './mmid'

/** What was agreed for a deposit or a loan. */
export interface Terms {
  start: Date
  months: number
  /** Per cent a year. */
  rate: number
  /** What was deposited, or granted. */
  amount: Paise
  instalment?: Paise
}

export const contractOf = perAccount<{ terms?: Terms }>(() => ({}))

const monthsAfter = (start: Date, months: number) => dayjs(start).add(months, 'month').toDate()

function ofDeposit(
  holder: Customer,
  { balance }: Account,
  { start, months, rate, amount }: Terms,
): Sent<AccountDetails> {
  // Interest is added every quarter, and paid in whole rupees.
  const rupees = Math.round((Number(amount) / 100) * (1 + rate / 400) ** (months / 3))
  return {
    tenurePeriodMonths: String(months),
    tenurePeriodDays: '0',
    maturityDate: dateText(holder, monthsAfter(start, months)),
    autoRenewal: 'Yes',
    accountLedgerBalance: moneyText(balance),
    maturityAmount: moneyText(BigInt(rupees) * 100n),
  }
}

function ofLoan(
  holder: Customer,
  { entries }: Account,
  { start, months, amount, instalment = 0n }: Terms,
): Sent<AccountDetails> {
  return {
    loanPeriodMonths: String(months),
    loanPeriodDays: '0',
    sanctionAmount: moneyText(amount),
    loanSanctionDate: dateText(holder, start),
    disbursedAmount: moneyText(-(entries[0]?.amount ?? 0n)),
    overDueAmount: moneyText(0n),
    emiAmount: moneyText(instalment),
    nextEMIDate: dateText(holder, monthsAfter(start, dayjs(today()).diff(start, 'month') + 1)),
  }
}

export function particularsOf(holder: Customer, account: Account): Sent<AccountDetails> {
  const { kind, number } = account
  const { terms } = contractOf(account)
  const { mmid } = impsOf(account)
  const common = {
    accountType: account.description,
    accountStatus: 'Active',
    balance: moneyText(account.balance),
  }
  if (!terms) return { ...common, mmidFlag: 'Y', mmidGenerated: mmid ? 'Y' : 'N', accountValue: number }
  const particulars = (kind === 'LON' ? ofLoan : ofDeposit)(holder, account, terms)
  return { ...common, ...particulars, mmidFlag: 'N', interestRate: `${terms.rate.toFixed(2)}%` }
}
