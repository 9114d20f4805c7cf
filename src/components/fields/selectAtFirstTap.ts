const select = ({ target }: Event) => (target as HTMLInputElement).select()

/**
 * Handlers by which typing replaces all, whether the customer has tapped the field or the app has led them there. The next
 * tap places the cursor.
 */
export function selectAtFirstTap() {
  let isFresh = false
  let isFirst = false
  return {
    onMousedown({ target }: Event) {
      isFirst = isFresh || target !== document.activeElement
      // After a tap on a selection, browsers take it away.
      if (isFirst) getSelection()?.removeAllRanges()
    },
    onFocus(event: Event) {
      isFresh = true
      if (!isFirst) select(event)
    },
    onBeforeinput: () => void (isFresh = false),
    onClick(event: Event) {
      if (isFirst) select(event)
      isFresh = isFirst = false
    },
  }
}
