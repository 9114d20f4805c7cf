/*
 * Reads a PDF with pdf.js into one canvas and one text for each page, in page order and one page
 * after another.
 */
import { getDocument } from 'unpdf/pdfjs'

export interface PdfPage {
  picture: HTMLCanvasElement
  text: string
}

const SHARPNESS = 1.5

/** Draws the pages of a document. Fails when it is no PDF. */
export async function readPdf(file: Blob): Promise<PdfPage[]> {
  const reading = getDocument({ data: await file.arrayBuffer(), useSystemFonts: true })
  try {
    const pdf = await reading.promise
    const pages: PdfPage[] = []
    // pdf.js counts pages from 1.
    for (let number = 1; number <= pdf.numPages; number++) {
      const page = await pdf.getPage(number)
      const viewport = page.getViewport({ scale: SHARPNESS })
      const { width, height } = viewport
      const picture = Object.assign(document.createElement('canvas'), { width, height })
      await page.render({ canvas: picture, viewport }).promise
      const { items } = await page.getTextContent()
      // Items without `str` mark structure and add no text; `hasEOL` is where a line ends.
      const text = items.map(item => ('str' in item ? item.str + (item.hasEOL ? '\n' : '') : '')).join('')
      pages.push({ picture, text })
    }
    return pages
  } finally {
    // Runs after a failure too, and nobody waits for it.
    void reading.destroy()
  }
}
