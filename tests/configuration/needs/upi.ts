import type { Needs } from './Needs'

export default {
  CreateVPAPayeeOTPPage: {
    // Only some banks have the pages that lead here with these.
    onPPFTransferOTPBackClick: false,
    onPPFTransferOTPSubmitClick: false,
    onSSYTransferOTPBackClick: false,
    onSSYTransferOTPSubmitClick: false,
  },
  UPIUserRegConfirmPage: { onUPIUserRegConfirmClick: true },
  UPIUserDeRegistrationPage: { onUPIUserDeRegConfirmClick: true },
  CollectMoneyToRegBenfPage: { onCollectMoneyContinueClick: true },
  CollectMoneyRequestsLandingPage: {
    onCollectMoneyRqListClick: true,
    onApproveCollectMoneyClick: true,
    onRejectCollectMoneyClick: true,
  },
  CollectMoneyApproveConfirmationPage: {
    onCollectMoneyApproveAuthClick: true,
    onCollectMoneyApprovalAuthConfirmClick: true,
  },
  CollectMoneyRejectConfirmationPage: {
    onCollectMoneyRejectAuthClick: true,
    onCollectMoneyRejectAuthConfirmClick: true,
  },
  UPITransactionHistoryLandingPage: { onDisputeMgmtClick: true, onUPITranHisListClick: true },
  UPIComplaintManagementLandingPage: { onUPICompListClick: true },
  VPAListLandingPage: { onVPAListClick: true },
  VPAPayeeListLandingPage: { onVPAPayeeListClick: true, onDeleteVPAPayeeClick: true },
  ValidateVPAPayeePage: { onValidateVPAPayeeContinueClick: true },
  CreateVPAPayeePage: { onVPAPayeeAddAuthConfirmClick: true },
  DeleteVPAPayeeConfirmationPage: { onVPAPayeeDeleteAuthClick: true, onVPAPayeeDeleteAuthConfirmClick: true },
  SendMoneyToRegBenfPage: { onSendMoneyContinueClick: true },
  SendMoneyToAdhocPage: { onSendMoneyAuthClick: true, onSendMoneyAdhocAuthConfirmClick: true },
  SendMoneyConfirmationPage: {
    onSendMoneyRegBenfAuthConfirmClick: true,
    onSendMoneyAdhocAuthConfirmClick: true,
  },
  BlockedUnblockedUPIConfirmationPage: { onUPIBlockingConfirmClick: false },
} satisfies Needs
