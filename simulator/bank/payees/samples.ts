/*
 * Replaces the payee lists of some sample customers with fixed rows. Each row is a tuple that the
 * loop unpacks and hands to addPayee, after the customer's list has been emptied, so that a second
 * run doesn't double the payees. The customer called everything gets the same rows as retail.
 */
import type { Bank } from '../Bank'
import { OWN_BANK } from '../branches'
import { addPayee, payeesOf } from './payees'

const SAMPLES = {
  retail: [
    ['Joseph Mathew', 'Joseph', '501005880114', OWN_BANK.bankValue, '', ''],
    ['Lakshmi Pillai', 'Amma', '30771204558', 'KVRN0001311', 'lakshmi@mail.example', '0919447012345'],
    ['Nila Agro Supplies', 'Seed Merchant', '77410023690', 'SNDL0004520', 'accounts@nila.example', ''],
  ],
  company: [
    ['Meera Pillai', 'Milk Supplier', '502001183340', OWN_BANK.bankValue, '', ''],
    ['Periyar Cattle Feed', 'Cattle Feed', '11860045273', 'MLVC0000045', 'billing@periyar.example', ''],
  ],
  twins: [
    ['Anil Kumar', 'Anil', '30771200041', 'KVRN0001311', '', ''],
    ['Anil Kumar', 'Anil', '64120000482', 'SNDL0004520', '', ''],
  ],
  sparse: [
    ['Joseph Mathew', '', '501005880114', OWN_BANK.bankValue, '', ''],
    ['Zainaba Rahman', 'Umma', '30771209914', 'KVRN0001311', '', '9876543210', 'no network'],
    ['Nila Agro Supplies', 'Seeds', '77410023690', 'SNDL0004520', '', ''],
  ],
} as const

/** Gives sample customers payees, in place of any that they have. */
export function samplePayees(bank: Bank): void {
  for (const [userId, rows] of Object.entries({ ...SAMPLES, everything: SAMPLES.retail })) {
    const customer = bank.customer(userId)
    payeesOf(customer).length = 0
    for (const [name, nickName, accountNumber, ifsc, email, mobile, hasNoNetwork] of rows) {
      // A seventh element in the row leaves the payee without a network, as for Zainaba Rahman.
      // Otherwise the IFSC decides: that of OWN_BANK gives WIB, as for Joseph Mathew, and another
      // one such as KVRN0001311 gives NFT.
      const network = hasNoNetwork ? undefined : ifsc === OWN_BANK.bankValue ? 'WIB' : 'NFT'
      addPayee(bank, customer, {
        name,
        nickName,
        accountNumber,
        accountType: 'SBA',
        ifsc,
        network,
        email,
        mobile,
      })
    }
  }
}
