import { computed, watchEffect } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { assign, evaluate } from '@/utils/expressions/expressions'
import { filled } from '@/utils/format/filled'
import {
  isPhone,
  joinPhone,
  maskPhone,
  readDialled,
  readPhone,
  splitPhone,
  writtenPhone,
  type PhoneNumber,
} from '@/utils/format/phones'
import { plainText } from '@/utils/format/typed'
import { typedText } from '@/utils/validation/values'
import { controlOf, replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { digitsIn, takeDigitBefore } from './figures'

/**
 * The attributes of the controls for a phone number and its country. Nothing but the customer changes the number. One that
 * can't be read, or comes from a country that isn't offered, is shown as it is; where its code is told apart, the customer
 * can enter another one from there.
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
  const lengthIn = (country?: string) => Number(phones.findFormat(country)?.MAX_LENGTH) || Infinity

  /** The number in the model. The bank may have written it in any way; all others were joined here. */
  function held(): PhoneNumber {
    const number = typedText(field.value)
    if (!hasCountry.value) return { national: number }
    return number === props.told ? readPhone(number, phones) : splitPhone(number, phones)
  }
  const foreignCode = asksCountry ? held().code : undefined

  const typed = useTyped(field)

  /** The number that a typed text means. Nothing for a text that is none, or a number that can't be entered here. */
  function read(text: string) {
    const number = readDialled(text, code(), phones, foreignCode)
    const isTheirs = hasCountry.value || number?.code === code()
    return isTheirs && number?.national && number.national.length <= lengthIn(number.code)
      ? number
      : undefined
  }
  const isWrong = () => Boolean(typed.current()) && !read(typed.current()!)

  const isOffered = () => !hasCountry.value || !field.value || phones.findFormat(held().code) !== undefined
  const shown = () =>
    typed.current() ?? (isOffered() ? maskPhone(held().national, mask()) : writtenPhone(held(), phones))

  /** Whole numbers of other countries may be shorter than their longest. */
  function isShort(): boolean {
    if (!props.isMobile || !hasCountry.value || field.value === props.told) return false
    const { code: country, national } = held()
    return country === phones.findHomeCountry() && national.length < lengthIn(country)
  }

  const markFault = useFault(field, () => {
    if (!isWrong() && !isShort()) return undefined
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    return asksCountry && !isShort()
      ? texts.PHONE_OTHER
      : filled(texts.PHONE_NOT_OURS, { length: lengthIn(code()) })
  })

  function choose(country: string): void {
    if (country === code() && mask()) return
    assign(root, countryModel(), country)
    root.reFormatPhoneNumber(countryModel(), props.model, props.actualField)
  }

  /** It was typed before the countries were there, and has none. */
  let isEarly = false

  // The country follows the number in the model. An empty field starts in the current one, and keeps a choice.
  let isNew = true
  watchEffect(
    () => {
      if (!hasCountry.value) return
      const current = preset.value || phones.getAllCountriesConfig()[0]!.value
      if (isEarly) {
        choose(current)
        return enter(typedText(field.value), shown => shown)
      }
      if (isWrong()) return
      const own = field.value && isOffered() ? held().code : undefined
      choose(own || (!isNew && code()) || current)
      isNew = false
    },
    { flush: 'post' },
  )

  /** What a typed text is shown as. One that can still become a number stays as it is meanwhile. */
  function enter(text: string, show: (text: string) => string): void {
    isEarly = asksCountry && !hasCountry.value
    const number = read(text)
    if (!number) return typed.enter(show(text), text.trim())
    const { code: country, national } = number
    if (hasCountry.value && phones.findFormat(country)) choose(country)
    const isWhole = national.length === lengthIn(country) || national === digitsIn(text)
    const shown = show(isWhole ? maskPhone(national, mask()) : text)
    typed.enter(shown, hasCountry.value ? joinPhone(country, national, phones) : national)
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
    const number = typed.current() ?? (isOffered() ? held().national : shown())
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
