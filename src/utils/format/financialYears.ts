/** A year from April to March, by the two calendar years that it lies in: "2024-2025". */
export interface FinancialYear {
  yearDesc: string
  yearCode: number
}

/** The calendar year in which the financial year of a day begins. */
export const financialYearOf = (day = new Date()): number => day.getFullYear() - (day.getMonth() < 3 ? 1 : 0)

export const financialYearText = (first: number): string => `${first}-${first + 1}`

/** The latest first, which begins in `latest`. */
export const financialYears = (latest: number, count: number): FinancialYear[] =>
  Array.from({ length: count }, (_, at) => ({
    yearDesc: financialYearText(latest - at),
    yearCode: latest - at,
  }))
