/*
 * Makes up the past of the sample accounts, with days counted back from today. A name leads either
 * to a list of plain entries or to a contract, which brings its terms along with its entries. In
 * both cases withHistory puts the entries on the account, oldest first, because the statements and
 * the loan instalments take the last entry for the latest. No balance is computed here: the
 * account keeps the one that it was given.
 */
import dayjs from 'dayjs'
import type { Account } from '../customers'
import { today } from '../dates'
import type { Entry } from '../ledger'
import { paise } from '../money'
import { contractOf, type Terms } from './contracts'

const daysAgo = (days: number) => dayjs(today()).subtract(days, 'day').hour(11).toDate()

/**
 * A positive amount is a credit, a negative one a debit.
 */
const once = (days: number, amount: string, remarks: string, chequeNumber?: string): Entry[] => [
  { at: daysAgo(days), amount: paise(amount), remarks, chequeNumber },
]

/** The latest amount first: it was booked `days` ago, and each of the others a step before. */
const every = (step: number, days: number, remarks: string, amounts: string[]): Entry[] =>
  amounts.flatMap((amount, at) => once(days + at * step, amount, remarks))

const times = (count: number, amount: string): string[] => Array(count).fill(amount)

/** The loan for a tractor, of which four instalments have been paid. */
function loan(): { entries: Entry[]; terms: Terms } {
  // The fourth instalment then falls about 12 days ago, and the fifth is still to come. With
  // 10304.00 of interest added and 27720.00 paid, the entries sum to -312480.50.
  const start = dayjs(daysAgo(12)).subtract(4, 'month').toDate()
  const entries = ['2640.00', '2597.50', '2554.80', '2511.70'].flatMap((interest, month) => {
    // Counted from the start and not from the month before, so that a start on the 31st does not
    // drift after a short month. Instalments to come are dated in the same way, and the months
    // booked here are therefore recognised and not booked again.
    const at = dayjs(start)
      .add(month + 1, 'month')
      .toDate()
    return [
      { at, amount: -paise(interest), remarks: 'Interest' },
      { at, amount: paise('6930.00'), remarks: 'Monthly instalment' },
    ]
  })
  return {
    entries: [
      { at: start, amount: paise('-329896.50'), remarks: 'Paid out to Kairali Tractors' },
      ...entries,
    ],
    terms: { start, months: 60, rate: 9.6, amount: paise('330000'), instalment: paise('6930') },
  }
}

/** A loan as on the day on which it was paid out. The bank then books its instalments until today. */
function longLoan(years: number, paidTo: string, agreed: Omit<Terms, 'start'>) {
  // For three years, 36 monthly dates have passed by today, the last of them about 12 days ago.
  const start = dayjs(daysAgo(12)).subtract(years, 'year').toDate()
  return {
    entries: [{ at: start, amount: -agreed.amount, remarks: `Paid out to ${paidTo}` }],
    terms: { start, ...agreed },
  }
}

/**
 * Of the first instalment of 21540, 17500 is interest: 8.4 per cent of 2500000, divided by 12. The
 * other 4040 reduces the debt.
 */
const house = () =>
  longLoan(3, 'Malabar Builders', {
    months: 240,
    rate: 8.4,
    amount: paise('2500000'),
    instalment: paise('21540'),
  })

const studies = () =>
  longLoan(2, 'Nila College of Nursing', {
    months: 84,
    rate: 9,
    amount: paise('600000'),
    instalment: paise('9654'),
  })

/**
 * These are functions, so the days are counted when an account is made and not when the module is
 * loaded. In `household`, the milk payments fall 2, 16, 30 and so on up to 86 days ago.
 */
const HISTORIES = {
  household: () => [
    every(14, 2, 'Milk payment, Green Valley Dairy', [
      '6420.00',
      '6185.50',
      '6730.00',
      '5960.25',
      '6310.00',
      '6055.00',
      '6490.75',
    ]),
    every(15, 1, 'UPI, Krishna Stores', [
      '-1284.00',
      '-946.50',
      '-1730.00',
      '-1122.25',
      '-868.00',
      '-1405.00',
    ]),
    every(30, 4, 'Cash, ATM Palakkad Fort', ['-3000', '-2000', '-4000']),
    every(30, 9, 'Electricity bill', ['-742', '-815', '-690']),
    every(28, 19, 'Mobile recharge', times(3, '-299')),
    once(6, '-8500', 'Cheque to Nila Agro Supplies', '000417'),
    once(41, '-1860', 'UPI, Aswini Medicals'),
    once(57, '312', 'Interest'),
  ],
  harvest: () => [
    once(5, '-4200', 'Hire of a harvester'),
    once(23, '86400', 'Paddy procurement'),
    once(57, '268', 'Interest'),
    once(74, '-11350', 'Seed and fertiliser'),
    once(96, '2000', 'Farmer income support'),
  ],
  salary: () => [
    every(30, 3, 'Salary', times(3, '32500')),
    every(30, 1, 'Rent', times(3, '-7500')),
    every(30, 12, 'Cash, ATM Chittur', ['-10000', '-8000', '-12000']),
  ],
  dairy: () => [
    every(14, 3, 'Milk union settlement', ['412600', '398150.50', '421900', '405275', '389640', '401320']),
    every(14, 2, 'Payments to milk suppliers', [
      '-236400',
      '-229870',
      '-241050',
      '-232615',
      '-224900',
      '-230480',
    ]),
    every(30, 8, 'Transfer to Wages', times(3, '-185000')),
    once(17, '-96500', 'Cheque to Periyar Cattle Feed', '104522'),
  ],
  wages: () => [
    every(30, 8, 'Transfer from Operations', times(3, '185000')),
    every(30, 6, 'Wages', ['-178400', '-181250', '-176900']),
  ],
} satisfies Record<string, () => Entry[][]>

/**
 * Without an instalment in its terms, the whole amount earns interest from the first day.
 */
function deposit(days: number, rupees: string): { entries: Entry[]; terms: Terms } {
  const start = daysAgo(days)
  const amount = paise(rupees)
  return {
    entries: [{ at: start, amount, remarks: 'Deposit opened' }],
    terms: { start, months: 24, rate: 7.1, amount },
  }
}

const CONTRACTS = {
  deposit: () => deposit(110, '200000'),
  // Of its 24 months, about 730 days, 610 have passed: it matures in some four months.
  landSale: () => deposit(610, '800000'),
  loan,
  house,
  studies,
}

/** Gives a sample account the last few months that have led to its balance. */
export function withHistory(
  name: keyof typeof HISTORIES | keyof typeof CONTRACTS,
  account: Account,
): Account {
  // Contracts are looked up first, so a name must not stand in both tables.
  if (name in CONTRACTS) {
    const { entries, terms } = CONTRACTS[name as keyof typeof CONTRACTS]()
    account.entries = entries
    // The terms are kept beside the account. Having them is what later makes its particulars those
    // of a deposit or a loan.
    contractOf(account).terms = terms
  } else {
    const entries = HISTORIES[name as keyof typeof HISTORIES]().flat()
    // The groups overlap in time, and flattening leaves them one after the other, each with its
    // latest entry first.
    account.entries = entries.sort((one, other) => one.at.getTime() - other.at.getTime())
  }
  return account
}
