/** The interest certificates for loans and deposits, as customers hand them to the tax office. */
import { inThousands } from '@/utils/format/amounts'
import { readPaise, writePaise } from '@/utils/format/paise'
import type { Element } from '@/utils/pdf/markup'
import {
  address,
  dateLine,
  disclaimer,
  labelTable,
  lineBreak,
  lines,
  table,
  text,
  title,
  underlined,
  type Cell,
  type Row,
} from '@/utils/pdf/parts'
import type {
  Certificate,
  DepositInterest,
  EducationCertificate,
  HousingCertificate,
} from './certificateReplies'

/**
 * Adds "Rs", the brackets and the closing "only" itself, so both values must come bare: '1,200.00'
 * and 'One Thousand Two Hundred' print as "Rs 1,200.00" above "(One Thousand Two Hundred only)".
 */
const amountRow = (label: string, amount: string, words: string): Row => [
  label,
  [`Rs ${amount}`, lineBreak(), `(${words} only)`],
]

/**
 * An empty PIN code is passed on as it is, so that the word "PIN" never stands without a number.
 */
export const addressWithPin = ({ accHolderName, addressLine1, addressLine2, pinCode }: Certificate) =>
  address(accHolderName, addressLine1, addressLine2, pinCode && `PIN ${pinCode}`)

/** The certificate for a whole financial year. The two loans differ in a few words and in their rows. */
function finalCertificate(
  loan: HousingCertificate | EducationCertificate,
  kind: string,
  explanation: string,
  rows: Row[],
): Element[] {
  // The bracket opened before "Rupees" is closed by `explanation`, which must therefore begin with
  // "only)" and end so that "[start] to [end] is given below." can follow. The row of total
  // interest is common to both loans and comes before the `rows` of the caller.
  return [
    title(`BO: ${loan.solDesc}`),
    title('INTEREST CERTIFICATE'),
    title('TO WHOMSOEVER IT MAY CONCERN'),
    lineBreak(),
    text([
      'This is to certify that Sh/Smt',
      underlined(loan.accHolderName),
      'S/D/O',
      underlined(loan.fatherName),
      `has been granted a ${kind} loan of Rs`,
      loan.sanctionLimit,
      underlined(`(Rupees ${loan.amountInWords}`),
      explanation,
      loan.startDate,
      'to',
      loan.endDate,
      'is given below.',
    ]),
    lineBreak(),
    text(['A/C No.', loan.accID]),
    labelTable([
      amountRow(
        'Total interest debited during the period.',
        loan.totalInterestDebitAmount,
        loan.totalIntDebitAmntWords,
      ),
      ...rows,
    ]),
    dateLine(loan.sysdate),
    lineBreak(),
    addressWithPin(loan),
    disclaimer('statement'),
  ]
}

/**
 * Adds two rows to the total interest: the principal recovered in the period, and what is still
 * owed on the last day of it.
 */
export const finalHousingCertificate = (loan: HousingCertificate): Element[] =>
  finalCertificate(
    loan,
    'housing',
    'only). The above said loan is repayable in Equated Monthly installments comprising principal and interest. The break up of the amount into principal paid and interest debited during the period',
    [
      amountRow(
        'Recovery of principal component during the period.',
        loan.recoveryPrincipalComponent,
        loan.recoveryPrincipalComponentWords,
      ),
      amountRow(`The Principal outstanding as on ${loan.endDate}`, loan.bal, loan.balWords),
    ],
  )

/**
 * Its single further row is labelled as the total repayment, though it reads
 * `recoveryPrincipalComponent`, which the housing certificate prints as recovered principal. Check
 * the label before sharing rows between the loans.
 */
export const finalEducationCertificate = (loan: EducationCertificate): Element[] =>
  finalCertificate(loan, 'education', 'only).Interest debited and interest recovered during the period', [
    amountRow(
      'Total repayment amount during the period.',
      loan.recoveryPrincipalComponent,
      loan.recoveryPrincipalComponentWords,
    ),
  ])

/**
 * For the provisional certificates, which carry their day at the top right; the final ones put it
 * below the table with `dateLine`.
 */
const issuedOn = (day: string) => text(day, { align: 'right', isBold: true, size: 4 })

/**
 * The two widths make up the whole table, so a change to one needs the opposite change to the
 * other.
 */
const detailsRow = (label: string, value: string): Cell[] => [
  { content: label, width: '70%', align: 'left' },
  { content: value, width: '30%', align: 'right' },
]

/** `end` is the year in which the current financial year ends, with what stands before it. */
const provisionalNote = (end: string) =>
  text(
    `This is a provisional certificate issued on the basis of presumption that EMIs of the remaining period of the Financial Year shall be received on due dates and no debits other than interest will happen during the remaining period. Above figures are tentative and may vary on actual amount and date of credits in the account, change in the interest rates during the period. please collect the certificate for actual interest charged during the complete financial year in the 1st week of April${end}.`,
  )

