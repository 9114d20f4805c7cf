import { firstOf, maybe, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { readRecord } from '@/utils/connection/records'
import { askAbout } from '../forms'
import { later, subject } from '../subjects'

/** The bank knows a phone by the whole record, which goes back as it came. */
const device = {
  deviceName: '',
  /** This phone is the one in use. */
  isLoggedIn: false,
}
export const devices = { deviceDetails: [device] }
export type Device = Read<typeof device>

const deviceOf = (chosen: string) => read(maybe(device), readRecord(chosen))

const values = () => ({
  deviceList: [] as Device[],
  /** The choice of the list: the text of a record. */
  selDeviceName: '',
  selDeviceDetails: later<Device>(),
  /** For a bank's own workflow. */
  isHomePage: true,
})

/** The phones on which the customer has activated the app. */
export class ManageDevice extends subject({ values }) {
  /** The page can also open after a failure, and then shows the list as it was. */
  initManageDeviceDetails(records?: ResponseRecord[]): void {
    const { deviceDetails } = firstOf(records, { deviceDetails: maybe([device]) })
    if (!deviceDetails) return
    this.deviceList = deviceDetails
    // The choice goes with its phone.
    const isThere = this.deviceList.some(one => JSON.stringify(one) === this.selDeviceName)
    if (!isThere) this.selDeviceName = ''
  }

  /** What the list calls a phone. */
  nameOf({ deviceName }: Device): string {
    return deviceName || this.context.root.appLiterals.APP.MYPROFILE.MANAGE_AC_DEVICES.NO_NAME
  }

  /** A phone was to be given up, and no reply says that it was: the bank tells which are left, if the workflow asks it. */
  async askAnew(): Promise<void> {
    const { root, services } = this.context
    const { ActionProcessor, PageRoute } = services
    const event = root.isUserLoggedIn ? 'onAskAnew' : 'onMaxAskAnew'
    if (!ActionProcessor.isOnPage(event)) return
    const here = () => PageRoute.current.visit
    await askAbout(event, this.context, here, reply => {
      const before = this.deviceList.length
      if (!firstOf(reply, maybe(devices))) return
      this.initManageDeviceDetails(reply?.responsesList)
      // A bank may write other details of the same phone now: that it isn't found doesn't say that it is gone.
      if (this.selDeviceName || this.deviceList.length >= before) return
      root.lostResult = null
      ActionProcessor.gotoPage('/navigation/myProfile/resources/DeActiveSuccessPage')
    })
  }

  /** The bank has taken the new name: the choice stays with its phone. */
  keepRenamed(): void {
    const { deviceName } = this.context.root.appActivation
    this.selDeviceName = JSON.stringify({ ...this.selDeviceDetails, deviceName })
  }

  /** Chooses the phone in use, for the page that asks about it, unless a workflow leads there from the list with another. */
  chooseOwnDevice(records?: ResponseRecord[]): void {
    const { myProfile } = this.context.root
    const { deviceDetails } = firstOf(records, devices)
    const own = deviceDetails.find(one => one.isLoggedIn)
    // The menu asks for the phone in use alone.
    if (this.selDeviceDetails && !(own && deviceDetails.length === 1)) return
    this.selDeviceDetails = own
    const oldDeviceName = own ? this.nameOf(own) : ''
    Object.assign(myProfile, { oldDeviceName, isCurrentUser: own !== undefined })
  }

  /** Gives the choice to the page for a new name. */
  editDeviceDetails(chosen: string): void {
    const found = this.choose(chosen)
    if (found) this.context.root.appActivation.deviceName = found.deviceName
  }

  /** Gives up a phone. Asks once more only where that signs the customer out. */
  deactivateDevice(chosen: string): void {
    const { root, services, page } = this.context
    const found = this.choose(chosen)
    if (!found) return
    root.myProfile.isCurrentUser = found.isLoggedIn
    if (!found.isLoggedIn) return page.setEvent(root.isUserLoggedIn ? 'onDeActClick' : 'onMaxDeActClick')
    const { MYPROFILE, COMMON } = root.appLiterals.APP
    const { DE_ACT_TITLE, DE_ACT_MSG1, DE_ACT_MSG2 } = MYPROFILE.MANAGE_AC_DEVICES
    services.UIControlsService.showDialogBox(
      DE_ACT_TITLE,
      `${DE_ACT_MSG1}${this.nameOf(found)}\n ${DE_ACT_MSG2}`,
      COMMON.BUTTON.NO,
      COMMON.BUTTON.YES,
      () => page.setEvent('onNoDeActClick'),
      () => this.userDeactive(),
      'ok',
    )
  }

  userDeactive(): void {
    const { root, page } = this.context
    if (root.myProfile.isCurrentUser) page.setEvent('onCurrentDeviceDeActivate')
  }

  private choose(chosen: string): Device | undefined {
    const { root, services } = this.context
    const found = deviceOf(chosen)
    if (!found) {
      const { COMMON, MYPROFILE } = root.appLiterals.APP
      const { NO_DEVICE_SELECTED } = MYPROFILE.MANAGE_AC_DEVICES
      root.pageErrorArr['myProfile.manageDevice.selDeviceName'] = 'notValid'
      services.UIControlsService.showDialogBox('', NO_DEVICE_SELECTED, COMMON.BUTTON.DONE)
      return undefined
    }
    root.myProfile.oldDeviceName = this.nameOf(found)
    return (this.selDeviceDetails = found)
  }
}
