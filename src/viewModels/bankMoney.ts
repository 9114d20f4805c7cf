import { readBankAmount, readMoney, RUPEES, shortestAmount } from '@/utils/format/amounts'
import type { ViewModelContext } from './ViewModel'

/** The currency that an amount of the bank names by its code. "₹" and "Rupees" can be read, but not sent. */
export function currencyIn({ services }: ViewModelContext, money: string): string | undefined {
  const { currency } = readMoney(money)
  return services.CurrencyConfigProcessor.findCurrency(currency) && currency
}

/** What was entered in the bank's own currency, without groups or a point at its end. */
export const plainAmount = ({ root, services }: ViewModelContext, entered: string): string =>
  services.CurrencyConfigProcessor.plainAmount(entered, root.appVersionDetails.currency)

/** "₹ 500" and "Rs. 500" are plainly rupees where those were entered. */
function isNameOf({ services }: ViewModelContext, code: string, name: string): boolean {
  const symbol = services.CurrencyConfigProcessor.findCurrency(code)?.CURRENCY_SYM
  return name === symbol || (code === RUPEES && /^(rs\.?|rupees?)$/i.test(name))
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
  const { amount: named, currency: name } = readMoney(told)
  const plain = shortestAmount(readBankAmount(named))
  const code = !name || isNameOf(context, currency, name) ? currency : currencyIn(context, told)
  return plain && code ? { amount: plain, currency: code } : { amount, currency }
}
