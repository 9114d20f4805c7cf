import { HYPHENS } from '@/utils/format/typed'
import { controls } from './controls'
import { between, filters, numberOr, withoutCountry, type Filter } from './filters'
import DateControl from './DateControl.vue'
import MoneyControl from './MoneyControl.vue'
import PhoneControl from './PhoneControl.vue'
import SelectControl from './SelectControl.vue'
import { asTyped, readTypedAmount } from './typedAmount'

/** An identifier is mostly a number. Blanks and hyphens can belong to it, but not where it has no room for them. */
function identifierIn(text: string, length = Infinity): string {
  const id = numberOr(withoutCountry(text))
  const bare = id.replace(between(HYPHENS), '')
  return id.length > length && bare.length <= length ? bare : id
}

export function addRichControls(): void {
  Object.assign(controls, {
    money: MoneyControl,
    date: DateControl,
    dropdown: SelectControl,
    phone: PhoneControl,
  })
  // Nobody enters an amount or an identifier before these are here.
  Object.assign<Filter, Partial<Filter>>(filters.identifier, { held: identifierIn })
  Object.assign<Filter, Partial<Filter>>(filters.numberInputValidation, {
    held: text => readTypedAmount(text) ?? text,
    shown: asTyped,
  })
}
