/** Puts the focus on the page's title, so that whoever listens hears where they are. */
export function focusTitle(): void {
  const area = document.querySelector<HTMLElement>('.page-area')
  const title = area?.querySelector('h1')
  if (title) title.tabIndex = -1
  ;(title ?? area)?.focus({ preventScroll: true })
}
