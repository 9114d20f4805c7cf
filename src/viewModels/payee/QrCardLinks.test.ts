/*
 * Drives the payee view model through listing, linking, unlinking and paying with cards, and
 * checks which card or account stays chosen after a reply. Replies go straight into the loaders,
 * or come from a mocked setEvent where the model asks by itself. One started context serves all
 * the tests, so lists and indexes carry over: a test has to load its list and set its index before
 * it checks them.
 */
import { expect, it, vi } from 'vitest'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, services } = await startedContext()
const { payee } = root
const card = { cardIndex: '1', cardNumber: 'XXXX3170' }

it.each<[string, ResponseRecord | undefined, count: number]>([
  ['no record', undefined, 1],
  ['no list', {}, 1],
  ['an empty list', { cardsList: [] }, 0],
  ['an error', { cardsList: [], errorMessage: 'No' }, 1],
  ['rules of approval', { cardsList: [], ruleAuthority: [{}] }, 1],
  ['a card that can’t be named', { cardsList: [card, { cardNumber: 'XXXX1111' }] }, 1],
])('lists the linked cards after a reply with %s', (_what, record, count) => {
  // One card is listed first. Where the second reply has an empty list or none, a count of 1 shows
  // that the earlier card stayed, and 0 that the list was replaced.
  payee.loadQRCardsList({ responsesList: [{ cardsList: [card] }] })
  payee.loadQRCardsList(record && { responsesList: [record] })
  expect(payee.rcvCardsList).toHaveLength(count)
})

it('opens a linked card by its index, wherever it stands', () => {
  payee.loadQRCardsList({ responsesList: [{ cardsList: [{ ...card, cardIndex: '4' }, card] }] })
  payee.selectedCardIndex = '1'
  // The kind matters: for any other than 'qrCard' no card is looked up.
  payee.showQRListBottomSheet('qrCard')
  expect(payee.selectedCardDetails).toMatchObject(card)
})

it.each([
  ['the same card', { cardNumber: '6521 XXXX XXXX 3170' }, true],
  ['its whole number, and hides the account', { cardNumber: '6521000123453170', accountNo: 'XX01' }, true],
  ['its account with a name', { cardNumber: '••••3170', accountNo: '501 - Salary' }, true],
  ['no card', { auth: 'SMS OTP' }, true],
  ['a card with another number', { cardNumber: 'XXXX1111' }, false],
  ['the same number of another account', { cardNumber: 'XXXX3170', accountNo: '502' }, false],
])(
  'unlinks only the card that was opened, and shows which one pays, where the bank names %s',
  (_what, record, isMeant) => {
    // The mock keeps the event from being carried out and records it, as the customer is sent back
    // to the cards when the bank means another one.
    const raise = vi.spyOn(services.ActionProcessor, 'setGlobalEvent').mockResolvedValue(undefined)
    const reply = { responsesList: [record] }
    const choose = () =>
      payee.loadQRCardsList({ responsesList: [{ cardsList: [{ ...card, accountNo: '501' }] }] })
    choose()
    payee.selectedCardIndex = payee.selectedQRCardNumber = '1'
    payee.showQRListBottomSheet('qrCard')
    expect(payee.isCardToUnlink(reply)).toBe(isMeant)
    // Listed again because a refused unlinking empties the list, and the paying card is looked up
    // in it.
    choose()
    payee.selectedQRCardNumber = '1'
    const chosen = payee.payingCard
    payee.takeMerchantOffer(reply)
    // When the bank names the chosen card, offeredCard is left empty and payingCard falls back to
    // the chosen label. Otherwise it shows the bank's card.
    expect(payee.payingCard === chosen).toBe(isMeant)
    expect(raise.mock.calls.map(([event]) => event)).toEqual(isMeant ? [] : ['onQRManageCardsClick'])
    raise.mockRestore()
  },
)

it('forgets card, date and PIN with another account, and the account when its cards can’t be had', async () => {
  const { hotlistDCModel } = root.services
  const ask = vi.spyOn(services.ActionProcessor, 'setEvent')
  const debitCardList = [{ cardNumber: 'XXXX3170', accountIndex: 'XXXX3170' }]
  ask.mockResolvedValueOnce({ responsesList: [{ debitCardList }] } as never)
  const entered = { qrCardNumber: 'XXXX1', expiryMonth: '08', expiryYear: '2031', ATMPIN: '4321' }
  Object.assign(payee, entered, { selectedQRAccountNumber: '0' })
  // Not awaited yet, to show that the old entries are cleared before the reply comes.
  const answer = payee.callOnHotlistDebitCardAccountNumberSelect1()
  expect(payee).toMatchObject({ qrCardNumber: '', expiryMonth: '', expiryYear: '', ATMPIN: '' })
  await answer
  expect(hotlistDCModel).toMatchObject({ debitCardList, debitCardNumber: 'XXXX3170' })

  // A bank may leave out an empty list.
  ask.mockResolvedValueOnce({ responsesList: [{}] } as never)
  await payee.callOnHotlistDebitCardAccountNumberSelect1()
  expect([payee.selectedQRAccountNumber, hotlistDCModel.debitCardList]).toEqual(['0', []])

  ask.mockRejectedValueOnce(new Error('No connection'))
  // Another account is chosen, then the request fails: the callback gets no reply and clears the
  // choice.
  payee.selectedQRAccountNumber = '1'
  await payee.callOnHotlistDebitCardAccountNumberSelect1()
  expect([payee.selectedQRAccountNumber, hotlistDCModel.debitCardList]).toEqual(['', []])
})

it('keeps the account and the card that were chosen where the way back brings lists that count anew', () => {
  const account = (accountIndex: string, accountNumber: string) => ({ accountIndex, accountNumber })
  const offer = (...AccountList: object[]) => payee.offerAccountsToLink({ responsesList: [{ AccountList }] })
  offer(account('0', '501'), account('1', '502'))
  payee.selectedQRAccountNumber = '1'
  // Account 502 was chosen at index '1' and now has index '0', so the choice follows the number
  // and not the index.
  offer(account('0', '502'), account('1', '501'))
  expect(payee.selectedQRAccountNumber).toBe('0')

  const cards = (...numbers: string[]) =>
    payee.loadQRCardsListPay({
      responsesList: [
        {
          cardsList: numbers.map((cardNumber, at) => ({
            cardNumber,
            cardIndex: String(at),
            accountNo: '501',
          })),
        },
      ],
    })
  cards('XXXX3170', 'XXXX1111')
  payee.selectedQRCardNumber = '0'
  cards('XXXX2222', 'XXXX3170')
  expect(payee.selectedQRCardNumber).toBe('1')
  // The chosen card XXXX3170 is gone from this list, so no card is chosen rather than whichever
  // took its index.
  cards('XXXX2222')
  expect(payee.selectedQRCardNumber).toBe('')
})
