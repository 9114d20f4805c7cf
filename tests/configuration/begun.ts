import { CURRENT_PAGE } from '@/processors/workflow'
import type { Documents } from './documents'
import type { ConfiguredEvent } from './events'
import bills from './needs/bills'
import common, { opened } from './needs/common'
import customers from './needs/customers'
import type { Has, Needs, Way } from './needs/Needs'
import payees from './needs/payees'
import payments from './needs/payments'
import services from './needs/services'
import upi from './needs/upi'

export const needs: Needs = { ...bills, ...common, ...customers, ...payees, ...payments, ...services, ...upi }

/** The reply says whether a proof is asked. */
const PROVEN_OR_NOT = ['', 'Biller', 'SR'].map(group => [
  `on${group}ConfirmClick`,
  `on${group}NoPwdConfirmClick`,
])

/** Here the reply decides, and a bank may always answer in one way: any of a group will do. */
const ANY_OF: Record<string, string[][]> = {
  AppActivationCreditCardAndDebitCardPage: [
    ['onAppActivationCCProceedClick', 'onAppActivationDCProceedClick'],
  ],
  ApproveAuthPage: PROVEN_OR_NOT,
  BreakFixedDepositAuthentication: [['breakFixedDepositOnlineClick', 'breakFixedDepositOfflineClick']],
  ChangeCCLConfirmPage: [['onNoAuthSuccessClick', 'onSuccessClick']],
  ChequeCommuincationAuthenticate: [['onChequeBookSuccessClick', 'onChequeBookNoAuthSuccessClick']],
  DelinkCreditCardConfirm: [['onNoAuthSuccessClick', 'onSuccessClick']],
  LinkCreditCardConfirm: [['onConfirmClick', 'onSuccessClick']],
  OpenNewOperativeAccountConfirm: [['onOperativeAccountSubmitOnlineClick', 'onOperativeAccountSubmitClick']],
  MoveMoneyIMPSAdhocAuthPage: [
    ['onIFSCSuccessClick', 'onIFSCSuccessNoAuthClick'],
    ['onMMIDSuccessClick', 'onMMIDSuccessNoAuthClick'],
    ['onMerSuccessClick', 'onMERSuccessNoAuthClick'],
  ],
  MoveMoneyScheduleTransfersAuthPage: [['onSubmitClick', 'onNoPwdConfirmClick']],
  PendingApprovalSwipeApprovePage: PROVEN_OR_NOT,
  PendingApprovalSwipeRejectPage: PROVEN_OR_NOT,
  RegisterOTPAuthPage: [
    [
      'onOnlineOTPAuthClick',
      'onOnlineOTPCCAuthClick',
      'onOnlineOTPDCAuthClick',
      'gotoCCAuthPage',
      'gotoDCAuthPage',
    ],
    ['onEnquiryOTPAuthClick', 'onEnquiryOTPCCAuthClick', 'onEnquiryOTPDCAuthClick'],
  ],
  RegisterPasswordSet: [
    ['onSetLoginPwdClick', 'onSetLoginAndTxnPwdClick'],
    ['onSetLoginPwdMPINFlow', 'onSetLoginAndTxnPwdMPINFlow'],
  ],
  RejectAuthPage: PROVEN_OR_NOT,
  RenewFixedDepositAuth: [['renewFixedDepositOnlineClick', 'renewFixedDepositOfflineClick']],
  RetailUserTransactionDetailsPage: [
    ['onLoanTransSearchClick', 'onOprTransSearchClick', 'onDepTransSearchClick'],
  ],
  UpdateUserID: [['onUserIdEdit', 'onWarningNNConfirmClick']],
  UpdatePrimaryAccountAuthPage: [['onUpdatePrimaryAccountNoAuthClick', 'onUpdatePrimaryAccountConfirmClick']],
}

/** Only the stubs raise the former, which no customer has, and who logs out does so without the latter, too. */
const NEVER_MISSING = /^(onStub\w+|onLogoutClickOK)$/

