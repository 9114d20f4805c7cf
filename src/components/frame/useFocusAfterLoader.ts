import { watch } from 'vue'
import { useRoot } from '@/controllers/inject'
import { focusTitle } from '../focusTitle'

/** The first field that is marked as wrong, in the dialog on top or else on the page. */
function firstMarked(): HTMLElement | null {
  const place = [...document.querySelectorAll('dialog[open]')].at(-1) ?? document
  return place.querySelector<HTMLElement>(':enabled:is([aria-invalid=true], [aria-invalid=true] input)')
}

let isRefused = false

/**
 * On an iPhone a tapped button gets no focus, so what it opens could not give it back. It gets it here, but for one inside
 * a field, where the keyboard stays, and one that has refused it.
 */
function tap(event: MouseEvent): void {
  // A key presses what has the focus, also where nothing takes taps yet. What the app itself presses isn't trusted.
  if (event.isTrusted && document.body.matches('.settling')) {
    event.stopPropagation()
    return event.preventDefault()
  }
  const tapped = (event.target as Element).closest<HTMLElement>('button:not(.field *)')
  // Without a count it was a key: Enter in a field presses the button of its form, and the cursor stays.
  if (isRefused || !event.detail || !tapped || tapped === document.activeElement) return
  tapped.focus({ preventScroll: true })
}

/**
 * What lies behind the loader loses the focus. It gets it back when the loader, and a message after it, have gone. A
 * message about fields that have just been marked as wrong leads to the first of them.
 */
export function useFocusAfterLoader(): void {
  const root = useRoot()
  let focused: Element | null = null
  let wasTold = false
  let isMarkedAnew = false
  // The frame stays as long as the app.
  document.addEventListener('mousedown', event => (isRefused = event.defaultPrevented))
  document.addEventListener('click', tap, true)

  watch(root.isBusy, isBusy => isBusy && (focused ??= document.activeElement), { flush: 'sync' })
  watch(
    () => root.dialogBox ?? root.showValidationAlertFlag,
    shown => {
      if (shown) wasTold = shown === true || !(shown.cancel || shown.url)
    },
    { flush: 'sync' },
  )
  watch(
    () => [root.pageErrorArr, Object.values(root.pageErrorArr).filter(Boolean).length] as const,
    ([marks, count], [marksBefore, countBefore]) => {
      if (marks !== marksBefore || count > countBefore) isMarkedAnew = true
    },
    { flush: 'sync' },
  )
  watch(
    () => root.isBusy() || Boolean(root.dialogBox ?? root.showValidationAlertFlag),
    isCovered => {
      if (isCovered) return
      const marked = wasTold && isMarkedAnew && firstMarked()
      wasTold = isMarkedAnew = false
      const isLost = document.activeElement === document.body
      if (marked) marked.focus()
      // Asking for the focus lays the page out, so it isn't asked for where nothing had it.
      else if (isLost && focused instanceof HTMLElement && focused !== document.body) {
        // A row that was taken out has taken its button along.
        if (focused.isConnected) focused.focus({ preventScroll: true })
        else focusTitle()
      }
      focused = null
    },
    { flush: 'post' },
  )
}
