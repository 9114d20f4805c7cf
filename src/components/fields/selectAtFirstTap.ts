/**
 * Handlers by which typing replaces all, whether the customer has tapped the field or the app has led them there. The next
 * tap places the cursor.
 */
export function selectAtFirstTap() {
  let isFresh = false
  let isTapped = false
  const select = ({ target }: Event) => (target as HTMLInputElement).select()
  return {
    onMousedown({ target }: Event) {
      isTapped = true
      // WebKit takes a selection away after a click on it.
      if (isFresh) (target as HTMLInputElement).setSelectionRange(0, 0)
    },
    onFocus(event: Event) {
      isFresh = true
      if (!isTapped) select(event)
    },
    onBeforeinput: () => void (isFresh = false),
    onClick(event: Event) {
      if (isFresh) select(event)
      isFresh = isTapped = false
    },
  }
}
