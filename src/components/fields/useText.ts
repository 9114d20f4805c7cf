import { mergeProps } from 'vue'
import { typedText } from '@/utils/validation/values'
import { noClipboard, replaceText, typingIn, useTyped, type Field } from './field'
import { filters, type Filter } from './filters'

/** The next field, also where each box of a code stands alone in an element of its own. */
function focusNextBox(control: HTMLElement): void {
  const own = control.closest('.cor-input-container')
  const holder = own?.parentElement?.childElementCount === 1 ? own.parentElement : own
  const next = holder?.nextElementSibling?.querySelector('input')
  next?.focus()
  next?.select()
}

/** The attributes of a control for text or digits. */
export function useText(field: Field, movesOn = true) {
  const { props, kind } = field
  const filter: Filter = filters[kind.filter ?? 'textMaxInput']
  const typed = useTyped(field)
  const maxLength = () => Number(props.maxLength) || filter.maxLength

  /** Keyboards put a blank after a word that they complete: the model does without. */
  function valueOf(text: string): unknown {
    if (props.type !== 'number_dynamic_disable') return (filter.held?.(text) ?? text).trim()
    return text ? Number(text) : null
  }

  function onInput(event: Event): void {
    const control = event.target as HTMLInputElement
    const text = filter.keep(control.value).slice(0, maxLength())
    typed.enter(replaceText(event, text), valueOf(text))
    // WebKit reports a key that a full box has refused, as one without a sign.
    const isRefused = (event as InputEvent).data === ''
    if (movesOn && kind.cursorMoveNext && text.length === maxLength() && !isRefused) focusNextBox(control)
  }

  function onKeypress(event: KeyboardEvent): void {
    const isRefused = event.key === 'Enter' || !filter.keep(event.key)
    if (filter.refusesKeys && isRefused) event.preventDefault()
  }

  /** A full box takes no more: what is typed into it next replaces what it holds. */
  function selectFull({ target }: Event): void {
    const control = target as HTMLInputElement
    if (control.value.length === maxLength()) control.select()
  }
  const selecting = kind.cursorMoveNext && {
    // WebKit takes the selection away after a click on it.
    onMousedown: ({ target }: Event) => (target as HTMLInputElement).setSelectionRange(0, 0),
    onClick: selectFull,
    // Where the cursor stands beside a single digit means nothing.
    onKeydown: maxLength() === 1 ? selectFull : undefined,
  }

  const own = () => ({
    ...typingIn(field),
    ...(!props.usesClipboard && noClipboard),
    value: typed.current() ?? typedText(field.value),
    maxlength: maxLength(),
    inputmode: kind.keypad,
    onInput,
    onCompositionend: onInput,
    onKeypress,
    ...selecting,
  })
  return () => mergeProps(own(), ...(filter.behaviours ?? []).map(added => ({ ...added })))
}
