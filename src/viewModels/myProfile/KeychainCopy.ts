import { subject } from '../subjects'
import { Passwords } from './Passwords'

/** Who signs in with a finger does so with what the phone's keychain holds. It has to follow every change. */
export class KeychainCopy extends subject({ uses: [Passwords] }) {
  /** The bank has taken new passwords: the phone goes on with them, and what was typed is forgotten. */
  keepNewPassword(): void {
    const { root, services } = this.context
    // A workflow may lead to the result after a failure, too. Then nobody knows which password counts.
    const isTaken = !services.PageRoute.current.whyFailed
    if (isTaken && (root.isTouchIDActivation || root.isTouchIDLogin)) void this.addPwdToKeychain()
    // With an MPIN that stays the secret of the phone.
    const isSecret = this.confirmPassword && root.buildKind() !== 'MPIN'
    if (isSecret) root.appActivation.renewSecret(isTaken ? this.confirmPassword : '')
    this.resetPwdFields()
  }

  /** The finger may belong to another customer, whose password stays. */
  async addPwdToKeychain(): Promise<void> {
    const { root } = this.context
    const { corvaneUserCorporateId: userId, corvaneUserPassword } = root.fields
    const { strPasswordChallenge, strUserId, formerUserId } =
      root.stepupAuthentication.PASSWORD_CHALLENGE ?? {}
    const secret =
      this.confirmForceLoginPassword || this.confirmPassword || (strPasswordChallenge && corvaneUserPassword)
    if (strUserId) {
      root.stepupAuthentication.PASSWORD_CHALLENGE = { strPasswordChallenge: '' }
      await this.updateKeychainUserId(formerUserId)
    }
    if (!secret || root.buildKind() === 'MPIN') return

    const { appActivation } = root
    if (!(await appActivation.isFingerOf(userId))) return
    if ((await appActivation.getKeyChain('touchIDActivationStatus')) === 'false') return
    const sealed = await appActivation.sealed(secret)
    await appActivation.setKeyChain('MPIN', appActivation.keyChainServiceName, sealed)
  }

  /** The customer has another user ID now: the finger signs in with that. */
  async updateKeychainUserId(former = ''): Promise<void> {
    const { appActivation, fields } = this.context.root
    const isOwn = fields.masterUserID
      ? (await appActivation.getKeyChain('masterUserID')) === fields.masterUserID
      : await appActivation.isFingerOf(former)
    if (!isOwn) return
    const { keyChainServiceName } = appActivation
    await appActivation.setKeyChain('username', keyChainServiceName, fields.corvaneUserCorporateId)
  }
}
