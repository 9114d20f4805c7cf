import type { Uses } from '@/controllers/Services'
import {
  decimalPlacesOf,
  isBlank,
  readAmount,
  readBankAmount,
  shortestAmount,
  unreadableMoney,
  writeAmount,
  type Amount,
  type CurrencyRecord,
  type ProcessedMoney,
} from '@/utils/format/amounts'
import { BackgroundDocument } from './BackgroundDocument'

type Code = string | null | undefined

/** Knows how amounts look in each currency. With `isParseMoney`, an amount is read as the bank writes it. */
export class CurrencyConfigProcessor {
  private readonly services: Uses<'Logger'>
  private readonly currencies: BackgroundDocument<CurrencyRecord>

  constructor(services: Uses<'Logger'>) {
    this.services = services
    this.currencies = new BackgroundDocument(services, 'js/utils/CurrencyConfig.json', 'currency')
  }

  init(): Promise<Record<string, CurrencyRecord>> {
    this.services.Logger.debug('Initiliazing currency configuration')
    return this.currencies.load()
  }

  /** Nothing for a currency that the table lacks, where `getCurrencyConfig` fails. */
  findCurrency(currency: Code): CurrencyRecord | undefined {
    return currency ? this.currencies.get(currency) : undefined
  }

  getCurrencyConfig(currency: Code): CurrencyRecord {
    if (currency === undefined || currency === null) {
      throw new Error('Get Currency Config Error:: Currency is blank')
    }
    return this.required(currency, 'Get Currency Config')
  }

  /** The plain amount; empty when it is no number. What can't be tried comes back as it is. */
  unFormatAmount<T extends Amount | null | undefined>(
    amount: T,
    currency: Code,
    isParseMoney = false,
  ): string | T {
    const unchanged = (reason: string) => {
      this.services.Logger.fatal(`UnFormat Amount Error:: ${reason}`)
      return amount
    }
    if (isParseMoney) return isBlank(amount) ? unchanged('Amount is blank') : readBankAmount(amount)
    if (isBlank(amount) || isBlank(currency)) return unchanged('Either amount or currency is blank')
    const record = this.findCurrency(currency)
    return record ? readAmount(amount, record) : unchanged('Currency config is not defined for the currency')
  }

  /** A typed amount as it is sent. One that is no number stays as it was typed, and the form is then not sent. */
  plainAmount(typed: string, currency: Code): string {
    return shortestAmount(typed && this.unFormatAmount(typed, currency)) || typed
  }

  /** The amount without its sign. What is no number comes out as zero: find that out with `unFormatAmount` first. */
  formatAmount(amount: Amount | null | undefined, currency: Code, isParseMoney = false): string {
    const record = this.toFormat(amount, currency)
    return writeAmount(isParseMoney ? readBankAmount(amount!) : readAmount(amount!, record), record)
  }

  /** Nothing but the digits. */
  unFormatAmountNew(amount: Amount): string {
    return String(amount).replace(/\D/g, '')
  }

  /** Takes the typed digits for the currency's smallest unit: "123" is 1.23. Nothing but zeros is no amount. */
  formatAmountNew(amount: Amount | null | undefined, currency: Code): string {
    const record = this.toFormat(amount, currency)
    const typed = this.unFormatAmountNew(amount!)
    if (/^0+$/.test(typed)) return ''
    const places = decimalPlacesOf(record)
    const digits = typed.padStart(places, '0')
    const point = digits.length - places
    return writeAmount(`${digits.slice(0, point)}.${digits.slice(point)}`, record)
  }

  /** An amount of the bank as a balance shows it. Fails for a currency that is not known. */
  parseMoney(money: Amount | null | undefined, currency: Code): ProcessedMoney {
    if (money === undefined || money === '') return { rs: '0', ps: '00', seperator: '.', curr: ' ' }
    const formatted = this.formatAmount(money, currency, true)
    const plain = readBankAmount(money!)
    if (!plain) return unreadableMoney(money)

    const { DECIMAL_SEP = '.', negPre = '-', negSuf = '' } = this.getCurrencyConfig(currency)
    const [whole = '', fraction = ''] = DECIMAL_SEP ? formatted.split(DECIMAL_SEP) : [formatted]
    const isNegative = Number(plain) < 0
    return {
      rs: isNegative ? negPre + whole : whole,
      ps: isNegative ? fraction + negSuf : fraction,
      seperator: fraction && DECIMAL_SEP,
      curr: currency!,
    }
  }

  private toFormat(amount: unknown, currency: Code): CurrencyRecord {
    if (isBlank(amount) || isBlank(currency)) {
      throw new Error('Format Amount Error:: Either amount or currency is blank')
    }
    return this.required(currency, 'Format Amount')
  }

  private required(currency: string, operation: string): CurrencyRecord {
    const record = this.findCurrency(currency)
    if (!record) throw new Error(`${operation} Error:: Currency config is not defined for the currency`)
    return record
  }
}
