import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import { customerInfo } from './customerInfo'

/** Flag → the access code without which it hides its control. */
const MENU_FLAGS = {
  setPayee: 'CPMNSS',
  setTransaction: 'MBMOV',
  setMobRec: 'MBRCRG',
  setDthRec: 'DTHRCRG',
  setBillPayment: 'BPYMNT',
  setRegAndPay: 'BPSMNT',
} as const

const values = () => ({
  /** Access codes of the menu entries that the customer may use. */
  menuOptionList: later<string[]>(),
  /** Each of these hides the control of a feature that the customer may not use. */
  setTransaction: later<boolean>(),
  setPayee: later<boolean>(),
  setMobRec: later<boolean>(),
  setDthRec: later<boolean>(),
  setBillPayment: later<boolean>(),
  setRegAndPay: later<boolean>(),
})

/** Which features the customer may use. */
export class MenuOptions extends subject({ values }) {
  /** A customer for whom the bank names no options has the basic ones. */
  getMenuOptionDetails(record: ResponseRecord): void {
    this.menuOptionList = read(customerInfo, record).MenuOptionList
  }

  getDashboardMenuOption(): void {
    for (const [flag, code] of Object.entries(MENU_FLAGS)) {
      this[flag as keyof typeof MENU_FLAGS] = !this.menuOptionList?.includes(code)
    }
  }
}
