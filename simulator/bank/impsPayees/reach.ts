import { detailsOf } from '../identity/people'
import { impsOf } from '../accounts/mmid'
import { Refusal } from '../adapter'
import type { Bank } from '../Bank'
import { branchOf, OWN_BANK } from '../branches'
import type { Account } from '../customers'
import { accountsOf, findAccount } from '../ledger'
import { MMID_BANKS } from './mmidBanks'

/** Where IMPS brings the money: to an account, to whoever has a mobile number, or either way. */
export interface Reach {
  accountNo: string
  ifsc: string
  mobileNo: string
  mmid: string
}

const ownAccount = (bank: Bank, number: string) => findAccount(bank.customers, number)?.account

/** The customer who has told somebody their MMID is known by it together with their mobile number. */
const accountWithMmid = (bank: Bank, { mmid, mobileNo }: Reach) =>
  bank.customers
    .filter(customer => detailsOf(customer).mobile.endsWith(mobileNo))
    .flatMap(customer => accountsOf(customer, 'OPR'))
    .find(account => impsOf(account).mmid === mmid)

/** The account that is paid, when it is one of this bank. An account number goes before a mobile number. */
export function accountReached(bank: Bank, reach: Reach): Account | undefined {
  if (!reach.accountNo) return accountWithMmid(bank, reach)
  return reach.ifsc === OWN_BANK.bankValue ? ownAccount(bank, reach.accountNo) : undefined
}

/** Refuses what can't lead to anybody. */
export function checkReach(bank: Bank, reach: Reach): void {
  const { accountNo, ifsc, mobileNo, mmid } = reach
  if (accountNo || ifsc) {
    if (!branchOf(ifsc)) throw new Refusal('No branch has this IFSC. Please check it.')
    if (!/^[a-z\d]{6,34}$/i.test(accountNo)) throw new Refusal('Please enter the whole account number.')
    if (ifsc === OWN_BANK.bankValue && !ownAccount(bank, accountNo)) {
      throw new Refusal(`${OWN_BANK.bankName} has no such account. Please check the number.`)
    }
  }
  if (mobileNo || mmid) {
    if (!/^(\d)(?!\1{9})\d{9}$/.test(mobileNo)) throw new Refusal('Please check the mobile number.')
    const hasBank = MMID_BANKS.some(({ MMID }) => MMID.slice(0, 4) === mmid.slice(0, 4))
    const isKnown = /^\d{7}$/.test(mmid) && (hasBank || accountWithMmid(bank, reach))
    if (!isKnown) throw new Refusal('This MMID does not belong to the mobile number. Please check both.')
  }
  if (!accountNo && !mobileNo) throw new Refusal('Please say how this payee is paid.')
}
