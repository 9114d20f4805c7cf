import { createApp, nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { createContext } from '@/createContext'
import { provideContext } from './inject'
import { keepWithin } from './keepWithin'

it('keeps what was typed on the pages of a journey and where a proof is asked for, in whatever folder they lie', async () => {
  const context = createContext()
  const app = createApp({})
  provideContext(app, context)
  const empty = vi.fn()
  const open = (path: string) => {
    context.services.PageRoute.go(path)
    return nextTick()
  }
  await open('/pages/FormPage.html')
  app.runWithContext(() => keepWithin(['FormPage', 'ConfirmPage'], empty))
  await open('/pages/ConfirmPage.html')
  await open('/pages/StepupAuthenticateOTP.html')
  await open('/navigation/own/resources/FormPage')
  expect(empty).not.toHaveBeenCalled()
  await open('/pages/FormPageOfAnother.html')
  expect(empty).toHaveBeenCalledOnce()
})
