/*
 * Pays a merchant from a linked card in two steps: the preview checks the payment and holds it,
 * and the submission carries it out once it is authorised.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { askToPayMerchant } from './payments'

export const merchantPayments = {
  adapters: {
    MerchantPaymentPreviewService: askToPayMerchant,
    MerchantPaymentSubmitService: authorises('payMerchant'),
  },
  accessCodes: ['SCANPAY'],
  stubs({ signIn, ask }) {
    signIn('everything')
    ask('MerchantPaymentPreviewService', {
      cardIndex: 0,
      amount: '120.00',
      currency: '356',
      merchantAccount: 'KVRN00012074471002981653',
      merchantName: 'Palakkad Seed Shop',
    })
  },
} satisfies Feature
