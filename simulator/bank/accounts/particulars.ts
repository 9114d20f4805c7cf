/*
 * Describes one account for the page on which its statement is shown. What all accounts have in
 * common comes first. Whether the account has terms then decides: with them it is described as a
 * loan or a deposit, without them by its MMID. Amounts, rates and periods all leave as text.
 */
import dayjs from 'dayjs'
import type { AccountDetails } from '../../../src/viewModels/dashboard/accountReplies'
import type { Account, Customer } from '../customers'
import { dateText, today } from '../dates'
import { courseOf, promisedBy } from '../deposits/deposits'
import { moneyText } from '../money'
import type { Sent } from '../sparse'
import { contractOf, maturityDateOf, type Terms } from './contracts'
import { impsOf } from './mmid'

const monthsAfter = (start: Date, months: number) => dayjs(start).add(months, 'month').toDate()

/**
 * Renewal reads "No" just where there is an agreement that does not renew, and no renewal either.
 */
function ofDeposit(holder: Customer, account: Account, terms: Terms): Sent<AccountDetails> {
  const { agreement, renewal } = courseOf(account)
  return {
    tenurePeriodMonths: String(terms.months),
    tenurePeriodDays: String(terms.days ?? 0),
    maturityDate: dateText(holder, maturityDateOf(terms)),
    autoRenewal: !agreement || agreement.renews || renewal ? 'Yes' : 'No',
    accountLedgerBalance: moneyText(account.balance),
    maturityAmount: moneyText(promisedBy(terms, agreement)),
  }
}

function ofLoan(
  holder: Customer,
  { entries }: Account,
  { start, months, amount, instalment = 0n }: Terms,
): Sent<AccountDetails> {
  // The first entry must be the paying out, a debit, hence the minus sign. The next instalment
  // follows the whole months that have passed: for a loan of 1 January, two are complete on 20
  // March, so the third is named, 1 April.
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
  // Whatever has terms and is not a loan is treated as a deposit.
  const particulars = (kind === 'LON' ? ofLoan : ofDeposit)(holder, account, terms)
  return { ...common, ...particulars, mmidFlag: 'N', interestRate: `${terms.rate.toFixed(2)}%` }
}
