/*
 * Offers a text for sharing on a sheet of the phone, by copying it or through the browser. Both
 * ways answer "shared", and a sheet left without an answer counts as "cancelled".
 */
import { ask, type Asking } from './ask'
import { element } from './sheet'
import { texts } from './texts'

/** The browser's own share sheet, where it has one. */
export function sendButtons({ button, answer }: Asking<string>, data: ShareData): HTMLButtonElement[] {
  // No button is shown where the browser lacks `canShare` or refuses this data.
  if (!navigator.canShare?.(data)) return []
  // An `AbortError` means that the browser's share sheet was dismissed: nothing is answered, so
  // another way can still be chosen.
  const send = () =>
    navigator.share(data).then(
      () => answer('shared'),
      (error: Error) => (error.name === 'AbortError' ? undefined : Promise.reject(error)),
    )
  return [button('send', send)]
}

/** A customer who changes their mind is no failure. */
export async function shareOnline(text: string): Promise<string> {
  const outcome = await ask<string>(texts().share, sheet => ({
    content: [element('p', { className: 'message', dir: 'auto' }, text)],
    buttons: [
      sheet.button(
        'copy',
        () => navigator.clipboard.writeText(text).then(() => sheet.answer('shared')),
        'main',
      ),
      ...sendButtons(sheet, { text }),
    ],
  }))
  return outcome ?? 'cancelled'
}
