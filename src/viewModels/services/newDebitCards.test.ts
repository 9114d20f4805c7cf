/*
 * Checks three forms for debit cards: applying for a new one, cancelling an application, and
 * choosing the account whose cards are listed. Every test starts with a new context and feeds
 * replies to the services by hand. The last one replaces the event processor, so that it can
 * decide in which order two replies arrive.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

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
 * The indexes count from 1: `offer('Classic', 'Gold')` gives Classic "1" and Gold "2".
 */
const offer = (...types: string[]) => [
  {
    accountDetailsList: ACCOUNTS,
    cardTypeList: types.map((cardType, at) => ({ cardType, cardTypeIndex: String(at + 1) })),
  },
]

it('asks for the details of a card without choosing it, and sends the index of the chosen one', () => {
  services.initApplyNewDCPage(offer('Classic', 'Gold'))
  const model = services.applyNewDCModel
  services.checkCardPreference('Classic')
  services.clickDetails('Gold')
  expect(model).toMatchObject({ cardDetailForCard: '2', cardType: 'Classic', cardSelected: 'Classic' })
  services.indexOfCardType()
  // The second call finds "1" where the name was, and has to leave it so.
  services.indexOfCardType()
  expect(model.cardSelected).toBe('1')
})

it('keeps an application on the way back alone, and then takes what the bank offers by now', () => {
  services.initApplyNewDCPage(offer('Classic'))
  // `isBack` spares the form for one reply. The offer after it replaces the list and empties the
  // name.
  Object.assign(services.applyNewDCModel, { nameOnCard: 'Meera', isBack: true })
  services.initApplyNewDCPage([{ cardDetails: 'It costs nothing.' }])
  expect(services.applyNewDCResponse.cardTypeList).toHaveLength(1)
  expect(services.applyNewDCModel.nameOnCard).toBe('Meera')
  services.initApplyNewDCPage(offer('Classic', 'Gold'))
  expect(services.applyNewDCResponse.cardTypeList).toHaveLength(2)
  expect(services.applyNewDCModel.nameOnCard).toBe('')
})

// After the mode come the reply's own `isOnline`, the expected one, and the two expected names.
// "O" and "B" give true and "F" gives false, against what the reply says. An empty mode leaves the
// reply's value.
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
  // A failure that carries the opposite value must not change the form.
  form.initCancelApplyDCConfirmData([{ errorMessage: 'No', isOnline: !online }])
  expect(form.isOnline).toBe(online)
  // Without either there is no button.
  expect(services.submitLabel(form.isOnline) === undefined).toBe(online === undefined)
})

it('drops the cards of the account that was chosen before', async () => {
  const answers: ((records: ResponseRecord[]) => void)[] = []
  // Each request stays open until the test calls its entry in `answers`.
  vi.spyOn(context.services.ActionProcessor, 'setEvent').mockImplementation(
    () =>
      new Promise(resolve => {
        answers.push(responsesList => resolve({ responsesList } as EngineReply))
      }),
  )
  const listOf = (card: string) => [{ debitCardList: [{ debitCardNumber: card, debitCardIndex: card }] }]
  const form = services.debitCardCommonData
  services.enterDebitCardForm([{ accountsList: ACCOUNTS }])
  // Both requests start before either is answered, so 502 is the account that is chosen at the
  // end.
  const asked = ['501', '502'].map(account => {
    form.accountNumber = account
    return form.chooseAccount('onAccountNumberSelect')
  })
  // The newer request is answered first. The late reply for 501 must then change nothing.
  answers[1]!(listOf('of 502'))
  answers[0]!(listOf('of 501'))
  await Promise.all(asked)
  expect(form).toMatchObject({ debitCardNumber: 'of 502', debitCardList: listOf('of 502')[0]!.debitCardList })
})
