/*
 * Turns the payees, accounts and branches that the simulator holds into replies for the app. The
 * functions take the customer from the session, or one payee from the call by payeeIn, and map
 * what they find to the field names of the imported reply types, odd spellings included. They
 * answer with arrays of records, even where there is a single one.
 */
import type {
  AddSetUpRecord,
  BranchesRecord,
  DetailsRecord,
  EditSetUpRecord,
  PayeeListRecord,
} from '../../../src/viewModels/payee/replies'
import type { Call } from '../adapter'
import { listBillers } from '../billers/views'
import { ACCOUNT_TYPES, branchOf, currenciesOf, networkList, NETWORKS, OTHER_BANKS } from '../branches'
import { listImpsPayees } from '../impsPayees/impsPayees'
import { accountOf, ownAccounts } from '../ledger'
import { RUPEES } from '../money'
import type { Sent } from '../sparse'
import { payeeIn, payeesOf } from './payees'

export function listPayees({ session: { customer } }: Call): Sent<PayeeListRecord>[] {
  // The index is taken before sorting, so it stays the payee's place in the stored list, not its
  // row in the reply. Sorting works on the mapped copy and leaves the stored order alone. A payee
  // without a network gets an undefined networkID.
  const beneficiaryList = payeesOf(customer)
    .map((payee, at) => ({
      beneficiaryIndex: String(at),
      beneficiaryId: payee.id,
      beneficiaryAccountNumber: payee.accountNumber,
      beneficiaryNickname: payee.nickName,
      networkID: payee.network && NETWORKS[payee.network],
    }))
    .sort((one, other) => one.beneficiaryNickname.localeCompare(other.beneficiaryNickname))
  return [
    { billersList: listBillers(customer), beneficiaryList },
    { impsBeneficiaryList: listImpsPayees(customer) },
  ]
}

export function showPayee(call: Call): Sent<DetailsRecord>[] {
  const payee = payeeIn(call)
  // The nickname and the id travel in one field, joined by a bar: Amma with an id of 7 would give
  // Amma|7. bankType is HBK for the network WIB and OBK otherwise, also for a payee without a
  // network.
  const beneficiaryDetails = {
    beneficiaryId: payee.id,
    beneficaryName: payee.name,
    beneficaryNickName: `${payee.nickName}|${payee.id}`,
    beneficaryAccountNo: payee.accountNumber,
    beneficaryBankName: branchOf(payee.ifsc)?.bankName,
    beneficarybranchIden: payee.ifsc,
    beneficaryAccountCurrency: RUPEES,
    notificationChannel1: 'Email',
    notificationAddress1: payee.email,
    notificationChannel2: 'SMS',
    notificationAddress2: payee.mobile,
    bankType: payee.network === 'WIB' ? 'HBK' : 'OBK',
  }
  return [{ beneficiaryDetails }]
}

export function showOwnAccounts({ session: { customer } }: Call): Sent<DetailsRecord>[] {
  const fromAccountsList = ownAccounts(customer).map(own => ({
    ...own,
    accountNumber: accountOf(customer, 'OPR', String(own.accountIndex)).number,
  }))
  return [{ fromAccountsList }]
}

export const setUpAdding = ({ session }: Call): AddSetUpRecord[] => [
  {
    currencyList: currenciesOf(session.customer),
    networkType: networkList('NFT', 'IMF', 'XFR'),
    accountTypeList: ACCOUNT_TYPES,
  },
]

export function setUpChanging(call: Call): Sent<EditSetUpRecord>[] {
  const payee = payeeIn(call)
  return [
    {
      beneficiaryNickName: payee.nickName,
      beneficiaryName: payee.name,
      beneficiaryAccountNo: payee.accountNumber,
      beneficiaryRoutingNumber: payee.ifsc,
      notificationChannel1Address: payee.email,
      notificationChannel2Address: payee.mobile,
    },
  ]
}

/** Finds branches by a part of the IFSC or of the name. */
export function findBranches({ fields }: Call): BranchesRecord[] {
  // Code and name are compared in capitals as one text, so kvrn matches a code such as
  // KVRN0001311. A missing or empty search is part of any text, and so gives the whole of
  // OTHER_BANKS.
  const wanted = (fields.bankCode ?? '').toUpperCase()
  const bankDetails = OTHER_BANKS.filter(({ bankName, bankValue }) =>
    `${bankValue} ${bankName}`.toUpperCase().includes(wanted),
  )
  return [{ bankDetails }]
}
