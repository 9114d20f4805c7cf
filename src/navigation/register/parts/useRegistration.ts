import { useRoot } from '@/controllers/inject'
import { keepWithin } from '@/controllers/keepWithin'
import { ACTIVATION_PAGES } from '@/navigation/appActivation/parts/activationPages'

/** From the first proof to the last request, which may be the one that binds the phone. */
const PAGES = [
  'RegisterNewUser',
  'RegisterNewUserDebitCardAuthPage',
  'RegisterNewUserSetPasswordPage',
  'RegisterExistingUser',
  'RegisterConfirmationPage',
  'RegisterOTPAuthPage',
  'RegisterDebitCardAuthPage',
  'RegisterCreditCardAuthPage',
  'RegisterChannelSelection',
  'UnregisteredInfoPage',
  'RegisterOnlineAuthentication',
  'RegisterChannelSMSPassword',
  'RegisterChannelUSSDPassword',
  'RegisterChannelEbankPassword',
  'RegisterChannelAuthentication',
  'RegisterOnlineAccountSelection',
  'RegisterPasswordSet',
  ...ACTIVATION_PAGES,
]

/** For a page that asks for a secret. Each request up to the last may name it, and then it is gone. */
export function useRegistration(): void {
  const { register } = useRoot()
  keepWithin(PAGES, () => register.forgetSecrets())
}
