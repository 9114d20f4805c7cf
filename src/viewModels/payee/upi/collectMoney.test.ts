/*
 * Tests asking others for money by UPI, answering such requests, and the pages around sending.
 * Some tests open a real page, tap its buttons and read the events raised; others set the fields
 * of `payee` directly and call its methods. Both kinds check one rule: the choice made last
 * decides which event goes out, whatever an earlier choice has left behind. The result page is
 * checked for its step marks after success and after failure.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import ConfirmationPage from '@/navigation/UPI/resources/CollectMoneyConfirmationPage.vue'
import PaymentPage from '@/navigation/UPI/resources/SendMoneyConfirmationPage.vue'
import SentPage from '@/navigation/UPI/resources/SendMoneySuccessPage.vue'
import RequestsPage from '@/navigation/UPI/resources/CollectMoneyRequestsLandingPage.vue'
import { ActionProcessor } from '@/processors/ActionProcessor'
import { openPage, startedContext } from '@tests/fixtures/context'
import { NOT_REGISTERED, REGISTERED } from './UpiPaymentForm'

// The workflow has all events.
beforeEach(() => void vi.spyOn(ActionProcessor.prototype, 'isOnPage').mockReturnValue(true))

/**
 * The indexes are neither in order nor equal to the positions: the entry with `reqIndex` 2 stands
 * second, at position 1. Opening an entry by its position would fail here.
 */
const REQUESTS = {
  responsesList: [
    {
      reqList: [
        { reqIndex: '4', refId: 'R-70', payeeVPA: 'seedshop@malvera' },
        { reqIndex: '2', refId: 'R-81', payeeVPA: 'lakshmi.nair@sundel' },
      ],
    },
  ],
}

it('narrows the requests by who asks and by their reference, and opens the one that was tapped with the answer chosen last', async () => {
  const { root, events, find, tap } = await openPage(RequestsPage, undefined, REQUESTS)
  const { payee } = root
  // The rows are read from the document, so Vue must have rendered the narrowed list before
  // anything is compared.
  async function search(text: string): Promise<void> {
    payee.searchCollectMonRq = text
    await nextTick()
    await nextTick()
  }
  const isEmpty = () => document.body.textContent.includes('Nothing was found')
  const rows = () => [...document.querySelectorAll('.list-row b')].map(row => row.textContent)

  await search('nobody')
  expect([rows(), isEmpty()]).toEqual([[], true])
  // The first word is part of `payeeVPA`. The second matches `refId` "R-81" only when case is
  // ignored.
  for (const words of ['lakshmi', 'r-81']) {
    await search(words)
    expect([rows(), isEmpty()]).toEqual([['lakshmi.nair@sundel'], false])
  }

  await tap('lakshmi.nair')
  expect(payee.selectedRequestDetails).toMatchObject({ payeeVPA: 'lakshmi.nair@sundel' })
  await tap('Pay')
  // As the confirmation's back arrow does.
  payee.navigateToUPIBottomSheet('collectMonRq')
  // This record has no `reqList`, so the two requests loaded before must stay, and so must the
  // sheet that is being opened again.
  payee.loadCollectMoneyRequestList({ responsesList: [{ refId: 'R-81' }] } as never)
  expect(payee.collectRequests).toHaveLength(2)
  await vi.waitFor(() => expect(find('.choice-sheet')).toBeTruthy())
  await tap('Reject')
  expect(events).toEqual([
    'onCollectMoneyRqListClick',
    'onApproveCollectMoneyClick',
    'onRejectCollectMoneyClick',
  ])
  // Pay was tapped first and Reject after it. The mode of the first answer must be gone by now, or
  // the customer would authorise a payment instead of a refusal.
  expect(payee.getUPIAuthConfirmEventDetails()).toBe('onCollectMoneyRejectAuthConfirmClick')

  // A reply that does bring a list closes the open sheet, unlike the one above. It is a clone, so
  // nothing done to it can reach the shared constant.
  payee.openedSheet = 'collectMonRq'
  payee.loadCollectMoneyRequestList(structuredClone(REQUESTS) as never)
  expect(payee.openedSheet).toBe('')
})

