import { isSameUser } from '@/plugins/boundUser'
import { getForKey, setForKey } from '@/plugins/touchId'
import { subject } from '../subjects'

type Key = 'username' | 'MPIN' | 'masterUserID' | 'touchIDActivationStatus' | 'isResignedActivation'

/** What a finger unlocks lies in the phone's keychain, which outlives the app. */
export class Keychain extends subject() {
  readonly keyChainServiceName = 'Corvane'

  /** The secret that a finger unlocks belongs to one customer, who need not be this one. Nothing when it is nobody's. */
  async isFingerOf(userId: string): Promise<boolean | undefined> {
    const owner = await this.getKeyChain('username')
    return owner === undefined ? undefined : isSameUser(owner, userId)
  }

  /** The secret as a finger unlocks it. What one has unlocked is sealed already. */
  async sealed(secret: string): Promise<string> {
    const { root, services } = this.context
    if (root.buildKind() === 'MPIN' || secret === (await this.getKeyChain('MPIN'))) return secret
    await services.EncryptDecryptService.load()
    return services.EncryptDecryptService.encryption(secret)
  }

  /** Answers whether the phone has kept the text. When it hasn't, the customer has been told. */
  setKeyChain(key: Key, service: string, value: string): Promise<boolean> {
    const { root } = this.context
    return new Promise(resolve => {
      const fail = () => {
        root.showAlertReturnSamePage(root.appLiterals.APP.ERROR_MESSAGE.TOUCH_ID_NOT_SAVED)
        resolve(false)
      }
      setForKey(() => resolve(true), fail, key, service, value)
    })
  }

  /** Nothing when there is no such entry, nor when the phone can't read it: it doesn't tell the two apart. */
  getKeyChain(key: Key, service = this.keyChainServiceName): Promise<string | undefined> {
    return new Promise(resolve => getForKey(resolve, () => resolve(undefined), key, service))
  }
}
