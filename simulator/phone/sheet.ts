import LOOK from './sheet.css?inline'

const HOST = 'phone-sheet'

type Content = Node | string

export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...content: Content[]
): HTMLElementTagNameMap[Tag] {
  const made = Object.assign(document.createElement(tag), properties)
  made.append(...content)
  return made
}

export interface Sheet {
  title: string
  content: Content[]
  /** A line that changes while the sheet is open. */
  status?: HTMLElement
  buttons: HTMLButtonElement[]
  /** What Escape and the back key do. Without it they do nothing. */
  back?(): void
}

/**
 * Plays a screen of the phone's own: above the app and its dialogs, and out of the reach of its styles. The app hears
 * no key meanwhile. Returns what closes it.
 */
export function showSheet({ title, content, status, buttons, back }: Sheet): () => void {
  const dialog = element(
    'dialog',
    { tabIndex: -1 },
    element('h2', { id: 'title' }, element('bdi', {}, title)),
    element('div', { id: 'content' }, ...content),
    status ?? '',
    element('footer', {}, ...buttons),
  )
  dialog.setAttribute('aria-labelledby', 'title')
  const host = document.body.appendChild(document.createElement(HOST))
  host.attachShadow({ mode: 'open' }).append(element('style', {}, LOOK), dialog)

  // The page is asked for the topmost sheet, since the phone and the platform's client each have a copy of this file.
  const isTopmost = () => [...document.querySelectorAll(HOST)].at(-1) === host

  function takeKey(event: Event): void {
    if (!isTopmost()) return
    event.stopImmediatePropagation()
    if (event instanceof KeyboardEvent && event.key !== 'Escape') return
    // Left to the browser, one Escape could close the app's dialog as well.
    event.preventDefault()
    back?.()
  }
  const KEYS = ['backbutton', 'keydown']
  for (const key of KEYS) window.addEventListener(key, takeKey, true)

  function raise(): void {
    dialog.close()
    dialog.showModal()
    dialog.focus()
  }
  // A dialog that the app opens meanwhile waits beneath.
  const appDialogs = new MutationObserver(changes => {
    if (isTopmost() && changes.some(({ target }) => target instanceof HTMLDialogElement && target.open))
      raise()
  })
  appDialogs.observe(document.body, { subtree: true, attributeFilter: ['open'] })
  // The back gesture of a real phone's browser closes a dialog unasked.
  dialog.onclose = () => {
    if (dialog.open || !host.isConnected) return
    raise()
    back?.()
  }
  raise()

  return () => {
    for (const key of KEYS) window.removeEventListener(key, takeKey, true)
    appDialogs.disconnect()
    // Gives the focus back.
    dialog.close()
    host.remove()
  }
}
