import DOMPurify, { type Config } from 'dompurify'
import { openOutside } from '@/controllers/operations/links'

const TEXTS = 'b blockquote br div em h1 h2 h3 h4 h5 h6 hr i p pre s small span strong sub sup u'
const LISTS = 'dd dl dt li ol ul'
const TABLES = 'caption table tbody td tfoot th thead tr'
const NO_ADDRESSES = ['alt', 'dir', 'lang', 'start', 'colspan', 'rowspan']

/**
 * Markup from outside is texts, pictures and links to the web. With a control it could ask for a password; with a style,
 * a class or an id it could cover the app or pass for a part of it.
 */
const RULES: Config = {
  ALLOWED_TAGS: `a img ${TEXTS} ${LISTS} ${TABLES}`.split(' '),
  ALLOWED_ATTR: ['href', 'src', ...NO_ADDRESSES],
  ALLOWED_URI_REGEXP: /^https:\/\//i,
  ADD_URI_SAFE_ATTR: NO_ADDRESSES,
  ALLOW_ARIA_ATTR: false,
  ALLOW_DATA_ATTR: false,
  ADD_FORBID_CONTENTS: ['form'],
}

export function purify(markup: string): DocumentFragment {
  // Markup that makes no document, such as a frame set, comes back as nothing.
  const content =
    DOMPurify.sanitize(markup, { ...RULES, RETURN_DOM_FRAGMENT: true }) ?? document.createDocumentFragment()
  for (const link of content.querySelectorAll<HTMLAnchorElement>('a[href]')) {
    // The web view itself stays with the app.
    link.addEventListener('click', event => {
      event.preventDefault()
      openOutside(link.href)
    })
  }
  return content
}
