/*
 * Maps the pages for paying and rejecting bills, for BBPS and for recharges to their events, each
 * with what lets customers raise it. On the pay page the way there decides: with a chosen biller,
 * from a payee's details, ad hoc, by a scan or with a pending bill. The constants above the table
 * name these ways once, and the pages for scheduling use them too. The authentication page asks
 * for the event before it, so its conditions follow from the pay events and not from the ways
 * themselves.
 */
import { forBanks, type Has, type Needs } from './Needs'

/**
 * These three pages are put before events whose names recur on other pages. The list, the landing
 * page and the pay page each have an `onPendingBillsPayNowClick`, and only the prefix tells them
 * apart.
 */
const LIST = 'MoveMoneyPendingBillsListPage'
const BILL = 'MoveMoneyPendingBillsViewPage'
const LANDING = 'MoveMoneyLandingPage'

/** Whom a bill can be paid to. */
const chosen = (has: Has) => has('onSelectBillerClick', 'BillPayNotification')
/**
 * Page and event in one string: it serves as a condition by itself and as a name within `has`.
 */
const fromDetails = 'PayeeBillerDetailsPage onPaymentInitiateTransferClick'
/**
 * Wider than `chosen`. Where the payee's details are the only way, this is true and `chosen` is
 * false: `onBillPayNowClick` can be raised, but `onToAccountClick` can't.
 */
const registered = (has: Has) => chosen(has) || has(fromDetails)
const scanned = 'onScannedBillClick'
const anybody = (has: Has) => has('onAdhocBillerSelectClick', scanned)

export default {
  MoveMoneyBillPayNowPage: {
    onBillPayNowClick: registered,
    onScheduleBillPayClick: registered,
    onRecurringBillPayClick: registered,
    onToAccountClick: chosen,
    // Neither a scan nor the payee's details are enough here, so `anybody` or `registered` would
    // open the event to banks that have only those ways.
    onNewPayeeClick: has => chosen(has) || has('onAdhocBillerSelectClick'),
    onPayeeBillerBackClick: fromDetails,
    onAdhocBillerPayNowClick: 'onAdhocBillerSelectClick',
    onQRAdhocBillerPayNowClick: scanned,
    onScheduleAdhocPayClick: anybody,
    // Any of the three is enough. The first two carry their page, because the bare name is also
    // that of this very event.
    onPendingBillsPayNowClick: has =>
      has(
        `${LIST} onPendingBillsPayNowClick`,
        `${LANDING} onPendingBillsPayNowClick`,
        'onPendingBillsPayClick',
      ),
    onViewPendingBillsBackClick: `${LIST} onPendingBillsPayNowClick`,
    onPendingBillsViewClick: 'onPendingBillsPayClick',
  },
  MoveMoneyBillSchedulePayPage: {
    onScheduleBillPayClick: registered,
    onRecurringBillPayClick: registered,
    onScheduleAdhocPayClick: anybody,
  },
  MoveMoneyBillPayAuthenticatePage: {
    onBillPayAuthenticationConfirmClick: 'onBillPayNowClick',
    onScheduleBillPayAuthConfirmClick: 'onScheduleBillPayClick',
    onRecurringBillPayAuthConfirmClick: 'onRecurringBillPayClick',
    // Ad hoc and scanned bills are confirmed by the same event, so a bank with either one needs
    // it.
    onAdhocBillPayAuthConfirmClick: has => has('onAdhocBillerPayNowClick', 'onQRAdhocBillerPayNowClick'),
    onAdhocScheduleBillPayAuthConfirmClick: 'onScheduleAdhocPayClick',
    onPendingBillAuthConfirmClick: 'MoveMoneyBillPayNowPage onPendingBillsPayNowClick',
  },
  MoveMoneyBillPaySuccessPage: { onPayeeClick: fromDetails },
  MoveMoneyPendingBillsRejectPage: {
    onDetailsRejectBillBackClick: `${BILL} onPendingBillsRejectClick`,
    onViewRejectBillBackClick: `${LIST} onPendingBillsRejectClick`,
    onLandingRejectBillBackClick: `${LANDING} onPendingBillsRejectClick`,
    // Where the page opens once more with the result, it tells of that and goes on by itself.
    onRejectBillMessageOkClick: 'onRejectBillAuthConfirmClick > MoveMoneyPendingBillsRejectPage',
    onErrorRejectOkClick: 'onRejectBillAuthConfirmClick > MoveMoneyPendingBillsRejectPage',
  },

  BBPSLandingPage: { onBBPSQuickPay: true },
  BBPSNewStandingInstructionsInitPage: { onBBPSCategorySelect: true, onBBPSBillerDetailsFetch: true },
  BBPSQuickPayBillerList: { onBBPSBillerDetailsFetch: true },
  BBPSQuickPayCustParamPage: { onBBPSPaymentContinueClick: true },
  BBPSQuickPayIntermediatePage: { onBBPSPaymentInitClick: true },
  BBPSQuickPayInitPage: { onBackClick: true },
  RedoTxnInit: { onDetailsClick: true },
  RedoTxnConfirm: { onTxnPwdAuth: true, onRuleSelected: true },

  BBPSStandingInstructionsInitPage: { onStandTranListClick: true, onNewStand: true },
  BBPSStandingInstructionDetailsPage: {
    onModifyClick: true,
    onDeleteClick: true,
    // Without it the bank has deleted the instruction already.
    onSubmitClick: false,
  },
  BBPSModifyNotificationDetailsPage: { onConfirmClick: true },
  BBPSNewStandingInstructionLandingPage: { onBBPSCategorySelect: true },
  BBPSNewStandingInstructionBillerList: { onBBPSBillerDetailsFetch: true },
  BBPSNewStandingInstructionInitPage: {
    onContinueClick: true,
    // Either page can ask for the bill.
    onBillFetch: has => !has('BBPSNewStandingInstructionContinuePage onBillFetch'),
  },
  BBPSNewStandingInstructionContinuePage: {
    onContinueClick: true,
    ...forBanks('onConfirmationYesClick', 'onSubmitClick'),
  },
  BBPSNewStandingInstructionConfirmationPage: { onSubmitClick: true },

  BBPSComplaintTransactionInitPage: { onfetchTransactionPeriodList: true },
  BBPSComplaintTransactionLandingPage: { onfetchTransactionDespositionList: true },

  MobileRechargeInitiate: { fetchOperator: true },
  RechargeHistoryPage: { getHistoryClick: true },
} satisfies Needs
