import { ViewModel } from './ViewModel'

const REMEMBER_KEY = 'rememberUserIdStatus'

export class MyProfile extends ViewModel {
  /** The photo that the customer has just chosen, a JPEG as Base64 text. */
  userProfilePicTemp = ''

  /** User ids that were used on this phone, offered while the customer types one. */
  rememberUserID = {
    rememberUserIDChk: false,
    /** "1" while the list of suggestions is open. */
    autoCompleteChk: '0',
    rememberUser: [] as { name: string }[],
    stayFocused: false,

    initLoginPage: (): void => {
      const own = this.rememberUserID
      own.rememberUserIDChk = localStorage.getItem(REMEMBER_KEY) === 'true'
      own.autoCompleteChk = '0'
      own.rememberUser = []
    },
  }

  saveCheckBoxStatus(status: boolean): void {
    localStorage.setItem(REMEMBER_KEY, String(status))
  }

  spaceCheckInPassword(event: KeyboardEvent): void {
    if (event.key === ' ') event.preventDefault()
  }

  getBankId(): void {
    this.context.root.menuProfile.menulistnotInitialized = true
  }

  override forget(): void {
    this.userProfilePicTemp = ''
  }
}
