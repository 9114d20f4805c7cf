import type { Adapter } from './adapter'
import { accountAdapters } from './accounts/adapters'
import { chooseRule, sendNewCode } from './authorisation'
import { locate } from './locator/locate'
import { payeeAdapters } from './payees/adapters'
import { switchProfile } from './signIn/profiles'
import { signIn } from './signIn/signIn'
import { signOut } from './signIn/signOut'
import { stepUpAdapters } from './signIn/stepUp'
import { transferAdapters } from './transfers/adapters'

/** Every service that the bank answers, under the name by which the app's workflows call it. */
export const adapters = {
  AuthenticationService: { open: signIn },
  SwitchAccountDetailsService: switchProfile,
  SwitchLinkedAccountDetailsService: switchProfile,
  JSONLocationService: { open: locate },
  LogoutService: { open: signOut },
  ...stepUpAdapters,
  ApprovalRuleService: chooseRule,
  RegenerateSMSOTP: { open: sendNewCode },
  ...accountAdapters,
  ...payeeAdapters,
  ...transferAdapters,
} satisfies Record<string, Adapter>

export type AdapterName = keyof typeof adapters
