import { RUPEES, writeAmount } from '../../src/utils/format/amounts'
import { readPaise, writePaise, type Paise } from '../../src/utils/format/paise'

export { RUPEES }
export type { Paise }

/** Money is counted in whole paise, and written as the app sends and shows it: "1250.50". */
export function paise(amount: string): Paise {
  const read = readPaise(amount)
  if (read === undefined) throw new Error(`Not an amount: ${amount}`)
  return read
}
export const amountText = writePaise

/** What a customer has typed. Nothing when it is no amount. */
export const typedPaise = (text: string): Paise => (/^\d*(\.\d\d?)?$/.test(text) ? paise(`0${text}`) : 0n)

/** With its currency, as replies have it: "1250.50 INR". */
export const moneyText = (value: Paise): string => `${amountText(value)} ${RUPEES}`

/** In lakhs and crores: "1,07,290.00". */
export const groupedText = (value: Paise): string =>
  `${value < 0n ? '-' : ''}${writeAmount(amountText(value), { lgSize: 3, gSize: 2 })}`

/** An amount as customers read it: "INR 1,07,290.00". */
export const writtenMoney = (value: Paise): string => `${RUPEES} ${groupedText(value)}`

/** An amount as some replies have it: "INR|1,07,290.00". */
export const barredMoney = (value: Paise): string => `${RUPEES}|${groupedText(value)}`
