/*
 * Walks the route through a journey's own pages, the shared ones and at last a foreign one, and
 * checks that the callback runs only at that last step.
 */
import { createApp, nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { createContext } from '@/createContext'
import { provideContext } from './inject'
import { keepWithin } from './keepWithin'

it('keeps what was typed on the pages of a journey and where a proof, an approver or an answer is asked for, in whatever folder they lie', async () => {
  const context = createContext()
  const app = createApp({})
  provideContext(app, context)
  const empty = vi.fn()
  const open = (path: string) => {
    context.services.PageRoute.go(path)
    // Vue batches watchers by tick: without this wait, pages opened in a row could pass as one
    // change.
    return nextTick()
  }
  await open('/pages/FormPage.html')
  app.runWithContext(() => keepWithin(['FormPage', 'ConfirmPage'], empty))
  await open('/pages/ConfirmPage.html')
  const retina = { subFeature: 'StepupAuth', pageName: 'RetinaPage' }
  context.services.StepupAuthenticateProcessor.template.RETINA = { successPage: retina }
  const SHARED = [
    'StepupAuthenticateOTP',
    'RetinaPage',
    'CorvaneWorkFlowApprovalInput',
    'CorvaneConfirmationPage',
  ]
  for (const page of SHARED) await open(`/pages/${page}.html`)
  await open('/navigation/own/resources/FormPage')
  expect(empty).not.toHaveBeenCalled()
  // The name begins with `FormPage`, so a match on its start alone would fail here.
  await open('/pages/FormPageOfAnother.html')
  expect(empty).toHaveBeenCalledOnce()
})
