import { assign, evaluate } from '@/utils/expressions/expressions'
import {
  inThousands,
  isBlank,
  moneyAsWritten,
  readBankAmount,
  splitMoney,
  unreadableMoney,
  type Amount,
  type CurrencyRecord,
  type ProcessedMoney,
} from '@/utils/format/amounts'
import {
  datePattern,
  displayDate,
  displayMoment,
  isValidDate,
  MONTHS,
  readParts,
  splitPattern,
} from '@/utils/format/dates'
import { filled } from '@/utils/format/filled'
import { ModelAmounts } from '@/utils/format/ModelAmounts'
import type { createDropDownOptionArray } from '@/utils/format/options'
import type { SearchDate, SearchDates } from '@/utils/format/searchFields'
import { searchDates } from '@/utils/format/searchPeriods'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

type Used = Uses<'Logger' | 'UIControlsService' | 'CurrencyConfigProcessor' | 'PhoneFormatConfigProcessor'>
type OptionBuilder = typeof createDropDownOptionArray

/** One record a name: under the second key the name again, or its number from "1". */
function namedList(key1: string, key2: string, sameValue: boolean, names: readonly string[]) {
  return names.map((name, at): Record<string, string> => ({
    [key1]: name,
    [key2]: sameValue ? name : String(at + 1),
  }))
}

const inRow = (path: string, row: unknown) =>
  typeof row === 'number' ? path.replace('$index', String(row)) : path

/** Amounts, dates, phone numbers and options as pages show them. Models are named by their paths. */
export function formatOperations(root: RootScope, services: Used) {
  const amounts = new ModelAmounts(root)

  /** An amount that is missing, or whose currency is, stays as it is. */
  function rewrite(
    path: string,
    code: unknown,
    change: (amount: Amount, currency: CurrencyRecord) => Amount,
  ): void {
    try {
      const amount = evaluate(root, path) as Amount | null | undefined
      if (isBlank(amount) || isBlank(code)) {
        throw new Error('Format Amount Error:: Either amount or currency is blank')
      }
      assign(root, path, change(amount, services.CurrencyConfigProcessor.getCurrencyConfig(String(code))))
    } catch (failure) {
      services.Logger.info(`Error in parsing fields for amount format:: ${(failure as Error).message}`)
    }
  }
  const format = (path: string, code: unknown) =>
    rewrite(path, code, (amount, currency) => amounts.format(path, amount, currency))

  const options: OptionBuilder = (...given) => services.UIControlsService.createDropDownOptionArray(...given)
  const accountOptions: OptionBuilder = (...given) =>
    services.UIControlsService.createDropDownOptionAccountArray(...given)

  return {
    /**
     * A currency inside the text wins over the one given, and that over the customer's own. Never fails: one balance
     * in an unknown currency must not take the page with it.
     */
    parseMoney(money: Amount | null | undefined, currency?: string | null): ProcessedMoney {
      const parts = typeof money === 'string' ? splitMoney(money) : { amount: money, currency }
      if (typeof money === 'string' && money && !readBankAmount(parts.amount ?? ''))
        return unreadableMoney(money)
      const code = parts.currency || currency || root.homeCurrencyCode
      try {
        return services.UIControlsService.parseMoney(parts.amount, code)
      } catch (failure) {
        services.Logger.info((failure as Error).message)
        return moneyAsWritten(parts.amount, code ?? '')
      }
    },

    /** Formats an amount in its model. `row` stands for "$index" in the paths; "ALL" formats a list of amounts. */
    formatAmountCrn(amountPath: string, currencyPath: string, row?: number | 'ALL'): '' | undefined {
      const code = evaluate(root, inRow(currencyPath, row))
      if (row !== 'ALL') {
        format(inRow(amountPath, row), code)
        return ''
      }
      const list = evaluate(root, amountPath)
      if (!Array.isArray(list)) return
      for (const at of list.keys()) format(`${amountPath}[${at}]`, Array.isArray(code) ? code[at] : code)
    },

    /** Makes an amount plain in its model. @forBanks */
    unFormatAmount(amountPath: string, currencyPath: string, row?: number): '' {
      const path = inRow(amountPath, row)
      const code = evaluate(root, inRow(currencyPath, row))
      rewrite(path, code, (amount, currency) => amounts.read(path, amount, currency) || amount)
      return ''
    },

    /** The amount of a text such as "1234.5 INR", without its currency. @forBanks */
    showCurrencyFormat(money: string): string {
      return inThousands(splitMoney(money).amount) ?? (money.trim() || '-')
    },

    /** Reads the bank's business date. It is now before anybody has signed in, and when the pattern is not the text's. */
    formatServerDate(text: string | null | undefined): Date | 'Invalid Date' {
      root.userDateFormatSeperator = '-'
      const pattern = datePattern(root.userDateFormat)
      if (!pattern || !text?.includes(splitPattern(pattern).separators[0]!)) return new Date()
      const { year, month, day } = readParts(text, pattern)
      const date = new Date(year, month, day)
      if (isValidDate(date)) return date
      services.Logger.info('Input date is not in user date format')
      return 'Invalid Date'
    },

    /** Today at the bank; on the phone, when the bank's date can't be read. */
    businessDay(): Date {
      const day = root.formatServerDate(root.serverBusinessDate)
      const today = isValidDate(day) ? day : new Date()
      return new Date(today.getFullYear(), today.getMonth(), today.getDate())
    },

    /** A day as the customer reads it, whether the app holds it or the bank has written it. */
    displayDate: (day: Date | string | number) => displayDate(day, root.userDateFormat),
    displayMoment: (moment: Date | string) => displayMoment(moment, root.userDateFormat),

    /** The days of a `PERIOD` that ends today at the bank. */
    daysOfPeriod(byDateOption: unknown, date1?: SearchDate, date2?: SearchDate): SearchDates {
      return searchDates(byDateOption, root.businessDay(), date1, date2)
    },

    transactionSearchSetup(byDateOption: unknown, date1?: SearchDate, date2?: SearchDate): void {
      services.UIControlsService.transactionSearchSetup(byDateOption, date1, date2)
    },

    /** Reads "day,month,year". @forBanks */
    formattedDateString(text: string): Date {
      const [day, month, year] = text.split(',')
      return new Date(`${month}/${day}/${year}`)
    },

    /** @forBanks */
    dynamicMonthList(key1: string, key2: string, sameValue: boolean, names?: readonly string[]) {
      return namedList(key1, key2, sameValue, names ?? root.monthList)
    },
    /** @forBanks */
    dynamicDayList(key1: string, key2: string, sameValue: boolean, names?: readonly string[]) {
      return namedList(key1, key2, sameValue, names ?? root.days)
    },
    /** @forBanks */
    getCurrentMonthStr(): string {
      return root.appLiterals.APP.MONTHS[MONTHS[new Date().getMonth()]!]
    },

    /** Gives a phone field the mask of the country that a model names. */
    reFormatPhoneNumber(countryPath: string, phonePath: string, actualField?: string): void {
      const code = String(evaluate(root, countryPath))
      services.Logger.info(`In reformat phone number:: ${code}`)
      const { FORMAT } = services.PhoneFormatConfigProcessor.getPhoneFormatConfig(code)
      assign(root, `${actualField || phonePath}__phoneMask__`, FORMAT)
    },

    /** The label of a field that may stay empty. */
    optionalLabel(label: string): string {
      return filled(root.appLiterals.APP.COMMON.TEXT.OPTIONAL, { label })
    },

    createDropDownOptionArray: options,
    createDropDownOptionAccountArray: accountOptions,
  }
}
