/*
 * Draws two dialogs with different ids and drives them only through the root's profile view model,
 * so that each lookup shows which one, if any, is open.
 */
import { h } from 'vue'
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import PageDialog from './PageDialog.vue'

it('opens when its id is named, stays at a tap beside it, and closes', async () => {
  const { root, find } = await openPage(() =>
    ['front', 'back'].map(id => h(PageDialog, { id, title: id }, () => `The ${id} of the cheque`)),
  )
  expect(find('dialog')).toBeNull()
  root.myProfile.displayChequeImg(undefined, 'back')
  await expect.poll(() => find('dialog')?.textContent).toBe('The back of the cheque')
  // Negative coordinates lie outside a box that begins at the viewport's corner.
  find('dialog')!.dispatchEvent(new MouseEvent('click', { clientX: -5, clientY: -5 }))
  expect(root.myProfile.openDialog).toBe('back')
  root.myProfile.hidemdDilogue()
  await expect.poll(() => find('dialog')).toBeNull()
})
