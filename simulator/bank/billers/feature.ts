import type { Feature } from '../Feature'
import { billersOf, listCategories, sampleBillers, showBiller } from './billers'

export const billers = {
  adapters: {
    PayeeViewBillerDetailsService: showBiller,
    PayeeBillerCategoriesService: listCategories,
  },
  // Bills, and the recharge of a phone or a dish.
  accessCodes: ['BPYMNT', 'BPSMNT', 'MBRCRG', 'DTHRCRG'],

  samples(bank) {
    for (const userId of ['retail', 'everything']) billersOf(bank.customer(userId)).push(...sampleBillers())
  },

  stubs({ customer, ask }) {
    ask('PayeeViewBillerDetailsService', { billerIndex: billersOf(customer)[0]!.billerIndex })
  },
} satisfies Feature
