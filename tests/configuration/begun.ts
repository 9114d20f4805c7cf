import type { Documents } from './documents'
import type { ConfiguredEvent } from './events'

/** Whether a bank has one of these, named as `raisedReader` says. */
type Has = (...names: string[]) => boolean

const isLoggedOut = (has: Has) =>
  has(
    'RegisterCustomerIdPage onAppActivationProceedClick',
    'BioMatrixLoginPage onAppActivationProceedClick',
    'onNavToAppActivation',
  )
const FINGER = 'RetailUserDashboardPage onAppActivationProceedClick'
const choosesBiller = (has: Has) => has('onSelectBillerClick', 'BillPayNotification')
const FROM_BILLER = 'PayeeBillerDetailsPage onPaymentInitiateTransferClick'

/**
 * Page → its events that belong to one of several ways, and what begins that way. It is what the customer has done on earlier
 * pages that decides in the app, and nothing there says so in a form that could be read. All other events are always needed.
 */
export const WAYS: Record<string, Record<string, string | ((has: Has) => boolean)>> = {
  PayeeAddBeneficiaryPage: {
    // A change has a form of its own, unless nothing leads back there.
    onPayeeBeneficiaryHomeOtherBankModifyPayeeClick: has =>
      has('PayeeEditBeneficiaryPage') && !has('onPayeeBeneficiaryModifyAuthBackClick'),
    onPayeeBeneficiaryEditBackClick: has =>
      has('PayeeEditBeneficiaryPage') && !has('onPayeeBeneficiaryModifyAuthBackClick'),
  },
  PayeeAddBeneficiaryAuthPage: {
    onPayeeBeneficiaryAuthConfirmClick: 'onPayeeBeneficiaryAddPayeeClick',
    onPayeeBeneficiaryOtherBankAuthConfirmClick: 'onPayeeBeneficiaryOtherBankAddPayeeClick',
    onPayeeBeneficiaryAuthBackClick: 'PayeeAddBeneficiaryPage',
    onPayeeBeneficiaryModifyAuthConfirmClick: 'PayeeEditBeneficiaryPage',
    onPayeeBeneficiaryDeleteAuthConfirmClick: 'onDeletePayeeConfirmationYesClick',
    onPayeeBeneficiaryDeleteAuthBackClick: 'onDeletePayeeConfirmationYesClick',
  },
  PayeeDeleteBeneficiaryConfirmationPage: {
    onDeletePayeeConfirmationYesClick: 'onPayeeDeleteBeneficiaryClick',
    onDeletePayeeConfirmationNoClick: 'onPayeeDeleteBeneficiaryClick',
    onDeleteBillerConfirmationYesClick: 'onPayeeDeleteBillerClick',
    onDeleteBillerConfirmationNoClick: 'onPayeeDeleteBillerClick',
  },
  PayeeAddBillerPage: {
    onEditBillerPageBackClick: has => has('onEditBillerClick') && !has('onPayeeConfirmationEditBackClick'),
  },
  PayeeAddBillerAuthPage: {
    onAddBillerAuthConfirmClick: 'onPayeeNewBillerAddClick',
    onPayeeConfirmationBackClick: 'onPayeeNewBillerAddClick',
    onEditBillerAuthConfirmClick: 'onEditBillerClick',
    onDeleteBillerAuthConfirmClick: 'onDeleteBillerConfirmationYesClick',
    onPayeeConfirmationDeleteBackClick: 'onDeleteBillerConfirmationYesClick',
  },
  IMPSAuthPage: {
    onAddBackClick: 'IMPSAddPayeePage',
    onEditBackClick: 'onIMPSEditClick',
    onDeleteBackClick: 'onIMPSDeleteClick',
  },

  MoveMoneyTransfersPayNowPage: {
    onAdhocTransferPayNowClick: 'MoveMoneyAdhocTransferInitPage',
    onRecurringSchedulePayClick: 'MoveMoneyTransfersSchedulePayPage',
    onPayeeBeneficiaryBackClick: 'PayeeBeneficiaryDetailsPage onPaymentInitiateTransferClick',
  },
  MoveMoneyTransfersSchedulePayPage: {
    onAdhocSchedulePayClick: 'MoveMoneyAdhocTransferInitPage',
    onSFTSchedulePayClick: 'MoveMoneySFTSelfAccountsPage',
    onSFTRecurringPayClick: 'MoveMoneySFTSelfAccountsPage',
  },
  MoveMoneyAdhocPopoverPage: {
    onAdhocTransferPayNowClick: 'MoveMoneyAdhocTransferInitPage',
    onSFTPayNowClick: 'MoveMoneySFTSelfAccountsPage',
  },
  MoveMoneyTransfersAuthenticatePage: {
    onTransfersAuthConfirmClick: has => has('onTransfersPayNowClick', 'onAdhocTransferPayNowClick'),
    onSFTAuthConfirmClick: 'onSFTPayNowClick',
    onScheduleTransferAuthConfirmClick: has =>
      has('onTransfersSchedulePayClick', 'onRecurringSchedulePayClick', 'onAdhocSchedulePayClick'),
    onScheduleSFTAuthConfirmClick: 'onSFTSchedulePayClick',
    onRecurringSFTAuthConfirmClick: 'onSFTRecurringPayClick',
  },

  MoveMoneyBillersBeneficiaryList: {
    // A bank without billers lists none.
    onSelectBillerClick: has => has('onBillSchedulePayClick', 'onBillerListClick', 'onPayeeUtilityListClick'),
  },
  MoveMoneyBillPayNowPage: {
    onBillPayNowClick: has => choosesBiller(has) || has(FROM_BILLER),
    onToAccountClick: choosesBiller,
    onNewPayeeClick: has => choosesBiller(has) || has('onAdhocBillerSelectClick'),
    onPayeeBillerBackClick: FROM_BILLER,
    onAdhocBillerPayNowClick: 'MoveMoneyAdhocBillerInitPage',
    onQRAdhocBillerPayNowClick: 'onQRSelectedBillPayClickNav',
    onPendingBillsPayNowClick: has =>
      has(
        'MoveMoneyLandingPage onPendingBillsPayNowClick',
        'MoveMoneyPendingBillsListPage onPendingBillsPayNowClick',
        'onPendingBillsPayClick',
      ),
    onPendingBillsViewClick: 'onPendingBillsPayClick',
    onViewPendingBillsBackClick: 'MoveMoneyPendingBillsListPage onPendingBillsPayNowClick',
  },
  MoveMoneyBillPayAuthenticatePage: {
    onBillPayAuthenticationConfirmClick: 'onBillPayNowClick',
    onScheduleBillPayAuthConfirmClick: 'onScheduleBillPayClick',
    onRecurringBillPayAuthConfirmClick: 'onRecurringBillPayClick',
    onAdhocBillPayAuthConfirmClick: has => has('onAdhocBillerPayNowClick', 'onQRAdhocBillerPayNowClick'),
    onAdhocScheduleBillPayAuthConfirmClick: 'onScheduleAdhocPayClick',
    onPendingBillAuthConfirmClick: 'MoveMoneyBillPayNowPage onPendingBillsPayNowClick',
  },
  MoveMoneyPendingBillsRejectPage: {
    onDetailsRejectBillBackClick: 'MoveMoneyPendingBillsViewPage onPendingBillsRejectClick',
    onViewRejectBillBackClick: 'MoveMoneyPendingBillsListPage onPendingBillsRejectClick',
    onLandingRejectBillBackClick: 'MoveMoneyLandingPage onPendingBillsRejectClick',
  },
  CreditCardAuth: {
    onCreditConfirmClick: 'CreditCardPayment onCreditAuthClick',
    onRecurringPayAuthClick: 'onReccuringPayClick',
  },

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

  AppActivationOTPAuthenticatePage: {
    onAppActivationOTPProceedClick: isLoggedOut,
    onOTPAuthenticateCancelClick: isLoggedOut,
    onTouchIDOTPAuthenticateCancelClick: FINGER,
    onValidateSMSOTPForTouchIDAndMPINClick: has => has(FINGER) && has('MPIN'),
    onValidateSMSOTPForTouchIDAndPWDClick: has => has(FINGER) && !has('MPIN'),
  },
  AppActivationSuccessfulPage: {
    onAppActivationSuccessLoginClick: isLoggedOut,
    onAppActivationSuccessClickGotoDashboard: FINGER,
    onAppActivationSuccessClick: 'ActivationChangeMPINPage',
  },
  ForgotPasswordAuthenticatePage: {
    onForgotPwdAuthClick: 'onForgotPasswordClick',
    onOTPClick: 'onAuthDeviceClick',
  },
  ForgotPasswordUserIDPage: { onForgotUserIDCloseClick: 'onForgotPasswordClick' },
  DeActiveSuccessPage: {
    onDeactiveDoneClick: has => has('onDeActClick', 'onCurrentDeviceDeActivate'),
    onNavigateMpin: 'MaximumDeviceInfoPage',
  },
  LandingPageAppVersion: {
    closeAppVersion: 'onAppVersionClick LGN',
    closeWithoutLoginAppVersion: 'onAppVersionClick NGN',
  },
  RegisterOTPAuthPage: {
    onEnquiryOTPAuthClick: 'onEnquiryClick',
    onEnquiryOTPCCAuthClick: 'onEnquiryClick',
    onEnquiryOTPDCAuthClick: 'onEnquiryClick',
    onEBFlowOTPAuthClick: 'MPIN',
  },
  RegisterChannelSelection: {
    gotoSMSAuthPage: 'RegisterOTPAuthPage',
    gotoUSSDAuthPage: 'RegisterOTPAuthPage',
    gotoAccountsPage: 'RegisterOTPAuthPage',
    confirmationPage: 'onRegisterChannelClick',
  },
  RegisterChannelSuccessful: { onRegisterChannelSuccessOkClick: 'onRegisterChannelClick' },
}

