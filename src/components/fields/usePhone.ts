import { computed, watchEffect } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { assign, evaluate } from '@/utils/expressions/expressions'
import { joinPhone, maskPhone, readPhone, splitPhone, writtenPhone } from '@/utils/format/phones'
import { typedText } from '@/utils/validation/values'
import { controlOf, replaceText, typingIn, useTyped, type Field } from './field'
import { digitsIn, takeDigitBefore } from './figures'
import { filters } from './filters'

/**
 * The attributes of the controls for a phone number and its country. The model always holds what they show. A number that
 * can't be theirs, such as one from a country that isn't offered, stays as it came until the customer changes it.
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
  const maxLength = () => Number(phones.findFormat(code())?.MAX_LENGTH) || Infinity
  const stored = (digits: string) => (hasCountry.value ? joinPhone(code(), digits) : digits)

  /** All digits are kept until the number is edited: another country may have room for those that this one hides. */
  const typed = useTyped(field)
  const enter = (digits: string) => typed.enter(digits, stored(digits.slice(0, maxLength())))

  // Half a number behind its dialling code can look like a whole one without: what was typed here is not guessed at.
  function held() {
    const number = typedText(field.value)
    return typed.current() === undefined ? readPhone(number, phones) : splitPhone(number)
  }
  const national = () => (hasCountry.value ? held().national : typedText(field.value))
  const isOffered = () => !hasCountry.value || !field.value || phones.findFormat(held().code) !== undefined
  const shown = () =>
    isOffered() ? maskPhone(national(), mask()) : writtenPhone(typedText(field.value), phones)

  function choose(country: string): void {
    if (country === code() && mask()) return
    assign(root, countryModel(), country)
    root.reFormatPhoneNumber(countryModel(), props.model, props.actualField)
  }

  // The country follows the number in the model. An empty field starts in the current one, and keeps a choice.
  let isNew = true
  watchEffect(
    () => {
      if (!hasCountry.value) return
      const own = field.value && isOffered() ? held().code : undefined
      choose(own || (!isNew && code()) || preset.value || phones.getAllCountriesConfig()[0]!.value)
      if (own && stored(national()) !== field.value) field.write(stored(national()))
      isNew = false
    },
    { flush: 'post' },
  )

  /** A number that is pasted or suggested often comes with the country's code, or with a zero, before it. */
  function read(text: string): { code?: string; national: string } {
    const digits = filters.numberInputValidate.keep(text)
    const isPasted = digits.length > digitsIn(shown()).length + 1
    if (isPasted && code() && /^\s*(\+|00)/.test(text)) return readPhone(`+${digits}`, phones)
    const bare = digits.replace(new RegExp(`^(?:${code()}|0)`), '')
    const isPrefixed = isPasted && digits.length > maxLength() && bare.length === maxLength()
    return { code: code(), national: isPrefixed ? bare : digits }
  }

  function onInput(event: Event): void {
    if ((event as InputEvent).isComposing) return
    takeDigitBefore(event, shown())
    const { code: country, national } = read((event.target as HTMLInputElement).value)
    if (country !== code()) {
      // Without its code, the number of a country that can't be chosen would be another one.
      if (!country || !hasCountry.value) return void replaceText(event, shown(), /\d/)
      choose(country)
    }
    const digits = national.slice(0, maxLength())
    replaceText(event, maskPhone(digits, mask()), /\d/)
    enter(digits)
  }

  function onCountry({ target }: Event): void {
    const digits = typed.current() ?? national()
    choose((target as HTMLSelectElement).value)
    if (/^\d+$/.test(digits)) enter(digits)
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
    }),
  }
}
