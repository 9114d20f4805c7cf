import { readAnswer, vAzor, type RecordOrText } from '@/plugins/native'
import { inTime } from '@/utils/connection/inTime'
import { mpinHistory } from './jsonStore'
import type { MpinHistory } from './jsonStore/documents'
import { ViewModel } from './ViewModel'

interface LoginAnswer {
  /** Empty when the phone is not activated for the user. */
  clientID: string
  otp: string | number
}

/** The customer waits for the MPIN history. After so many milliseconds they go on without it. */
const HISTORY_LIMIT = 10_000

/** Signing in with an MPIN: the phone's own authenticator turns it into a value that the bank accepts once. */
export class AppActivation extends ViewModel {
  userId = ''
  userOTP = ''
  userMPIN = ''
  clientId = ''
  /** How many old MPINs may not be chosen again. 0 switches the history off; unset until the bank's rules are read. */
  maxMpinHistoryCount: number | undefined
  userMPINHistory: MpinHistory = {}
  /** Only the answer to the last attempt counts, so that two taps sign in once. */
  private attempt = 0

  clearMPINData(): void {
    this.userId = ''
    this.userOTP = ''
    this.userMPIN = ''
    this.clientId = ''
    this.attempt += 1
  }

  loginUser(): void {
    const { root, page } = this.context
    const { corvaneUserCorporateId: userID, corvaneUserPassword: userMPIN } = root.fields
    if (!userID || !userMPIN) return page.setEvent('onMPINLoginClick')
    if (root.appVersionDetails.appConfigParams[1].BUILDTYPE !== 'MPIN') {
      if (root.touchIDLoginUser) page.setEvent('onPwdLoginClickforTouchID')
      return
    }

    const attempt = ++this.attempt
    const settle = (answer?: LoginAnswer) => {
      if (attempt !== this.attempt) return
      if (answer) this.signInWith(answer, userMPIN)
      else root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.SIGN_IN_FAILED)
    }
    vAzor(
      answer => settle(readAnswer(answer as RecordOrText<LoginAnswer>)),
      () => settle(),
      'login',
      [{ userMPIN, userID }],
    )
  }

  /** Signing in with a fingerprint is still to come. */
  touchId(): void {
    const { root } = this.context
    root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.NOT_AVAILABLE)
  }

  /** Always resolves. When the store fails, the history stays as it was last loaded. */
  async getMPINHistory(): Promise<void> {
    if (this.maxMpinHistoryCount === 0) return
    const loaded = new Promise<void>(resolve => {
      this.context.root.jsonStore.getAllMPINHistory((_error, documents) => {
        this.userMPINHistory = documents?.[0]?.json ?? this.userMPINHistory
        resolve()
      })
    })
    await inTime(loaded, HISTORY_LIMIT).catch(() => undefined)
  }

  /** Whether the user has had the new MPIN on this phone before. None is refused for want of the history. */
  async isOldMPIN(): Promise<boolean> {
    if (this.maxMpinHistoryCount === 0) return false
    const { userKey, userMPIN } = this
    await this.getMPINHistory()
    const entries = this.userMPINHistory[userKey]?.mPINs
    if (!entries) return false
    const isOld = mpinHistory().then(({ isAmong }) => isAmong(userMPIN, entries))
    return inTime(isOld, HISTORY_LIMIT).catch(() => false)
  }

  /** For a new MPIN that the phone's authenticator has accepted. */
  storeMPIN(): void {
    if (this.maxMpinHistoryCount === 0) return
    const { root, services } = this.context
    root.jsonStore.validateAndStoreMPIN(this.userKey, this.maxMpinHistoryCount, this.userMPIN, error =>
      services.Logger.info(error ?? 'The MPIN is in the history'),
    )
  }

  private get userKey(): string {
    return this.userId.replaceAll(' ', '').toUpperCase()
  }

  private signInWith({ clientID, otp }: LoginAnswer, userMPIN: string): void {
    const { root, page } = this.context
    if (!clientID) {
      root.fields.corvaneUserCorporateId = ''
      root.fields.corvaneUserPassword = ''
      root.showAlert(root.appLiterals.APP.ERROR_MESSAGE.ACTIVATE_USER)
      return
    }
    this.clientId = clientID
    this.userOTP = String(otp)
    this.userMPIN = userMPIN
    page.setEvent('onMPINLoginClick')
  }

  override forget(): void {
    this.clearMPINData()
    this.userMPINHistory = {}
  }
}
