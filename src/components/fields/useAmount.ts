import { computed, ref, watch } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { decimalPlacesOf, isBlank, shortestAmount, type Amount } from '@/utils/format/amounts'
import { ModelAmounts } from '@/utils/format/ModelAmounts'
import { typedText } from '@/utils/validation/values'
import { noClipboard, replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { selectAtFirstTap, takeDigitBefore } from './figures'
import { amountInputFormat, amountInputValidate, filters, withPoint } from './filters'

/**
 * The attributes of a control for an amount. It is plain while it is edited and formatted otherwise; where the bank
 * has chosen "INPUT", it is formatted all the time and its digits enter from the right.
 */
export function useAmount(field: Field) {
  const { props } = field
  const root = useRoot()
  const currencies = useServices().CurrencyConfigProcessor
  const amounts = new ModelAmounts(root)
  const typed = useTyped(field)
  const selecting = selectAtFirstTap()
  const isEdited = ref(false)
  const isLive = root.mobileAppConfig.appConfigData.amountFormatMode === 'INPUT'

  const code = computed(
    () => props.relatedField || (isLive || props.type === 'money-currency' ? root.homeCurrencyCode : null),
  )
  const currency = computed(() => currencies.findCurrency(code.value))
  const amount = () => field.value as Amount
  /** Empty when the model holds no number. */
  const plain = () => (isBlank(field.value) ? '' : amounts.read(props.model, amount(), currency.value ?? {}))
  const isUnreadable = () => !isBlank(field.value) && !plain()
  const markFault = useFault(field, () =>
    isUnreadable() ? root.appLiterals.APP.ERROR_MESSAGE.INVALID_AMOUNT : undefined,
  )

  function shown(): string {
    const text = isEdited.value ? typed.current() : undefined
    if (text !== undefined) return text
    // A view model that has tried to read it may have left NaN.
    if (isUnreadable()) return typed.last() ?? (typeof field.value === 'string' ? field.value : '')
    if (!plain() || !currency.value) return typedText(field.value)
    return isEdited.value ? plain() : currencies.formatAmount(plain(), code.value, true)
  }

  function format(): void {
    if (!plain()) return
    field.write(currency.value ? amounts.format(props.model, amount(), currency.value) : plain())
  }
  watch(currency, () => isEdited.value || format())

  const plainTyped = (text: string, before = '') =>
    amountInputValidate(text, before, currency.value && decimalPlacesOf(currency.value))

  function onInput(event: Event): void {
    const control = event.target as HTMLInputElement
    if (isLive) {
      if ((event as InputEvent).isComposing) return
      takeDigitBefore(event, shown())
      const text = inMinorUnits(control.value)
      typed.enter(replaceText(event, text, /\d/), text)
      return
    }
    const given = filters.numberInputValidation.keep(control.value)
    const text = given.includes(',') ? given : plainTyped(given, shown())
    typed.enter(replaceText(event, text), plainTyped(withPoint(text)))
  }

  function inMinorUnits(text: string): string {
    const digits = amountInputFormat(text, shown())
    if (!digits || !currency.value) return digits
    return amounts.remember(props.model, currencies.formatAmountNew(digits, code.value), currency.value)
  }

  function onFocus({ target }: Event): void {
    if (isLive) return
    isEdited.value = true
    if (!plain()) return
    const control = target as HTMLInputElement
    // The Tab key selects all, so that typing replaces it.
    const wasSelected = control.selectionStart === 0 && control.selectionEnd === control.value.length
    // Zeros that say nothing would use up the length of a short field.
    const text = shortestAmount(plain()) || plain()
    typed.forget()
    control.value = text
    if (wasSelected) control.select()
    field.write(text)
  }

  function onBlur(): void {
    isEdited.value = false
    format()
    markFault()
  }

  return {
    code,
    control: () => ({
      ...typingIn(field),
      ...noClipboard,
      value: shown(),
      inputmode: isLive ? ('numeric' as const) : ('decimal' as const),
      maxlength: isLive ? undefined : (props.maxLength ?? 23),
      onInput,
      onCompositionend: onInput,
      onFocus,
      onBlur,
      ...selecting,
    }),
  }
}
