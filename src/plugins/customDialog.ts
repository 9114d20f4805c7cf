import { h, render } from 'vue'
import MessageBox from '@/components/frame/MessageBox.vue'
import { cleanMarkup } from '@/utils/documents/cleanMarkup'

/** The layers of the dialogs on screen, the topmost last. */
const layers: HTMLElement[] = []

/** Shows markup above the whole page, with one button. It needs no page and no service of the app. @forBanks */
export async function customDialog(msg: string): Promise<void> {
  const markup = await cleanMarkup(msg)
  const layer = document.body.appendChild(document.createElement('div'))
  layers.push(layer)
  const message = () =>
    h('div', {
      dir: 'auto',
      class: 'safe-markup',
      ref: box => (box as Element | null)?.append(markup),
    })
  render(h(MessageBox, { ok: 'OK', onOk: onDialogOk }, message), layer)
}

/** Closes the dialog that `customDialog` has opened last. */
export function onDialogOk(): void {
  const layer = layers.pop()
  if (!layer) return
  render(null, layer)
  layer.remove()
}
