import type { Needs } from './Needs'

export default {
  OpenNewRecurringDepositAccount: { onAccountChangeFetchAccountBalance: true },
  Form15GHSubmitPage: { onFORM15GHFetchAuth: true, onFORM15GHFetchAuth2: true },
  CustomViewTaxCreditFormPage: { onCustIDClick: true },
  PMJJBYOpenAuthPage: { onConfirmClick: true, onConfirmClick1: true },
  PMSBYOpenAuthPage: { onConfirmClick: true, onMinorConfirmClick: true },
  EnableDisableDCPage: { onAccountSelect: true, onContinueClick: true },
  ChangeDebitLimitPage: { onAccountSelect: true, onContinueClick: true },
  PreMatureFdClosureInit: { fetchOperativeAccountDetails: true },
  PreMatureFdConfirmationPage: { onFetchAuth: true },
  HotlistDebitCard: { onHotlistDebitCardAccountNumberSelect: true },
  CustomCardlessCashWithdrawInitPage: { onFetchBalForSelectedAcc: true },
  ChangeDebitCardPinPage: { onChangePinAccountNumberSelect: true, onChangeDebitCardContinueClick: true },
  CancelAndApplyDebitCard: { onCancelAndApplyDebitCardAccountNumberSelect: true },
  FDInqSuccessPage: { onFDStatusInqDetailsClick: true },
  CustomRDInqSuccessPage: { onFDStatusInqDetailsClick: true },
  ComplaintMgmtLandingPage: { onRaiseComplaintClick: true },
  CrmRaiseComplaintInitPage: {
    fetchCrmCategory: true,
    fetchCrmCategoryType: true,
    fetchCrmCategorySubType: true,
    fetchCrmStateList: true,
    fetchCrmPincode: true,
  },
  CrmSearchSolIdPage: { fetchCrmPincode: true },
  AepsFacilityEnableConfirmation: {
    onClickAepsFacilityEnableConfirmation2: true,
    onClickAEPSEnableFacilityTPINContinueClick: true,
  },
  AepsFacilityDisableConfirmation: {
    onClickAepsFacilityDisableConfirmation: true,
    onClickAEPSTPINContinueClick: true,
  },
  AtalPensionYojanaPage: { onAtalPensionConfirmationClick1: true, onAtalPensionConfirmationClick: true },
  AEPSRequestPage: {
    onClickAEPSFlagCheckEvent: true,
    onClickAEPSEnableCheckFlag: true,
    onClickAEPSDisableCheckFlag: true,
  },
} satisfies Needs
