import { firstOf, read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { kycState } from './aadhaarReplies'

class Kyc extends withValues(() => read(kycState, undefined)) {
  override forget(): void {
    Object.assign(this, read(kycState, undefined))
  }

  fetchKYCData(reply: EngineReply): void {
    const state = firstOf(reply, kycState)
    if (state.KYC_STATUS) Object.assign(this, state)
  }

  /** The status on two lines: what it is, and what it means. */
  get KYC_STATUS1(): string {
    return this.KYC_STATUS.replace('-', '-\n')
  }

  /** @forBanks */
  get encrypted_CustID(): string {
    return this.ENCRYPT_CUSTID
  }
  /** @forBanks */
  get encrypted_CustID_Sign(): string {
    return this.ENCRYPT_CUSTID_SIGN
  }

  /** Says why the customer can't update anything here. @forBanks */
  updateKYC(): void {
    if (this.FLAGCHECK === 'N') this.context.root.showAlertReturnSamePage(this.REASON)
  }
}

/** Whether the bank knows the customer as the law asks for, and until when. */
export class KycStatus extends subject({
  values: (context: ViewModelContext) => ({ KYC: new Kyc(context) }),
}) {}
