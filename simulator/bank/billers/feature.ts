/*
 * Joins the services for a customer's registered billers to their handlers. Views answer the
 * requests that only show something. Adding, changing and deleting each take a Continue request,
 * which prepares the deed, and a Submit request, which authorises it by the same kind of deed.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { billersOf } from './billers'
import { asksToAdd, asksToChange, askToDelete } from './requests'
import { sampleBillers } from './samples'
import { listCategories, listProviders, setUpAdding, setUpChanging, showBiller } from './views'

export const billers = {
  adapters: {
    PayeeViewBillerDetailsService: showBiller,
    PayeeBillerCategoriesService: listCategories,

    PayeeRegisteredBillersService: listProviders,
    PayeeBillerInitService: setUpAdding,
    PayeeBillerContinueService: asksToAdd(false),
    PayeeAutoPayBillerContinueService: asksToAdd(true),
    PayeeBillerSubmitService: authorises('addBiller'),

    PayeeModifyBillerInitService: setUpChanging,
    PayeeModifyBillerContinueService: asksToChange(false),
    PayeeModifyAutoPayBillerContinueService: asksToChange(true),
    PayeeModifyBillerSubmitService: authorises('changeBiller'),

    PayeeDeleteBillerContinueService: askToDelete,
    PayeeDeleteBillerSubmitService: authorises('deleteBiller'),
  },
  // Bills, and the recharge of a phone or a dish.
  accessCodes: ['BPYMNT', 'BPSMNT', 'MBRCRG', 'DTHRCRG'],
  samples: sampleBillers,

  stubs({ customer, ask }) {
    // The first sample biller has to have automatic payment, since its mode is reused below.
    const { consumerCode: billerConsumerCode, nickName, autoPay } = billersOf(customer)[0]!
    const start = { startDay: 1, startMonth: 4, startYear: 2025 }
    // Goes only to the plain service: this provider presents no bills, so automatic payment would
    // be refused.
    const water = { biller: 'Nila Water Works#NWW01#WATER', nickName: 'Farm Water', label1: 'W7310044' }
    // This provider has two labels, so both label1 and label2 are needed.
    const phone = {
      biller: 'Ghat Telecom#GTC01#PHONE',
      nickName: 'Phone',
      label1: '04912577001',
      label2: 'G88',
    }
    const automatic = {
      autoPayMode: autoPay!.mode,
      limitAmount: '900',
      debitAccountIndex: 0,
      currency: RUPEES,
    }
    // From here on a biller is named by its consumer code alone, without an index.
    ask('PayeeViewBillerDetailsService', { billerConsumerCode })
    ask('PayeeBillerInitService', { billerId: 'GTC01' })
    ask('PayeeBillerContinueService', { ...water, ...start })
    ask('PayeeAutoPayBillerContinueService', { ...phone, ...start, ...automatic })
    ask('PayeeModifyBillerInitService', { billerConsumerCode })
    ask('PayeeModifyBillerContinueService', { billerConsumerCode, nickName })
    ask('PayeeModifyAutoPayBillerContinueService', { billerConsumerCode, nickName, ...automatic })
    // Nothing above is submitted, so the biller is still in the list for each request that names
    // it.
    ask('PayeeDeleteBillerContinueService', { billerConsumerCode })
  },
} satisfies Feature
