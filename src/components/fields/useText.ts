import { mergeProps } from 'vue'
import { typedText } from '@/utils/validation/values'
import { noClipboard, replaceText, typingIn, useTyped, type Field } from './field'
import { filters, type Filter } from './filters'

/** The next field, also where each box of a code stands alone in an element of its own. */
function focusNextBox(control: HTMLElement): void {
  const own = control.closest('.cor-input-container')
  const holder = own?.parentElement?.childElementCount === 1 ? own.parentElement : own
  holder?.nextElementSibling?.querySelector('input')?.focus()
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

  function onInput({ target }: Event): void {
    const control = target as HTMLInputElement
    const text = filter.keep(control.value).slice(0, maxLength())
    replaceText(control, text)
    typed.enter(text, valueOf(text))
    if (movesOn && kind.cursorMoveNext && text.length === maxLength()) focusNextBox(control)
  }

  function onKeypress(event: KeyboardEvent): void {
    const isRefused = event.key === 'Enter' || !filter.keep(event.key)
    if (filter.refusesKeys && isRefused) event.preventDefault()
  }

  /** A full box takes no more: what is typed into it next replaces what it holds. */
  function onFocus({ target }: Event): void {
    const control = target as HTMLInputElement
    if (kind.cursorMoveNext && control.value.length === maxLength()) control.select()
  }

  const own = () => ({
    ...typingIn(field),
    ...(!props.usesClipboard && noClipboard),
    value: typed.current() ?? typedText(field.value),
    maxlength: maxLength(),
    inputmode: kind.keypad,
    onInput,
    onKeypress,
    onFocus,
  })
  return () => mergeProps(own(), ...(filter.behaviours ?? []).map(added => ({ ...added })))
}
