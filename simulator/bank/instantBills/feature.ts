/*
 * Ties the three instant bill services to their code: the first offers the billers, the second
 * fetches a bill and holds its payment, and the third authorises that payment.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { askToPay, offerBillers } from './payment'

/** Bills that are paid at once, without registering the biller. */
export const instantBills = {
  adapters: {
    InstantBillInitService: offerBillers,
    InstantBillFetchService: askToPay,
    InstantBillSubmitService: authorises('instantBill'),
  },
  optionalMembers: [
    'serviceProvider',
    'debitAccount',
    'resp_bill_num',
    'bill_date',
    'bill_due_date',
    'resp_auth_list',
    'pay_wo_bills',
    'error1',
    'error2',
    'error3',
  ],
  // Just fetches a bill, without submitting it, so these stubs pay nothing.
  stubs({ ask }) {
    ask('InstantBillFetchService', {
      billerId: 'NEB02',
      field1: '1150048817301',
      field2: 'OTP1',
      fromIndex: 0,
    })
  },
} satisfies Feature
