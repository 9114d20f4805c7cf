import type { MoveMoney } from '../../moveMoney'
import { subject } from '../../subjects'
import type { Common } from '../common'
import { moveMoneyType } from '../enumerations'

/** The transfer that is under way, and of what kind it is. */
export class UnderWay extends subject() {
  protected get moveMoney(): MoveMoney {
    return this.context.root.moveMoney
  }

  protected get common(): Common {
    return this.moveMoney.common
  }

  /** Whether who is paid was chosen before the page opened. */
  get isDestinationFixed(): boolean {
    return this.moveMoney.payeeObj.isToAccountEditable || !this.is('None')
  }

  get isBill(): boolean {
    return this.is('BillPayment') || this.is('PendingBillPayment') || this.is('AdhocBillPayment')
  }

  is(kind: keyof typeof moveMoneyType): boolean {
    return this.common.currentMoveMoneyType === moveMoneyType[kind]
  }
}
