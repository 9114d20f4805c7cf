/** Sums are made in whole paise: numbers would lose some. */
export type Paise = bigint

/** Of a plain amount with two decimals at most. Nothing when the text is another one. */
export function readPaise(amount: string): Paise | undefined {
  const match = /^(-?)(\d+)(?:\.(\d{1,2}))?$/.exec(amount)
  if (!match) return undefined
  const [, sign = '', rupees = '0', fraction = ''] = match
  return BigInt(`${sign}${rupees}${fraction.padEnd(2, '0')}`)
}

/** "1250.50" */
export function writePaise(value: Paise): string {
  const digits = String(value < 0n ? -value : value).padStart(3, '0')
  return `${value < 0n ? '-' : ''}${digits.slice(0, -2)}.${digits.slice(-2)}`
}