/** Here the reply decides, and a bank may always answer in one way: any of these will do. */
const ANY_OF: Record<string, string[]> = {
  AppActivationCreditCardAndDebitCardPage: ['onAppActivationCCProceedClick', 'onAppActivationDCProceedClick'],
  BreakFixedDepositAuthentication: ['breakFixedDepositOnlineClick', 'breakFixedDepositOfflineClick'],
  ChangeCCLConfirmPage: ['onNoAuthSuccessClick', 'onSuccessClick'],
  ChequeCommuincationAuthenticate: ['onChequeBookSuccessClick', 'onChequeBookNoAuthSuccessClick'],
  DelinkCreditCardConfirm: ['onNoAuthSuccessClick', 'onSuccessClick'],
  LinkCreditCardConfirm: ['onConfirmClick', 'onSuccessClick'],
  OpenNewOperativeAccountConfirm: ['onOperativeAccountSubmitOnlineClick', 'onOperativeAccountSubmitClick'],
  RegisterOnlineAuthentication: ['gotoSMSAuthPreLoginPage', 'gotoUSSDAuthPreLoginPage'],
  RegisterOTPAuthPage: ['onOnlineOTPCCAuthClick', 'onOnlineOTPDCAuthClick', 'onOnlineOTPAuthClick'],
  RenewFixedDepositAuth: ['renewFixedDepositOnlineClick', 'renewFixedDepositOfflineClick'],
  RetailUserTransactionDetailsPage: [
    'onLoanTransSearchClick',
    'onOprTransSearchClick',
    'onDepTransSearchClick',
  ],
  UpdatePrimaryAccountAuthPage: ['onUpdatePrimaryAccountNoAuthClick', 'onUpdatePrimaryAccountConfirmClick'],
}

