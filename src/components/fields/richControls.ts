import { controls } from './controls'
import DateControl from './DateControl.vue'
import MoneyControl from './MoneyControl.vue'
import PhoneControl from './PhoneControl.vue'
import SelectControl from './SelectControl.vue'

export function addRichControls(): void {
  Object.assign(controls, {
    money: MoneyControl,
    date: DateControl,
    dropdown: SelectControl,
    phone: PhoneControl,
  })
}
