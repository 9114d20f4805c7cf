import dayjs from 'dayjs'
import customParseFormat from 'dayjs/plugin/customParseFormat'
import { computed, onMounted } from 'vue'
import { useRoot } from '@/controllers/inject'
import { isValidDate } from '@/utils/format/dates'
import { replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { westernDigits } from './filters'

dayjs.extend(customParseFormat)

const NO_DATE = 'null'
const ISO = 'YYYY-MM-DD'

/** Strictly, but for the case of a month's name. */
function read(text: string, patterns: string[]): Date {
  const named = text.replace(/[a-z]+/gi, name => name[0]!.toUpperCase() + name.slice(1).toLowerCase())
  return dayjs(named, patterns, true).toDate()
}

/** Keypads have no "-": it comes by itself after a full part. Any other sign ends a part too, and "5" becomes "05". */
function inPattern(text: string, pattern: string): string {
  const widths = pattern.split('-').map(part => part.length)
  const parts = ['']
  for (const character of text) {
    const at = parts.length - 1
    const part = parts[at]!
    const isLast = parts.length === widths.length
    if (!/[0-9a-z]/i.test(character)) {
      if (part && !isLast) parts.splice(at, 1, widths[at] === 2 ? part.padStart(2, '0') : part, '')
    } else if (part.length < widths[at]! || isLast) parts[at] += character
    else parts.push(character)
  }
  return parts.join('-')
}

/** In a message a date stays on one line and runs from left to right, also among Arabic words. */
const filledIn = (message: string, date: string) =>
  message.replace(/\{\w+\}/, `\u200e${date.replaceAll('-', '-\u2060')}`)

/** The attributes of the controls for a date: one that is typed into, and the phone's own picker. */
export function useDate(field: Field) {
  const { props } = field
  const root = useRoot()
  const typed = useTyped(field)

  const pattern = computed(() => {
    const isOwn = root.mobileAppConfig.appConfigData.displayDateFormat?.toUpperCase() === 'USERFORMAT'
    return (isOwn && root.userDateFormat.toUpperCase()) || 'DD-MM-YYYY'
  })
  const write = (day: Date | null | undefined, as = pattern.value) =>
    isValidDate(day) ? dayjs(day).format(as) : undefined

  /** View models also leave dates in the model as the texts that they have got or sent. */
  const date = computed(() => {
    const { value } = field
    if (!value || value === NO_DATE) return undefined
    return value instanceof Date ? value : read(String(value), [pattern.value, 'D-M-YYYY', ISO])
  })
  onMounted(() => field.value || field.write(NO_DATE))

  const markFault = useFault(field, () => {
    if (!date.value) return undefined
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    const { minDate, maxDate } = props
    const day = dayjs(date.value)
    if (!day.isValid()) return filledIn(texts.INVALID_DATE, pattern.value)
    if (minDate && day.isBefore(minDate, 'day')) return filledIn(texts.DATE_TOO_EARLY, write(minDate)!)
    if (maxDate && day.isAfter(maxDate, 'day')) return filledIn(texts.DATE_TOO_LATE, write(maxDate)!)
    return undefined
  })

  function shown(): string {
    if (!date.value) return ''
    const held = typeof field.value === 'string' ? field.value : ''
    return typed.current() ?? write(date.value) ?? typed.last() ?? held
  }

  function onInput({ target }: Event): void {
    const control = target as HTMLInputElement
    let text = westernDigits(control.value).trimStart()
    // A correction in the middle moves nothing around it.
    if (!control.value.slice(control.selectionEnd ?? Infinity)) text = inPattern(text, pattern.value)
    replaceText(control, text)
    typed.enter(text, text ? read(text, [pattern.value]) : NO_DATE)
  }

  function onBlur(): void {
    if (isValidDate(date.value)) typed.forget()
    markFault()
  }

  function onPick({ target }: Event): void {
    const { value } = target as HTMLInputElement
    typed.forget()
    field.change(value ? read(value, [ISO]) : NO_DATE)
  }

  return {
    control: () => ({
      ...typingIn(field),
      value: shown(),
      placeholder: pattern.value,
      inputmode: pattern.value.includes('MMM') ? undefined : ('numeric' as const),
      maxlength: pattern.value.length,
      onInput,
      onBlur,
    }),
    picker: () => ({
      type: 'date',
      value: write(date.value, ISO) ?? '',
      min: write(props.minDate, ISO),
      max: write(props.maxDate, ISO),
      disabled: props.readonly,
      onChange: onPick,
    }),
  }
}
