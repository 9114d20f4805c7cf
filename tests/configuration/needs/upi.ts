/*
 * Lists events by page for UPI: registration, addresses, payees, sending, collecting and
 * complaints. Several steps give the event that opens a confirmation `false` and the confirming
 * event `true`. The password page is shared, so its entries hang on strings, built first, that say
 * which confirmation leads to it.
 */
import { forBanks, type Needs } from './Needs'

/** The one-time password comes after these. Nobody but a bank's own pages has it asked for the transfers to a savings scheme. */
const ASKS = 'CreateVPAPayeeOTPPage'
/**
 * Reads `onSendMoneyRegBenfAuthConfirmClick > CreateVPAPayeeOTPPage`. The confirming event itself
 * is `true` on its own page; only the password events wait for it to lead here.
 */
const paysKnown = `onSendMoneyRegBenfAuthConfirmClick > ${ASKS}`
const paysAnybody = `onSendMoneyAdhocAuthConfirmClick > ${ASKS}`
const addsPayee = `onVPAPayeeAddAuthConfirmClick > ${ASKS}`

/**
 * `ASKS` repeats the key `CreateVPAPayeeOTPPage`, so the two have to be renamed together.
 */
export default {
  UPIUserRegConfirmPage: { onUPIUserRegConfirmClick: true },
  UPIUserDeRegistrationPage: { onUPIUserDeRegConfirmClick: true },
  // Without it the bank has done it already.
  BlockedUnblockedUPIConfirmationPage: { onUPIBlockingConfirmClick: false },

  VPAListLandingPage: { onVPAListClick: true },
  VPAPayeeListLandingPage: { onVPAPayeeListClick: true, onDeleteVPAPayeeClick: false },
  ValidateVPAPayeePage: { onValidateVPAPayeeContinueClick: true },
  CreateVPAPayeePage: { onVPAPayeeAddAuthConfirmClick: true },
  DeleteVPAPayeeConfirmationPage: {
    onVPAPayeeDeleteAuthClick: false,
    onVPAPayeeDeleteAuthConfirmClick: true,
  },
  CreateVPAPayeeOTPPage: {
    onCreateVPAPayeeOTPBackClick: addsPayee,
    onCreateVPAPayeeOTPSubmitClick: addsPayee,
    // Both kinds of sending share this back event but have a submit event each, so it takes both
    // strings and the submits one apiece.
    onSendMoneyRegOTPBackClick: has => has(paysKnown, paysAnybody),
    onSendMoneyRegOTPSubmitClick: paysKnown,
    onSendMoneyAdhocOTPSubmitClick: paysAnybody,
    ...forBanks(
      'onPPFTransferOTPBackClick',
      'onPPFTransferOTPSubmitClick',
      'onSSYTransferOTPBackClick',
      'onSSYTransferOTPSubmitClick',
    ),
  },

  SendMoneyToRegBenfPage: { onSendMoneyContinueClick: false },
  SendMoneyToAdhocPage: { onSendMoneyAuthClick: false, onSendMoneyAdhocAuthConfirmClick: true },
  SendMoneyConfirmationPage: {
    onSendMoneyRegBenfAuthConfirmClick: true,
    onSendMoneyAdhocAuthConfirmClick: true,
  },

  CollectMoneyToRegBenfPage: { onCollectMoneyContinueClick: false },
  CollectMoneyRequestsLandingPage: {
    onCollectMoneyRqListClick: true,
    onApproveCollectMoneyClick: false,
    onRejectCollectMoneyClick: false,
  },
  CollectMoneyApproveConfirmationPage: {
    onCollectMoneyApproveAuthClick: false,
    onCollectMoneyApprovalAuthConfirmClick: true,
  },
  CollectMoneyRejectConfirmationPage: {
    onCollectMoneyRejectAuthClick: false,
    onCollectMoneyRejectAuthConfirmClick: true,
  },

  UPITransactionHistoryLandingPage: { onUPITranHisListClick: true, onDisputeMgmtClick: false },
  UPIComplaintManagementLandingPage: { onUPICompListClick: true },
} satisfies Needs
