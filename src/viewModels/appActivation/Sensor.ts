import { subject } from '../subjects'

/** The phone's fingerprint sensor. What it has is the phone's, and stays when the customer signs out. */
export class Sensor extends subject() {
  /** It can be used. */
  touchIdEnable = false
  /** No finger is enrolled on the phone. `touchIDErrorMsg` says so in the phone's words. */
  isTouchIdNotEnrolled = false
  touchIDErrorMsg = ''
}
