import type { DialogButton } from '@/mobilefirstbuild/MobileFirstClient'
import { element, showSheet } from '../../phone/sheet'

/** Plays the phone's own dialog, which only one of its buttons closes. */
export function showDialog(title: string, text: string, choices: DialogButton[]): void {
  const buttons = choices.map(({ text, handler }) => {
    const onclick = () => {
      close()
      handler()
    }
    return element('button', { onclick }, text)
  })
  const close = showSheet({ title, content: [element('p', {}, element('bdi', {}, text))], buttons })
}
