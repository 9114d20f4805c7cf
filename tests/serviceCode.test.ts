import { expect, it } from 'vitest'
import { settingsOf } from '../simulator/bank/cardLimits/settings'
import { CARD_PIN, cardsOf } from '../simulator/bank/identity/cards'
import { masked, maskedName, numberedAccount } from '../simulator/bank/ledger'
import { useApp } from './app'
import { inApp, inViewModel } from './inside'
import { page } from './phone'
import { authorise, button, CODE, fillIn, readResult, sees, submit, tap, tapRow } from './words'

const app = useApp()

it('takes the code for a card’s switches on the shared page, where a bank’s workflow leads there', async () => {
  const [card] = cardsOf(app.customer())
  await app.takePhone()
  await page.route('**/CardSwitchesWorkflow.json', async route => {
    const text = await (await route.fetch()).text()
    const there = '"pageName": "CustomCardlessCashWithdrawOTPPage", "subFeature": "ServiceCode"'
    await route.fulfill({
      body: text.replace(
        '"successPage": { "pageName": "EnableDisableDCTxnPage" }',
        `"successPage": { ${there} }`,
      ),
    })
  })
  await app.signIn()
  await tap('Debit cards')
  await tapRow('Where your card works')
  await fillIn({ Account: maskedName(numberedAccount(app.customer(), card!.accountNumber)) })
  await fillIn({ 'Debit card': masked(card!.number), MM: '08', YYYY: '2031', 'Card PIN': CARD_PIN })
  await submit()
  await sees('Abroad')
  await page.getByRole('group', { name: 'Abroad' }).getByRole('switch', { name: 'Cash at ATMs' }).check()
  await inViewModel('services', services => void (services.backFlag = 12))
  await submit()
  await sees('one-time password')
  expect([await button('Back').count(), await button('Confirm').count()]).toEqual([0, 0])

  await inViewModel('services', services => void (services.backFlag = 2))
  await inApp(({ services }) => services.PageRoute.reload())
  await authorise(CODE)
  expect(await readResult()).toContain('now works as you have chosen')
  expect(settingsOf(card!).on.has('atmIntFlag')).toBe(true)
})
