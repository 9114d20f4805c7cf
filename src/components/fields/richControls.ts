import { controls } from './controls'
import { filters, type Filter } from './filters'
import DateControl from './DateControl.vue'
import MoneyControl from './MoneyControl.vue'
import PhoneControl from './PhoneControl.vue'
import SelectControl from './SelectControl.vue'
import { asTyped, readTypedAmount } from './typedAmount'

export function addRichControls(): void {
  Object.assign(controls, {
    money: MoneyControl,
    date: DateControl,
    dropdown: SelectControl,
    phone: PhoneControl,
  })
  // Nobody enters an amount before these are here.
  Object.assign<Filter, Partial<Filter>>(filters.numberInputValidation, {
    held: text => readTypedAmount(text) ?? text,
    shown: asTyped,
  })
}
