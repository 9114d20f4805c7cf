import type { RootScope } from '@/controllers/RootScope'
import { readAmount, writeAmount, type Amount, type CurrencyRecord } from './amounts'

/** What was last written into the model of an amount, and in the manner of which currency. */
export interface FormattedAmount {
  text: string
  currency: CurrencyRecord
}

/**
 * The amounts in models. "1.234" is a thousand times as much in one currency as in another, so each model remembers
 * in which its text was written, and is read in that one when its currency has changed since.
 */
export class ModelAmounts {
  constructor(private readonly root: Pick<RootScope, 'formattedAmounts'>) {}

  /** The plain amount; empty when it is no number. */
  read(model: string, amount: Amount, currency: CurrencyRecord): string {
    const last = this.root.formattedAmounts[model]
    return readAmount(amount, last?.text === amount ? last.currency : currency)
  }

  /** The text to put into the model. What is no number stays as it is. */
  format(model: string, amount: Amount, currency: CurrencyRecord): Amount {
    const plain = this.read(model, amount, currency)
    return plain ? this.remember(model, writeAmount(plain, currency), currency) : amount
  }

  remember(model: string, text: string, currency: CurrencyRecord): string {
    this.root.formattedAmounts[model] = { text, currency }
    return text
  }
}
