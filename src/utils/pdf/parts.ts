/** The parts of which certificates and receipts are made. All sizes are those of HTML fonts. */
import { element, type Element, type Piece } from './markup'

type Align = 'left' | 'center' | 'right'
interface Look {
  align?: Align
  isBold?: boolean
  size?: 3 | 4
}

const BLANK = '\u00a0'
const NARROW_GAP = BLANK + BLANK

/** Pieces of a sentence, with one blank between them. No line breaks there, so "Rs" stays with its amount. */
const sentence = (pieces: Piece[]): Piece[] => pieces.flatMap((piece, at) => (at ? [BLANK, piece] : [piece]))

export const underlined = (text: Piece) => element('u', {}, text)
export const bold = (text: Piece) => element('b', {}, text)
export const lineBreak = () => element('br', {})

/** A paragraph, of a text or of the pieces of a sentence. */
export function text(
  pieces: Piece | Piece[],
  { align = 'left', isBold = false, size = 3 }: Look = {},
): Element {
  const content = element('font', { size: String(size) }, ...sentence([pieces].flat()))
  return element('p', { class: align, dir: 'auto' }, isBold ? bold(content) : content)
}

export const title = (words: Piece) => text(words, { align: 'center', isBold: true, size: 4 })

export const dateLine = (day: Piece) => text(element('span', {}, 'Date: ', day))

/** Lines that stand below each other. One for which there is nothing is left out. */
export function lines(...all: Piece[]): Element {
  const written = all.filter(line => line !== undefined && line !== null && line !== '')
  return text(element('span', {}, ...written.flatMap((line, at) => (at ? [lineBreak(), line] : [line]))))
}

export const address = (name: string, ...rest: Piece[]) => lines(`Shri/Smt. ${name}`, ...rest)

/** A cell of a table. It may say how wide it is, where its text stands, or that it heads its column. */
export interface Cell {
  content: Piece | Piece[]
  width?: string
  align?: Align
  isHeading?: boolean
  isGrey?: boolean
  columns?: number
}

interface TableLook {
  /** "none" for a table without lines. */
  border?: 'solid' | 'dashed' | 'none'
  height?: number
}

export function table(rows: (Cell | string)[][], { border = 'solid', height = 30 }: TableLook = {}): Element {
  const cellOf = (given: Cell | string) => {
    const {
      content,
      width,
      align = 'center',
      isHeading,
      isGrey,
      columns,
    } = typeof given === 'string' ? ({ content: given } as Cell) : given
    const attributes: Record<string, string> = {
      class: isGrey ? `${align} grey` : align,
      dir: 'auto',
    }
    if (width) attributes.width = width
    if (columns) attributes.colspan = String(columns)
    return element(isHeading ? 'th' : 'td', attributes, ...[content].flat())
  }
  const written = rows.map(row => element('tr', { height: String(height) }, ...row.map(cellOf)))
  return element('table', { class: border, width: '100%' }, ...written)
}

export type Row = [label: string, value: Piece | Piece[]]

/** What was registered: the label in the left half, the value in the right one. */
export const labelTable = (rows: Row[]): Element =>
  table(rows.map(row => row.map(content => ({ content, width: '50%' }))))

/** What became of a deposit: the label in bold at the left, the value at the right, both set off from the border. */
export const receiptTable = (rows: Row[]): Element =>
  table(
    rows.map(([label, value]) => [
      { content: [NARROW_GAP, bold(label)], width: '50%', align: 'left' },
      { content: [...[value].flat(), NARROW_GAP], width: '50%', align: 'right' },
    ]),
  )

const disclaimerFor = (what: string, whose: string, where: string) =>
  `Disclaimer: This is a computer generated ${what} and hence no signature is required. The bank is not responsible for any inadvertent error that may have crept in the ${whose} being generated on ${where}.`

const DISCLAIMERS = {
  statement: disclaimerFor('statement', 'certificate', 'NET'),
  depositStatement: `(${disclaimerFor('statement', 'certificate', 'internet')})`,
  registration: disclaimerFor('registration form', 'registration form', 'NET'),
}

export const disclaimer = (kind: keyof typeof DISCLAIMERS) => text(DISCLAIMERS[kind])
