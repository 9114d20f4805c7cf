/**
 * HTML that is put together from elements and texts. A text is printed as it stands, whatever a customer has typed or
 * the bank has sent: only `element` can bring markup.
 */
export class Element {
  constructor(readonly html: string) {}
}
export type Piece = Element | string | number | undefined | null

const VOID = ['br', 'img', 'meta']

const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }

export const escaped = (text: string) => text.replace(/[&<>"]/g, character => ESCAPES[character]!)

/** A date stays on one line, where a browser would break it behind its hyphens. */
const unbroken = (html: string) => html.replace(/\d+(-\d+)+/g, '<span class="unbroken">$&</span>')

const written = (piece: Piece) =>
  piece instanceof Element ? piece.html : unbroken(escaped(String(piece ?? '')))

/** An element with these pieces in it. Its name and its attributes are the app's own. */
export function element(name: string, attributes: Record<string, string>, ...inside: Piece[]): Element {
  const given = Object.entries(attributes).map(([attribute, value]) => ` ${attribute}="${escaped(value)}"`)
  return new Element(
    `<${name}${given.join('')}>${VOID.includes(name) ? '' : `${inside.map(written).join('')}</${name}>`}`,
  )
}
