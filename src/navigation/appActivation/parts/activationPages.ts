/** The way to a bound phone, for which another one may have to be given up. */
export const ACTIVATION_PAGES = [
  'AppActivationOTPAuthenticatePage',
  'MaximumDeviceInfoPage',
  'ManageDevicePage',
  'EditDevicePage',
  'DeActivePage',
  'DeActiveSuccessPage',
  'AppActivationCreditCardAndDebitCardPage',
  'AppActivationSetMPINPage',
  'AppActivationSetMPINTouchIDPage',
]
