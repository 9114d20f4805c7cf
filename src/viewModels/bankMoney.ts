import { readBankAmount, readMoney, shortestAmount } from '@/utils/format/amounts'
import type { ViewModelContext } from './ViewModel'

/** The currency that an amount of the bank names by its code. "₹" and "Rupees" can be read, but not sent. */
export function currencyIn({ services }: ViewModelContext, money: string): string | undefined {
  const { currency } = readMoney(money)
  return services.CurrencyConfigProcessor.findCurrency(currency) && currency
}

/** As it is sent: the amount plain, and the currency by its code. */
interface Money {
  amount: string
  currency: string
}

/**
 * What is sent once the bank has repeated an amount in its own words: as it was entered, unless they plainly name another
 * one.
 */
export function confirmedMoney(context: ViewModelContext, told: string, { amount, currency }: Money): Money {
  const named = readMoney(told)
  const plain = shortestAmount(readBankAmount(named.amount))
  const code = named.currency ? currencyIn(context, told) : currency
  return plain && code ? { amount: plain, currency: code } : { amount, currency }
}
