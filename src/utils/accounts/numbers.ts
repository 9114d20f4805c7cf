import type { RootScope } from '@/controllers/RootScope'
import type { CustomerInfo } from '@/viewModels/dashboard/customerInfo'
import { isSameNumber } from './spellings'

/** The customer's own currency, as the sign-in has told. It is the bank's where that was silent. */
export const homeCurrency = ({
  homeCurrencyCode,
  appVersionDetails,
}: Pick<RootScope, 'homeCurrencyCode' | 'appVersionDetails'>): string =>
  homeCurrencyCode || appVersionDetails.currency

/** What an account is kept in, as the sign-in has told. Nobody knows where two are masked alike and differ in it. */
export function currencyOfAccount(customer: CustomerInfo | null, number: string): string | undefined {
  const alike = customer?.operativeAccountsList.filter(({ accountId }) => isSameNumber(accountId, number))
  const [currency, ...others] = new Set(alike?.map(one => one.currency))
  return others.length ? undefined : currency
}
