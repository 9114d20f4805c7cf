import type { EngineReply } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import { Journey } from './Journey'

const values = () => ({
  payeeList: {} as EngineReply,
  searchText: '',
  /** The choice of what kind of payee to add is open. */
  addPayeeFlag: false,
  /** Where the bank's list has the beneficiary or IMPS payee who was tapped, and the biller. */
  selectedPayeeIndex: later<string>(),
  selectedBillerIndex: -1 as string | number,
})

/** The payees whom the customer has, and which of them was tapped. */
export class PayeeList extends subject({ values, uses: [Journey] }) {
  loadPayeeList(reply: EngineReply): void {
    if (!this.payeeList.responsesList) this.payeeList = reply
  }

  resetPayeeModule(): void {
    this.clearModes()
    this.payeeList = {}
  }
}
