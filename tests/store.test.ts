import { expect, it } from 'vitest'
import { signIn, useApp } from './app'

const app = useApp()

it('still has a notification and knows an old MPIN when the app is started again', async () => {
  const page = await app.takePhone()
  await page.goto(app.url)
  await page.locator('#agree').waitFor()
  await page.evaluate(() => {
    const { dashboard, appActivation } = window.App.root
    dashboard.actionReceiver({
      action: 'pushJSONWriter',
      data: { type: 1, userId: 'retail', message: 'Paid' },
    })
    Object.assign(appActivation, { userId: 'retail', userMPIN: '2580' }).storeMPIN()
    return appActivation.getMPINHistory()
  })

  await signIn(page, app.url)
  await page.waitForFunction(() => window.App.root.notifications.notificationsList.length)
  const found = await page.evaluate(async () => {
    const { notifications, unreadCount, appActivation } = window.App.root
    const isOld = (userMPIN: string) =>
      Object.assign(appActivation, { userId: 'RETAIL', userMPIN }).isOldMPIN()
    const messages = notifications.notificationsList.map(({ json }) => json.message)
    return { messages, unreadCount, areOld: [await isOld('2580'), await isOld('2581')] }
  })
  expect(found).toEqual({ messages: ['Paid'], unreadCount: 1, areOld: [true, false] })
})
