import { writeAmount } from '../../src/utils/format/amounts'

/** Money is counted in whole paise, and written as the app sends and shows it: "1250.50". */
export type Paise = bigint

export function paise(amount: string): Paise {
  const match = /^(-?)(\d+)(?:\.(\d{1,2}))?$/.exec(amount)
  if (!match) throw new Error(`Not an amount: ${amount}`)
  const [, sign = '', rupees = '0', fraction = ''] = match
  return BigInt(`${sign}${rupees}${fraction.padEnd(2, '0')}`)
}

export function amountText(value: Paise): string {
  const digits = String(value < 0n ? -value : value).padStart(3, '0')
  return `${value < 0n ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`
}

/** With its currency, as replies have it: "1250.50 INR". */
export const moneyText = (value: Paise): string => `${amountText(value)} INR`

/** In lakhs and crores: "1,07,290.00". */
export const groupedText = (value: Paise): string =>
  `${value < 0n ? '-' : ''}${writeAmount(amountText(value), { lgSize: 3, gSize: 2 })}`

/** The same as customers read it: "INR 1,07,290.00". */
export const writtenMoney = (value: Paise): string => `INR ${groupedText(value)}`

/** And as some replies have it: "INR|1,07,290.00". */
export const barredMoney = (value: Paise): string => `INR|${groupedText(value)}`
