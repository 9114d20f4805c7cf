import { expect, it } from 'vitest'
import { nextTick, type Component } from 'vue'
import EnableDisableDCPage from '@/navigation/cardLimits/resources/EnableDisableDCPage.vue'
import ChangeDebitCardPinPage from '@/navigation/cardPins/resources/ChangeDebitCardPinPage.vue'
import ActivateDebitCardPage from '@/navigation/newDebitCards/resources/ActivateDebitCardPage.vue'
import QRLinkCardPage from '@/navigation/qrCards/resources/QRLinkCardPage.vue'
import { evaluate } from '@/utils/expressions/expressions'
import { openPage } from '@tests/fixtures/context'

const cards = ['1', '2'].map(number => ({
  cardNumber: number,
  debitCardNumber: number,
  debitCardIndex: number,
}))
const accounts = [{ accountIndex: '2', accountNumber: '502' }]

it.each<[chosen: string, pin: string, page: Component]>([
  ['payee.qrCardNumber', 'payee.ATMPIN', QRLinkCardPage],
  ['services.enableDisableDC.selectedCard', 'services.enableDisableDC.cardPin', EnableDisableDCPage],
  [
    'services.debitCardCommonData.debitCardNumber',
    'services.debitCardCommonData.pinFirstDigit',
    ActivateDebitCardPage,
  ],
  ...['debitCardNumber', 'accountNumber'].map((chosen): [string, string, Component] => [
    `services.ChangeDebitCardPinPageData.${chosen}`,
    'services.ChangeDebitCardPinPageData.existingPinFirstDigit',
    ChangeDebitCardPinPage,
  ]),
])('with another %s nothing is left in %s', async (chosen, pin, page) => {
  const { root, find, type, close } = await openPage(page)
  const { services } = root
  services.enableDisableDC.cardList = services.hotlistDCModel.debitCardList = cards
  services.debitCardCommonData.debitCardList = cards
  Object.assign(services.ChangeDebitCardPinPageData, { accountsList: accounts, debitCardList: cards })
  await nextTick()
  expect(await type(pin, '4')).toBe('4')
  const choice = find<HTMLSelectElement>(`[id="${chosen}"]`)!
  choice.value = '2'
  choice.dispatchEvent(new Event('change'))
  expect(evaluate(root, pin)).toBe('')
  close()
})
