/*
 * Makes certificates of deposit interest and of account balances from what the signed-in
 * customer's accounts hold, and lists the choices for their forms. Both kinds check the form
 * first, then file a request, then build the reply, so a refused form leaves no request behind.
 * Only the customer's own accounts are searched, whatever number the form names.
 */
import { financialYearOf, financialYearText } from '../../../src/utils/format/financialYears'
import type {
  BalanceAccounts,
  BalanceCertificate,
  CertificateCustomers,
  DepositCertificate,
} from '../../../src/viewModels/serviceRequests/certificateReplies'
import { Refusal, type Call } from '../adapter'
import type { Account } from '../customers'
import { allDepositsOf, interestIn } from '../deposits/deposits'
import { detailsOf } from '../identity/people'
import { allAccountsOf } from '../ledger'
import { barredMoney, moneyText } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { addressed } from './holder'

/**
 * The form offers a list, but a customer has a single ID here, the only one that `certifyDeposits`
 * accepts.
 */
export const listCustomers = ({ session: { customer } }: Call): Sent<CertificateCustomers>[] => [
  { custIdList: [{ CUST_ID_LIST: customer.id }] },
]

/**
 * Takes the first entry as the beginning, so entries must be kept oldest first. A deposit first
 * paid in May 2024 is left out of 2023-2024, and one without entries has not begun.
 */
const hasBegunIn = ({ entries }: Account, year: number): boolean =>
  entries[0] !== undefined && financialYearOf(entries[0].at) <= year

/** Also names a deposit that has been paid back since, when interest was added or taken back, or tax deducted. */
export function certifyDeposits({ bank, session: { customer }, fields }: Call): Sent<DepositCertificate>[] {
  if (fields.customerId !== customer.id) throw new Refusal('This customer ID was not found.')
  // Zero is a valid result, for the current year, hence the comparison with undefined below. In
  // May 2025 'CUR' means 2025-2026 and 'PRV' means 2024-2025.
  const before = { CUR: 0, PRV: 1 }[fields.financialYear ?? '']
  if (before === undefined) throw new Refusal('Please choose a financial year.')
  const year = financialYearOf() - before
  // Closed deposits are included at first. An open one stays even with no interest, a closed one
  // only if interest or tax is other than zero. Interest taken back is negative and so counts too.
  const deposits = allDepositsOf(customer)
    .map(deposit => ({ deposit, ...interestIn(deposit, year) }))
    .filter(
      ({ deposit, interest, tax }) => hasBegunIn(deposit, year) && (interest || tax || !deposit.isClosed),
    )
  const { address, city, postalCode } = detailsOf(customer)
  fileRequest(bank, customer, `Interest certificate for deposits, ${financialYearText(year)}`)
  return [
    {
      account: deposits.map(({ deposit, interest, tax }) => ({
        accountID: deposit.number,
        interestAmount: barredMoney(interest),
        taxDeductedAtSource: barredMoney(tax),
      })),
      custName: customer.name,
      addressLine1: address,
      city,
      zip: postalCode,
    },
  ]
}

export const listBalanceAccounts = ({ session: { customer } }: Call): Sent<BalanceAccounts>[] => [
  {
    accountList: allAccountsOf(customer).map(({ number, nickname, balance }) => ({
      accountNumber: number,
      accountNickName: nickname,
      accountBalance: moneyText(balance),
    })),
  },
]

/** Certifies the balance of one account ("P"), or of all ("A"). */
export function certifyBalances({ bank, session: { customer }, fields }: Call): Sent<BalanceCertificate>[] {
  const all = allAccountsOf(customer)
  // For "A" the account number in the form is ignored. Any other type is treated as a single
  // account, and a number that isn't the customer's leaves the list empty, which is refused before
  // `accounts[0]` is read.
  const accounts =
    fields.certificateType === 'A' ? all : all.filter(({ number }) => number === fields.accountNumber)
  if (!accounts.length) throw new Refusal('This account was not found.')
  const which = fields.certificateType === 'A' ? 'all your accounts' : accounts[0]!.number
  // The request is worded without "your": "all your accounts" becomes "all accounts", while an
  // account number stays as it is.
  fileRequest(bank, customer, `Balance certificate for ${which.replace('your ', '')}`)
  return [
    {
      ...addressed(customer),
      msg_desc: `The balance certificate for ${which} is ready.`,
      balanceList: accounts.map(({ number, description, balance }) => ({
        accountNumber: number,
        accountType: description,
        balance: barredMoney(balance),
      })),
    },
  ]
}
