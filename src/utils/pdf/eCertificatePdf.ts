/*
 * Wraps the given parts in a complete HTML page with a logo and styles, and returns it with a file
 * name and a path to save it under. The page is put together as elements and becomes a string only
 * at the end.
 */
import { sentDate } from '../format/dates'
import logo from '@/styles/logo.jpg?inline'
import { element, type Element } from './markup'

const STYLE = `
  p, table { margin: 10px 0 }
  table { border-collapse: collapse }
  .solid td, .solid th { border: 1px solid #000; padding: 2px 6px }
  .dashed td, .dashed th { border: 1px dashed #808080; padding: 2px 6px }
  .none td { padding: 0 }
  .unbroken { white-space: nowrap }
  .center { text-align: center }
  .right { text-align: right }
  .left { text-align: left }
  .grey { background-color: #d3d3d3 }
  .logo { padding-bottom: 20px; text-align: center }
  .body { padding: 30px }`

export interface ECertificatePdf {
  fileName: string
  savePath: string
  printHtml: string
}

/** A document that the customer keeps. Those of one prefix and one day have one name. */
export function eCertificatePdf(prefix: string, parts: Element[], isOnIphone: boolean): ECertificatePdf {
  // The prefix brings its own separator: 'FD_' on 11-03-2025 gives 'FD_11-03-2025.pdf'.
  const fileName = `${prefix}${sentDate(new Date())}.pdf`
  const page = element(
    'html',
    {},
    element('head', {}, element('meta', { charset: 'utf-8' }), element('style', { media: 'all' }, STYLE)),
    element(
      'body',
      {},
      element('div', { class: 'logo' }, element('img', { src: logo, alt: '', height: '60' })),
      element('div', { class: 'body' }, ...parts),
    ),
  )
  // The doctype goes in front as plain text; without it a browser would lay the page out in quirks
  // mode.
  return {
    fileName,
    savePath: isOnIphone ? `~/Library/NoCloud/${fileName}` : fileName,
    printHtml: `<!doctype html>${page.html}`,
  }
}
