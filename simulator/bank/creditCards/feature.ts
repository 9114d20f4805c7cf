/*
 * Ties the names of the card services to the functions that answer them. Paying now and paying on
 * a schedule each have a preview, which holds the payment, and a submission, which authorises it.
 * The text given to `authorises` has to equal the `kind` that `cardPreview` builds from `now` or
 * `scheduled`, or the submission would name another kind of request.
 */
import dayjs from 'dayjs'
import { dayParts } from '../../../src/utils/format/dates'
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { RUPEES } from '../money'
import { creditCardsOf } from './cards'
import { cardPreview, offerPayment } from './payments'
import { searchHistory, showCard, showDetails } from './views'

export const creditCards = {
  adapters: {
    CreditCardOverviewService: showCard,
    CreditCardHistoryService: searchHistory,
    CreditCardDetailsService: showDetails,
    CreditCardPaymentInitService: offerPayment,
    CreditCardPaymentPreviewService: cardPreview('now'),
    CreditCardPaymentSubmitService: authorises('card now'),
    CreditCardSchedulePreviewService: cardPreview('scheduled'),
    CreditCardScheduleSubmitService: authorises('card scheduled'),
  },
  accessCodes: ['CARDS'],
  optionalMembers: [
    ...[
      'creditCardNickName',
      'cardIssuer',
      'statementDate',
      'billingDate',
      'availableCashLimit',
      'rewardPoints',
    ],
    ...['purchases', 'cashAdvance', 'latePaymentCharges', 'serviceCharges', 'rewardPointsClosingBalance'],
    ...['creditCardNo', 'entryAmt', 'txnCurrency', 'txnDate', 'frequency', 'holCrit'],
  ],

  stubs({ customer, ask }) {
    // Wednesday of next week, 4 to 10 days ahead whatever today is, so the schedule never starts
    // in the past. From Wednesday the 11th it is the 18th.
    const day = dayjs().add(1, 'week').day(3).toDate()
    const payment = {
      cardIndex: creditCardsOf(customer)[0]!.index,
      fromIndex: 0,
      currency: RUPEES,
      amount: 1500,
    }
    // Asked without a card, which is answered with the first one.
    ask('CreditCardOverviewService')
    ask('CreditCardDetailsService', payment)
    ask('CreditCardHistoryService', payment)
    ask('CreditCardPaymentPreviewService', payment)
    ask('CreditCardSchedulePreviewService', {
      ...payment,
      ...dayParts(day),
      frequencyType: 'M',
      installments: 6,
    })
  },
} satisfies Feature
