/*
 * Checks how the cheque image search takes over a leaf chosen in the status inquiry, what replies
 * with and without an image leave in the model, and which event each way back gives. Each test
 * asks for its own started context, because the flags it sets live in the inquiry and dashboard
 * models that the view shares.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const image = { accountId: '5011', chequeNumber: '000417', chequeStatus: 'Paid', chequeFrontImage: 'data:,1' }

async function started() {
  const { root } = await startedContext(['cheques'])
  return { root, cm: root.cm, view: root.cm.viewCheque }
}

it('takes the leaf that was chosen into the search, and keeps the search when no accounts come', async () => {
  const { cm, view } = await started()
  const accountList = [{ accountNumber: 'Farm - 5011', accountNumberValue: '5011' }]
  Object.assign(cm.statusInquiry.model, {
    isStopChequeFlow: true,
    stopChequeNumber: '000123',
    selectedAccountList: '5011',
  })
  // The chosen number goes through parseInt, so "000123" is sought as 123. Taking it over also
  // lowers the inquiry's flag.
  view.parseViewChequeInitResponse([{ accountList }])
  const search = { accountList, chequeNumber: 123, selectedAccountNumber: '5011' }
  expect(view.model).toMatchObject(search)
  expect(cm.statusInquiry.model.isStopChequeFlow).toBe(false)
  // An image record brings no account list, so the earlier accounts stay.
  view.parseViewChequeInitResponse([image])
  expect(view.model).toMatchObject(search)
  view.resetModel()
  expect(view.model).toMatchObject({ accountList: [], chequeNumber: '', selectedAccountNumber: '' })
})

it('never shows one cheque for another, when a reply comes without an image', async () => {
  const { view } = await started()
  view.showImage([image])
  // Called alone, the parser returns before it writes anything. Only showImage empties the image
  // first.
  view.parseViewChequeImageResponse([{ chequeNumber: '000418' }])
  expect(view.model).toMatchObject({ chequeFrontImageURL: 'data:,1', chequeNumber: '000417' })
  view.showImage([{ chequeNumber: '000418' }])
  expect(view.model).toMatchObject({ chequeFrontImageURL: '', viewChequeImageResponse: undefined })
})

it('leads back to where the customer came from', async () => {
  const { root, view } = await started()
  root.dashboard.selectCheque('000417')
  // The first call lowers the dashboard flag, so the second one gives the other event.
  expect([view.getChequeViewBackEvent(), view.getChequeViewBackEvent()]).toEqual([
    'onDashboardCancelClick',
    'onCancelClick',
  ])
  const arrow = [true, false].map(isFrom => {
    view.model.fromViewCheque = isFrom
    return view.getChequeBackArrowEvent()
  })
  expect(arrow).toEqual(['onViewChequeBackClick', 'onChequeEnquireBack'])
})
