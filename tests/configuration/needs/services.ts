/*
 * Lists events by page for cards, deposits, tax forms, insurance, pension, AEPS and complaints.
 * Most entries are plain values, but those of the shared password page are computed when the
 * module loads: `after` makes a condition from the pages that may lead there, `codes` files it
 * under the request, and the export turns each request into two events. Pages with the same needs
 * share the object `cards`.
 */
import { forBanks, type Has, type Needs } from './Needs'

/** Where the workflow of a request leads to the shared page for a one-time password, that page has to send it, or lead back. */
const after =
  (...pages: string[]) =>
  (has: Has) =>
    has(...pages.map(page => `${page} > CustomCardlessCashWithdrawOTPPage`))
/**
 * The keys become part of event names, so their spelling and capitals count: `Cardless` gives
 * `onCardlessOTPSubmitClick` and `onCardlessOTPBackClick`. The condition for `LinkCreditCard` asks
 * for `LinkCreditCard > CustomCardlessCashWithdrawOTPPage` and for `LinkCreditCardConfirm >
 * CustomCardlessCashWithdrawOTPPage`. The three limits name the same pages, so they always get the
 * same answer.
 */
const codes = {
  Cardless: after('CustomCardlessCashWithdrawAuthPage'),
  LockUnlock: after('EnableDisableDCInqPage', 'EnableDisableDCTxnPage'),
  LinkCreditCard: after('LinkCreditCard', 'LinkCreditCardConfirm'),
  AadhaarReg: after('AadhaarRegisterAuthPage'),
  UpdateATMLimit: after('ChangeDebitLimitPage', 'ChangeDebitLimitAuthPage'),
  UpdatePOSLimit: after('ChangeDebitLimitPage', 'ChangeDebitLimitAuthPage'),
  UpdateEcomLimit: after('ChangeDebitLimitPage', 'ChangeDebitLimitAuthPage'),
  PreMatureFDClosure: after('PreMatureFdConfirmationPage', 'PreMatureFdConfirmationAuthPage'),
  PMJJBY: after('PMJJBYOpenAuthPage', 'PMJJBYAuthPage'),
}

/** The app asks for today's cards where the workflow can. */
const cards = { onCreditCardsChange: false }

/**
 * Nine requests make eighteen entries for the first page, with submit and back of a request
 * sharing one function. `Object.fromEntries` leaves the compiler with plain string keys, so it
 * cannot point out a misspelt request.
 */
export default {
  CustomCardlessCashWithdrawOTPPage: Object.fromEntries(
    Object.entries(codes).flatMap(([request, way]) => [
      [`on${request}OTPSubmitClick`, way],
      [`on${request}OTPBackClick`, way],
    ]),
  ),

  HotlistDebitCard: {
    onHotlistDebitCardAccountNumberSelect: true,
    onDebitCardLandingClick: 'DebitCardLandingPage',
    onEmergencyClick: 'EmergencyPage',
  },
  BlockCreditCard: { onEmergencyClick: 'EmergencyPage' },
  CustomCardlessCashWithdrawInitPage: { onFetchBalForSelectedAcc: true },
  EnableDisableDCPage: { onAccountSelect: true, onContinueClick: true },
  ChangeDebitLimitPage: { onAccountSelect: true, onContinueClick: true },
  ChangeDebitCardPinPage: { onChangePinAccountNumberSelect: true, onChangeDebitCardContinueClick: true },
  CancelAndApplyDebitCard: { onCancelAndApplyDebitCardAccountNumberSelect: true },

  LinkCreditCardConfirm: cards,
  LinkCreditCardSuccess: cards,
  DelinkCreditCardConfirm: cards,
  DelinkCreditCardSuccess: cards,

  OpenNewRecurringDepositAccount: { onAccountChangeFetchAccountBalance: true },
  PreMatureFdClosureInit: { fetchOperativeAccountDetails: true },
  PreMatureFdConfirmationPage: { onFetchAuth: true },
  FDInqSuccessPage: { onFDStatusInqDetailsClick: true },
  CustomRDInqSuccessPage: { onFDStatusInqDetailsClick: true },

  Form15GHSubmitPage: { onFORM15GHFetchAuth: true, onFORM15GHFetchAuth2: true },
  CustomViewTaxCreditFormPage: { onCustIDClick: true },

  PMJJBYOpenAuthPage: { onConfirmClick: true, onConfirmClick1: true },
  PMSBYOpenAuthPage: { onConfirmClick: true, onMinorConfirmClick: true },
  AtalPensionYojanaPage: { onAtalPensionConfirmationClick1: true, onAtalPensionConfirmationClick: true },

  AEPSRequestPage: {
    onClickAEPSFlagCheckEvent: true,
    onClickAEPSEnableCheckFlag: true,
    onClickAEPSDisableCheckFlag: true,
  },
  AepsFacilityEnableConfirmation: {
    onClickAepsFacilityEnableConfirmation2: true,
    ...forBanks('onClickAEPSEnableFacilityTPINContinueClick'),
  },
  AepsFacilityDisableConfirmation: {
    onClickAepsFacilityDisableConfirmation: true,
    ...forBanks('onClickAEPSTPINContinueClick'),
  },

  CrmRaiseComplaintInitPage: {
    fetchCrmCategory: true,
    fetchCrmCategoryType: true,
    fetchCrmCategorySubType: true,
    fetchCrmStateList: true,
    fetchCrmPincode: true,
  },
  CrmSearchSolIdPage: { fetchCrmPincode: true },
} satisfies Needs
