/*
 * Maps the pages for signing in, activating phones, registering, accounts, mails and settings to
 * their events, each with what lets customers raise it. Conditions that are used more than once
 * stand above the table, so a change to one reaches all events that share it. A string asks for a
 * single name; a function is there for alternatives, combinations or the absence of a name.
 * Nothing here keeps state: each condition is answered from the `has` that it is given.
 */
import type { Has, Needs } from './Needs'

/**
 * A string can only ask that something is there, so its absence takes a function. Events with this
 * condition and those with 'MPIN' exclude each other: no bank has both by these rules.
 */
const withPassword = (has: Has) => !has('MPIN')

/** A bank without such accounts has the event on no page. */
const accounts = {
  onOprAccountDetailsClick: true,
  onDepositAccountDetailsClick: 'onDepositAccountDetailsClick',
  onLoanAccountDetailsClick: 'onLoanAccountDetailsClick',
}

/** Signing in with a finger is set up with the pages that also activate a phone. */
const byFinger = (has: Has) =>
  has('RetailUserDashboardPage onAppActivationProceedClick', 'BioMatrixLoginPage onAppActivationProceedClick')
/**
 * The same event name as in `byFinger`, but on other pages, so the page must stay in the string. A
 * bank with only the dashboard's event gets false here and true there: its customers can cancel by
 * `onTouchIDOTPAuthenticateCancelClick`, but not by `onOTPAuthenticateCancelClick`.
 */
const beforeSignIn = (has: Has) =>
  has('RegisterCustomerIdPage onAppActivationProceedClick', 'onNavToAppActivation')
/**
 * The page behind the sign belongs to the condition: `onSubmitClick` is too common a name to tell
 * this way from others.
 */
const afterChange = 'onSubmitClick > AppActivationSuccessfulPage'
/**
 * Both login pages share this one object, so an event added here counts for the old page as well.
 */
const signIn = {
  // Through a login realm.
  onLoginLoad: 'challengeresponse',
  onMPINLoginClick: false,
  onLoginClick: withPassword,
  // Both halves must hold. With 'MPIN' this is false whatever `byFinger` says; without it, one of
  // the two finger events is still needed.
  onPwdLoginClickforTouchID: (has: Has) => withPassword(has) && byFinger(has),
}

/** Who has as many phones as the bank allows gives one up first. */
const beforeActivation = (has: Has) => has('onMaxDeactivate', 'onManageDevicePage')

/** The pages for a forgotten password also bind a phone. */
const ofPassword = (has: Has) =>
  has(
    'onForgotPasswordClick > ForgotPasswordUserIDPage',
    'onForgotLoginTransClick > ForgotPasswordUserIDPage',
  )

/**
 * Both events belong to pages that lead back to `ContactUs`, and the part before the sign decides
 * which one: a bank that has the page only under LGN lets customers raise the first and not the
 * second.
 */
const contact = {
  onContactUsPostLoginClick: 'LGN > ContactUs',
  onContactUsClick: 'NGN > ContactUs',
}

/** The same pages serve who registers, and who changes the channels later. */
const isRegistering = 'RegisterOTPAuthPage'
/**
 * `isRegistering` and this one don't exclude each other. A bank can have both ways, and then the
 * events of both are possible on `RegisterChannelSelection`.
 */
const isSignedIn = 'LGN > RegisterChannelSelection'
/** A channel that the bank lacks is on none of these ways. */
const hasSms = (has: Has) => has('gotoSMSAuthPage', 'gotoSMSAuthPreLoginPage', 'smsPwdPage')
/**
 * Any one of the three names proves the channel, and two of them are themselves events with this
 * condition. So a bank that has only `ussdPinPage` also opens the way to
 * `gotoUSSDAuthPreLoginPage`.
 */
const hasUssd = (has: Has) => has('gotoUSSDAuthPage', 'gotoUSSDAuthPreLoginPage', 'ussdPinPage')
/**
 * Needs a call of `has` of its own beside other conditions, since names within one call are
 * alternatives.
 */
const ofInternetBanking = 'RegisterConfirmationPage'

/**
 * Where `accounts` is spread, the page's own entries come after it and would win over a shared one
 * of the same name.
 */
