import { read } from '@/utils/connection/blanks'
import { subject } from '../../subjects'
import { alertDays, type AlertDay, type AlertEntry } from './replies'

export const ROWS = [1, 2, 3, 4, 5, 6] as const
type Row = (typeof ROWS)[number]

const inRows = <Name extends string>(name: Name) =>
  Object.fromEntries(ROWS.map(row => [`${name}${row}`, ''])) as Record<`${Name}${Row}`, string>

// Each day has the bank's number of it, which goes back with it.
const noWeekDays = () => ({ weeklyFirstDate: '', weeklySecondDate: '', weekRefNo1: '', weekRefNo2: '' })
const noMonthDays = () => ({ monthlyFirstDate: '', monthlySecondDate: '', monthRefNo1: '', monthRefNo2: '' })
const noYearDays = () => ({ ...inRows('yearDate'), ...inRows('yearMonth'), ...inRows('yearRefNo') })

/** The days of all frequencies, none of which is chosen. */
export const noDays = () => ({ ...noWeekDays(), ...noMonthDays(), ...noYearDays() })

const values = () => ({
  ...noDays(),
  /** "Daily", "Weekly", "Monthly", "Yearly" or nothing. */
  frequencyAlert: '',
  /** The days as the bank has sent them, for requests to name. */
  alertFrequency: '',
  /** The alert comes on days that the customer chooses. */
  validateFrequencyAlert: false,
  /** One row more than this is shown of a year's days. */
  days: 0,

  // As they were when the alert was opened.
  preFrequencyAlert: '',
  weeklyData: [] as AlertDay[],
  monthlyData: [] as AlertDay[],
  /** For a bank's own workflow. */
  yearlyData: [] as AlertDay[],
  ...inRows('preYearDate'),
  ...inRows('preYearMonth'),
})

const textOf = (value: number | undefined) => (value === undefined ? '' : String(value))

/** The two days of a week or a month. The bank means one where it sends another number of them. */
const pairOf = ([first, ...others]: AlertDay[], member: keyof AlertDay) =>
  [first?.[member], others.length === 1 ? others[0]![member] : undefined].map(textOf) as [string, string]

/**
 * Reads a list of days, in which the names of the members stand without quotation marks:
 * "{alertFrequencyInfoString:[{weekDay:2,freqSeqNumber:1}]}". Nothing when it can't be read.
 */
export function readAlertDays(text: string): AlertDay[] | undefined {
  try {
    const quoted = text.replace(/([a-z][^:]*)(?=\s*:)/g, '"$1"')
    return read(alertDays, JSON.parse(quoted)).alertFrequencyInfoString
  } catch {
    return undefined
  }
}

/** What is wrong: the message that tells it, and the fields that are marked. */
export type Fault<Key extends string> = [message: Key, ...fields: string[]]

/** The days on which an alert comes. */
export class AlertDays extends subject({ values }) {
  /** @forBanks */
  get dailySelected(): boolean {
    return this.frequencyAlert === 'Daily'
  }
  /** @forBanks */
  get weeklySelected(): boolean {
    return this.frequencyAlert === 'Weekly'
  }
  /** @forBanks */
  get monthlySelected(): boolean {
    return this.frequencyAlert === 'Monthly'
  }
  /** @forBanks */
  get yearlySelected(): boolean {
    return this.frequencyAlert === 'Yearly'
  }

  /** The rows that are shown of a year's days. */
  get yearRows(): Row[] {
    return ROWS.filter(row => row <= Math.max(this.days, 1) + 1)
  }

  addYearRow(): void {
    this.days = this.yearRows.length
  }