/** Only the stubs raise the former, which no customer has, and who logs out does so without the latter, too. */
const NEVER_MISSING = /^(onStub\w+|onLogoutClickOK)$/

/** A bank without companies, whose requests others approve, has it in no workflow. */
const OF_COMPANIES = 'onRuleSelected'

interface Begun {
  documents: Documents
  /** Those that somebody can raise. */
  events: Iterable<ConfiguredEvent>
  pages: Iterable<string>
}

/**
 * Tells whether customers of a bank can come to raise an event of a page. What begins its way is a page, an event of any page or
 * of a certain one ("Page event"), an entry of the menu for who has signed in or has not ("event LGN"), or the kind of sign-in.
 */
export function raisedReader({ documents, events, pages }: Begun): (page: string, event: string) => boolean {
  const begun = new Set([...pages, documents.app.appConfigParams[1]?.BUILDTYPE])
  for (const { page, entry } of events) begun.add(entry.eventName).add(`${page} ${entry.eventName}`)
  for (const { event, menuAccessibility } of documents.menu) {
    for (const who of menuAccessibility === 'BOTH' ? ['LGN', 'NGN'] : [menuAccessibility])
      begun.add(`${event.eventname} ${who}`)
  }
  const has: Has = (...names) => names.some(name => begun.has(name))
  return (page, event) => {
    if (NEVER_MISSING.test(event)) return false
    if (event === OF_COMPANIES) return has(event)
    const others = ANY_OF[page]?.includes(event) ? ANY_OF[page] : []
    const way = WAYS[page]?.[event] ?? (() => true)
    return !has(...others.map(one => `${page} ${one}`)) && (typeof way === 'string' ? has(way) : way(has))
  }
}
