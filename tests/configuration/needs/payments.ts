/*
 * Lists events by page for transfers, schedules, cheques and approvals, each with `true`, `false`,
 * a name or a function of `has`. Names that several entries hang on are constants at the top, so
 * those entries change together. The approval pages go further and share one whole object,
 * `decision`. An event can stand under several pages with different values, so the page has to be
 * read along with the event.
 */
import { forBanks, type Has, type Needs } from './Needs'

/**
 * Three entries hang on this page: paying now on two pages, and scheduling on
 * `MoveMoneyTransfersSchedulePayPage`. The pay-now page gives the same scheduling event `false`
 * instead.
 */
const TO_ANYBODY = 'MoveMoneyAdhocTransferInitPage'
/**
 * Goes with the SFT events for paying now, on a schedule and repeatedly. Their confirmations on
 * `MoveMoneyTransfersAuthenticatePage` name those events in turn, not this page.
 */
const TO_OWN_ACCOUNT = 'MoveMoneySFTSelfAccountsPage'
/**
 * The same page is also a key of the table below, written out there, so a new name has to be put
 * in both places.
 */
const HOW_OFTEN = 'MoveMoneyTransfersSchedulePayPage'

/** A bank without billers has none in its lists. */
const hasBillers = (has: Has) => has('onBillerListClick', 'onPayeeNewBillerAddClick')

/** What a company's user approves or rejects, and the events that open it. */
const transfer = 'onPendingPaymentClick'
/**
 * Holds the biller event in spite of its name, so it belongs with the `Biller` entries. Payments
 * to a payee go with `transfer`.
 */
const payee = 'onPendingBillerClick'
/**
 * Stands alone in `decision`, but the detail page extends it to `onPendingSRClick >
 * PendingApprovalDetailPage`: there the event has to lead to that very page as well.
 */
const request = 'onPendingSRClick'
/**
 * Four pages hold this same object, not copies of it. Changing a member changes all four, so a
 * page that has to differ needs an object of its own, for instance one that spreads this and
 * replaces a member.
 */
const decision = {
  onConfirmClick: transfer,
  onNoPwdConfirmClick: transfer,
  onBillerConfirmClick: payee,
  onBillerNoPwdConfirmClick: payee,
  onSRConfirmClick: request,
  onSRNoPwdConfirmClick: request,
}

