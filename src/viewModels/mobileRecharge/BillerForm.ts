import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { amountIn, shortestAmount, writeAmount } from '@/utils/format/amounts'
import { filled } from '@/utils/format/filled'
import { later, subject } from '../subjects'
import {
  billerTerms,
  type BillerTerms,
  type CustomerParameter,
  type FetchedBill,
  type NetworkBiller,
} from './billReplies'

const PLACES = [1, 2, 3, 4, 5, 6, 7] as const
type Place = (typeof PLACES)[number]

type Fields = Record<`field${Place}`, string>
type Used = Record<`field${Place}valid`, boolean>

/** What the customer has typed for a biller, by the places of what the biller asks for. */
export const noParameters = (): Fields & Used => {
  const all = <Value>(end: string, value: Value) =>
    Object.fromEntries(PLACES.map(place => [`field${place}${end}`, value]))
  return { ...(all('', '') as Fields), ...(all('valid', false) as Used) }
}

/**
 * What a biller asks for, before it is known. Should the bank not describe the next one, the last one must not take its
 * place. The texts hold what the bank is told of the parameters: of each kind all, with a bar behind every one.
 */
export const noBillerTerms = () => ({
  CUSTOMER_PARAMS: '',
  CUSTOMER_PARAMS_TYPE: '',
  CUSTOMER_PARAMS_MIN_LEN: '',
  CUSTOMER_PARAMS_MAX_LEN: '',
  billerDetails: [] as CustomerParameter[],
  billerDetailsResponse: later<BillerTerms>(),
})

/** What can be wrong with an amount. At most one of these holds. */
export const noVerdicts = () => ({ invalidAmountFlag: false, decimalFlag: false, validateAmountFlag: false })

/** What is wrong with an amount for a biller: nothing, or the flag that says it. */
export function amountVerdict(
  amount: string,
  { MIN_AMOUNT = '', MAX_AMOUNT = '' }: Partial<Pick<BillerTerms, 'MIN_AMOUNT' | 'MAX_AMOUNT'>> = {},
): keyof ReturnType<typeof noVerdicts> | undefined {
  if (/\.\d*\./.test(amount)) return 'decimalFlag'
  if (!/^\d+(\.\d+)?$/.test(amount) || Number(amount) < 1) return 'invalidAmountFlag'
  const isOutside =
    Number(amount) < Number(amountIn(MIN_AMOUNT)) || Number(amount) > Number(amountIn(MAX_AMOUNT) || Infinity)
  return isOutside ? 'validateAmountFlag' : undefined
}

const shortestOf = ({ custParamsMinlength: length }: CustomerParameter): number =>
  /^0+$/.test(String(length)) ? 0 : Number(length) || 1

const values = () => ({
  ...noParameters(),
  ...noBillerTerms(),
  ...noVerdicts(),
  selectedCategory: '',
  selectedBiller: later<NetworkBiller>(),
  billDetails: later<FetchedBill>(),
})

/** A biller of the network, and what the customer is known by there. */
export class BillerForm extends subject({ values }) {
  /** What the biller asks for, with the field that holds it. */
  get parameters() {
    return this.billerDetails.slice(0, PLACES.length).map((parameter, at) => ({
      field: `field${(at + 1) as Place}` as const,
      label: parameter.custParamsStr,
      isNumeric: parameter.custParamsType.toLowerCase() === 'numeric',
      shortest: shortestOf(parameter),
      longest: Number(parameter.custParamsMaxlength) || Infinity,
    }))
  }

  /** What the flags say of the amount, in words. */
  get amountProblem(): string {
    const texts = this.context.root.appLiterals.APP.BBPS
    const { MIN_AMOUNT = '', MAX_AMOUNT = '' } = this.billerDetailsResponse ?? {}
    if (this.decimalFlag) return texts.DD_DECIMAL_ERR
    if (!this.validateAmountFlag) return this.invalidAmountFlag ? this.invalidAmountText() : ''
    // Either can be missing.
    const least = this.shortLimit(MIN_AMOUNT) || 1
    const most = this.shortLimit(MAX_AMOUNT)
    return filled(most ? texts.AMOUNT_RANGE : texts.AMOUNT_LEAST, { ...texts, least, most })
  }

  protected invalidAmountText(): string {
    return this.context.root.appLiterals.APP.BBPS.BBPS_INVALID_AMT_ERR
  }

  /** "25,000" of "25000.00" */
  private shortLimit(limit: string): string {
    const amount = shortestAmount(amountIn(limit))
    const { root, services } = this.context
    const currency = services.CurrencyConfigProcessor.findCurrency(root.appVersionDetails.currency)
    return amount && writeAmount(amount, { ...currency, decimalPlaces: amount.includes('.') ? 2 : 0 })
  }

  /** A reply that tells of no biller leaves the one that is held. */
  protected takeBiller(reply: EngineReply): void {
    const terms = firstOf(reply, billerTerms)
    const { BBPS_CUST_PARAMS_LIST: list } = terms
    if (!list) return
    const all = (name: keyof CustomerParameter) => list.map(one => `${one[name]}|`).join('')
    this.billerDetails = list
    this.billerDetailsResponse = terms
    this.CUSTOMER_PARAMS = all('custParamsStr')
    this.CUSTOMER_PARAMS_TYPE = all('custParamsType')
    this.CUSTOMER_PARAMS_MIN_LEN = all('custParamsMinlength')
    this.CUSTOMER_PARAMS_MAX_LEN = all('custParamsMaxlength')
    for (const { field } of this.parameters) this[`${field}valid`] = true
  }

  /** Keeps what is wrong with an amount, and marks the fields of these models. Answers whether anything is. */
  protected judgeAmount(amount: string, ...models: string[]): boolean {
    const flag = amountVerdict(amount, this.billerDetailsResponse)
    Object.assign(this, noVerdicts(), flag && { [flag]: true })
    for (const model of models) this.context.root.pageErrorArr[model] = flag ? 'emptyField' : null
    return flag !== undefined
  }

  /**
   * Marks what is missing or doesn't fit, in the record that `model` names. `others` are more of its fields that must be
   * filled. Answers whether there was anything.
   */
  refuseParameters(model: string, others: (keyof this & string)[] = []): boolean {
    const { root } = this.context
    const isFitting = ({ length }: string, shortest: number, longest: number) =>
      length >= shortest && length <= longest
    const wrong = this.parameters.filter(
      ({ field, shortest, longest }) => !isFitting(this[field].trim(), shortest, longest),
    )
    const missing = [...others, ...wrong.map(({ field }) => field)].filter(
      field => !String(this[field] ?? '').trim(),
    )
    if (root.refuseMissing(missing.map(field => `${model}.${field}`))) return true
    const [first] = wrong
    if (first) {
      const { field, label, shortest: from, longest: to } = first
      root.refuseField(`${model}.${field}`, filled(root.appLiterals.APP.BBPS.LENGTH, { label, from, to }))
    }
    return first !== undefined
  }
}