  /** Answers whether the days could be read. */
  protected takeDays({ frequencyAlert, alertFrequency }: AlertEntry): boolean {
    const hasDays = ['Weekly', 'Monthly', 'Yearly'].includes(frequencyAlert)
    const days = hasDays && alertFrequency ? readAlertDays(alertFrequency) : []
    if (!days) return false
    Object.assign(this, values(), {
      frequencyAlert,
      preFrequencyAlert: frequencyAlert,
      alertFrequency,
      validateFrequencyAlert: frequencyAlert !== '',
    })
    if (frequencyAlert === 'Weekly') {
      this.weeklyData = days
      ;[this.weeklyFirstDate, this.weeklySecondDate] = pairOf(days, 'weekDay')
      ;[this.weekRefNo1, this.weekRefNo2] = pairOf(days, 'freqSeqNumber')
    }
    if (frequencyAlert === 'Monthly') {
      this.monthlyData = days
      ;[this.monthlyFirstDate, this.monthlySecondDate] = pairOf(days, 'date')
      ;[this.monthRefNo1, this.monthRefNo2] = pairOf(days, 'freqSeqNumber')
    }
    if (frequencyAlert === 'Yearly') {
      this.yearlyData = days
      this.takeYear(days.slice(0, ROWS.length))
    }
    return true
  }

  private takeYear(days: AlertDay[]): void {
    this.days = days.length
    days.forEach(({ date, month, freqSeqNumber }, at) => {
      const row = ROWS[at]!
      this[`yearDate${row}`] = this[`preYearDate${row}`] = textOf(date)
      this[`yearMonth${row}`] = this[`preYearMonth${row}`] = textOf(month)
      this[`yearRefNo${row}`] = textOf(freqSeqNumber)
    })
  }

  /** What was chosen for another frequency is not sent. */
  protected keepChosenDays(): void {
    const { frequencyAlert } = this
    if (!frequencyAlert) return
    if (frequencyAlert !== 'Weekly') Object.assign(this, noWeekDays())
    if (frequencyAlert !== 'Monthly') Object.assign(this, noMonthDays())
    if (frequencyAlert !== 'Yearly') Object.assign(this, noYearDays())
  }

  protected haveDaysChanged(): boolean {
    const { frequencyAlert } = this
    if (frequencyAlert !== this.preFrequencyAlert) return true
    const isOther = (now: string[], before: string[]) => now.some((day, at) => day !== before[at])
    if (frequencyAlert === 'Weekly') {
      return isOther([this.weeklyFirstDate, this.weeklySecondDate], pairOf(this.weeklyData, 'weekDay'))
    }
    if (frequencyAlert === 'Monthly') {
      return isOther([this.monthlyFirstDate, this.monthlySecondDate], pairOf(this.monthlyData, 'date'))
    }
    return (
      frequencyAlert === 'Yearly' &&
      ROWS.some(
        row =>
          this[`yearDate${row}`] !== this[`preYearDate${row}`] ||
          this[`yearMonth${row}`] !== this[`preYearMonth${row}`],
      )
    )
  }

  /** Whether a day of the year can't be: half of it is missing, or the month is too short. */
  checkValidDate(date: string, month: string): boolean {
    if (!date || !month) return date !== month
    const last = { 2: 28, 4: 30, 6: 30, 9: 30, 11: 30 }[Number(month)] ?? 31
    return Number(date) > last
  }

  /** What is wrong with the days of the year, in the order in which they are shown, and in which field. */
  protected yearFault(): Fault<'FREQ_DISTINCT_YEARLY' | 'INVALID_DATE'> | undefined {
    for (const row of this.yearRows) {
      const [date, month] = [this[`yearDate${row}`], this[`yearMonth${row}`]]
      const twin = this.yearRows.find(
        other =>
          other > row && month && this[`yearDate${other}`] === date && this[`yearMonth${other}`] === month,
      )
      if (twin) return ['FREQ_DISTINCT_YEARLY', `yearDate${twin}`]
      if (this.checkValidDate(date, month)) {
        return ['INVALID_DATE', date && !month ? `yearMonth${row}` : `yearDate${row}`]
      }
    }
    return undefined
  }
}
