/** What a request to pay says of its amount and its days, whoever is paid. */
import dayjs from 'dayjs'
import { dayParts } from '../../../src/utils/format/dates'
import { Refusal, type Call, type Fields } from '../adapter'
import { currenciesOf, RATES, type CurrencyCode } from '../branches'
import type { Customer } from '../customers'
import { dateText, readDay, readSentDay, today } from '../dates'
import { moneyText, paise, RUPEES, typedPaise, type Paise } from '../money'
import { nextDay, type Order, type Schedule } from './transfers'

export type When = 'now' | 'once' | 'repeating'

export interface EnteredAmount {
  /** In hundredths of a currency that the customer may pay in. */
  entered: Paise
  currency: CurrencyCode
  /** In rupees, which accounts are kept in. */
  amount: Paise
  /** Empty for rupees. */
  exchangeRate: string
}

export function readAmount({ session, fields }: Call): EnteredAmount {
  const { amount: text = '' } = fields
  const entered = typedPaise(text)
  const currency = currenciesOf(session.customer).find(
    one => one.currencyCode === fields.currency,
  )?.currencyCode
  if (!entered || !currency) throw new Refusal('Please enter an amount in rupees.')
  const rate = RATES[currency]
  return {
    entered,
    currency,
    amount: (entered * rate) / RATES.INR,
    exchangeRate: currency === RUPEES ? '' : `1 ${currency} = ${moneyText(rate)}`,
  }
}

/** The most that a single payment by IMPS may be. */
const IMPS_LIMIT = paise('500000')

/** Refuses what no network takes, before the money is looked for. */
export function checkOrder<Given extends Order>(order: Given): Given {
  const { from, to, amount } = order
  if (to.account === from) throw new Refusal('Please choose two different accounts.')
  if (to.network === 'IMF' && amount > IMPS_LIMIT) throw new Refusal('IMPS takes no more than INR 5,00,000.')
  return order
}

export function readSchedule(fields: Fields, when: When): Schedule {
  const [day, month, year] = fields.paymentDate?.split('-') ?? [fields.date, fields.month, fields.year]
  const first = readDay(day, month, year)
  if (first < today()) throw new Refusal('The date must not be in the past.')
  const holidayRule = fields.holidayCriteria === 'PREV' ? 'PREV' : 'NEXT'
  const once = { first, frequency: 'O', days: 0, payments: 1, tried: 0, holidayRule, since: today() } as const
  if (when === 'once') return once

  const frequency = (['W', 'M', 'N'] as const).find(code => code === fields.frequencyType)
  const [days, payments] = [Number(fields.noOfDays || 0), Number(fields.installments)]
  if (!frequency || !(payments >= 1) || (frequency === 'N' && !(days >= 1))) {
    throw new Refusal('Please say how often and how many times to pay.')
  }
  return { ...once, frequency, days, payments }
}

/** For requests that name the day as a whole. */
export const withDay = (fields: Fields): Fields =>
  fields.transferDate ? { ...fields, ...dayParts(readSentDay(fields.transferDate)) } : fields

/** "for 2 April 2025", or "from" that day. */
export function startText(payer: Customer, schedule: Schedule): string {
  const day = nextDay(schedule)
  const text = payer.datePattern ? dateText(payer, day) : dayjs(day).format('D MMMM YYYY')
  return `${schedule.frequency === 'O' ? 'for' : 'from'} ${text}`
}
