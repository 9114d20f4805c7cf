import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'

const nobody = () => ({
  payeeNickname: undefined as string | undefined,
  /** Reached by account and IFSC, by mobile number and MMID, or a merchant. */
  isIFSC: false,
  isMMID: false,
  isMER: false,
  accountNo: '',
  ifscCode: '',
  mmid: '',
  mobileNo: '',
  /** The merchant's reference as it is sent. `merReference` is as it is typed. */
  merRefrence: '',
  merMMID: '',
  merMobileNo: '',
  merReference: '',
  authValue: undefined as string | undefined,
  isConfirmClicked: false,
  statusMessage: '',
  /** Time stamp and identifier of the bank's record. */
  dbts: undefined as string | undefined,
  benId: undefined as string | undefined,
  isAddMode: false,
  isEditMode: false,
  isDeleteMode: false,
})

/** The IMPS payee who is being shown, added, changed or deleted. */
class ImpsPayee extends withValues(nobody) {
  authType: 'Password' | 'OTP' = 'Password'
  authRequired = 'Y'

  clearIMPSData(): void {
    Object.assign(this, nobody())
  }
}

const values = (context: ViewModelContext) => ({ imps: new ImpsPayee(context) })

/** The payees who are paid by IMPS. */
export class ImpsPayees extends subject({ values }) {}
