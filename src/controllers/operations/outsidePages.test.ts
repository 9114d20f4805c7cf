/*
 * Opens two pages with the bank's addresses replaced, and checks what a customer still gets where
 * an address is missing.
 */
import { expect, it, vi } from 'vitest'
import BillNetworkPage from '@/navigation/billNetwork/resources/BBPSLandingPage.vue'
import TaxPage from '@/navigation/taxForms/resources/CustomViewTaxCreditSuccessPage.vue'
import { openPage } from '@tests/fixtures/context'

it.each([
  [{ billComplaint: 'https://complaints.example/' }, 4],
  [{}, 2],
])('with the addresses %j the page of bills has %i rows', async (addresses, rows) => {
  // `Object.assign` is shallow: the given record replaces all the addresses, so `{}` leaves the
  // page with none.
  await openPage(BillNetworkPage, root => Object.assign(root.appVersionDetails, { addresses }))
  expect(document.body.lastElementChild!.querySelectorAll('li')).toHaveLength(rows)
})

it('sends the data of a tax statement nowhere where the bank has no address for it', async () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const noAddress = { addresses: {} }
  const reply = { responsesList: [{ sign: 'S', data: 'D' }] }
  const { tap, message } = await openPage(
    TaxPage,
    root => Object.assign(root.appVersionDetails, noAddress),
    reply,
  )
  await tap('Open the statement')
  // The tap isn't silent: `message` is called once, and no window gets the signature and the data.
  expect([open.mock.calls.length, message.mock.calls.length]).toEqual([0, 1])
})
