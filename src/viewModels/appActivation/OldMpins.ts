import { inTime } from '@/utils/connection/inTime'
import { AppActivation } from '../appActivation'
import { mpinHistory } from '../jsonStore'
import { historyKey, type MpinHistory } from '../jsonStore/documents'
import { subject } from '../subjects'

/** The customer waits for the MPIN history. After so many milliseconds they go on without it. */
const HISTORY_LIMIT = 10_000

const values = () => ({ userMPINHistory: {} as MpinHistory })

/** The MPINs that a user has had on this phone. */
export class OldMpins extends subject({ values, uses: [AppActivation] }) {
  /** How many old MPINs may not be chosen again. 0 switches the history off; unset until the bank's rules are read. */
  maxMpinHistoryCount: number | undefined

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
    const entries = this.oldMPINsOf(userKey)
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

  /** How many MPINs a refused one is not among. Where the bank has named no number, those that the phone holds. */
  protected get refusedMPINs(): number {
    return this.maxMpinHistoryCount ?? this.oldMPINsOf(this.userKey)?.length ?? 0
  }

  private oldMPINsOf(userKey: string): string[] | undefined {
    const { userMPINHistory } = this
    return userMPINHistory[historyKey(userMPINHistory, userKey)]?.mPINs
  }

  private get userKey(): string {
    return this.userId.replaceAll(' ', '').toUpperCase()
  }
}
