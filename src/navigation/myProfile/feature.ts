import { Devices } from '@/viewModels/myProfile/Devices'
import { ForcedChange } from '@/viewModels/myProfile/ForcedChange'
import { ForgottenUserId } from '@/viewModels/myProfile/ForgottenUserId'
import { KeychainCopy } from '@/viewModels/myProfile/KeychainCopy'
import { Language } from '@/viewModels/myProfile/Language'
import { PageDialog } from '@/viewModels/myProfile/PageDialog'
import { PasswordRecovery } from '@/viewModels/myProfile/PasswordRecovery'
import { Passwords } from '@/viewModels/myProfile/Passwords'
import { ResendCodes } from '@/viewModels/myProfile/ResendCodes'
import { WrittenDates } from '@/viewModels/myProfile/WrittenDates'
import type { Feature } from '../Feature'

/**
 * The customer's passwords, phones and language. The pages from `ForgotPasswordReset` to `ForgotPasswordSuccessful` are
 * samples: the sign-in page leads to those of `appActivation`.
 */
export default {
  uses: ['appActivation', 'register'],
  subjects: {
    myProfile: [
      Passwords,
      ResendCodes,
      ForcedChange,
      ForgottenUserId,
      KeychainCopy,
      Language,
      PageDialog,
      PasswordRecovery,
      Devices,
      WrittenDates,
    ],
  },
  events: {
    ManageDevicePage: {
      onAskAnew: { failsSilently: true },
      onMaxAskAnew: { failsSilently: true },
      onDeActClick: { changes: true },
      onMaxDeActClick: { changes: true },
      onCurrentDeviceDeActivate: { changes: true },
    },
    DeActivePage: { onCurrentDeviceDeActivate: { changes: true } },
    EditDevicePage: { onEditConfirmClick: { changes: true } },
    ForcePasswordLoginTransaction: { onSubmitButtonClick: { changes: true } },
    SMSChangePwdLandingPage: { onSMSChangePwdConfirmationYesClick: { changes: false } },
    ForgotLoginTransaction: { onForgotLoginTranDoneClick: { changes: true } },
    ForgotPasswordAuthenticate: { onForgotPwdAuthClick: { changes: false } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
