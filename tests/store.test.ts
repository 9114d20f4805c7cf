/*
 * Checks that what the app keeps on an Android phone outlasts a new start. The first run pushes
 * one notification through the dashboard and stores an MPIN; signIn then opens the app again on
 * the same phone, and the list, the unread count and the MPIN check are read back.
 */
import { expect, it } from 'vitest'
import { useApp } from './app'
import { inApp, inViewModel } from './inside'
import { page } from './phone'

const app = useApp()

it('still has a notification and knows an old MPIN when the app is started again', async () => {
  await app.open('?phone=android')
  await page.locator('#agree').waitFor()
  await inViewModel('dashboard', dashboard => {
    dashboard.actionReceiver({
      action: 'pushJSONWriter',
      data: { type: 1, userId: 'retail', message: 'Paid' },
    })
  })
  await inViewModel('appActivation', appActivation => {
    Object.assign(appActivation, { userId: 'retail', userMPIN: '2580' }).storeMPIN()
    return appActivation.getMPINHistory()
  })

  await app.signIn('retail', '?phone=android')
  const messages = () =>
    inViewModel('notifications', ({ notificationsList }) => notificationsList.map(({ json }) => json.message))
  // Asks in capitals for what was stored under 'retail', so the history must be found whatever the
  // case.
  const isOld = (mpin: string) =>
    inViewModel(
      'appActivation',
      (appActivation, userMPIN) => Object.assign(appActivation, { userId: 'RETAIL', userMPIN }).isOldMPIN(),
      mpin,
    )
  await expect.poll(messages).toEqual(['Paid'])
  expect(await inApp(({ root }) => root.unreadCount)).toBe(1)
  expect([await isOld('2580'), await isOld('2581')]).toEqual([true, false])
})