export default {
  RetailUserLoginPage: signIn,
  RetailUserLoginPageOld: signIn,
  LandingPageAppVersion: {
    closeAppVersion: 'LGN > LandingPageAppVersion',
    closeWithoutLoginAppVersion: 'NGN > LandingPageAppVersion',
  },
  ContactUsSearchResult: contact,
  UserManualPage: contact,
  StepupAuthenticateTermsAndConditionsPage: { onStepupAuthenticateTermAndConditionProceedClick: true },

  RetailUserDashboardPage: { ...accounts, onAppActivationProceedClick: false },
  RetailUserAccountsPage: {
    ...accounts,
    onAccountDetailsClick: false,
    onTransSearchDetailsClick: 'RetailUserTransSearchPage',
    onGenerateMMIDClick: 'onViewMMIDClick',
    onCancelMMIDClick: 'onViewMMIDClick',
  },
  RetailUserAccountDetailsPage: { ...accounts, onAccountClick: false, onTransactionSearchClick: false },
  RetailUserTransSearchPage: {
    ...accounts,
    onAccountClick: false,
    onAccountDetailsClick: false,
    onOprTransSearchClick: true,
    onDepTransSearchClick: 'onDepositAccountDetailsClick',
    onLoanTransSearchClick: 'onLoanAccountDetailsClick',
  },
  FavoriteListPage: { favoriteList: true },

  MailsDetailsPage: {
    onDetailsCloseClick: 'onInboxMailClick',
    onReplyClick: 'onInboxMailClick',
    InboxMailDelete: 'onInboxMailClick',
    MailsSentList: 'MailsSentListPage onMessageClick',
    SentMailDelete: 'MailsSentListPage onMessageClick',
    MailsTrashList: 'MailsTrashListPage onMessageClick',
    TrashMailDelete: 'MailsTrashListPage onMessageClick',
    MailsBroadcastList: 'MailsBroadcastListPage onMessageClick',
  },
  MailsComposePage: {
    onSendClick: true,
    onSendConfirmClick: true,
    onReplySendClick: 'onReplyClick',
    onReplySendConfirmClick: 'onReplyClick',
    onCancelConfirmClick: true,
  },
  MailsConfirmationPage: { onReplySendClick: 'onReplyClick' },

  AppActivationOTPAuthenticatePage: {
    onAppActivationOTPProceedClick: beforeSignIn,
    onOTPAuthenticateCancelClick: beforeSignIn,
    onTouchIDOTPAuthenticateCancelClick: byFinger,
    // This event and the next divide the banks with finger sign-in by 'MPIN', so exactly one of
    // them is possible there. Without finger sign-in neither is.
    onValidateSMSOTPForTouchIDAndMPINClick: has => has('MPIN') && byFinger(has),
    onValidateSMSOTPForTouchIDAndPWDClick: has => withPassword(has) && byFinger(has),
    // A bank that doesn't limit the phones has neither of these two.
    onMaxDeviceInfo: 'onManageDevicePage',
  },
  AppActivationSetMPINPage: {
    onAppActivationSetMPINSubmitClick: true,
    onManageDevicePage: 'onMaxDeviceInfo',
    // The same condition as for `onValidateSMSOTPForTouchIDAndMPINClick` on the page for the
    // one-time password; if one changes, the other has to be looked at too.
    onActivateTouchIDClick: has => has('MPIN') && byFinger(has),
  },
  AppActivationSetMPINTouchIDPage: { onAppActivationSetMPINSubmitClick: true },
  AppActivationSuccessfulPage: {
    onAppActivationSuccessLoginClick: beforeSignIn,
    onAppActivationSuccessClick: afterChange,
    // Wider than the event above. A bank with finger sign-in but without a change that ends here
    // has only this one.
    onAppActivationSuccessClickGotoDashboard: has => has(afterChange) || byFinger(has),
  },
  ActivationChangeMPINPage: { onSubmitClick: true },
  BioMatrixLoginPage: { onAppActivationProceedClick: true },
  RegisterCustomerIdPage: { onAppActivationProceedClick: true, onCustomerIdCancelClick: true },
  ManageDevicePage: {
    onAskAnew: false,
    onMaxAskAnew: false,
    onNoDeActClick: 'onMngAcClick',
    onDeActClick: 'onMngAcClick',
    onCurrentDeviceDeActivate: 'onMngAcClick',
    onMngEditClick: 'onMngAcClick',
    onCancelClick: 'onMngAcClick',
    onMaxDeActClick: beforeActivation,
  },
  DeActivePage: { onCurrentDeviceDeActivate: true },
  DeActiveSuccessPage: { onDeactiveDoneClick: 'onDeActClick', onNavigateMpin: beforeActivation },

  ForgotMPINLandingPage: { onForgotMPINClick: 'MPIN' },
  ForgotPasswordUserIDPage: { onForgotUserIDCloseClick: ofPassword },
  ForgotPasswordAuthenticatePage: { onForgotPwdAuthClick: ofPassword, onOTPClick: 'onAuthDeviceClick' },
  ForgotLoginTransaction: { onForgotLoginTranDoneClick: true },

  RegisterSelfEnrolment: { onRegisterAuthService: true },
  RegisterOTPAuthPage: {
    gotoDCAuthPage: true,
    gotoCCAuthPage: true,
    onEnquiryOTPAuthClick: 'onEnquiryClick',
    onEnquiryOTPCCAuthClick: 'onEnquiryClick',
    onEnquiryOTPDCAuthClick: 'onEnquiryClick',
    // Two calls, because both must be there: `has('MPIN', ofInternetBanking)` would already be
    // true with one of them.
    onEBFlowOTPAuthClick: has => has('MPIN') && has(ofInternetBanking),
  },
  RegisterPasswordSet: {
    onSetLoginPwdClick: withPassword,
    onSetLoginAndTxnPwdClick: withPassword,
    onSetLoginPwdMPINFlow: 'MPIN',
    onSetLoginAndTxnPwdMPINFlow: 'MPIN',
    onEnquiryProceed: 'onEnquiryClick',
  },
  RegisterExistingUser: {
    // Nobody else shows a card to activate a phone.
    onNavToAppActivation: has => has('MPIN', 'AppActivationCreditCardAndDebitCardPage'),
  },
  RegisterConfirmationPage: { onYesClick: withPassword, onYesClickForMPIN: 'MPIN' },
  RegisterOnlineAccountSelection: {
    onAccountSelectionClick: true,
    onRegisterChannelSuccessOkClick:
      'onRegisterChannelAuthenticationConfirmClick > RegisterOnlineAccountSelection',
  },
  RegisterOnlineSuccessful: {
    onRegisterChannelSuccessOkClick: 'onRegisterChannelAuthenticationConfirmClick > RegisterOnlineSuccessful',
  },
  RegisterChannelSelection: {
    onOtherChannelSelectionPreLoginClick: false,
    // The channel alone isn't enough. With `smsPwdPage` but no `RegisterOTPAuthPage`, `hasSms` is
    // true and this stays false, as nobody comes here to register.
    gotoSMSAuthPage: has => has(isRegistering) && hasSms(has),
    gotoUSSDAuthPage: has => has(isRegistering) && hasUssd(has),
    gotoAccountsPage: isRegistering,
    confirmationPage: isSignedIn,
    onShowMessageClick: isSignedIn,
    onMyProfileClick: isSignedIn,
  },
  RegisterOnlineAuthentication: {
    gotoSMSAuthPreLoginPage: hasSms,
    gotoUSSDAuthPreLoginPage: hasUssd,
  },
  RegisterChannelSMSPassword: {
    validateSMSPasswordPage: true,
    onSMSChannelPasswordSubmitClick: 'gotoSMSAuthPreLoginPage',
    // Goes on from the SMS password to the other channel, so it takes both: a bank with SMS alone
    // gets false from `hasUssd`.
    continuePasswordSetting: has => has('gotoSMSAuthPreLoginPage') && hasUssd(has),
    // Doesn't depend on the other channel. A bank with both USSD and internet banking can need
    // this event and the one above.
    isEbUserGoToSMSPasswordPage: has => has('gotoSMSAuthPreLoginPage') && has(ofInternetBanking),
    setSMSPassword: 'smsPwdPage',
    onSMSChannelPasswordCloseClick: 'smsPwdPage',
  },
  RegisterChannelUSSDPassword: {
    validateUSSDPinPage: true,
    onSuccessGotoUSSDChannelPasswordPage: 'gotoUSSDAuthPreLoginPage',
    // The counterpart of `isEbUserGoToSMSPasswordPage`, with the USSD event in place of the SMS
    // one. Change the two together.
    isEbUserGoToUSSDPinPage: has => has('gotoUSSDAuthPreLoginPage') && has(ofInternetBanking),
    setUSSDPin: 'ussdPinPage',
    onUSSDChannelPasswordCloseClick: 'ussdPinPage',
  },
  RegisterChannelAuthentication: {
    smsPwdPage: hasSms,
    ussdPinPage: hasUssd,
    // Without internet banking a bank has neither.
    ebPwdPage: has => has('MPIN') && has('setEBPassword'),
    // This event and `ebPwdPage` ask for each other, so a bank with just one of them is found out.
    // With 'MPIN' and only `ebPwdPage`, this is true and tells that `setEBPassword` belongs there
    // too; with neither, both are false.
    setEBPassword: has => has('MPIN') && has('ebPwdPage'),
    onOtherChannelSkipClick: true,
  },
  RegisterChannelSuccessful: { onRegisterChannelSuccessOkClick: isSignedIn },

  UpdateAddressLandingPage: {
    onCountrySelectComm: true,
    onCountrySelectPerm: true,
    onCountrySelectWork: true,
  },
  UpdateCommunicationAddressLandingPage: { onCountrySelect: true },
  UpdatePermanentAddressLandingPage: { onCountrySelect: true },
  UpdateAddressConfirmationPage: {
    onPrevServiceClick: true,
    onCommAddTabClick: false,
    onPermanentTabClick: false,
  },
  UpdateUserID: { onWarningNNConfirmClick: true, onNoClick: 'onWarningNNConfirmClick', onUserIdEdit: true },
  UpdatePrimaryAccountPage: { noPrimaryAccount: true },
  ManageAlertPage: { onManageAlertDetailsClick: true },
  ManageAlertDetailsPage: {
    onManageAlertDetailsSubscribeOFFSubmitClick: true,
    onManageAlertDetailsSubmitClick: true,
    onManageAlertPageBackClick: true,
  },
  ManageAlertConfirmPage: {
    onManageAlertDetailsSubscribedClick: true,
    onManageAlertDetailsUnsubscribedClick: true,
    onManageAlertDetailsSubmitClick: true,
  },
  NotificationList: { onViewNotifClick: false },
  DNDSettingsPage: { notRegisteredForAlerts: true },
  MyActivitiesSearchPage: { onServiceSearchClick: true },
  SetLimitLandingPage: { onSetLimitConfirmationYesClick: true },
  EStatementsSearchPage: { downloadStatements: true },
} satisfies Needs
