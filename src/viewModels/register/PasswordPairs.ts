import { subject } from '../subjects'
import { NewUser } from './NewUser'

type Kind = 'Login' | 'Txn'

const values = () => ({
  /** The new passwords can't be sent yet. */
  checkUserPwdEnable: true,
})

/** New passwords that are typed twice, without the old ones. The profile holds them. */
export class PasswordPairs extends subject({ values, uses: [NewUser] }) {
  /** Whether the passwords of a new user can't be sent yet. */
  checkUserPwd(): boolean {
    return !this.areFilled(this.facilityOption === 'T' ? ['Login', 'Txn'] : ['Login'])
  }

  /** Whether the passwords in place of forgotten ones can't be sent yet. */
  checkForgotPwd(): boolean {
    const { loginPwdChk, txnPwdChk } = this.context.root.myProfile
    const asked = { Login: loginPwdChk, Txn: txnPwdChk }
    return !this.areFilled((['Login', 'Txn'] as const).filter(kind => asked[kind] === 'Y'))
  }

  clearPwd(): void {
    Object.assign(this.context.root.myProfile, {
      newForceLoginPassword: '',
      confirmForceLoginPassword: '',
      newForceTxnPassword: '',
      confirmForceTxnPassword: '',
    })
  }

  private areFilled(kinds: Kind[]): boolean {
    const { myProfile } = this.context.root
    const isFilled = (kind: Kind) => {
      const secret = myProfile[`newForce${kind}Password`]
      return secret !== '' && secret === myProfile[`confirmForce${kind}Password`]
    }
    return kinds.length > 0 && kinds.every(isFilled)
  }
}
