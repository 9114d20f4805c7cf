/*
 * Gives four sample customers a known list of billers, whatever they had before. The customer
 * 'twins' gets two billers of one provider that differ only in their code; the other three share a
 * loop that sets up auto pay on the first biller.
 */
import type { Bank } from '../Bank'
import { accountOf } from '../ledger'
import { paise } from '../money'
import { addBiller, billersOf } from './billers'
import { providerOf } from './directory'

/** Gives sample customers billers, in place of any that they have. */
export function sampleBillers(bank: Bank): void {
  const twins = bank.customer('twins')
  // Emptying the array in place, before anything is added, keeps a second run from doubling the
  // list.
  billersOf(twins).length = 0
  for (const code of ['11654200901', '11654200902']) {
    // Months count from 0 here, so this is 12 June 2024.
    const since = new Date(2024, 5, 12)
    addBiller(bank, twins, { provider: providerOf('PPS01'), nickName: 'Power', codes: [code], since })
  }
  for (const userId of ['retail', 'company', 'everything']) {
    const customer = bank.customer(userId)
    const since = new Date(2024, 5, 12)
    const account = accountOf(customer, 'OPR', '0')
    billersOf(customer).length = 0
    addBiller(bank, customer, {
      provider: providerOf('PPS01'),
      nickName: userId === 'company' ? 'Dairy Power' : 'Home Power',
      codes: [`1165420${customer.id.slice(-6)}`],
      since,
      autoPay: { mode: 'L', limit: paise('2500'), account, start: since },
    })
    if (userId === 'company') continue
    addBiller(bank, customer, {
      provider: providerOf('NWW01'),
      nickName: 'Water',
      codes: ['W2204519'],
      since: new Date(2025, 1, 3),
    })
  }
}
