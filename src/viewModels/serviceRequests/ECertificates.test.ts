/*
 * Calls the document methods on services that have taken no reply, and searches the HTML for the
 * words that a missing value leaves in a text.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import * as native from '@/plugins/native'

it('writes every document, whatever the bank has left out', async () => {
  const { services } = (await startedContext()).root
  const print = vi.spyOn(native, 'Html2pdf').mockReturnValue()
  const documents = [
    'HousingECertHLF',
    'HousingECertHLP',
    'EducationECertELF',
    'EducationECertELP',
    'DepositAccounts',
    'Balances',
    'PMJJBY',
    'PMSBY',
    'APYScheme',
    'FDSubmit',
    'RDSubmit',
    'FD',
  ] as const
  for (const name of documents) services[`convertPDFDownloadFor${name}`]()
  const pages = print.mock.calls.map(([html]) => html)
  // A document that never reached `Html2pdf` would otherwise go unnoticed, as the loop below sees
  // only what was printed.
  expect(pages).toHaveLength(documents.length)
  for (const page of pages) expect(page).not.toMatch(/undefined|null|NaN/)
})
