import { computed, mergeProps, ref, toRef, watch } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { decimalPlacesOf, isBlank, RUPEES, shortestAmount, type Amount } from '@/utils/format/amounts'
import { filled } from '@/utils/format/filled'
import { ModelAmounts } from '@/utils/format/ModelAmounts'
import { plainText } from '@/utils/format/typed'
import { typedText } from '@/utils/validation/values'
import { noClipboard, replaceText, typingIn, useFault, useTyped, type Field } from './field'
import { takeDigitBefore } from './figures'
import { selectAtFirstTap } from './selectAtFirstTap'
import { amountInputFormat, amountInputValidate, asTyped, readTypedAmount } from './typedAmount'
import { useText } from './useText'

/** The currency of an amount that is typed, and what it takes. */
function useCurrency(code: () => string | null | undefined) {
  const root = useRoot()
  const currencies = useServices().CurrencyConfigProcessor
  const currency = computed(() => currencies.findCurrency(code()))
  function faultOf(plain: string | undefined): string | undefined {
    const texts = root.appLiterals.APP.ERROR_MESSAGE
    if (plain === undefined) return texts.INVALID_AMOUNT
    const places = currency.value ? decimalPlacesOf(currency.value) : Infinity
    if (amountInputValidate(plain, places)) return undefined
    return filled(texts.TOO_MANY_DECIMALS, { currency: code() ?? '', places })
  }
  return { currency, faultOf }
}

/** The attributes of a control for an amount that is sent as it was typed. */
export function usePlainAmount(field: Field) {
  const code = toRef(() => field.props.relatedField)
  const control = useText(field, false, useCurrency(() => code.value).faultOf)
  const selecting = selectAtFirstTap()
  return { code, control: () => mergeProps(control(), selecting) }
}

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
  const { currency, faultOf } = useCurrency(() => code.value)
  /** An amount named in another currency is none of this one. */
  function marks(): string[] | undefined {
    const own = code.value || root.appVersionDetails.currency
    return own === RUPEES ? undefined : [own, currencies.findCurrency(own)?.CURRENCY_SYM ?? '']
  }
  const read = (text: string) => readTypedAmount(text, marks())

  const amount = () => field.value as Amount
  /** Empty when the model holds no number, or what was typed is no amount of money, or could mean several. */
  function plain(): string {
    const text = isLive ? undefined : typed.current()
    if (isBlank(field.value) || (text !== undefined && faultOf(read(text)))) return ''
    return amounts.read(props.model, amount(), currency.value ?? {})
  }
  const isUnreadable = () => !isBlank(field.value) && !plain()
  const markFault = useFault(field, () =>
    isUnreadable() ? faultOf(read(typed.current() ?? '?')) : undefined,
  )

  function shown(): string {
    const text = isEdited.value ? typed.current() : undefined
    if (text !== undefined) return text
    // A view model that has tried to read it may have left NaN.
    if (isUnreadable()) return typed.last() ?? (typeof field.value === 'string' ? field.value : '')
    if (!plain() || !currency.value) return typedText(field.value)
    return isEdited.value ? edited() : currencies.formatAmount(plain(), code.value, true)
  }

  function format(): void {
    if (!plain()) return
    field.write(currency.value ? amounts.format(props.model, amount(), currency.value) : plain())
  }
  watch(currency, () => isEdited.value || format())
  // It may have been written in another currency when the form was last open.
  if (root.formattedAmounts[props.model]?.text === field.value) format()

  /** Without zeros that say nothing. */
  const edited = () => asTyped(shortestAmount(plain()) || plain())

  function onInput(event: Event): void {
    const control = event.target as HTMLInputElement
    if (isLive) {
      if ((event as InputEvent).isComposing) return
      takeDigitBefore(event, shown())
      const text = inMinorUnits(plainText(control.value))
      typed.enter(replaceText(event, text, /\d/), text, event)
      return
    }
    const text = replaceText(event, plainText(control.value))
    typed.enter(text, read(text) ?? text, event)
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
    const text = edited()
    ;(target as HTMLInputElement).value = text
    typed.enter(text, text.replace(',', '.'), {}, field.write)
  }

  function onBlur(): void {
    isEdited.value = false
    format()
    markFault()
  }

  return {
    code,
    control: () =>
      mergeProps(
        {
          ...typingIn(field),
          ...noClipboard,
          value: shown(),
          inputmode: isLive ? 'numeric' : 'decimal',
          onInput,
          onCompositionend: onInput,
          onFocus,
          onBlur,
        },
        selecting,
      ),
  }
}
