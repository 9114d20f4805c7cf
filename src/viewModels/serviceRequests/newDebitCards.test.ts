/*
 * Plays replies of the bank into the view models for a new debit card, for requests about a card
 * and for a cancellation, and reads back what their forms then hold. Records go straight into the
 * methods that open a form or take a result; only where an account is chosen is `setEvent`
 * replaced, as those methods ask for the lists themselves. Two questions recur: what survives a
 * failure or a way back, and what a new offer or a later choice replaces.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

/**
 * Both are set anew before each test, so nothing that one test leaves in a form reaches the next.
 */
let context: ViewModelContext
let services: ViewModelContext['root']['services']
beforeEach(async () => {
  context = await startedContext(['newDebitCards'])
  services = context.root.services
})

const ACCOUNTS = [
  { accountNumber: 'Household', accountIndex: '501' },
  { accountNumber: 'Shop', accountIndex: '502' },
]
/**
 * Indexes count from 1 in the order of the names: `offer('Classic', 'Gold')` gives Gold the index
 * "2".
 */
const offer = (...types: string[]) => [
  {
    accountDetailsList: ACCOUNTS,
    cardTypeList: types.map((cardType, at) => ({ cardType, cardTypeIndex: String(at + 1) })),
  },
]

it('sends the index of the chosen type, again after a failure too', () => {
  services.initApplyNewDCPage(offer('Classic', 'Gold'))
  services.checkCardPreference('Gold')
  // The second round stands for sending again. `cardType` must still hold the name after the
  // first, or the index could not be found from it once more.
  for (const _time of [1, 2]) services.indexOfCardType()
  expect(services.applyNewDCModel).toMatchObject({ cardType: 'Gold', cardSelected: '2' })
})

it('keeps an application on the way back alone, and then takes what the bank offers by now', () => {
  services.initApplyNewDCPage(offer('Classic'))
  // `isBack` is set once. The next two replies bring no lists and leave "Meera" in place; the
  // third brings an offer and empties the name, so the flag must not outlast the way back.
  Object.assign(services.applyNewDCModel, { nameOnCard: 'Meera', isBack: true })
  services.initApplyNewDCPage([{ cardDetails: 'It costs nothing.' }])
  services.initApplyNewDCPage([{ errorMessage: 'Try again later.' }])
  expect(services.applyNewDCResponse.cardTypeList).toHaveLength(1)
  expect(services.applyNewDCModel.nameOnCard).toBe('Meera')
  services.initApplyNewDCPage(offer('Classic', 'Gold'))
  expect(services.applyNewDCResponse.cardTypeList).toHaveLength(2)
  expect(services.applyNewDCModel.nameOnCard).toBe('')
})

it('keeps a form to which a failure leads back, and begins it anew with new accounts', () => {
  const { debitCardCommonData, cancelApplyDebitCard } = services
  const forms = [
    { form: debitCardCommonData, open: (list: ResponseRecord[]) => services.enterDebitCardForm(list) },
    { form: cancelApplyDebitCard, open: (list: ResponseRecord[]) => services.enterCancelApplyDC(list) },
  ]
  for (const { form, open } of forms) {
    open([{ accountsList: ACCOUNTS }])
    form.accountNumber = '502'
    // A failure comes in two shapes, a record with an error and no record at all. Neither may
    // touch the choice or the lists.
    for (const failure of [[{ errorMessage: 'The OTP is not right.' }], []]) open(failure)
    // `[{}, {}]` matches two objects with whatever content, so this checks that both accounts are
    // still listed.
    expect(form).toMatchObject({ accountNumber: '502', accountsList: [{}, {}] })
    open([{ accountsList: ACCOUNTS }])
    expect(form.accountNumber).toBe('')
  }
})

// Columns: the mode, the reply's own `isOnline`, the `isOnline` expected, then the two names. A
// mode that is given outweighs the reply's flag, as "F" with true ends as false. With an empty
// mode the flag counts, and a missing one stays undefined.
it.each([
  ['O', false, true, 'CANCELDEBITCARD_SUBMITTOHOST', 'SubmitToHost'],
  ['B', false, true, 'CANCELDEBITCARD_SUBMITTOHOST', 'SubmitToHost'],
  ['F', true, false, 'CANCELDEBITCARD_SUBMITTORM', 'SubmitToRm'],
  ['', true, true, '', ''],
  ['', undefined, undefined, '', ''],
])('sends a cancellation of the mode "%s" to the right place', (requestMode, own, online, ...names) => {
  const form = services.cancelApplyDebitCard
  form.initCancelApplyDCConfirmData([{ requestMode, isOnline: own }])
  expect([form.isOnline, form.hifRequestID, form.eventExecuted]).toEqual([online, ...names])
  // The error carries the opposite flag on purpose: a failed reply must leave the earlier answer
  // alone.
  form.initCancelApplyDCConfirmData([{ errorMessage: 'No', isOnline: !online }])
  expect(form.isOnline).toBe(online)
  // Without either there is no button.
  expect(services.submitLabel(form.isOnline) === undefined).toBe(online === undefined)
})

it('takes the cards of the account that was chosen last, and keeps reasons that came with the accounts', async () => {
  // Holds the unanswered requests in the order they were made, so that the test decides which is
  // answered first.
  const answers: ((records: ResponseRecord[]) => void)[] = []
  vi.spyOn(context.services.ActionProcessor, 'setEvent').mockImplementation(
    () =>
      new Promise(resolve => {
        answers.push(responsesList => resolve({ responsesList } as EngineReply))
      }),
  )
  const listOf = (card: string) => [
    { debitCardList: [{ debitCardNumber: card, debitCardIndex: card, accountIndex: '0' }] },
  ]
  const form = services.debitCardCommonData
  const reasonsList = [{ reasonDescription: 'Forgotten', reasonIndex: '1' }]
  services.enterDebitCardForm([{ accountsList: ACCOUNTS, reasonsList }])
  // Both choices start before either is answered, so "502" is the account on the form when the
  // answers arrive.
  const asked = ['501', '502'].map(account => {
    form.accountNumber = account
    return form.chooseAccount('onAccountNumberSelect')
  })
  // The answer for 501 comes last and must be dropped, or the form would show its card under
  // account 502.
  answers[1]!(listOf('of 502'))
  answers[0]!(listOf('of 501'))
  await Promise.all(asked)
  expect(form).toMatchObject({ debitCardNumber: 'of 502', ...listOf('of 502')[0], reasonsList })
})

it('keeps the reason for another account until there are other reasons', async () => {
  const { debitCardCommonData, cancelApplyDebitCard } = services
  const forms = [debitCardCommonData, cancelApplyDebitCard]
  const reasons = [{ reasonDescription: 'Lost', reasonIndex: '1' }]
  const choose = async (record: ResponseRecord) => {
    const reply = { responsesList: [record] }
    vi.spyOn(context.services.ActionProcessor, 'setEvent').mockResolvedValue(reply)
    await debitCardCommonData.chooseAccount('onRequestDebitCardPINAccountNumberSelect')
    await cancelApplyDebitCard.chooseAccount()
    return forms.map(({ reason }) => reason)
  }
  for (const form of forms) form.reason = '1'
  // A reply with cards alone leaves the reason. A new list empties it even though "1" is on that
  // list again. The list is sent under two names because one form reads `reasonsList` and the
  // other `reason`.
  expect(await choose({ debitCardList: [] })).toEqual(['1', '1'])
  expect(await choose({ reasonsList: reasons, reason: reasons })).toEqual(['', ''])
})
