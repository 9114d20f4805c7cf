import type { EngineReply } from '@/utils/connection/messages'
import { later, subject } from '../subjects'
import { Journey } from './Journey'
import { payeeListRecord } from './replies'

const values = () => ({
  payeeList: {} as EngineReply,
  hasAskedForList: false,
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
    if (!this.hasList) this.payeeList = reply
  }

  /**
   * Whether the list has to be asked for, once: some workflows lead to it with the reply to something else, such as a
   * deletion, and then everybody else would seem to be gone too.
   */
  lacksList(): boolean {
    this.hasAskedForList = !this.hasList && !this.hasAskedForList
    return this.hasAskedForList
  }

  get hasList(): boolean {
    const lists = Object.keys(payeeListRecord)
    return Boolean(
      this.payeeList.responsesList?.some(record => lists.some(name => record[name] !== undefined)),
    )
  }

  resetPayeeModule(): void {
    this.clearModes()
    this.payeeList = {}
  }
}
