import type { DialogButton } from '@/mobilefirstbuild/MobileFirstClient'

const NAME = 'phone-dialog'

const LOOK = `
  dialog { inline-size: min(20rem, 100% - 3rem); box-sizing: border-box; padding: 1.5rem 1.5rem 0.5rem; border: 0;
    border-radius: 1.5rem; outline: 0; font: 1rem/1.45 system-ui, sans-serif; color: #1b1b1f; background: #fff }
  dialog::backdrop { background: #0008 }
  h2 { margin: 0; font-size: 1.25rem; font-weight: 500 }
  p { margin: 1rem 0 }
  div { display: flex; flex-wrap: wrap; justify-content: end; margin-inline-end: -1rem }
  button { min-inline-size: 4rem; padding: 0.875rem 1rem; border: 0; font: inherit; font-weight: 500; color: #1a56b0;
    background: none }`

const element = <Tag extends keyof HTMLElementTagNameMap>(tag: Tag, ...content: (Node | string)[]) => {
  const made = document.createElement(tag)
  made.append(...content)
  return made
}

export const isDialogOpen = () => Boolean(document.querySelector(NAME))

/** Plays the phone's own dialog: out of the reach of the app's styles, and closed only by one of its buttons. */
export function showDialog(title: string, text: string, buttons: DialogButton[]): void {
  const host = document.body.appendChild(document.createElement(NAME))
  const controls = buttons.map(({ text, handler }) => {
    const button = element('button', text)
    button.onclick = () => {
      host.remove()
      handler()
    }
    return button
  })
  const dialog = element('dialog', element('h2', title), element('p', text), element('div', ...controls))
  dialog.ariaLabel = title
  dialog.tabIndex = -1
  dialog.onclose = () => dialog.showModal()
  host.attachShadow({ mode: 'open' }).append(element('style', LOOK), dialog)
  dialog.showModal()
  dialog.focus()
}
