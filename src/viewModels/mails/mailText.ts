/** The bank's mail service knows no line breaks: this stands for one in what customers send. */
const LINE_BREAK = 'EOM'

export const textToSend = (text: string): string => text.replace(/\r\n|\r|\n/g, LINE_BREAK)

const TYPED: Record<string, string> = { '&lt;': '<', '&gt;': '>', '&amp;': '&' }

/**
 * A body arrives as escaped markup. It is only ever shown as text, so all that is kept of its tags are line breaks. What
 * somebody has typed was escaped twice, and is shown as it was typed: "&amp;lt;" is a "<".
 */
export const readBody = (body: string): string =>
  body
    .replace(/&lt;br\s*\/?&gt;/gi, '\n')
    .replace(/&lt;|&gt;/g, '')
    .replaceAll('&amp;', '&')
    .replace(/&(?:lt|gt|amp);/g, escape => TYPED[escape]!)

/** The body of a mail that the customer has sent. */
export const readSentBody = (body: string): string => readBody(body).replaceAll(LINE_BREAK, '\r\n')
