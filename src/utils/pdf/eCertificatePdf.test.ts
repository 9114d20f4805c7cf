/*
 * Builds a certificate from several kinds of parts and parses the finished HTML, to see that
 * markup inside a text stays text. A second test checks where the file is saved on an iPhone and
 * elsewhere.
 */
import { expect, it } from 'vitest'
import { eCertificatePdf } from './eCertificatePdf'
import { address, labelTable, receiptTable, table, text, title, underlined } from './parts'

const HOSTILE = '<b>&"<script>alert(1)</script>'

it('prints every text as it was typed, in all parts', () => {
  const { printHtml } = eCertificatePdf(
    'FD_',
    [
      title(HOSTILE),
      text(['For', underlined(HOSTILE), HOSTILE]),
      address(HOSTILE, HOSTILE),
      labelTable([[HOSTILE, HOSTILE]]),
      receiptTable([[HOSTILE, HOSTILE]]),
      table([[HOSTILE, { content: HOSTILE, isHeading: true }]]),
    ],
    false,
  )
  const page = new DOMParser().parseFromString(printHtml, 'text/html')
  expect(page.querySelectorAll('script')).toHaveLength(0)
  // Eleven copies split the text into twelve pieces: one from the title and two from each of the
  // other five parts.
  expect(page.body.textContent!.split(HOSTILE)).toHaveLength(12)
  expect(page.querySelector('u')!.textContent).toBe(HOSTILE)
})

it.each([
  [false, 'FD_11-03-2025.pdf'],
  [true, '~/Library/NoCloud/FD_11-03-2025.pdf'],
])('names the file by its day (iPhone: %s)', (isOnIphone, savePath) => {
  expect(eCertificatePdf('FD_', [], isOnIphone).savePath).toBe(savePath)
})
