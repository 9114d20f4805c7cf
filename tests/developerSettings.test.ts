/*
 * Plays a tester who turns the developer build away from its stubs. The settings are changed one
 * by one in the order a tester needs: real replies first, then the bank's id, then the address of
 * the server. A wrong address is tried before the right one, and all requests are watched from the
 * start to see which bank they name.
 */
import { beforeAll, expect, it } from 'vitest'
import { build } from 'vite'
import { useApp } from './app'
import { page } from './phone'
import { chooseInMenu, fillIn, messageBox, sees, submit, takeMessage, tap, tapRow } from './words'

// The settings belong to the developer build, so it is made before the app is opened.
beforeAll(() => build({ mode: 'developer', logLevel: 'error' }))
const app = useApp('PWD', 'dist-developer')

async function openSetting(name: string): Promise<void> {
  await chooseInMenu('Developer Settings')
  await tapRow(name)
}

async function save(setting: Record<string, string>): Promise<void> {
  await fillIn(setting)
  await submit()
}

async function signIn(): Promise<void> {
  await tap('I agree')
  await fillIn({ 'User ID': 'retail', Password: app.customer().password })
  await tap('Log in')
}

it('a tester turns from the stubs to a bank, and to its server', async () => {
  const banks = new Set<string | undefined>()
  await app.open()
  page.on('request', request => {
    const sent = decodeURIComponent(request.postData() ?? '')
    // The quotes may be escaped, as the id can sit in JSON within JSON. A body without an id adds
    // undefined, which would fail the last check.
    if (sent) banks.add(/BANK_ID\\?":\\?"(\w+)/.exec(sent)?.[1])
  })
  await tap('I agree')
  await openSetting('Set App Mode')
  await tap('GET CURRENT APP MODE')
  await sees('Current App Mode : STUBBED')
  await save({ appMode: 'Real time' })
  await messageBox().getByText('App Mode  Updated').waitFor()
  // The app is started anew after the change of mode, which is why the terms are agreed to twice.
  await page.reload()
  await tap('I agree')

  await openSetting('Set Bank Id')
  await save({ 'Bank Id': 'TST' })
  await messageBox().getByText('Bank Id Updated').waitFor()
  await messageBox().getByRole('button', { name: 'Close' }).click()
  await sees('Current Bank Id TST')
  await tap('Back')
  await tapRow('Set MBAAS URL')
  const address = 'protocol://host-or-ip:port/context-root'
  // Nothing answers as a bank under this path, so signing in must end in a message and leave the
  // settings within reach.
  await save({ [address]: `${app.url}/nowhere` })
  await signIn()
  expect(await takeMessage()).toContain('bank')
  await openSetting('Set MBAAS URL')
  await tap('FETCH MBAAS URL ID')
  await sees(`"${app.url}/nowhere"`)
  await save({ [address]: `${app.url}/middleware` })
  await signIn()
  await sees('Household')
  // Every request that carried a body has named the bank set above, and no other.
  expect([...banks]).toEqual(['TST'])
})
