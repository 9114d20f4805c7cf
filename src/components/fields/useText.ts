import { mergeProps } from 'vue'
import { useRoot } from '@/controllers/inject'
import { filled } from '@/utils/format/filled'
import { HYPHENS, plainText } from '@/utils/format/typed'
import { typedText } from '@/utils/validation/values'
import { noClipboard, replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { digitsIn } from './figures'
import { filters, patterValidator, type Filter } from './filters'

/** A hyphen between so few digits says more than where their groups end: "2-3" years, the cheques "417-420". */
const FEW_DIGITS = 7
const BLANKS = /[\s()]/g
const BLANKS_AND_HYPHENS = new RegExp(`[\\s()${HYPHENS}]`, 'g')

/** One of several that make up a code. */
export const isBox = ({ kind, props }: Field) =>
  Boolean(kind.cursorMoveNext && (kind.hint || Number(props.maxLength) === 1))

/** The next field, also where each box of a code stands alone in an element of its own. */
function focusNextBox(control: HTMLElement): void {
  const own = control.closest('.cor-input-container')
  const holder = own?.parentElement?.childElementCount === 1 ? own.parentElement : own
  const next = holder?.nextElementSibling?.querySelector('input')
  next?.focus()
  next?.select()
}

/** The attributes of a control for text or digits. `faultOf` finds what else can be wrong with the value. */
export function useText(field: Field, movesOn = true, faultOf?: (value: string) => string | undefined) {
  const { props, kind } = field
  const root = useRoot()
  const filter: Filter = filters[kind.filter ?? 'textMaxInput']
  const { takes, says } = filter
  const typed = useTyped(field)
  const maxLength = () => Number(props.maxLength) || filter.maxLength

  /** What is shown of a typed text: a box takes what fits into it, any other field all but what only groups. */
  function read(text: string): string {
    if (takes && isBox(field)) return patterValidator(takes, text).slice(0, maxLength())
    const plain = plainText(text)
    if (!kind.isGrouped) return plain
    const isShort = !kind.isSecret && digitsIn(plain).length <= FEW_DIGITS
    return plain.replace(isShort ? BLANKS : BLANKS_AND_HYPHENS, '')
  }

  /** Keyboards put a blank after a word that they complete: the model does without. */
  const heldOf = (text: string) => (filter.held?.(text, maxLength()) ?? text).trim()
  function valueOf(text: string): unknown {
    if (props.type !== 'number_dynamic_disable') return heldOf(text)
    return /^\d+$/.test(text) ? Number(text) : null
  }

  const markFault = useFault(field, () => {
    const held = heldOf(typed.current() ?? '')
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    if (takes && says && patterValidator(takes, held) !== held) return texts[says]
    const length = maxLength()
    const count = held.length
    return length && count > length ? filled(texts.AT_MOST, { length, count }) : faultOf?.(held)
  })

  function onInput(event: Event): void {
    const text = read((event.target as HTMLInputElement).value)
    typed.enter(replaceText(event, text), valueOf(text), event)
    // WebKit reports a key that a full box has refused, as one without a sign.
    const isRefused = (event as InputEvent).data === ''
    if (movesOn && kind.cursorMoveNext && text.length === maxLength() && !isRefused) {
      focusNextBox(event.target as HTMLElement)
    }
  }

  function onKeypress(event: KeyboardEvent): void {
    if (filter.refuses?.test(event.key)) event.preventDefault()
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
    value: typed.current() ?? filter.shown?.(typedText(field.value)) ?? typedText(field.value),
    // Any other text the browser would cut in silence, and before its blanks and hyphens are gone.
    maxlength: isBox(field) ? maxLength() : undefined,
    inputmode: kind.keypad,
    onInput,
    onCompositionend: onInput,
    onKeypress,
    onBlur: markFault,
    ...selecting,
  })
  return () => mergeProps(own(), ...(filter.behaviours ?? []).map(added => ({ ...added })))
}
