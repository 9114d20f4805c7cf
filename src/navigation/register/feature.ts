import { AccountChoice } from '@/viewModels/register/AccountChoice'
import { ChannelPasswords } from '@/viewModels/register/ChannelPasswords'
import { Channels } from '@/viewModels/register/Channels'
import { ChannelSteps } from '@/viewModels/register/ChannelSteps'
import { Enquiry } from '@/viewModels/register/Enquiry'
import { Enrolment } from '@/viewModels/register/Enrolment'
import { ExistingUser } from '@/viewModels/register/ExistingUser'
import { Journey } from '@/viewModels/register/Journey'
import { NewPasswords } from '@/viewModels/register/NewPasswords'
import { NewUser } from '@/viewModels/register/NewUser'
import { PasswordPairs } from '@/viewModels/register/PasswordPairs'
import { Proofs } from '@/viewModels/register/Proofs'
import { Rules } from '@/viewModels/register/Rules'
import type { Feature } from '../Feature'

/** The ways to a sign-in for who has none in this app, and the choice of ways to bank, also for who is signed in. */
export default {
  uses: ['myProfile', 'appActivation'],
  subjects: {
    register: [
      Rules,
      Journey,
      Proofs,
      Channels,
      ChannelPasswords,
      ChannelSteps,
      Enrolment,
      NewUser,
      PasswordPairs,
      ExistingUser,
      Enquiry,
      AccountChoice,
      NewPasswords,
    ],
  },
  events: {
    RegisterOfflineForm: { onRegisterOfflineSuccessClick: { changes: true } },
    RegisterPasswordSet: {
      onSetLoginPwdClick: { changes: true },
      onSetLoginAndTxnPwdClick: { changes: true },
      onSetLoginPwdMPINFlow: { changes: true },
      onSetLoginAndTxnPwdMPINFlow: { changes: true },
    },
    RegisterNewUserSetPasswordPage: { onSubmitButtonClick: { changes: true } },
    RegisterChannelSelection: {
      onOtherChannelSelectionPreLoginClick: { changes: true },
      gotoAccountsPage: { changes: true },
    },
    RegisterOnlineAuthentication: { onOtherChannelSelectionPreLoginClick: { changes: true } },
    RegisterChannelAuthentication: { onOtherChannelSkipClick: { changes: false } },
    RegisterChannelSMSPassword: {
      isEbUserGoToSMSPasswordPage: { changes: true },
      onSMSChannelPasswordSubmitClick: { changes: true },
    },
    RegisterChannelUSSDPassword: {
      isEbUserGoToUSSDPinPage: { changes: true },
      onSuccessGotoUSSDChannelPasswordPage: { changes: true },
    },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
