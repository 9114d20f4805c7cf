import type { Has, Needs, Way } from './Needs'

/** Whoever goes on from one of these pages comes to the next by itself, where the workflow has no event for that. */
const after =
  (event: string, ...pages: string[]) =>
  (has: Has) =>
    has(...pages) && !has(event)

/** Pages that the app opens without an event, and what lets it: other pages, or a plug-in of the step-up framework. */
export const opened: Record<string, Way> = {
  SendMoneyConfirmationPage: after('onSendMoneyContinueClick', 'SendMoneyToRegBenfPage'),
  CollectMoneyConfirmationPage: after(
    'onCollectMoneyContinueClick',
    'CollectMoneyToRegBenfPage',
    'CollectMoneyToAdhocPage',
  ),
  CollectMoneyApproveConfirmationPage: after('onApproveCollectMoneyClick', 'CollectMoneyRequestsLandingPage'),
  CollectMoneyRejectConfirmationPage: after('onRejectCollectMoneyClick', 'CollectMoneyRequestsLandingPage'),
  DisputeManagementPage: after('onDisputeMgmtClick', 'UPITransactionHistoryLandingPage'),
  DeleteVPAPayeeConfirmationPage: after('onDeleteVPAPayeeClick', 'VPAPayeeListLandingPage'),
  StepupAuthenticatePasswordChallengePage: 'PasswordChallengeStepupAuthenticator',
  StepupAuthenticateRSATokenPage: 'RSATokenStepupAuthenticator',
  StepupAuthenticateOTPPage: 'SMSOTPStepupAuthenticator',
  StepupAuthenticateQuestionPage: 'SecurityQuestionsStepupAuthenticator',
  StepupAuthenticateSetQuestionPage: 'SetSecurityQuestionsStepupAuthenticator',
  StepupAuthenticateSuccessPage: 'SetSecurityQuestionsStepupAuthenticator',
  StepupAuthenticateTermsAndConditionsPage: 'TermsConditionsStepupAuthenticator',
}

/** Pages that only offer ways to go on, each by an event that a bank may lack. */
export const PAGES_OF_WAYS = new Set([
  'ChequesLandingPage',
  'DebitCardLandingPage',
  'QuickPayViewAllPage',
  'RegAndPayInitiate',
  'RegisterChoice',
])

/** Global events that no page's own files name. */
export default {
  CorvaneCommon: {
    XFRTxnTypeDefinition: 'FundTransferInitiate',
    PMTTxnTypeDefinition: has => has('FundTransferInitiate', 'BBPSQuickPayIntermediatePage'),
    onSelfInitiateTransfer: 'FundTransferInitiate',
    onWithinBankInitiateTransfer: 'FundTransferInitiate',
    onOtherBankInitiateTransfer: 'FundTransferInitiate',
    fetchBBPSQuickPayFromAccounts: 'BBPSQuickPayIntermediatePage',
    fetchBBPSRedoFromAccounts: 'RedoTxnDetailsPage',
    onclickPayToMerchant: 'QRPayLandingPage',
    onQRManageCardsClick: 'QRPayLandingPage',
    uploadProfilePic: 'ProfilePicLandingPage',
    // For whom the bank offers no account, card or deposit.
    onServiceReqCloseClick: has =>
      has(
        'AadhaarRegister',
        'ActivateDebitCardPage',
        'ApplyNewDCDetails',
        'BreakFixedDepositInit',
        'CancelAndApplyDebitCard',
        'ChangeDebitCardPinPage',
        'CrmRaiseComplaintInitPage',
        'GeneratePinPage',
        'HotlistDebitCard',
        'OpenNewFixedDepositAccount',
        'OpenNewRecurringDepositAccount',
        'PPSDataCapturePage',
        'RenewFixedDeposit',
        'RequestDebitCardPINPage',
      ),
  },
} satisfies Needs
