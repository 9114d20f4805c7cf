/** A statement on paper. */
import { OWN_BANK } from '../branches'
import type { Account, Customer } from '../customers'
import { dateText } from '../dates'
import { detailsOf } from '../identity/people'
import { sumOf } from '../ledger'
import { groupedText } from '../money'
import { A4, bar, line, text, wrap, writePdf, type TextStyle } from './pdf'
import type { Statement } from './statements'

/**
 * In points: the page is 595 wide, so RIGHT is 553 and WIDTH 511. No row may reach below LOWEST,
 * which keeps the footer at 36 clear.
 */
const LEFT = 42
const RIGHT = A4.width - LEFT
const WIDTH = RIGHT - LEFT
const LOWEST = 60

/** Where the columns begin, or end when they hold amounts. */
const COLUMNS = { date: LEFT + 6, remarks: 108, withdrawn: 388, deposited: 468, balance: RIGHT - 6 }
/**
 * Both limits keep neighbours apart: remarks run from 108 to 308 at most, and a withdrawn amount
 * that ends at 388 begins no earlier than 314.
 */
const REMARKS_WIDTH = 200
const AMOUNT: TextStyle = { isAtEnd: true, widest: 74 }

type Row = Partial<Record<keyof typeof COLUMNS, string>>

/**
 * Each cell carries its own place, so the order of a row's members doesn't matter and a column
 * that is left out stays blank. AMOUNT is spread last: a style can make an amount bold, but can't
 * undo its alignment or its limit.
 */
function rowAt(y: number, row: Row, style?: TextStyle): string[] {
  return Object.entries(row).map(([name, words]) => {
    const column = name as keyof Row
    const isAmount = !['date', 'remarks'].includes(column)
    return text(COLUMNS[column], y, words, isAmount ? { ...style, ...AMOUNT } : style)
  })
}

/** Who and what the statement is about: labels and values in two columns. */
function heading(holder: Customer, account: Account, { from, to }: Statement): string[] {
  const { address, city, postalCode, state } = detailsOf(holder)
  // Five facts, 14 points apart, go from 746 down to 690. A sixth at 676 would run into the bar of
  // the table's head, whose top is at 678.
  const facts = [
    ['Account', account.number],
    ['Kind', account.description],
    ['IFSC', OWN_BANK.bankValue],
    ['Customer ID', holder.id],
    ['Period', `${dateText(holder, from)} to ${dateText(holder, to)}`],
  ]
  return [
    text(LEFT, 782, OWN_BANK.bankName, { size: 18, isBold: true }),
    text(RIGHT, 782, 'Account statement', { size: 13, isAtEnd: true }),
    line(LEFT, 770, WIDTH),
    text(LEFT, 746, holder.name, { size: 11, isBold: true }),
    text(LEFT, 730, address),
    text(LEFT, 716, `${city} ${postalCode}`),
    text(LEFT, 702, state),
    ...facts.flatMap(([label = '', value = ''], at) => [
      text(330, 746 - 14 * at, label),
      text(RIGHT, 746 - 14 * at, value, { isAtEnd: true }),
    ]),
  ]
}

/** Answers a PDF in Base64 text. */
export function writeStatement(holder: Customer, account: Account, statement: Statement): string {
  const { from, to, opening, closing, lines } = statement
  const pages: string[][] = []
  // The baseline of the next row. beginPage sets it, and addRow lowers it by the height of what it
  // drew.
  let y = 0

  function beginPage(): void {
    // Has to be read before the push below. The first page starts its table at 664, under the
    // heading, and the others at 782.
    const isFirst = !pages.length
    y = isFirst ? 664 : 782
    pages.push([
      ...(isFirst ? heading(holder, account, statement) : []),
      bar(LEFT, y - 6, WIDTH, 20),
      ...rowAt(y, {
        date: 'Date',
        remarks: 'Details',
        withdrawn: 'Withdrawn',
        deposited: 'Deposited',
        balance: 'Balance',
      }),
    ])
    y -= 22
  }

  function addRow({ date, remarks = '', ...amounts }: Row, style?: TextStyle): void {
    // Measured at size 9, the default of text. A row style with another size would no longer fit
    // these line breaks.
    const [first, ...others] = wrap(remarks, REMARKS_WIDTH, 9)
    // One line of remarks takes 19 points and three take 43.
    const height = 12 * others.length + 19
    // Checked before anything is drawn, so an entry moves to the next page as a whole. At y = 80 a
    // row of one line still fits (61), but one of two lines would end at 49 and begins a new page.
    if (y - height < LOWEST) beginPage()
    pages
      .at(-1)!
      .push(
        ...rowAt(y, { date, remarks: first, ...amounts }, style),
        ...others.flatMap((words, at) => rowAt(y - 12 * (at + 1), { remarks: words }, style)),
        line(LEFT, y - height + 11, WIDTH),
      )
    y -= height
  }

  beginPage()
  const isBold = true
  addRow(
    { date: dateText(holder, from), remarks: 'Opening balance', balance: groupedText(opening) },
    { isBold },
  )
  for (const { at, amount, remarks, chequeNumber, balance } of lines) {
    addRow({
      date: dateText(holder, at),
      remarks: chequeNumber ? `${remarks} (${chequeNumber})` : remarks,
      [amount < 0n ? 'withdrawn' : 'deposited']: groupedText(amount < 0n ? -amount : amount),
      balance: groupedText(balance),
    })
  }
  // The totals cover the listed lines only. The sum of the withdrawals is negative, so it is
  // turned round to print without a sign, as in the rows above.
  addRow(
    {
      date: dateText(holder, to),
      remarks: 'Closing balance',
      withdrawn: groupedText(-sumOf(lines.filter(({ amount }) => amount < 0n))),
      deposited: groupedText(sumOf(lines.filter(({ amount }) => amount > 0n))),
      balance: groupedText(closing),
    },
    { isBold },
  )

  // The footers wait until all rows are placed, because only then is the number of pages known.
  pages.forEach((page, at) =>
    page.push(
      text(LEFT, 36, `All amounts are in INR. Written on ${dateText(holder)}.`, { size: 8 }),
      text(RIGHT, 36, `Page ${at + 1} of ${pages.length}`, { size: 8, isAtEnd: true }),
    ),
  )
  return writePdf(pages)
}