export default {
  // The card leads to the list of these bills instead.
  MoveMoneyLandingPage: { onPendingBillsPayNowClick: false, onPendingBillsRejectClick: false },
  MoveMoneyBillersBeneficiaryList: { onSelectBillerClick: hasBillers },
  MoveMoneyTransfersPayNowPage: {
    onAdhocTransferPayNowClick: TO_ANYBODY,
    onPayeeBeneficiaryBackClick: 'PayeeBeneficiaryDetailsPage onPaymentInitiateTransferClick',
    onRecurringSchedulePayClick: HOW_OFTEN,
    // Without these the page only pays now.
    onTransfersSchedulePayClick: false,
    onSFTSchedulePayClick: false,
    onAdhocSchedulePayClick: false,
  },
  MoveMoneyTransfersSchedulePayPage: {
    onAdhocSchedulePayClick: TO_ANYBODY,
    onSFTSchedulePayClick: TO_OWN_ACCOUNT,
    onSFTRecurringPayClick: TO_OWN_ACCOUNT,
  },
  MoveMoneyAdhocPopoverPage: {
    onAdhocTransferPayNowClick: TO_ANYBODY,
    onSFTPayNowClick: TO_OWN_ACCOUNT,
  },
  MoveMoneyTransfersAuthenticatePage: {
    // Paying a listed payee and paying anybody end in the same confirmation, so both events are
    // named. Transfers between own accounts have a confirmation event of their own below.
    onTransfersAuthConfirmClick: has => has('onTransfersPayNowClick', 'onAdhocTransferPayNowClick'),
    // One confirmation serves a single, a repeated and an ad hoc schedule, hence three names. For
    // own accounts the single and the repeated schedule are confirmed by separate events, so each
    // of those names just one.
    onScheduleTransferAuthConfirmClick: has =>
      has('onTransfersSchedulePayClick', 'onRecurringSchedulePayClick', 'onAdhocSchedulePayClick'),
    onSFTAuthConfirmClick: 'onSFTPayNowClick',
    onScheduleSFTAuthConfirmClick: 'onSFTSchedulePayClick',
    onRecurringSFTAuthConfirmClick: 'onSFTRecurringPayClick',
  },
  MoveMoneyTransfersSuccessPage: {
    onPayeeClick: 'PayeeBeneficiaryDetailsPage onPaymentInitiateTransferClick',
  },

  MoveMoneyTransfersSearchPage: {
    onScheduleSearchClick: 'onScheduleTransferSearchClick',
    onScheduleSearchBackClick: 'MoveMoneyScheduleTransfersListPage onScheduleTransferSearchClick',
    onCompleteTransferSearchClick: 'onCompleteTransferOpenSearchPageClick',
    onCompleteTransfersSearchBackClick:
      'MoveMoneyCompleteTransfersListPage onCompleteTransferOpenSearchPageClick',
    onInCompleteTransferSearchClick: 'onInCompleteTransferOpenSearchPageClick',
    onInCompleteTransfersSearchBackClick: 'onInCompleteTransferOpenSearchPageClick',
  },
  MoveMoneyScheduleTransfersListPage: {
    onScheduleSingleSelectClick: true,
    onScheduleRecurringSelectClick: true,
  },
  MoveMoneyConfirmationPage: forBanks(
    'onBeneficiaryImmediateStopClick',
    'onBillImmediateStopClick',
    'onCreditCardImmediateStopClick',
    'onSelfImmediateStopClick',
    'onBeneficiaryCompleteStopClick',
    'onBillCompleteStopClick',
    'onCreditCardCompleteStopClick',
    'onSelfCompleteStopClick',
    'onSingleBeneficiaryStopClick',
    'onSingleBillStopClick',
    'onSingleCreditCardStopClick',
    'onSingleSelfStopClick',
  ),
  MoveMoneyScheduleStopTransferAuthPage: forBanks(
    'onBeneficiaryImmediateAuthClick',
    'onBillImmediateAuthClick',
    'onCreditCardImmediateAuthClick',
    'onSelfImmediateAuthClick',
    'onBeneficiaryCompleteAuthClick',
    'onBillCompleteAuthClick',
    'onCreditCardCompleteAuthClick',
    'onSelfCompleteAuthClick',
  ),
  MoveMoneyScheduleTransferEditPage: {
    onSFTEditSchedulePayClick: true,
    onSFTEditRecurringPayClick: true,
    onEditBenfSchedulePayClick: true,
    onEditRecurringBenfSchedulePayClick: true,
    onEditBillerSchedulePayClick: hasBillers,
    onEditRecurringBillerSchedulePayClick: hasBillers,
    onEditAdhocBenfSchedulePayClick: 'onAdhocSchedulePayClick',
    onEditAdhocBillerSchedulePayClick: 'onScheduleAdhocPayClick',
    // For a payee of no kind that is known.
    onContinueClick: false,
  },
  MoveMoneyScheduleTransfersAuthPage: { onSubmitClick: true, onNoPwdConfirmClick: true },

  // Customers find payments by mobile number in the menu.
  QuickPayViewAllPage: { fetchBankwithMMID: false, onIMPSMobileClick: false },
  IMPSIFSCLandingPage: { onValidateIFSC: true },
  MoveMoneyIMPSAdhocLandingPage: {
    onIFSCAuthNoSetPayeeClick: true,
    onIFSCAuthClick: true,
    onMMIDAuthNoSetPayeeClick: true,
    onMMIDAuthClick: true,
    onMERAuthNoSetPayeeClick: true,
    onMERAuthClick: true,
  },
  MoveMoneyIMPSAdhocAuthPage: {
    onIFSCSuccessClick: true,
    onIFSCSuccessNoAuthClick: true,
    onMMIDSuccessClick: true,
    onMMIDSuccessNoAuthClick: true,
    onMerSuccessClick: true,
    onMERSuccessNoAuthClick: true,
  },
  FundTransferInitiate: {
    onSFTInitiateTransferSubmit: true,
    onSFTPreviewTransferSubmit: true,
    onWithinBankInitiateTransferSubmit: true,
    onWithinBankPreviewTransferSubmit: true,
    onOtherBankInitiateTransferSubmit: true,
    onOtherBankPreviewTransferSubmit: true,
    fetchExchangeRate: true,
    fetchTermsAndCondition: true,
    onRuleSelected: true,
  },

  CreditCardPayment: { onCreditAuthClick: true, onReccuringPayClick: true },
  CreditCardAuth: {
    onCreditConfirmClick: 'CreditCardPayment onCreditAuthClick',
    onRecurringPayAuthClick: 'onReccuringPayClick',
  },

  ChequeViewSearch: {
    // The arrow leads to where the cheque was chosen, or else to the landing page.
    onViewChequeBackClick: false,
    onChequeEnquireBack: false,
    // Each half pairs a page that opens the search with the back event for that same page. With
    // `ChequeViewPage onViewSearchClick` and `onViewChequeBackClick` both there, the first half
    // fails; the whole still holds if the search also opens from `ChequeBookLists` and
    // `onChequeEnquireBack` is absent. Mixing up the two back events would let the arrow of one
    // way rule out the cancel button of the other.
    onCancelClick: has =>
      (has('ChequeViewPage onViewSearchClick') && !has('onViewChequeBackClick')) ||
      (has('ChequeBookLists onViewSearchClick') && !has('onChequeEnquireBack')),
    onDashboardCancelClick: 'onViewChequeClick',
  },
  ChequeSingleStop: {
    onStopAuthClick: true,
    onStopSeriesAuthClick: true,
    onEmergencyClick: 'EmergencyPage',
  },
  // For whom the menu offers it.
  ChequesLandingPage: { onServiceRequestStatusClick: false },
  PPSDataCapturePage: { onPPSAccountNumberSelect: true },
  PPSConfirmationPage: { onPPSSubmitClick: true },

  PendingApprovalLandingPage: {
    onPendingPaymentClick: true,
    onPendingBillerClick: true,
    onPendingSRClick: true,
    // Only who sees the sample pages decides from the list itself.
    onPendingSwipePaymentApproveClick: false,
    onPendingSwipeBillerApproveClick: false,
    onPendingSwipeSRApproveClick: false,
    onPendingSwipePaymentRejectClick: false,
    onPendingSwipeBillerRejectClick: false,
    onPendingSwipeSRRejectClick: false,
  },
  PendingApprovalDetailPage: {
    onApproveDetailClick: transfer,
    onRejectClick: transfer,
    onApproveBillerDetailClick: payee,
    onRejectBillerClick: payee,
    onApproveSRClick: `${request} > PendingApprovalDetailPage`,
    onRejectSRClick: `${request} > PendingApprovalDetailPage`,
  },
  ApproveAuthPage: decision,
  RejectAuthPage: decision,
  PendingApprovalSwipeApprovePage: decision,
  PendingApprovalSwipeRejectPage: decision,
} satisfies Needs
