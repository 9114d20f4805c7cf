import { whenIdle } from '@/components/whenIdle'
import { DEV_MODE } from '@/developer/devMode'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { ViewModel } from './ViewModel'

const REMEMBER_KEY = 'rememberUserIdStatus'

/** What the sign-in page needs of the customer's profile. Its other subjects join it later. */
export class MyProfile extends ViewModel {
  /** The user IDs that this phone remembers. The sign-in page suggests them. */
  rememberUserID = {
    rememberUserIDChk: false,
    rememberUser: [] as { name: string }[],
    /** For a bank's own workflow: the choice as the phone keeps it. */
    rememberUserIDChkStatus: false as string | boolean | null,
    /** The remembered id when there is exactly one. */
    userID: '',
    /** "1" while suggestions are shown. */
    autoCompleteChk: '0',
    /** The customer is moving through the suggestions. */
    stayFocused: false,

    initLoginPage: (): void => {
      const own = this.rememberUserID
      own.rememberUserIDChkStatus = phoneStorage.get(REMEMBER_KEY)
      own.rememberUserIDChk = own.rememberUserIDChkStatus === 'true'
      own.rememberUser = []
      own.autoCompleteChk = '0'
      this.context.services.FeatureLoader.whenLoaded('common', () => whenIdle(() => own.getData()))
    },

    getData: (): void => {
      const { root } = this.context
      root.jsonStore.getAllDocs((_error, users) => {
        const own = this.rememberUserID
        own.rememberUser = users ?? []
        const [only, another] = own.rememberUser
        if (!only || another) return
        own.userID = only.name
        // The customer may have begun to type.
        root.fields.corvaneUserCorporateId ||= only.name
      })
    },

    /** Remembered ids that contain what is typed. */
    suggestions: (): string[] => {
      const typed = this.context.root.fields.corvaneUserCorporateId.toLowerCase()
      const names = this.rememberUserID.rememberUser.map(user => user.name)
      return typed ? names.filter(name => name.toLowerCase().includes(typed)) : []
    },

    suggest: (): void => {
      const own = this.rememberUserID
      own.autoCompleteChk = own.suggestions().length ? '1' : '0'
    },

    /** The field is left: its suggestions stay while the focus is among them. */
    focusShift: (): void => {
      const own = this.rememberUserID
      setTimeout(() => {
        own.autoCompleteChk = own.stayFocused ? '1' : '0'
        own.stayFocused = false
      }, 5)
    },
  }

  saveCheckBoxStatus(status: boolean): void {
    phoneStorage.set(REMEMBER_KEY, String(status))
  }

  spaceCheckInPassword(event: KeyboardEvent): void {
    if (event.key === ' ') event.preventDefault()
  }

  /** Asks for the side menu to be made anew, and in developer mode for the bank id that this phone has stored. */
  getBankId(): void {
    const { root, services } = this.context
    services.FeatureLoader.whenLoaded('common', () => {
      root.menuProfile.menulistnotInitialized = true
      if (!DEV_MODE) return
      root.jsonStore.getBankid((_error, documents) => {
        const [stored] = documents ?? []
        if (stored) root.setBankId = stored.bankId
      })
    })
  }
}
