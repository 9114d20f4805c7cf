/*
 * Works in two steps: a hidden frame is laid out and measured, then the measurements are printed
 * with pdfmake. `marksOf` walks the frame's elements and returns marks whose boxes are in the
 * frame's pixels; `print` derives the sheet from a mark's horizontal position and converts to
 * points. The order of the marks is the order of painting, so an element's background comes before
 * its children. Fonts and layout style must be in place before anything is measured.
 */
import pdfMake, { type Content } from 'pdfmake/build/pdfmake'
import fonts from 'pdfmake/build/vfs_fonts'
import { bytesOf } from '../files'

/**
 * Turns an HTML page into a PDF with real text. The browser lays the page out, in columns of the paper's size and in
 * the PDF's own font; what it has placed is then copied: texts, pictures, rules and backgrounds.
 */

/** A4, in the browser's pixels. */
const PAPER = { width: 794, height: 1123, margin: 40 }
/**
 * CSS has 96 pixels to the inch and PDF 72 points, so 794 pixels become 595.5 points, about the
 * width of A4.
 */
const POINTS_A_PIXEL = 0.75

/**
 * A column is 714 pixels wide and the gap 80, so columns start 794 pixels apart, exactly one paper
 * width. `print` relies on this to tell the sheets apart.
 */
const LAYOUT = `
  html { margin: ${PAPER.margin}px; width: ${PAPER.width - 2 * PAPER.margin}px;
    height: ${PAPER.height - 2 * PAPER.margin}px; columns: 1; column-gap: ${2 * PAPER.margin}px; column-fill: auto;
    writing-mode: horizontal-tb; text-size-adjust: none; text-rendering: geometricPrecision; overflow: hidden }
  tr { break-inside: avoid }
  * { font-family: OnPaper, sans-serif !important }`

const FACES: Record<string, FontFaceDescriptors> = {
  'Roboto-Regular.ttf': {},
  'Roboto-Medium.ttf': { weight: 'bold' },
  'Roboto-Italic.ttf': { style: 'italic' },
  'Roboto-MediumItalic.ttf': { weight: 'bold', style: 'italic' },
}
/**
 * One such letter is enough to have its whole line drawn as a picture.
 */
const NOT_IN_FONT = /[^\p{sc=Latin}\p{sc=Greek}\p{sc=Cyrillic}\p{sc=Common}\p{sc=Inherited}]/u

/** Something to print, and where the browser has put it. */
type Mark = [DOMRect, Content]

pdfMake.addVirtualFileSystem(fonts)

export async function writePdf(html: string): Promise<Blob> {
  const frame = document.createElement('iframe')
  // Without `allow-scripts` the page's scripts don't run; `allow-same-origin` is what makes
  // `contentDocument` reachable.
  frame.sandbox.add('allow-same-origin')
  // Hidden by `visibility`, because a frame with `display: none` would have no layout to measure.
  frame.style.cssText = `position: fixed; visibility: hidden; width: ${PAPER.width}px; height: ${PAPER.height}px`
  frame.srcdoc = html
  try {
    await new Promise(loaded => (document.body.appendChild(frame).onload = loaded))
    const page = frame.contentDocument!
    for (const [file, face] of Object.entries(FACES)) {
      // Loaded before measuring, or the boxes would be those of a fallback font.
      page.fonts.add(await new FontFace('OnPaper', bytesOf(fonts[file] as string), face).load())
    }
    page.head.appendChild(page.createElement('style')).textContent = LAYOUT
    return await print(marksOf(page.body))
  } finally {
    frame.remove()
  }
}

const points = (pixels: number) => pixels * POINTS_A_PIXEL

function print(marks: Mark[]): Promise<Blob> {
  const sheets: Content[][] = []
  for (const [{ x, y }, mark] of marks) {
    // The columns of a page that reads from the right go on to the left.
    const column = Math.floor(x / PAPER.width)
    // A mark at x = 834 is in column 1, 40 pixels from its edge, and is printed at 30 points on
    // the second sheet. From the right, x = -754 gives column -1 and the same place on the same
    // sheet.
    const absolutePosition = { x: points(x - column * PAPER.width), y: points(y) }
    ;(sheets[Math.abs(column)] ??= []).push({ stack: [mark], absolutePosition })
  }
  // `Array.from` also visits the gaps that `map` would skip, so a sheet without marks still
  // becomes a blank page. The empty text carries the page break.
  const content = Array.from(sheets, (stack = [], index): Content => [
    { text: '', pageBreak: index ? 'before' : undefined },
    ...stack,
  ])
  return pdfMake.createPdf({ pageSize: 'A4', pageMargins: 0, content }).getBlob()
}

function marksOf(parent: Element, isUnderlined = false): Mark[] {
  const style = getComputedStyle(parent)
  // The computed style of a child doesn't show an underline drawn by its parent, so it is handed
  // down.
  isUnderlined ||= style.textDecorationLine.includes('underline')
  // An inline element broken over several lines has a box for each part, and one that isn't
  // displayed has none.
  const own = [...parent.getClientRects()].flatMap(box => [
    ...boxMarks(box, style),
    ...(parent.tagName === 'IMG' ? imageMarks(box, parent as HTMLImageElement) : []),
  ])
  const inside = [...parent.childNodes].flatMap(node => {
    // Nodes of the frame belong to another window, where `instanceof` with this window's classes
    // fails; hence the node types.
    if (node.nodeType === Node.ELEMENT_NODE) return marksOf(node as Element, isUnderlined)
    if (node.nodeType !== Node.TEXT_NODE) return []
    return linesOf(node as Text).map(line => textMark(line, style, isUnderlined))
  })
  return [...own, ...inside]
}

