/*
 * Ties the requests of the recharge screens to what answers them. The preview checks a recharge
 * and asks the customer to authorise it under the kind 'recharge', and the submit request must
 * name that same kind.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { askToRecharge, findOperator, listPlans, listRecharges, offerAccounts } from './requests'

/** The recharge of phones and of satellite television. */
export const recharge = {
  adapters: {
    RechargeInitService: offerAccounts,
    MobileOperatorService: findOperator,
    RechargePlansService: listPlans,
    RechargePreviewService: askToRecharge,
    RechargeSubmitService: authorises('recharge'),
    RechargeHistoryService: listRecharges,
  },
  // The bank may repeat what the customer has entered, or not.
  optionalMembers: [
    'mobileNo',
    'entryAmt',
    'homeCurrency',
    'debitAccount',
    'serviceProvider',
    'circle',
    'rechargeMode',
  ],
  stubs({ ask }) {
    // The biller ID holds the operator's code, 2818, and the circle's id, 11, for readOperator.
    // 'DEF' is no plan, but checkPlan compares plans only for the PLANS_ONLY operator.
    const mobile = { billerCategory: '000010', billerId: 'AIRTEL PREPAID-2818-Kerala-11', planId: 'DEF' }
    ask('MobileOperatorService', { mobileNumber: '9847012345' })
    ask('RechargePlansService', { operator: 'AIRTELPRE', circle: '11' })
    ask('RechargePreviewService', {
      ...mobile,
      number: '9847012345',
      amount: '299',
      currency: RUPEES,
      fromIndex: 0,
    })
  },
} satisfies Feature
