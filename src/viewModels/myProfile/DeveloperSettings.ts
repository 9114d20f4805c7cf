import { phoneStorage } from '@/utils/store/phoneStorage'
import { subject } from '../subjects'

/** The dialog is seen for a moment before the app starts again. */
const RELOAD_DELAY = 500

const MODES: Partial<Record<string, string>> = { true: 'STUBBED', false: 'REAL TIME' }

const values = () => ({
  bankId: '',
  /** "PWD" or "MPIN". */
  buildType: '',
  /** "true" for the stubs, "false" for the bank. */
  appType: '',
  /** The stored mode, in words. */
  currentAppType: '',
  MBAASURL: '',
  /** The stored address, as JSON. */
  CURRENT_MBAASURL: '',
})

/** What a tester sets on the phone. It outlives the app, and counts only in developer mode. */
export class DeveloperSettings extends subject({ values }) {
  setBankId(): void {
    this.remakeMenu()
    this.context.root.jsonStore.addBankId(this.bankId, () => {
      this.tell('', 'Bank Id Updated')
      this.context.root.myProfile.getBankId()
    })
  }

  setBuildType(): void {
    this.remakeMenu()
    phoneStorage.set('buildType', this.buildType)
    this.reloadSoon()
    this.tell('', 'Build Type  Updated')
  }

  getBuildType(): void {
    this.buildType = phoneStorage.get('buildType') ?? ''
  }

  setAppType(): void {
    this.remakeMenu()
    phoneStorage.set('isStubbed', this.appType)
    this.tell('', 'App Mode  Updated')
    this.reloadSoon()
  }

  getAppType(): void {
    this.remakeMenu()
    this.currentAppType = MODES[phoneStorage.get('isStubbed') || 'false'] ?? this.currentAppType
  }

  setServerURL(): void {
    this.context.services.MBaaS.setServerUrl(
      this.MBAASURL,
      () => this.setServerURLSuccess(),
      () => this.setServerURLFailure(),
    )
  }

  setServerURLSuccess(): void {
    this.reloadSoon()
  }

  setServerURLFailure(): void {
    this.tell('Change Server URL', 'Failed setting Server URL')
  }

  getServerURL(): void {
    this.context.services.MBaaS.getServerUrl(
      address => this.getServerURLSuccess(address),
      () => this.getServerURLFailure(),
    )
  }

  getServerURLSuccess(serverURL: string): void {
    this.CURRENT_MBAASURL = JSON.stringify(serverURL)
  }

  getServerURLFailure(): void {
    this.tell('Change MBAAS URL', 'Failed retrieving the server URL')
  }

  private tell(header: string, body: string): void {
    this.context.services.MBaaS.showSimpleDialog(header, body, 'Close', () => {})
  }

  private reloadSoon(): void {
    setTimeout(() => this.context.services.MBaaS.reloadApp(), RELOAD_DELAY)
  }

  private remakeMenu(): void {
    this.context.root.menuProfile.menulistnotInitialized = true
  }
}
