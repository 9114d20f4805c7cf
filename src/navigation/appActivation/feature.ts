import { CardStep } from '@/viewModels/appActivation/CardStep'
import { CodeStep } from '@/viewModels/appActivation/CodeStep'
import { FingerEnrolment } from '@/viewModels/appActivation/FingerEnrolment'
import { FingerSwitch } from '@/viewModels/appActivation/FingerSwitch'
import { ForgottenMpin } from '@/viewModels/appActivation/ForgottenMpin'
import { MpinChange } from '@/viewModels/appActivation/MpinChange'
import { MpinRules } from '@/viewModels/appActivation/MpinRules'
import { NewMpin } from '@/viewModels/appActivation/NewMpin'
import type { Feature } from '../Feature'

/**
 * Binds the phone to a customer, who then signs in with an MPIN or a finger. Here are also the ways back for who has
 * forgotten an MPIN or a password: `RegisterCustomerIdPage` begins the one, `ForgotPasswordUserIDPage` the other.
 */
export default {
  uses: ['myProfile', 'register'],
  subjects: {
    appActivation: [
      MpinRules,
      CodeStep,
      CardStep,
      NewMpin,
      MpinChange,
      ForgottenMpin,
      FingerEnrolment,
      FingerSwitch,
    ],
  },
  events: {
    AppActivationOTPAuthenticatePage: {
      onAppActivationOTPProceedClick: { changes: false },
      onValidateSMSOTPForTouchIDAndMPINClick: { changes: false },
      onValidateSMSOTPForTouchIDAndPWDClick: { changes: false },
    },
    AppActivationSetMPINPage: {
      onAppActivationSetMPINSubmitClick: { changes: true },
      onActivateTouchIDClick: { changes: true },
    },
    ActivationChangeMPINPage: { onSubmitClick: { changes: true } },
    AppActivationSetMPINTouchIDPage: { onAppActivationSetMPINSubmitClick: { changes: true } },
    ForgotPasswordAuthenticatePage: { onOTPClick: { changes: true } },
    ForgotPasswordSetPasswordPage: { onForgotPwdSetPwdClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