/** Nothing for a colour that can't be seen. */
function inkOf(colour: string): string | undefined {
  // "rgb(0, 0, 255)" has no alpha, counts as opaque and gives "#0000ff" after padding. An alpha of
  // 0 gives nothing, and a partial one is printed in full colour.
  const [red = 0, green = 0, blue = 0, alpha = 1] = colour.match(/[\d.]+/g)?.map(Number) ?? []
  return alpha ? `#${((red << 16) | (green << 8) | blue).toString(16).padStart(6, '0')}` : undefined
}

function boxMarks(box: DOMRect, style: CSSStyleDeclaration): Mark[] {
  const [w, h] = [points(box.width), points(box.height)]
  const color = inkOf(style.backgroundColor)
  const marks: Mark[] = color ? [[box, { canvas: [{ type: 'rect', x: 0, y: 0, w, h, color }] }]] : []
  const sides = { top: [0, 0, w, 0], right: [w, 0, w, h], bottom: [0, h, w, h], left: [0, 0, 0, h] } as const
  for (const [side, [x1, y1, x2, y2]] of Object.entries(sides)) {
    const border = (property: string) => style.getPropertyValue(`border-${side}-${property}`)
    const lineWidth = points(parseFloat(border('width')))
    const lineColor = inkOf(border('color'))
    const dash = /dashed|dotted/.test(border('style')) ? { length: 2 * lineWidth } : undefined
    if (lineWidth && lineColor) {
      marks.push([box, { canvas: [{ type: 'line', x1, y1, x2, y2, lineWidth, lineColor, dash }] }])
    }
  }
  return marks
}

/**
 * Draws in CSS pixels on a canvas three times as fine: a box of 100 by 20 gets 300 by 60 canvas
 * pixels and is printed at 75 by 15 points.
 */
function pictureMark(box: DOMRect, draw: (context: CanvasRenderingContext2D) => void): Mark {
  const SHARPNESS = 3
  const size = { width: Math.ceil(box.width * SHARPNESS), height: Math.ceil(box.height * SHARPNESS) }
  const canvas = Object.assign(document.createElement('canvas'), size)
  const context = canvas.getContext('2d')!
  context.scale(SHARPNESS, SHARPNESS)
  draw(context)
  return [box, { image: canvas.toDataURL(), width: points(box.width), height: points(box.height) }]
}

function imageMarks(box: DOMRect, image: HTMLImageElement): Mark[] {
  // A picture that failed to load has no natural width, and an empty box would make a canvas
  // without an image.
  if (!image.naturalWidth || !box.width || !box.height) return []
  return [pictureMark(box, context => context.drawImage(image, 0, 0, box.width, box.height))]
}

interface Line {
  text: string
  box: DOMRect
}

/** The text as the browser has broken it, without the blanks that it has swallowed. */
function linesOf(node: Text): Line[] {
  const lines: Line[] = []
  const range = node.ownerDocument.createRange()
  // Keeps a letter together with its combining marks. The index counts UTF-16 units, as the range
  // expects.
  for (const { 0: letter, index } of node.data.matchAll(/.\p{M}*/gsu)) {
    range.setStart(node, index)
    range.setEnd(node, index + letter.length)
    // A letter may also have an empty box; a swallowed blank has no box with a width and is left
    // out.
    const box = [...range.getClientRects()].findLast(({ width }) => width > 0)
    if (!box) continue
    const text = letter.replace(/\s/, ' ')
    const line = lines.at(-1)
    if (line && Math.abs(line.box.y - box.y) < 1) {
      // Taking the outermost edges lets a line grow to either side, whichever way its script runs.
      const left = Math.min(line.box.left, box.left)
      line.box = new DOMRect(left, box.y, Math.max(line.box.right, box.right) - left, box.height)
      line.text += text
    } else lines.push({ text, box })
  }
  return lines
}

function textMark({ text, box }: Line, style: CSSStyleDeclaration, isUnderlined: boolean): Mark {
  // Scripts that the font lacks, Arabic among them, are printed as the browser draws them.
  if (NOT_IN_FONT.test(text)) {
    return pictureMark(box, context => {
      const font = `${style.fontStyle} ${style.fontWeight} ${style.fontSize} sans-serif`
      const { direction, color: fillStyle } = style
      Object.assign(context, { font, direction, fillStyle, textAlign: 'left', textBaseline: 'middle' })
      context.fillText(text, 0, box.height / 2, box.width)
    })
  }
  // The browser has already broken the lines, so pdfmake must not wrap them again. Weights above
  // 500 are those for which the browser picked the bold face.
  return [
    box,
    {
      text,
      noWrap: true,
      preserveLeadingSpaces: true,
      fontSize: points(parseFloat(style.fontSize)),
      bold: Number(style.fontWeight) > 500,
      italics: style.fontStyle !== 'normal',
      color: inkOf(style.color),
      decoration: isUnderlined ? 'underline' : undefined,
    },
  ]
}
