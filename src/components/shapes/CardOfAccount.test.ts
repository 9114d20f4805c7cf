/*
 * Opens four card forms and checks when a typed PIN digit is kept and when it is cleared.
 * `openCards` fills the models that the forms read their cards and accounts from. The path of a
 * model is used twice: as the id of its control, to type or choose, and as an expression on the
 * root scope, to read what the model then holds.
 */
import { expect, it } from 'vitest'
import { nextTick, type Component } from 'vue'
import EnableDisableDCPage from '@/navigation/cardLimits/resources/EnableDisableDCPage.vue'
import ChangeDebitCardPinPage from '@/navigation/cardPins/resources/ChangeDebitCardPinPage.vue'
import ActivateDebitCardPage from '@/navigation/newDebitCards/resources/ActivateDebitCardPage.vue'
import QRLinkCardPage from '@/navigation/qrCards/resources/QRLinkCardPage.vue'
import { evaluate } from '@/utils/expressions/expressions'
import { openPage } from '@tests/fixtures/context'

/**
 * One number stands under three names, so '1' and '2' choose a card whichever of them a form takes
 * as the value of its options.
 */
const cards = ['1', '2'].map(number => ({
  cardNumber: number,
  debitCardNumber: number,
  debitCardIndex: number,
}))
const accounts = [{ accountIndex: '2', accountNumber: '502' }]

/** Opens a form with two cards to choose from, and answers how to choose. */
async function openCards(page: Component) {
  const opened = await openPage(page)
  const { services } = opened.root
  services.enableDisableDC.cardList = services.hotlistDCModel.debitCardList = cards
  services.debitCardCommonData.debitCardList = cards
  Object.assign(services.ChangeDebitCardPinPageData, { accountsList: accounts, debitCardList: cards })
  // A drop-down ignores a value that it has no option for, so the options must be rendered before
  // `choose` is called.
  await nextTick()
  async function choose(model: string, value: string): Promise<void> {
    // An attribute selector, because in `#id` the dots of the path would be read as classes.
    const choice = opened.find<HTMLSelectElement>(`[id="${model}"]`)!
    choice.value = value
    // Setting `value` from a script fires no event.
    choice.dispatchEvent(new Event('change'))
    await nextTick()
  }
  return { ...opened, choose }
}

const PIN_CHANGE = 'services.ChangeDebitCardPinPageData'

it.each<[chosen: string, pin: string, page: Component]>([
  ['payee.qrCardNumber', 'payee.ATMPIN', QRLinkCardPage],
  ['services.enableDisableDC.selectedCard', 'services.enableDisableDC.cardPin', EnableDisableDCPage],
  [
    'services.debitCardCommonData.debitCardNumber',
    'services.debitCardCommonData.pinFirstDigit',
    ActivateDebitCardPage,
  ],
  [`${PIN_CHANGE}.debitCardNumber`, `${PIN_CHANGE}.existingPinFirstDigit`, ChangeDebitCardPinPage],
])(
  'the first %s leaves what was typed before it, and another one nothing in %s',
  async (chosen, pin, page) => {
    const { root, type, choose, close } = await openCards(page)
    // The digit comes before any card, so the first choice has nothing to invalidate. The second
    // goes from card 1 to card 2, and the '4' must go.
    await type(pin, '4')
    await choose(chosen, '1')
    expect(evaluate(root, pin)).toBe('4')
    await choose(chosen, '2')
    expect(evaluate(root, pin)).toBe('')
    close()
  },
)

it('with another account nothing is left of a PIN', async () => {
  const { root, type, choose, close } = await openCards(ChangeDebitCardPinPage)
  const pin = `${PIN_CHANGE}.existingPinFirstDigit`
  // Makes sure that the digit has arrived, or the empty model below would prove nothing.
  expect(await type(pin, '4')).toBe('4')
  await choose(`${PIN_CHANGE}.accountNumber`, '2')
  expect(evaluate(root, pin)).toBe('')
  close()
})
