/*
 * Runs the app as that of a bank in dirhams, although the simulated bank reckons in rupees. A spy
 * on the bank's serve method swaps the currency codes in both directions and keeps what the phone
 * has sent. The test then changes a limit and makes two transfers, and looks for the new code on
 * the pages and for any INR among the sent fields.
 */
import { expect, it, vi } from 'vitest'
import configuration from '../public/mobileAppConfig.json'
import type { ServerReply } from '../src/utils/connection/messages'
import { useApp } from './app'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  enterTransfer,
  fillIn,
  PASSWORD,
  readResult,
  readRows,
  submit,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** The simulated bank keeps rupees. On their way to the phone and back they are dirhams. Answers all that was sent. */
async function keepDirhams(): Promise<string[]> {
  const sent: string[] = []
  const { bank } = app
  // Taken before the spy is set, for the mock has to call the real method. Through bank.serve it
  // would call itself without end.
  const serve = bank.serve.bind(bank)
  vi.spyOn(bank, 'serve').mockImplementation((name, { fields, ...request }, session) => {
    const text = JSON.stringify(fields)
    // Kept before the codes are swapped, so an INR found in here comes from the app itself.
    sent.push(text)
    // Swapping in the JSON text reaches the code at any depth, also inside longer texts. The reply
    // goes the same way back.
    const inRupees = { ...request, fields: JSON.parse(text.replaceAll('AED', 'INR')) as typeof fields }
    return JSON.parse(JSON.stringify(serve(name, inRupees, session)).replaceAll('INR', 'AED')) as ServerReply
  })
  await app.takePhone()
  await page.route('**/mobileAppConfig.json', route =>
    route.fulfill({ json: { ...configuration, currency: 'AED' } }),
  )
  return sent
}

it('a bank of another currency shows and sends its own, whichever way money goes', async () => {
  const sent = await keepDirhams()
  await app.signIn()
  await tap('Services')
  await tapRow('Daily payment limit')
  expect(await readRows()).toMatchObject({ 'Highest limit': 'AED 1,000,000.00' })
  await fillIn({ 'New limit a day': '7000' })
  await submit()
  expect(await readRows()).toMatchObject({ 'New limit a day': 'AED 7,000.00' })
  await authorise(PASSWORD)
  expect(await readResult()).toContain('up to AED 7,000.00 a day')

  const From = 'Shop - 502001183340'
  await enterTransfer({ 'Transfer type': 'NEFT', From, To: 'Amma - 30771204558', Amount: '40' })
  await tap('Continue')
  expect(await readRows()).toMatchObject({ Amount: 'AED 40.00' })
  await authorise(PASSWORD)
  await tap('OK')

  await chooseInMenu('Send money')
  await tap('To somebody new')
  await tapRow('To an account at another bank')
  const To = {
    'Account number': '4471002981653',
    'Account number again': '4471002981653',
    IFSC: 'KVRN0001207',
  }
  // The currency may be typed along with the amount, and AED 250 is read as 250.00.
  await fillIn({ From, ...To, 'Name on the account': 'Ravi Kumar', Amount: 'AED 250' })
  await submit()
  expect(await readRows()).toMatchObject({ Amount: 'AED 250.00' })
  await authorise(CODE)
  await readResult()

  expect(app.books('Shop').booked).toEqual([expect.stringMatching(/^-40.00 /), '-250.00 IMPS to Ravi Kumar'])
  // Comparing the filtered list with an empty one shows the offending fields if the check fails.
  expect(sent.filter(fields => fields.includes('INR'))).toEqual([])
})
