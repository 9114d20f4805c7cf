import { shallowRef, watchEffect } from 'vue'
import { useRoot } from '@/controllers/inject'
import { useOnScreen } from '@/controllers/onFailure'
import type { DropDownOption } from '@/utils/format/options'
import type { FieldKind, Kind } from './kinds'

export interface FieldProps {
  /** The expression that `v-model` binds. The build fills it in; a field in a repeated row names its own. */
  model?: string
  /** The field's label. */
  placeholder: string
  displayRow?: 'full' | 'half1' | 'half2' | 'qtr1'
  /** When to mark it as wrong, where that is not its own entry in `pageErrorArr`. */
  validationFlag?: unknown
  readonly?: boolean
  /** A secret that is only being chosen: it stays when the bank refuses the request. */
  isNew?: boolean
  /** A text that comes in a message of the bank, such as a reference number, can be copied and pasted. */
  usesClipboard?: boolean
  maxLength?: number | string
  /** Lines of a textarea. */
  row?: number | string
  /** Choices of a drop-down. */
  optionArray?: readonly DropDownOption[]
  /** Currency code of an amount. */
  relatedField?: string | null
  /** What the currency code is, for those who hear it. */
  codeLabel?: string
  /** The earliest and the latest day that a date field takes. */
  minDate?: Date | null
  maxDate?: Date | null
  /** Whether a phone field asks for the country, whose code then stands before the number in the model. */
  countryDropdown?: boolean
  /** The phone number as the bank has written it, where the model may still hold just that. */
  told?: string
  /** The bank sends messages to the phone number, or knows somebody by it: half of one would be a stranger's. */
  isMobile?: boolean
  /** Beside which model a phone field keeps country and mask, when its own is an element of a list. */
  actualField?: string
}

/** A form field as its controls see it. */
export interface Field {
  readonly props: FieldProps & { model: string; type: FieldKind }
  readonly kind: Kind
  readonly value: unknown
  readonly isFlagged: boolean
  /** The element with the lines that belong to the field, where it has any. */
  readonly notesId?: string
  /** Puts another form of the same value into the model. */
  write(value: unknown): void
  /** Puts into the model what the customer has entered. */
  change(value: unknown): void
}

/** What every control carries. */
export const controlOf = ({ props, isFlagged, notesId }: Field) => ({
  id: props.model,
  name: props.model,
  class: ['cor-input', { 'bottom-line-error': isFlagged }],
  disabled: props.readonly,
  'aria-invalid': isFlagged,
  'aria-describedby': notesId,
})

/** What every control carries that is typed into: the keyboard learns and corrects nothing. */
export const typingIn = (field: Field) =>
  ({
    ...controlOf(field),
    autocomplete: 'off',
    autocapitalize: 'off',
    autocorrect: 'off',
    spellcheck: false,
    dir: 'auto',
  }) as const

const prevent = (event: Event) => event.preventDefault()
export const noClipboard = { onCut: prevent, onCopy: prevent, onPaste: prevent }

/** What the customer has typed can differ from what the model makes of it: "007", "12.", half a date. */
export function useTyped(field: Field) {
  const last = shallowRef<{ text: string; value: unknown; isComposing?: boolean }>()
  return {
    /** The typed text, until the model holds something else and the keyboard has done with the word. */
    current: () =>
      last.value?.isComposing || (last.value && Object.is(last.value.value, field.value))
        ? last.value.text
        : undefined,
    last: () => last.value?.text,
    enter(text: string, value: unknown, { isComposing }: Partial<InputEvent> = {}, put = field.change): void {
      last.value = { text, value, isComposing }
      if (!Object.is(value, field.value)) put(value)
    },
    forget: () => void (last.value = undefined),
  }
}

/**
 * Shows a text in place of the typed one, and answers what is shown. The cursor keeps its distance from the end, counted
 * in what was kept. A word that the keyboard still composes stays until `compositionend`: replaced, it would come twice.
 */
export function replaceText(event: Event, text: string, counts = /./su): string {
  const control = event.target as HTMLInputElement
  if (control.value === text || (event as InputEvent).isComposing) return control.value
  const behind = control.value.slice(control.selectionEnd ?? Infinity)
  let left = [...behind].filter(character => counts.test(character)).length
  let cursor = text.length
  while (left > 0 && cursor > 0) if (counts.test(text[--cursor]!)) left -= 1
  control.value = text
  control.setSelectionRange(cursor, cursor)
  return text
}

/**
 * While the field can't take what it holds, `fault` answers what to tell the customer, and no checked event passes.
 * Returns what marks the field in that case, for when it is left.
 */
export function useFault(
  field: { props: Pick<Field['props'], 'model' | 'readonly'> },
  fault: () => string | undefined,
): () => void {
  const root = useRoot()
  const isOnScreen = useOnScreen()
  watchEffect(onCleanup => {
    const { model, readonly } = field.props
    const message = !readonly && isOnScreen() && fault()
    if (!message) return
    root.fieldFaults[model] = message
    onCleanup(() => delete root.fieldFaults[model])
  })
  return () => {
    if (fault()) root.pageErrorArr[field.props.model] = 'notValid'
  }
}
