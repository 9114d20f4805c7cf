import { computed, watchEffect } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { assign, evaluate } from '@/utils/expressions/expressions'
import { filled } from '@/utils/format/filled'
import {
  isFromAbroad,
  isPhone,
  joinForeign,
  joinPhone,
  maskPhone,
  readPhone,
  splitForeign,
  splitPhone,
  writtenPhone,
} from '@/utils/format/phones'
import { plainText } from '@/utils/format/typed'
import { typedText } from '@/utils/validation/values'
import { controlOf, replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { digitsIn, takeDigitBefore } from './figures'

/**
 * The attributes of the controls for a phone number and its country. The model always holds what they show. A number that
 * can't be theirs, such as one from a country that isn't offered, stays as it came until the customer changes it. Where
 * its code is told apart, the customer can enter another one from there.
 */
export function usePhone(field: Field, asksCountry: boolean) {
  const { props } = field
  const root = useRoot()
  const phones = useServices().PhoneFormatConfigProcessor
  const beside = (ending: string) => (props.actualField || props.model) + ending
  const countryModel = () => beside('__countryCode__')

  /** A number without a country is one of the bank's own, wherever the phone is. */
  const preset = computed(() => (asksCountry ? phones.findCurrentCountry() : phones.findHomeCountry()))
  /** Without the table of formats a number is its digits. */
  const hasCountry = computed(() => asksCountry && phones.getAllCountriesConfig().length > 0)
  const code = () => (hasCountry.value ? typedText(evaluate(root, countryModel())) : (preset.value ?? ''))
  const mask = () =>
    hasCountry.value ? typedText(evaluate(root, beside('__phoneMask__'))) : phones.findFormat(code())?.FORMAT
  const lengthIn = (country: string) => Number(phones.findFormat(country)?.MAX_LENGTH) || Infinity
  const foreignCode = asksCountry ? splitForeign(typedText(field.value))?.code : undefined
  const isForeign = (country: string) => country === foreignCode && !phones.findFormat(country)
  function stored(country: string, digits: string): string {
    if (isForeign(country)) return joinForeign(country, digits)
    return hasCountry.value ? joinPhone(country, digits) : digits
  }

  const typed = useTyped(field)

  /** The number that a typed text means. Nothing for a text that is none, or a number that can't be entered here. */
  function read(text: string): { country: string; national: string } | undefined {
    if (!isPhone(text)) return undefined
    const { code: country, national } = isFromAbroad(text)
      ? readFromAbroad(text)
      : { code: code(), national: withoutPrefix(digitsIn(text)) }
    const isTheirs = country !== undefined && (hasCountry.value || country === code() || isForeign(country))
    return isTheirs && national && national.length <= lengthIn(country) ? { country, national } : undefined
  }
  function readFromAbroad(text: string): ReturnType<typeof readPhone> {
    const digits = digitsIn(text).replace(/^0+/, '')
    return foreignCode && digits.startsWith(foreignCode)
      ? { code: foreignCode, national: digits.slice(foreignCode.length) }
      : readPhone(text, phones)
  }
  /** A number that is too long by just the country's code, or by a zero, was written with it. */
  function withoutPrefix(digits: string): string {
    const bare = digits.replace(new RegExp(`^(?:${code()}|0)`), '')
    return digits.length > lengthIn(code()) && bare.length === lengthIn(code()) ? bare : digits
  }
  const isWrong = () => Boolean(typed.current()) && !read(typed.current()!)

  // Half a number behind its dialling code can look like a whole one without: what was typed here is not guessed at.
  function held() {
    const number = typedText(field.value)
    return typed.current() === undefined ? readPhone(number, phones) : splitPhone(number)
  }
  const national = () => (hasCountry.value ? held().national : typedText(field.value))
  const isOffered = () => !hasCountry.value || !field.value || phones.findFormat(held().code) !== undefined
  const shown = () =>
    typed.current() ??
    (isOffered() ? maskPhone(national(), mask()) : writtenPhone(typedText(field.value), phones))

  const markFault = useFault(field, () => {
    if (!isWrong()) return undefined
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    return asksCountry ? texts.PHONE_OTHER : filled(texts.PHONE_NOT_OURS, { length: lengthIn(code()) })
  })

  function choose(country: string): void {
    if (country === code() && mask()) return
    assign(root, countryModel(), country)
    root.reFormatPhoneNumber(countryModel(), props.model, props.actualField)
  }

  // The country follows the number in the model. An empty field starts in the current one, and keeps a choice.
  let isNew = true
  watchEffect(
    () => {
      if (!hasCountry.value || isWrong()) return
      const own = field.value && isOffered() ? held().code : undefined
      choose(own || (!isNew && code()) || preset.value || phones.getAllCountriesConfig()[0]!.value)
      if (own && stored(own, national()) !== field.value) field.write(stored(own, national()))
      isNew = false
    },
    { flush: 'post' },
  )

  /** What a typed text is shown as. One that can still become a number stays as it is meanwhile. */
  function enter(text: string, show: (text: string) => string): void {
    const number = read(text)
    if (!number) return typed.enter(show(text), text.trim())
    const { country, national } = number
    if (hasCountry.value && !isForeign(country)) choose(country)
    const isWhole = national.length === lengthIn(country) || national === digitsIn(text)
    typed.enter(show(isWhole ? maskPhone(national, mask()) : text), stored(country, national))
  }

  function onInput(event: Event): void {
    if ((event as InputEvent).isComposing) return
    takeDigitBefore(event, shown())
    const text = plainText((event.target as HTMLInputElement).value)
    enter(text, shown => replaceText(event, shown, /\d/))
  }

  function onBlur(): void {
    if (!isWrong()) typed.forget()
    markFault()
  }

  function onCountry({ target }: Event): void {
    const number = typed.current() ?? national()
    choose((target as HTMLSelectElement).value)
    // One whose digits the bank has hidden stays.
    if (isPhone(number)) enter(number, shown => shown)
  }

  return {
    hasCountry,
    countryArr: () => phones.getAllCountriesConfig(),
    country: () => ({
      ...controlOf(field),
      id: countryModel(),
      name: countryModel(),
      value: code(),
      onChange: onCountry,
    }),
    control: () => ({
      ...typingIn(field),
      type: 'tel',
      value: shown(),
      onInput,
      onCompositionend: onInput,
      onBlur,
    }),
  }
}
