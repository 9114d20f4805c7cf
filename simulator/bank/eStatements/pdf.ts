/** Writes PDF documents in the two fonts that every reader has. A mark is a piece of a page: a text, a line or a bar. */

/** In points, from the lower left corner. */
export const A4 = { width: 595, height: 842 }

export interface TextStyle {
  size?: number
  isBold?: boolean
  /** The text ends at its place, and doesn't begin there. */
  isAtEnd?: boolean
  /** What would be wider is written smaller. */
  widest?: number
}

/** How wide the letters of Helvetica are, in thousandths of its size. */
const WIDTHS: [width: number, letters: string][] = [
  [191, "'"],
  [222, 'ijl'],
  [278, ' !,./:;I[\\]ft'],
  [333, '()-`r'],
  [500, 'Jcksvxyz'],
  [556, '#$0123456789?L_abdeghnopqu'],
  [611, 'FTZ'],
  [667, '&ABEKPSVXY'],
  [722, 'CDHNRUw'],
  [778, 'GOQ'],
  [833, 'Mm'],
  [944, 'W'],
]
const WIDEST = 1015
const widths = new Map(WIDTHS.flatMap(([width, letters]) => [...letters].map(letter => [letter, width])))

const widthOf = (words: string, size: number): number =>
  ([...words].reduce((sum, letter) => sum + (widths.get(letter) ?? WIDEST), 0) * size) / 1000

/** What is too long goes on in the next line. A word that is longer than a line is broken. */
export function wrap(words: string, width: number, size: number): string[] {
  const lines = ['']
  for (const piece of words.match(/\S+\s*|\s+/g) ?? []) {
    if (lines.at(-1) && widthOf(lines.at(-1) + piece.trimEnd(), size) > width) lines.push('')
    for (const letter of piece) {
      if (widthOf(lines.at(-1) + letter.trimEnd(), size) > width) lines.push('')
      lines[lines.length - 1] += letter
    }
  }
  return lines.map(line => line.trimEnd())
}

const PLAIN: Partial<Record<string, string>> = { '‘': "'", '’': "'", '“': '"', '”': '"', '–': '-', '—': '-' }

/** The fonts know the letters of western Europe. */
const printable = (words: string) => words.replace(/[^\x20-\x7e\xa0-\xff]/gu, letter => PLAIN[letter] ?? '?')

export function text(
  x: number,
  y: number,
  words: string,
  { size: usual = 9, isBold, isAtEnd, widest = Infinity }: TextStyle = {},
): string {
  const printed = printable(words)
  const size = usual * Math.min(1, widest / widthOf(printed, usual))
  const start = isAtEnd ? x - widthOf(printed, size) : x
  const escaped = printed.replace(/[\\()]/g, '\\$&')
  return `BT /${isBold ? 'Bold' : 'Plain'} ${size.toFixed(2)} Tf ${start.toFixed(2)} ${y} Td (${escaped}) Tj ET`
}

export const line = (x: number, y: number, width: number) => `0.7 G ${x} ${y} m ${x + width} ${y} l S`

export const bar = (x: number, y: number, width: number, height: number) =>
  `0.92 g ${x} ${y} ${width} ${height} re f 0 g`

/** Each page is a list of marks. Answers the document in Base64 text. */
export function writePdf(pages: readonly string[][]): string {
  const FIRST_PAGE = 5
  const placeOf = (page: number) => FIRST_PAGE + 2 * page
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, at) => `${placeOf(at)} 0 R`).join(' ')}]` +
      ` /MediaBox [0 0 ${A4.width} ${A4.height}] /Resources << /Font << /Plain 3 0 R /Bold 4 0 R >> >> >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages.flatMap((marks, at) => {
      const content = marks.join('\n')
      return [
        `<< /Type /Page /Parent 2 0 R /Contents ${placeOf(at) + 1} 0 R >>`,
        `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
      ]
    }),
  ]

  // Every letter is one byte, so places in the text are places in the file.
  let document = '%PDF-1.4\n'
  const places = objects.map((object, at) => {
    const place = document.length
    document += `${at + 1} 0 obj\n${object}\nendobj\n`
    return `${String(place).padStart(10, '0')} 00000 n \n`
  })
  const size = objects.length + 1
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`
  const end = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${document.length}\n%%EOF\n`
  return Buffer.from(document + table + end, 'latin1').toString('base64')
}
