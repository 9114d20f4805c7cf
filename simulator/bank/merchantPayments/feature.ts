import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { linkedCardsOf } from '../qrCards/cards'
import { askToPayMerchant } from './payments'

export const merchantPayments = {
  adapters: {
    MerchantPaymentPreviewService: askToPayMerchant,
    MerchantPaymentSubmitService: authorises('payMerchant'),
  },
  accessCodes: ['SCANPAY'],
  stubs({ bank, signIn, ask }) {
    signIn('everything')
    ask('MerchantPaymentPreviewService', {
      cardIndex: linkedCardsOf(bank.customer('everything'))[0]!.index,
      amount: '120.00',
      currency: '356',
      merchantAccount: 'KVRN00012074471002981653',
      merchantName: 'Palakkad Seed Shop',
    })
  },
} satisfies Feature
