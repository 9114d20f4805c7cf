/*
 * Tests the pages for virtual payment addresses: the searches in the two lists, the hints for a
 * new address, and who is paid or asked for money. Each test opens a real page on a fresh root
 * scope, acts on it, and then reads both the payee view model and the text in the document.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import type { RootScope } from '@/controllers/RootScope'
import CollectMoneyToAdhocPage from './resources/CollectMoneyToAdhocPage.vue'
import CreateVPAPage from './resources/CreateVPAPage.vue'
import SendMoneyToAdhocPage from './resources/SendMoneyToAdhocPage.vue'
import VPAListLandingPage from './resources/VPAListLandingPage.vue'
import VPAPayeeListLandingPage from './resources/VPAPayeeListLandingPage.vue'

// The tests search the whole document, so rows left by an earlier page would count as found.
beforeEach(() => document.body.replaceChildren())

const address = (vpaId: string, userChoosenId: string) => ({ vpaIndex: vpaId, vpaId, userChoosenId })
const ownAddresses = {
  responsesList: [{ vpaList: [address('meera@dravelin', 'Household'), address('shop@dravelin', 'Shop')] }],
}
const payee = (vpaPayeeIndex: string, beneficiaryNickName: string) => ({
  vpaPayeeIndex,
  beneficiaryNickName,
  beneficiaryAccount: `${beneficiaryNickName}@kaverin`,
})
const payees = { responsesList: [{ VPAPayeeAccountList: [payee('7', 'Ravi'), payee('3', 'Amma')] }] }

describe('a search', () => {
  // Case does not matter, but only the address is searched: "household" matches the chosen name of
  // the first entry and still finds nothing.
  it.each([
    ['SHOP', ['shop@dravelin']],
    ['household', []],
  ])('for %s lists %j, and says so if that is nothing', async (text, found) => {
    const { type } = await openPage(VPAListLandingPage, undefined, ownAddresses)
    await type('search', text)
    const rows = [...document.querySelectorAll('.names > b')].map(row => row.textContent)
    expect([rows, document.body.textContent.includes('Nothing was found')]).toEqual([found, !found.length])
  })

  it('opens the payee who was tapped, and shows them again to who comes back', async () => {
    const { root, type, tap } = await openPage(VPAPayeeListLandingPage, undefined, payees)
    await type('search', 'amma')
    await tap('Amma')
    const { selectedVPAPayeeDetails, openedSheet, searchVPAPayee } = root.payee
    expect([selectedVPAPayeeDetails?.vpaPayeeIndex, openedSheet, searchVPAPayee]).toEqual([
      '3',
      'vpaPayee',
      '',
    ])

    // A reply without a list leaves the two payees and the open sheet as they were.
    root.payee.loadVPAPayeeList({ responsesList: [{ auth: '' }] })
    expect([root.payee.vpaPayees.length, root.payee.openedSheet]).toEqual([2, 'vpaPayee'])
    root.payee.loadVPAPayeeList(payees)
    expect(root.payee.openedSheet).toBe('vpaPayee')
    // The same reply object, loaded again, keeps the sheet open. A clone has equal contents but is
    // another object, so it counts as a new reply and closes the sheet.
    root.payee.loadVPAPayeeList(structuredClone(payees))
    expect(root.payee.openedSheet).toBe('')
  })
})

// The first address is one character short of three, and the second has a space in it.
it.each([
  ['me', 'at least 3 characters'],
  ['me era', 'only letters'],
])('says what is wrong with the new address "%s"', async (vpa, hint) => {
  const { services } = await openPage(CreateVPAPage, ({ payee }: RootScope) => void (payee.vpa = vpa))
  expect(services.ValidationService.performValidation(['payee.vpa'])).toBe(false)
  await expect.poll(() => document.body.textContent).toContain(hint)
})

// The two pages keep the typed and the sent address in different fields, so each row names its own
// pair.
it.each([
  ['paid', SendMoneyToAdhocPage, 'vpaPayee', 'selectedPayeeVPAForSM'],
  ['asked', CollectMoneyToAdhocPage, 'collectMoneyAdhocFromVPA', 'payeeVPA'],
] as const)(
  'nobody but who was typed is %s when the check names no address',
  async (_, page, typed, sent) => {
    const { root, find } = await openPage(page, ({ payee }) => {
      // An earlier check has left another payee's address and name behind. Neither may be taken
      // for the address typed afterwards.
      payee.parseValidateVPAPayeeResponse([{ payeeVPA: 'ravi@kaverin', payeeName: 'Ravi Kumar' }])
      payee[typed] = 'amma@sundel'
    })
    expect(root.payee[sent]).toBe('amma@sundel')
    // The lookahead fails if Ravi's name follows the typed address in the details.
    expect(find('.detail-rows')!.textContent).toMatch(/amma@sundel(?!.*Ravi)/)
  },
)