/**
 * The interest and the principal for the year each appear twice, in the opening sentence and in
 * the summary. Both places read `totalSumAmount` and `totalRecoveryAmount`, and must go on reading
 * the same fields or the certificate would contradict itself.
 */
export const provisionalHousingCertificate = (loan: HousingCertificate): Element[] => [
  title(`BO: ${loan.solDesc}`),
  issuedOn(loan.sysdate),
  title('PROVISIONAL INTEREST CERTIFICATE'),
  lineBreak(),
  text([
    'Certified that a sum of Rs.',
    underlined(loan.totalSumAmount),
    '(Rupees',
    loan.totalSumWords,
    'only) is chargeable as interest and',
    'a sum of Rs.',
    underlined(loan.totalRecoveryAmount),
    '(Rupees',
    loan.totRecoveryAmntWords,
    'only) is repayable towards your Housing Loan Account No.',
    loan.initiatorAcct,
    `at ours, during the financial year : ${loan.currFinancialYear}.`,
  ]),
  lineBreak(),
  address(loan.accHolderName, loan.addressLine1, loan.addressLine2, loan.cityCode),
  lineBreak(),
  table(
    [
      [{ content: 'Details of same is as below :- ', align: 'left', columns: 2 }],
      detailsRow('Total interest Charged Till Date :- ', loan.totalInterestChargedAmnt),
      detailsRow(`Provisional Interest To Be Charged Till ${loan.endDate}. :- `, loan.provisionalIntCharged),
      detailsRow('Total Charged Debited :- ', loan.totalChargeDebAmount),
      detailsRow('Total Recovery Recovered Till Date :- ', loan.totRecoveryRecoveredAmnt),
      detailsRow(
        `Provisional Recovery To Be Recovered Till ${loan.endDate}. :- `,
        loan.provisionalRecoveryRecoveredAmnt,
      ),
    ],
    { border: 'none', height: 20 },
  ),
  lineBreak(),
  table(
    [
      [{ content: 'Summary ', columns: 2 }],
      ['Total Provisional Interest', 'Total Provisional Principal'],
      [
        { content: loan.totalSumAmount, align: 'right' },
        { content: loan.totalRecoveryAmount, align: 'right' },
      ],
    ],
    { border: 'dashed' },
  ),
  lineBreak(),
  provisionalNote(` ${loan.endYear}`),
  disclaimer('statement'),
]

/**
 * Fields can't be carried over from the housing certificate by name: `totalRecoveryAmount` is what
 * has been recovered till date here, but the principal to be repaid there. In this one the
 * sentence and the summary both take interest from `provisionalRecoveryRecoveredAmnt` and
 * principal from `repayableAmount`.
 */
export const provisionalEducationCertificate = (loan: EducationCertificate): Element[] => [
  title(`BO: ${loan.solDesc}`),
  issuedOn(loan.sysdate),
  text('PROVISIONAL INTEREST AND PROVISIONAL PRINCIPAL REPAYMENT CERTIFICATE', { isBold: true, size: 4 }),
  lineBreak(),
  text([
    'This is Certified that a sum of Rs.',
    underlined(loan.provisionalRecoveryRecoveredAmnt),
    '(Rupees',
    loan.provisionalRecoveryAmntWords,
    'only) is chargeable as interest and a sum of Rs.',
    underlined(loan.repayableAmount),
    '(Rupees',
    loan.repayableAmountInWords,
    'only) is repayable towards your Education Loan Account',
    loan.initiatorAcct,
    'at ours, during the financial year:',
    `${loan.currFinancialYear}.`,
  ]),
  text(`Interest detail for the FY: ${loan.currFinancialYear} is as below:- `),
  table(
    [
      detailsRow('Total Interest Charged Till Date:-', loan.totalInterestChargedAmnt),
      detailsRow(
        `Projected Provisional Interest To Be Charged Till ${loan.endDate} :-`,
        loan.provisionalIntCharged,
      ),
      detailsRow('Total Charges Debited:-', loan.totalChargeDebAmount),
      detailsRow('Total Amount Recovered Till Date:-', loan.totalRecoveryAmount),
      detailsRow(`Provisional Amount To Be Recovered Till ${loan.endDate} :-`, loan.provisionalAmtRecovered),
    ],
    { border: 'none', height: 20 },
  ),
  table([
    [{ content: 'SUMMARY', isHeading: true, columns: 2 }],
    ['Total Provisional Interest', 'Total Provisional Principal'],
    [loan.provisionalRecoveryRecoveredAmnt, loan.repayableAmount],
  ]),
  lineBreak(),
  provisionalNote(loan.currFinancialYear.split('-')[1] ?? ''),
  lineBreak(),
  addressWithPin(loan),
  lineBreak(),
  disclaimer('statement'),
]

