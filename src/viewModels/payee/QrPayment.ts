import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { successRecord } from './replies'

const values = () => ({ successMessage: '', statusCode: '' })

/** A payment to a merchant whose QR code was scanned. */
export class QrPayment extends subject({ values }) {
  successQRTransfer(records?: ResponseRecord[]): void {
    this.successMessage = firstOf(records, successRecord).SuccessMsg || this.successMessage
    this.statusCode = firstOf(records, successRecord).status || this.statusCode
  }
}
