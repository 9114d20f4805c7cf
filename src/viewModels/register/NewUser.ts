import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { Journey } from './Journey'

const person = { Name: '', CustId: '', MobileNo: '' }

const values = () => ({
  ...person,
  facilityList: [] as { facilityCode: string; facilityDesc: string }[],
  /** What the customer wants to do in the app: "T" also moves money. */
  facilityOption: '',
  /** The bank's words at the end. */
  msgDesc: '',
})

/** A customer of the bank who registers with an account, and has no user ID yet. */
export class NewUser extends subject({ values, uses: [Journey] }) {
  facilityCode(): void {
    const { FACIL_TXN_VEW } = this.context.root.appLiterals.APP.REGISTER.REG_CUSTID
    this.facilityList = [{ facilityCode: 'T', facilityDesc: FACIL_TXN_VEW }]
  }

  responseUser(records?: ResponseRecord[]): void {
    const reply = firstOf(records, maybe(person))
    if (!reply) return
    const { Name, CustId, MobileNo } = reply
    Object.assign(this, { Name, CustId, MobileNo })
    this.keepSession(reply)
  }

  responseNewUser(records?: ResponseRecord[]): void {
    this.responseUser(records)
  }

  responseUserStatus(records?: ResponseRecord[]): void {
    this.responseUser(records)
    const reply = firstOf(records, maybe({ MessageDescription: '' }))
    if (reply) this.msgDesc = reply.MessageDescription
  }
}