/** "INR" and "1,000.50" of "INR|1,000.50". */
const currencyOf = (money: string) => money.split('|')[0]
/**
 * Without a bar the amount is empty, while `currencyOf` gives the whole text back.
 */
const amountOf = (money: string) => money.split('|')[1] ?? ''

/** The exact sum of such amounts, with two decimals, however many each came with. None when one can't be read. */
export function totalOf(moneys: string[]): string | undefined {
  // Counted in whole paise as a bigint, so that neither fractions nor large sums are rounded: 0.10
  // and 0.20 are 10n and 20n, and make exactly 30n.
  let sum = 0n
  for (const money of moneys) {
    // "INR|1,000.50" loses its currency, then its commas, and is read from "1000.50" as 100050n.
    // An amount that `inThousands` can't write goes on as an empty text.
    const amount = readPaise((inThousands(amountOf(money)) ?? '').replaceAll(',', ''))
    // One unreadable amount gives up the whole sum, since a total of the others would look
    // complete and be too low.
    if (amount === undefined) return undefined
    sum += amount
  }
  // An empty list comes straight here and is written as a sum of zero, not as a missing one.
  return writePaise(sum)
}

/** A sum for each currency. Nothing is one of the bank's own. */
function totalsOf(moneys: string[], ofBank: string): string {
  // The set names each currency once, in the order in which it first appears. With no amounts at
  // all it holds `ofBank` alone, so the certificate still shows a zero total.
  const codes = new Set(moneys.length ? moneys.map(currencyOf) : [ofBank])
  // Currencies are never added together: "INR|100.00", "USD|5.00" and "INR|50.00" become "INR
  // 150.00, USD 5.00". If the dollar amount can't be read, "USD -" stands there and the rupee
  // total is kept.
  const totals = Array.from(codes, code => [code, totalOf(moneys.filter(one => currencyOf(one) === code))])
  return totals.map(([code, total = '-']) => `${code} ${total}`).join(', ')
}

export interface DepositHolder {
  name: string
  /** Each on a line of its own. */
  address: string[]
  customerId: string
}

/**
 * One width for each column, found by the place of the text, so the rows of this table must have
 * three texts in the order of the heading.
 */
const WIDTHS = ['34%', '33%', '33%']
/**
 * `look` is spread last and goes to every cell of the row, so it would also override the width.
 */
const depositRow = (texts: string[], look: Partial<Cell> = {}): Cell[] =>
  texts.map((content, at) => ({ content, width: WIDTHS[at], ...look }))

/**
 * `currency` matters only when there are no deposits; otherwise the totals take their currencies
 * from the amounts. `year` and `day` are printed as they come.
 */
export function depositsCertificate(
  { name, address, customerId }: DepositHolder,
  deposits: DepositInterest[],
  year: string,
  day: string,
  currency: string,
): Element[] {
  // Interest and tax are summed apart, in the order of their columns, because the last row spreads
  // them after its label. An unreadable tax amount thus leaves the interest total standing.
  const totals = [
    totalsOf(
      deposits.map(({ interestAmount }) => interestAmount),
      currency,
    ),
    totalsOf(
      deposits.map(({ taxDeductedAtSource }) => taxDeductedAtSource),
      currency,
    ),
  ]
  // The date is held away from the name by no-break spaces, since HTML would draw ordinary ones
  // together into one. In the table the bar of each amount gives way to a space, "INR|1,000.50"
  // showing as "INR 1,000.50", and in the last row the label alone is a heading.
  return [
    lines(`${name}${'\u00a0'.repeat(24)}Date: ${day}`, ...address),
    title('INTEREST CUM TDS CERTIFICATE FOR DEPOSIT ACCOUNTS'),
    text([
      'This is to certify that',
      name,
      `has the following account with us as on date and following are the details of interest paid/ collected together with TDS collected (if any) on interest paid by the bank for ${year} financial year`,
    ]),
    lineBreak(),
    text(`Cust Id:-${customerId}`),
    table(
      [
        depositRow(['Account ID', 'Interest Amount', 'Amount of TDS'], { isHeading: true, isGrey: true }),
        ...deposits.map(({ accountID, interestAmount, taxDeductedAtSource }) =>
          depositRow([accountID, interestAmount.replace('|', ' '), taxDeductedAtSource.replace('|', ' ')]),
        ),
        depositRow(['Total Amount', ...totals]).map((cell, at) => ({
          ...cell,
          isHeading: at === 0,
        })),
      ],
      { height: 20 },
    ),
    lineBreak(),
    disclaimer('depositStatement'),
  ]
}
