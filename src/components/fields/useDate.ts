import dayjs from 'dayjs'
import { computed, onMounted } from 'vue'
import { useRoot } from '@/controllers/inject'
import {
  dateOf,
  datePattern,
  ISO_PATTERN,
  isValidDate,
  readDate,
  shownPattern,
  splitPattern,
} from '@/utils/format/dates'
import { filled } from '@/utils/format/filled'
import { plainText } from '@/utils/format/typed'
import { replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { selectAtFirstTap } from './selectAtFirstTap'

const NO_DATE = 'null'

/** A month's name takes letters until something else comes. A number takes as many digits as its part has room for. */
function takes(part: string, typed: string, character: string): boolean {
  if (!typed) return true
  if (/\D/.test(typed)) return /\D/.test(character)
  return /\d/.test(character) && typed.length < (part === 'YYYY' ? 4 : 2)
}

/** Keypads have no separators: they come by themselves after a full part. Any sign ends a part too, and "5" becomes "05". */
function inPattern(text: string, pattern: string): string {
  const { parts, separators } = splitPattern(pattern)
  let done = ''
  let typed = ''
  let at = 0
  for (const character of text) {
    const isSign = !/[0-9a-z]/i.test(character)
    if (at < separators.length && (isSign ? typed : !takes(parts[at]!, typed, character))) {
      done += typed.replace(/^\d$/, '0$&') + separators[at++]
      typed = ''
    }
    if (!isSign) typed += character
  }
  // A separator such as ", " is deleted sign by sign, and must not grow back meanwhile.
  return (done + typed).startsWith(text) ? text : done + typed
}

/** In a message a date stays on one line and runs from left to right, also among Arabic words. */
const whole = (date: string) => `\u200e${date.replace(/\W/g, '$&\u2060').replaceAll(' ', '\u00a0')}`

/** The attributes of the controls for a date: one that is typed into, and the phone's own picker. */
export function useDate(field: Field) {
  const { props } = field
  const root = useRoot()
  const typed = useTyped(field)
  const selecting = selectAtFirstTap()

  const pattern = computed(() => {
    const isOwn = root.mobileAppConfig.appConfigData.displayDateFormat?.toUpperCase() === 'USERFORMAT'
    return (isOwn && datePattern(root.userDateFormat)) || shownPattern(root.userDateFormat)
  })
  const write = (day: Date | null | undefined, as = pattern.value) =>
    isValidDate(day) ? dayjs(day).format(as) : undefined

  /** View models also leave dates in the model as the texts that they have got or sent. */
  const date = computed(() => {
    const { value } = field
    if (!value || value === NO_DATE) return undefined
    return value instanceof Date ? value : dateOf(String(value), root.userDateFormat)
  })
  onMounted(() => field.value || field.write(NO_DATE))

  const markFault = useFault(field, () => {
    if (!date.value) return undefined
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    const { minDate, maxDate } = props
    const day = dayjs(date.value)
    if (!day.isValid()) return filled(texts.DATE_UNKNOWN, { pattern: whole(pattern.value) })
    if (minDate && day.isBefore(minDate, 'day'))
      return filled(texts.DATE_TOO_EARLY, { date: whole(write(minDate)!) })
    if (maxDate && day.isAfter(maxDate, 'day'))
      return filled(texts.DATE_TOO_LATE, { date: whole(write(maxDate)!) })
    return undefined
  })

  function shown(): string {
    if (!date.value) return ''
    const held = typeof field.value === 'string' ? field.value : ''
    return typed.current() ?? write(date.value) ?? typed.last() ?? held
  }

  function onInput(event: Event): void {
    const control = event.target as HTMLInputElement
    let text = plainText(control.value).trimStart()
    // A correction in the middle moves nothing around it.
    if (!control.value.slice(control.selectionEnd ?? Infinity)) text = inPattern(text, pattern.value)
    typed.enter(replaceText(event, text), text ? readDate(text, pattern.value) : NO_DATE, event)
  }

  function onBlur(): void {
    if (isValidDate(date.value)) typed.forget()
    markFault()
  }

  function onPick({ target }: Event): void {
    const { value } = target as HTMLInputElement
    typed.forget()
    field.change(value ? readDate(value, ISO_PATTERN) : NO_DATE)
  }

  return {
    control: () => ({
      ...typingIn(field),
      value: shown(),
      placeholder: pattern.value,
      inputmode: pattern.value.includes('MMM') ? undefined : ('numeric' as const),
      onInput,
      onCompositionend: onInput,
      onBlur,
      ...selecting,
    }),
    picker: () => ({
      type: 'date',
      value: write(date.value, ISO_PATTERN) ?? '',
      min: write(props.minDate, ISO_PATTERN),
      max: write(props.maxDate, ISO_PATTERN),
      disabled: props.readonly,
      onChange: onPick,
    }),
  }
}
