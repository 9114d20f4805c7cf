import type { ChosenDate } from '@/utils/format/dates'
import { financialYearOf, financialYears, type FinancialYear } from '@/utils/format/financialYears'
import { checkPeriod } from '../forms'
import { paymentDefaults } from '../paymentDefaults'
import { subject } from '../subjects'
import { UpiPeriods } from '../UpiPeriods'
import type { ViewModelContext } from '../ViewModel'

const LAST_CARD_YEAR = 2050

/** The months in which a card can end: "01" to "12". */
const cardMonths = () =>
  Array.from({ length: 12 }, (_, at) => {
    const month = String(at + 1).padStart(2, '0')
    return { monthDesc: month, monthCode: month }
  })

const values = (context: ViewModelContext) => {
  const thisYear = new Date().getFullYear()
  return {
    defaultValues: paymentDefaults(context),
    /** The years in which a card can end. */
    yearsList: Array.from({ length: Math.max(0, LAST_CARD_YEAR + 1 - thisYear) }, (_, at) => ({
      yearDesc: thisYear + at,
      yearCode: thisYear + at,
    })),
    manageQrCardMonthList: cardMonths(),
    generatePinExpiryMonthList: cardMonths(),
    /** The years that a form or a certificate can be for. Each fills the list anew. */
    financialyearsList: [] as FinancialYear[],
    /** For a bank's own workflow, as are the two getters below: when the years were offered. */
    tmpFYDate: new Date(),
    /** The `yearDesc` of the chosen year. */
    CertificateYear: '',
  }
}

/** The periods that are searched, and the years and months that can be chosen. */
export class Periods extends subject({ values, uses: [UpiPeriods] }) {
  /** The calendar year in which the financial year of then began. */
  get fyDateYear(): number {
    return financialYearOf(this.tmpFYDate)
  }

  /** Counted from 0. */
  get currentMonth(): number {
    return this.tmpFYDate.getMonth()
  }

  /** Offers so many financial years. The latest is the current one, or lies some years back. */
  protected offerYears(count: number, yearsBack = 0): void {
    this.tmpFYDate = new Date()
    this.financialyearsList = financialYears(this.fyDateYear - yearsBack, count)
  }

  /** A period that ends before it begins is refused. One day is a period, and an open end is none to check. */
  validateUPICompMgmtDate(from: ChosenDate, to: ChosenDate): boolean {
    return checkPeriod(this.context, from, to, Infinity)
  }
}