it('asks whom the chosen kind names, for a plain amount, and begins the next request empty', async () => {
  const { root, page } = await startedContext(['UPI'])
  const { payee } = root
  root.fundTransfer.utils.createCurrencyList()
  const setEvent = vi.spyOn(page, 'setEvent').mockReturnValue(undefined as never)
  payee.sendMoneyToVPAList = [{ vpaPayeeIndex: 'UP1', beneficiaryAccount: 'ravi.kumar@kaverin' }] as never
  // Remarks with markup hold the request back, though the amount is fine: no event goes out until
  // they are replaced.
  Object.assign(payee, { collectMoneyAmount: '1,250.50', collectMoneyRemarks: '<b>' })
  payee.fetchPayerNameForCM()
  expect(setEvent).not.toHaveBeenCalled()
  payee.collectMoneyRemarks = 'Rice'
  payee.sendMoneyFromVPAList = ['nisha@dravelin', 'shop@dravelin'].map(vpaId => ({
    vpaIndex: vpaId,
    vpaId,
  })) as never
  // Fills both the chosen payee and the typed address each time, so that a result shows which of
  // them was dropped. For a registered payee "UP1" stays and is looked up as ravi.kumar@kaverin;
  // otherwise the typed address stays and stands for itself. The name found for an earlier request
  // must go in either case.
  const ask = (cmTypeOfPayment: string, cmSelectedToVPA: string) => {
    Object.assign(payee, { cmTypeOfPayment, cmSelectedToVPA, payerVPANameForCM: 'Who was asked before' })
    Object.assign(payee, { cmSelectedFromVPA: 'UP1', cmFromVPA: 'meera@dravelin' })
    payee.fetchPayerNameForCM()
    return [
      payee.cmSelectedFromVPA + payee.cmFromVPA,
      payee.selectedFromVPAForCM,
      payee.payerVPANameForCM,
      payee.selectedToVPAForCM,
      payee.collectMoneyAmount,
    ]
  }
  expect([ask(REGISTERED, 'nisha@dravelin'), ask(NOT_REGISTERED, 'shop@dravelin')]).toEqual([
    ['UP1', 'ravi.kumar@kaverin', '', 'nisha@dravelin', '1250.5'],
    ['meera@dravelin', 'meera@dravelin', '', 'shop@dravelin', '1250.5'],
  ])
  expect(setEvent.mock.calls).toEqual([['onCollectMoneyContinueClick'], ['onCollectMoneyContinueClick']])

  payee.beginCollectRequest()
  expect(payee).toMatchObject({
    cmTypeOfPayment: '',
    cmFromVPA: '',
    collectMoneyAmount: '',
    collectMoneyRemarks: 'UPI',
    selectedFromVPAForCM: '',
    sendMoneyToVPAList: [],
  })
})

// Both modes are on beforehand. Were they not cleared on submitting, the same event would come out
// for both types.
it.each([
  [REGISTERED, 'onSendMoneyRegBenfAuthConfirmClick'],
  [NOT_REGISTERED, 'onSendMoneyAdhocAuthConfirmClick'],
])('sends money to a "%s" by %s, whoever else was chosen before', async (type, eventName) => {
  const { root, find } = await openPage(PaymentPage, ({ payee }) =>
    Object.assign(payee, { typeOfPayment: type, isSendMoneyRegBenfMode: true, isSendMoneyAdhocMode: true }),
  )
  find('#submitButton')!.click()
  expect(root.payee.getUPIAuthConfirmEventDetails()).toBe(eventName)
})

it.each([
  [REGISTERED, 'collectMoneyRegBengSubmit'],
  [NOT_REGISTERED, 'collectMoneyAdhocSubmit'],
])('sends a request to a "%s" by %s', async (type, eventName) => {
  const { events, find } = await openPage(ConfirmationPage, ({ payee }) => (payee.cmTypeOfPayment = type))
  find('#submitButton')!.click()
  expect(events).toEqual([eventName])
})

// The reason is put on the current page entry before the result page opens, so the page has to
// read it from there: it shows the reason and leaves out the step marks.
it.each([
  ['', true],
  ['The OTP is not right.', false],
])('marks the last step as reached unless a failure (%j) has led to the result', async (why, isReached) => {
  const { find } = await openPage(SentPage, ({ payee }) => {
    payee['context'].services.PageRoute.current.whyFailed = why
  })
  expect(find('#successMessage')!.textContent.includes(why)).toBe(true)
  expect(Boolean(find('.step-marks'))).toBe(isReached)
})