/** A bank without companies, whose requests others approve, has it in no workflow. */
export const OF_COMPANIES = 'onRuleSelected'
/** Here most banks do at once what a company's user asks for, and offer no rule. */
export const RARELY_APPROVED = new Set([
  'AadhaarRegisterAuthPage',
  'AddBillerConfirmationAuth',
  'AtalPensionYojanaAuthPage',
  'BBPSModifyNotificationConfirmPage',
  'BBPSNewStandingInstructionConfirmationPage',
  'BBPSQuickPayContinuePage',
  'BBPSQuickPayLandingPage',
  'BillPaymentConfirmationAuth',
  'CardDetailsConfirmationPage',
  'ChangeDebitLimitAuthPage',
  'ChequeDepositConfirmPage',
  'CreateVPAConfirmationPage',
  'CustomCardlessCashWithdrawAuthPage',
  'DeleteBillerConfirmationPage',
  'DeleteVPAConfirmationPage',
  'DTHRechargeConfirmationAuth',
  'EnableDisableDCTxnPage',
  'Form15GHSubmitAuthPage',
  'HotlistDebitCardAuthPage',
  'IMPSAuthPage',
  'ManageAlertConfirmPage',
  'MobileRechargeConfirmationAuth',
  'MoveMoneyIMPSAdhocAuthPage',
  'MoveMoneyPendingBillsRejectPage',
  'PMJJBYAuthPage',
  'PMSBYOpenAuthConfirmPage',
  'PreMatureFdConfirmationAuthPage',
  'QRLinkCardPageConfirmationPage',
  'QuickFundTransferIMPSMobileSummary',
  'RegisterChannelAuthentication',
  'SendMoneyPayToMerchantAuthPage',
  'SetLimitAuthPage',
  'SMSChangePwdAuthPage',
  'UpdateAddressConfirmationPage',
  'UpdateContactDetailAuthPage',
  'UpdateNicknameAuthPage',
  'UpdatePrimaryAccountAuthPage',
  'UpdateUserIDAuthPage',
  'UPIUserReqAuthPage',
  'ViewNPayConfirmationPage',
])

/** The pages on which something can be done once customers have raised an event, as far as the tables say so. */
export const pagesBegunBy = (page: string, event: string): string[] => {
  const has: Has = (...names) => names.includes(event) || names.includes(`${page} ${event}`)
  const isBegun = (way: Way) => (typeof way === 'string' ? has(way) : typeof way === 'function' && way(has))
  return Object.keys(needs).filter(other => Object.values(needs[other]!).some(isBegun))
}

interface Begun {
  documents: Documents
  /** Those that somebody can raise. */
  events: Iterable<ConfiguredEvent>
  pages: Iterable<string>
}

interface Raised {
  /** Whether customers can come to raise an event of a page. */
  isRaised(page: string, event: string): boolean
  /** The pages that the app opens by itself. */
  opened: string[]
}

/**
 * Tells what customers of a bank can come to. What begins a way is a page, an event of any page or of a certain one ("Page event"),
 * what an event, a page or the menu leads to ("event > Page", "Page > Page", "LGN > Page" for who has signed in and "NGN > Page" for
 * who has not), the kind of sign-in or of an event, or a plug-in of the step-up framework.
 */
export function readBegun({ documents, events, pages }: Begun): Raised {
  const begun = new Set([
    ...pages,
    ...Object.values(documents.plugins),
    documents.app.appConfigParams?.[1]?.BUILDTYPE,
  ])
  for (const { page, entry } of events) {
    begun
      .add(entry.eventName)
      .add(`${page} ${entry.eventName}`)
      .add(entry.actionType ?? '')
    const chosenBy = documents.menu
      .filter(({ event }) => event.eventname === entry.eventName)
      .flatMap(({ menuAccessibility: who }) => (who === 'BOTH' ? ['LGN', 'NGN'] : [who]))
    for (const { pageName } of [entry.successPage ?? []].flat()) {
      const target = pageName === CURRENT_PAGE ? page : pageName
      for (const origin of [entry.eventName, page, ...chosenBy]) begun.add(`${origin} > ${target}`)
    }
  }
  const has: Has = (...names) => names.some(name => begun.has(name))
  const isBegun = (way: Way) =>
    typeof way === 'string' ? has(way) : typeof way === 'function' ? way(has) : way

  return {
    isRaised(page, event) {
      if (NEVER_MISSING.test(event)) return false
      if (event === OF_COMPANIES) return has(event) && !RARELY_APPROVED.has(page)
      const others = ANY_OF[page]?.find(group => group.includes(event)) ?? []
      const isServed = !has(`${page} ${event}`) && has(...others.map(one => `${page} ${one}`))
      return isBegun(needs[page]?.[event] ?? true) && !isServed
    },
    opened: Object.keys(opened).filter(page => isBegun(opened[page]!)),
  }
}
