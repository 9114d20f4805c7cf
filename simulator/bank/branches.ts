import type { BankBranch } from '../../src/viewModels/moveMoney/replies'
import type { Customer } from './customers'
import { RUPEES } from './money'

export const OWN_BANK: BankBranch = { bankName: 'Dravelin Bank', bankValue: 'HVLB0RRBDRB' }

export const OTHER_BANKS: BankBranch[] = [
  { bankName: 'Kaverin Bank, Palakkad', bankValue: 'KVRN0001207' },
  { bankName: 'Kaverin Bank, Thrissur', bankValue: 'KVRN0001311' },
  { bankName: 'Malvera Co-operative Bank, Ottapalam', bankValue: 'MLVC0000045' },
  { bankName: 'Sundel Bank, Coimbatore', bankValue: 'SNDL0004520' },
]

export const branchOf = (ifsc: string | undefined): BankBranch | undefined =>
  [OWN_BANK, ...OTHER_BANKS].find(branch => branch.bankValue === ifsc)

/** Within the bank, to other banks at the next settlement, to other banks at once, between own accounts. */
export const NETWORKS = { WIB: 'Within Dravelin Bank', NFT: 'NEFT', IMF: 'IMPS', XFR: 'Between my accounts' }

export type Network = keyof typeof NETWORKS

export const networkList = (...codes: Network[]) =>
  codes.map(code => ({ networkTypeCode: code, networkTypeDesc: NETWORKS[code] }))

/** Paise for one of each. Accounts are kept in rupees. */
export const RATES = { INR: 100n, USD: 8310n }

export type CurrencyCode = keyof typeof RATES

const listCurrencies = (...codes: CurrencyCode[]) =>
  codes.map(code => ({ currencyCode: code, currencyDesc: code }))

export const currenciesOf = ({ foreignCurrencies = [] }: Customer) =>
  listCurrencies(RUPEES, ...foreignCurrencies)

/** What billers are paid in. */
export const ONLY_RUPEES = listCurrencies(RUPEES)

export const ACCOUNT_TYPES = [
  { accountTypeCode: 'SBA', accountTypeDesc: 'Savings account' },
  { accountTypeCode: 'CAA', accountTypeDesc: 'Current account' },
]
