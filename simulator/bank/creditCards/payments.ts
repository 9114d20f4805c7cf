/*
 * Offers what a card payment can be made from, and prepares the payment. `cardPreview` makes one
 * adapter for paying now and one for paying on a schedule. Either reads the amount, card and
 * account into an order, and hands it to `askToAuthorise` with the details to show. Money moves,
 * or a schedule is entered, only in `carryOut`.
 */
import type { CardPayment, PaymentOffer, PaymentResult } from '../../../src/viewModels/creditCard/replies'
import type { Adapter, Call } from '../adapter'
import { askToAuthorise } from '../authorisation'
import { currenciesOf } from '../branches'
import { dateText } from '../dates'
import { accountName, accountOf, ownAccounts } from '../ledger'
import { amountText } from '../money'
import type { Sent } from '../sparse'
import { readAmount, readSchedule, startText } from '../transfers/orders'
import {
  FREQUENCIES,
  HOLIDAY_RULES,
  matterOf,
  nextDay,
  transfersOf,
  type Order,
} from '../transfers/transfers'
import { cardDestination, maskedCard, paidCard } from './cards'

export const offerPayment = ({ session: { customer } }: Call): Sent<PaymentOffer>[] => [
  {
    fromAccounts: ownAccounts(customer).map(({ accountIndex, ...account }) => ({
      index: accountIndex,
      ...account,
    })),
    currencyCode: currenciesOf(customer).map(({ currencyCode, currencyDesc }) => ({
      currencyCode,
      currencyDescription: currencyDesc,
    })),
    holidayList: Object.entries(HOLIDAY_RULES).map(([holidayCode, description]) => ({
      holidayCode,
      description,
    })),
    paymentFrequency: Object.entries(FREQUENCIES).map(([paymentCode, description]) => ({
      paymentCode,
      description,
    })),
  },
]

/** The adapter that checks a payment, now or on its days, and holds it until it is authorised. */
export const cardPreview =
  (when: 'now' | 'scheduled'): Adapter =>
  call => {
    const { bank, session, fields } = call
    const { customer: payer } = session
    // `entered` is what the customer typed, in `currency`, and is what the preview shows. The
    // order is made out for `amount`.
    const { entered, currency, amount, exchangeRate } = readAmount(call)
    const card = paidCard(payer, fields)
    const from = accountOf(payer, 'OPR', fields.fromIndex)
    const order: Order = {
      payer,
      from,
      to: cardDestination(card),
      amount,
      remarks: fields.remarks ?? '',
    }
    const transfers = transfersOf(bank)
    const isOnce = fields.frequencyType === 'O'
    // Any frequency other than `O` is read as repeating, also a missing one. For a payment now,
    // the schedule fields are ignored.
    const schedule = when === 'now' ? undefined : readSchedule(fields, isOnce ? 'once' : 'repeating')
    // Only a payment made now is checked against the account at this point. A scheduled one isn't,
    // as the balance that matters is that of a later day.
    if (!schedule) transfers.check(order)

    const details: Sent<CardPayment> = {
      creditCardNo: maskedCard(card),
      accountNumber: accountName(from),
      entryAmt: amountText(entered),
      txnCurrency: currency,
      exchangeRate,
      txnDate: dateText(payer, schedule && nextDay(schedule)),
      ...(schedule && {
        frequency: FREQUENCIES[schedule.frequency],
        holCrit: HOLIDAY_RULES[schedule.holidayRule],
      }),
    }
    return askToAuthorise(
      call,
      {
        kind: `card ${when}`,
        auth: 'Transaction Password',
        rules: ['DIRECTOR', 'IN_TURN'],
        matter: matterOf(order, schedule),
        // Uses the order and schedule read at the preview. Fields sent with the submission can't
        // change the card, the amount or the days that the customer has seen.
        carryOut() {
          if (schedule) {
            transfers.schedule(order, schedule)
            return `The payment is scheduled ${startText(payer, schedule)}.`
          }
          return `Your credit card is paid. Your reference number is ${transfers.pay(order).reference}.`
        },
        stands: () => transfers.holds(schedule),
        answer: (ebResponseMsg): Sent<PaymentResult>[] => [{ ebResponseMsg }],
      },
      details,
    )
  }
