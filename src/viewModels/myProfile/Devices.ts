import { subject } from '../subjects'
import { ManageDevice } from './manageDevice'

const values = () => ({
  /** The name of the phone that the customer has chosen, as it was then. */
  oldDeviceName: '',
  /** The phone that is being deactivated is the one in use. */
  isCurrentUser: false,
})

export class Devices extends subject({ values }) {
  manageDevice = new ManageDevice(this.context)

  override forget(): void {
    Object.assign(this, values())
    this.manageDevice.forget()
  }
}
