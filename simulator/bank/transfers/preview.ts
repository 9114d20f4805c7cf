import dayjs from 'dayjs'
import type { TransferPreview, TransferResult } from '../../../src/viewModels/moveMoney/replies'
import { Refusal, type Adapter, type Call, type Fields } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { currenciesOf, RATES, type CurrencyCode } from '../branches'
import { dateText, readDay, today } from '../dates'
import { accountOf } from '../ledger'
import { amountText, moneyText, paise, type Paise } from '../money'
import type { Sent } from '../sparse'
import { destinations } from './destinations'
import {
  checkFunds,
  FREQUENCIES,
  HOLIDAY_RULES,
  matterOf,
  nextDay,
  transfersOf,
  type Order,
  type Schedule,
} from './transfers'

type Who = keyof typeof destinations
type When = 'now' | 'once' | 'repeating'
export type TransferKind = `${Who} ${When}`

const IMPS_LIMIT = paise('500000')

const RESULT_FIELDS = {
  payee: 'transferBeneficiaryResponse',
  own: 'transferStatusMessage',
  adhoc: 'adhocTransferResponse',
} as const

/** The amount as it was entered, in hundredths of a currency that the customer may pay in. */
function readAmount({ session, fields }: Call): { entered: Paise; currency: CurrencyCode } {
  const { amount: text = '' } = fields
  const entered = /^\d+(\.\d\d?)?$/.test(text) ? paise(text) : 0n
  const currency = currenciesOf(session.customer).find(
    one => one.currencyCode === fields.currency,
  )?.currencyCode
  if (!entered || !currency) throw new Refusal('Please enter an amount in rupees.')
  return { entered, currency }
}

function readOrder(call: Call, who: Who): Order {
  const { customer: payer } = call.session
  const { fromIndex, remarks = '' } = call.fields
  const from = accountOf(payer, 'OPR', fromIndex)
  const to = destinations[who](call)
  const { entered, currency } = readAmount(call)
  const amount = (entered * RATES[currency]) / RATES.INR
  if (to.account === from) throw new Refusal('Please choose two different accounts.')
  if (to.network === 'IMF' && amount > IMPS_LIMIT) throw new Refusal('IMPS takes no more than INR 5,00,000.')
  return { payer, from, to, amount, remarks }
}

function readSchedule(fields: Fields, when: When): Schedule {
  const first = readDay(fields.date, fields.month, fields.year)
  if (first < today()) throw new Refusal('The date must not be in the past.')
  // The day before today is over.
  const holidayRule = fields.holidayCriteria === 'PREV' && first > today() ? 'PREV' : 'NEXT'
  const once = { first, frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule } as const
  if (when === 'once') return once

  const frequency = (['W', 'M', 'N'] as const).find(code => code === fields.frequencyType)
  const [days, payments] = [Number(fields.noOfDays || 0), Number(fields.installments)]
  if (!frequency || !(payments >= 1) || (frequency === 'N' && !(days >= 1))) {
    throw new Refusal('Please say how often and how many times to pay.')
  }
  return { ...once, frequency, days, payments }
}

/** The adapter that checks one kind of transfer, and holds it until it is authorised. */
export function previews(who: Who, when: When): Adapter {
  return call => {
    const transfers = transfersOf(call.bank)
    const order = readOrder(call, who)
    const schedule = when === 'now' ? undefined : readSchedule(call.fields, when)
    if (!schedule) checkFunds(order)
    else if (order.to.network === 'IMF') throw new Refusal('IMPS can only be paid now.')

    const dayText = (day: Date) =>
      order.payer.datePattern ? dateText(order.payer, day) : dayjs(day).format('D MMMM YYYY')

    const { entered, currency } = readAmount(call)
    const preview: Sent<TransferPreview> = {
      enteredAmt: amountText(entered),
      ...(currency !== 'INR' && { exchangeRate: `1 ${currency} = ${moneyText(RATES[currency])}` }),
      ...(schedule && {
        recFreq: FREQUENCIES[schedule.frequency],
        recNdays: schedule.frequency === 'N' ? String(schedule.days) : '',
        recNoInstall: String(schedule.payments),
        holCrit: HOLIDAY_RULES[schedule.holidayRule],
      }),
    }
    const field = who === 'payee' && when === 'repeating' ? 'messagedescription' : RESULT_FIELDS[who]
    const kind: TransferKind = `${who} ${when}`
    const request: Request = {
      kind,
      auth: who === 'adhoc' ? 'SMS OTP' : 'Transaction Password',
      rules: ['DIRECTOR', 'IN_TURN'],
      matter: matterOf(order, schedule),
      carryOut() {
        if (!schedule) return `The money is sent. Reference ${transfers.pay(order).reference}.`
        // Its approvers may have taken too long.
        if (nextDay(schedule) < today()) throw new Refusal('The day of this payment has passed.')
        transfers.schedule(order, schedule)
        return `The transfer is scheduled ${when === 'once' ? 'for' : 'from'} ${dayText(nextDay(schedule))}.`
      },
      answer: (words): Sent<TransferResult>[] => [{ [field]: words }],
    }
    return askToAuthorise(call, request, preview)
  }
}
