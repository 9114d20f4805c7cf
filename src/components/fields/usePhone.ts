import { computed, watchEffect } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { assign, evaluate } from '@/utils/expressions/expressions'
import { joinPhone, maskPhone, readPhone, splitPhone, writtenPhone } from '@/utils/format/phones'
import { typedText } from '@/utils/validation/values'
import { controlOf, replaceText, typingIn, type Field } from './field'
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

  const current = computed(() => phones.findCurrentCountry())
  /** Without the table of formats a number is its digits. */
  const hasCountry = computed(() => asksCountry && phones.getAllCountriesConfig().length > 0)
  const code = () => (hasCountry.value ? typedText(evaluate(root, countryModel())) : (current.value ?? ''))
  const mask = () =>
    hasCountry.value ? typedText(evaluate(root, beside('__phoneMask__'))) : phones.findFormat(code())?.FORMAT
  const maxLength = () => Number(phones.findFormat(code())?.MAX_LENGTH) || Infinity
  const stored = (digits: string) => (hasCountry.value ? joinPhone(code(), digits) : digits)

  // Half a number behind its dialling code can look like a whole one without: what was typed here is not guessed at.
  let entered: string | undefined
  function enter(digits: string): void {
    const number = stored(digits)
    entered = hasCountry.value ? number : undefined
    field.change(number)
  }
  function held() {
    const number = typedText(field.value)
    return number === entered ? splitPhone(number) : readPhone(number, phones)
  }
  const national = () => (hasCountry.value ? held().national : typedText(field.value))
  const isOffered = () => !hasCountry.value || !field.value || phones.findFormat(held().code) !== undefined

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
      choose(own || (!isNew && code()) || current.value || phones.getAllCountriesConfig()[0]!.value)
      if (own && stored(national()) !== field.value) field.write(stored(national()))
      isNew = false
    },
    { flush: 'post' },
  )

  /** A number that is pasted or suggested often comes with the country's code, or with a zero, before it. */
  function nationalOf(text: string): string {
    const digits = filters.numberInputValidate.keep(text)
    const bare = digits.replace(new RegExp(`^(?:(?:00)?${code()}|0)`), '')
    const isPrefixed = digits.length > maxLength() && bare.length === maxLength()
    return isPrefixed && digits.length > national().length + 1 ? bare : digits.slice(0, maxLength())
  }

  function onInput({ target }: Event): void {
    const control = target as HTMLInputElement
    const digits = nationalOf(control.value)
    replaceText(control, maskPhone(digits, mask()), /\d/)
    if (digits !== national()) enter(digits)
  }

  function onCountry({ target }: Event): void {
    const digits = national()
    choose((target as HTMLSelectElement).value)
    if (/^\d+$/.test(digits)) enter(digits.slice(0, maxLength()))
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
      value: isOffered() ? maskPhone(national(), mask()) : writtenPhone(typedText(field.value), phones),
      onInput,
    }),
  }
}
