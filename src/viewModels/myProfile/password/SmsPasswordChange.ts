import { read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { subject } from '../../subjects'

const LENGTH = 4
const result = { successMessage: '', errorMessage: '', status: '' }

const values = () => ({
  /** The new password is too short. */
  flag: false,
  /** What the bank says of the change. */
  message: '',
  /** What became of the change, in the bank's own code. */
  statusCode: '',
  hasFailed: false,
})

/** The password by which the customer banks by SMS. */
export class SmsPasswordChange extends subject({ values }) {
  checkSMSPasswordLength(password: string): void {
    this.flag = password.length < LENGTH
  }

  smsPwdResp(reply: EngineReply): void {
    const { successMessage, errorMessage, status } = read(result, reply.responsesList?.[0])
    this.hasFailed = errorMessage !== ''
    this.message = errorMessage || successMessage
    this.statusCode = status
  }
}
