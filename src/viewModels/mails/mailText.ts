/** The bank's mail service knows no line breaks: this stands for one in what customers send. */
const LINE_BREAK = 'EOM'

export const textToSend = (text: string): string => text.replace(/\r\n|\r|\n/g, LINE_BREAK)

/** A body arrives with its markup escaped. It is only ever shown as text, so all that is kept of that are line breaks. */
export const readBody = (body: string): string =>
  body.replace(/&lt;br\s*\/?&gt;/gi, '\n').replace(/&lt;|&gt;|amp;/g, '')

/** The body of a mail that the customer has sent. */
export const readSentBody = (body: string): string => readBody(body).replaceAll(LINE_BREAK, '\r\n')
