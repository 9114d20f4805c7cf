/*
 * Runs the view models of card blocking and cardless cash against a stubbed `setEvent`, so that
 * each test decides what the bank answers and when. One context is started for the whole run, and
 * its `hotlistDCModel` carries over from test to test. The tests therefore rely on the two
 * accounts that are loaded anew before each of them.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, services: tools } = await startedContext()
const { services } = root
const model = services.hotlistDCModel

const account = (accountNumber: string) => ({ accountNumber, accountNumberMasked: `XX${accountNumber}` })
const cards = (...names: string[]): EngineReply => ({
  responsesList: [{ debitCardList: names.map(name => ({ cardNumber: name, accountIndex: name })) }],
})

/** Chooses an account, and gives the answer later. Without a reply the request has failed. */
function choose(accountNumber: string) {
  // The promise runs its executor at once, so `answer` is set before the returned function can use
  // it.
  let answer!: (reply: Promise<EngineReply>) => void
  const reply = new Promise<EngineReply>(resolve => (answer = resolve))
  vi.spyOn(tools.ActionProcessor, 'setEvent').mockReturnValueOnce(reply as never)
  model.accountNumber = accountNumber
  // Not awaited, so a test can choose another account while this request is still open.
  const isRead = services.callOnHotlistDebitCardAccountNumberSelect()
  return (given?: EngineReply) => {
    answer(given ? Promise.resolve(given) : Promise.reject(new Error('No connection')))
    return isRead
  }
}

beforeEach(() => services.initHotlistDebitCardData([{ account: [account('1'), account('2')] }]))

it('shows the cards of the account that was chosen last, whichever answer comes first', async () => {
  const [first, second] = [choose('1'), choose('2')]
  await second(cards('B'))
  // The late answer belongs to account 1, but the model is at account 2 by now, so "A" must not
  // replace "B".
  await first(cards('A'))
  expect(model).toMatchObject({ accountNumber: '2', debitCardNumber: 'B' })
})

it('keeps the choice of who comes back, once, and then takes the cards of another account', async () => {
  await choose('1')(cards('A'))
  model.isBack = true
  // With `isBack` set, the method returns before it resets the model, so account 3 is never taken.
  services.initHotlistDebitCardData([{ account: [account('3'), account('1')] }])
  expect(model).toMatchObject({ accountNumber: '1', debitCardNumber: 'A' })
  const answer = choose('2')
  // The old card must be gone before the reply arrives, or it would stand beside the wrong
  // account.
  expect(model.debitCardNumber).toBe('')
  await answer(cards())
  expect(model).toMatchObject({ accountNumber: '2', debitCardNumber: '', debitCardList: [] })
})

it('offers the same accounts for the next card, where the reply to the last request opens the form', async () => {
  await choose('1')(cards('A'))
  services.endCardBlocking()
  // This record has neither accounts nor cards, so the list that `endCardBlocking` kept stays in
  // place.
  services.enterCardBlocking([{ msg_desc: 'Done' }])
  expect(model).toMatchObject({ accountsList: [{}, {}], accountNumber: '', debitCardNumber: '' })
})

it('chooses no account whose cards could not be read, and chooses an only one by itself', async () => {
  for (const failure of [undefined, { responsesList: [{ errorMessage: 'Refused' }] }]) {
    await choose('1')(failure)
    expect(model).toMatchObject({ accountNumber: '', debitCardNumber: '' })
  }
  services.initHotlistDebitCardData([{ account: [account('3')] }])
  expect(model.accountNumber).toBe('3')
})

it('takes the cards from the reply that opens the form, and who blocks them from that of the confirmation', () => {
  services.initHotlistDebitCardData(cards('A', 'B').responsesList)
  expect(model).toMatchObject({ debitCardNumber: 'A', accountsList: [{}, {}] })
  const confirm = (record: ResponseRecord) => {
    services.initHotlistDebitCardConfirmData([record])
    return model.isOnline
  }
  // The order matters, as all replies go to one model: "F" turns `isOnline` off, an empty mode
  // keeps the last value, and a refused reply changes nothing despite its "O".
  const replies = [{ requestMode: 'F' }, { requestMode: '' }, { errorMessage: 'No', requestMode: 'O' }]
  expect([...replies, { requestMode: 'B' }].map(confirm)).toEqual([false, false, false, true])
})

it('asks anew for account and amount of cash when the customer comes back, unless there is only one account', () => {
  vi.spyOn(tools.ActionProcessor, 'setEvent').mockResolvedValue({})
  services.enterCardlessCash([{ account: [account('1'), account('2')] }])
  const comeBack = () => {
    Object.assign(model, { accountNumber: '1', isBack: true })
    services.cardlessAmount = '2500'
    // The accounts survive because of `isBack`, while number and amount are emptied; afterwards
    // only a single account is chosen again.
    services.enterCardlessCash([{}])
    return [model.accountsList.length, model.accountNumber, services.cardlessAmount]
  }
  expect(comeBack()).toEqual([2, '', ''])
  services.enterCardlessCash([{ account: [account('1')] }])
  expect(comeBack()).toEqual([1, '1', ''])
})

// Both limits are in range. "1.100.50" is NaN as a number and fails both checks, whereas an empty
// amount counts as 0: out of range, yet a full hundred.
it.each([
  ['999', true, true],
  ['1000', false, false],
  ['1000.00', false, false],
  ['1050', false, true],
  ['1100.50', false, true],
  ['1.100.50', true, true],
  ['10000', false, false],
  ['10001', true, true],
  ['10100', true, false],
  ['900', true, false],
  ['', true, false],
])('an amount of "%s" is out of range: %s, no full hundred: %s', (amount, isOut, isOdd) => {
  expect([services.invalidCardlessAmount(amount), services.invalidCardlessAmountMultiple(amount)]).toEqual([
    isOut,
    isOdd,
  ])
})
