/*
 * Ties the services of the transfer pages to the code that answers them. The offers fill the
 * forms. A preview service then checks the request and holds it under a kind such as "payee now",
 * and a submit service carries it out only if it lists that kind. Scheduled orders are paid
 * through catchUp, not by a request.
 */
import { authorises } from '../authorisation'
import { OTHER_BANKS, OWN_BANK } from '../branches'
import type { Feature } from '../Feature'
import { landing } from './landing'
import * as offers from './offers'
import { previewApproval, previews, type TransferKind } from './preview'
import { sampleTransfers } from './samples'
import { stubs } from './stubs'
import { transfersOf } from './transfers'

/**
 * The parameter type ties these names to the kinds that previews builds, so a misspelt one does
 * not compile.
 */
const submits = (...kinds: TransferKind[]) => authorises(...kinds)

export const transfers = {
  adapters: {
    MoveMoneyLandingService: landing,
    // The message comes first, so each landing record stands one place later than in the reply of
    // MoveMoneyLandingService.
    FundsTransferDoneService: call => [{ message: 'The transfer is closed.' }, ...landing(call)],

    FundsTransferInitService: offers.anyTransfer,
    BeneficiaryBillerListService: offers.payeesAndBillers,
    BeneficiaryTransferInitService: offers.toPayee,
    SelfAccountsListService: offers.accountsToPayInto,
    SelfFundsTransferInitService: offers.toOwnAccount,
    AdhocTransferInitService: offers.toAnybody,
    AdhocHomeBankContinueService: offers.toTypedAccount,
    AdhocOtherBankContinueService: offers.toTypedAccount,
    HomeBankIFSCSearchService: () => [{ bankDetails: [OWN_BANK] }],
    OtherBankIFSCSearchService: () => [{ bankDetails: OTHER_BANKS }],
    AccountNameEnquiryService: offers.accountName,

    BeneficiaryTransferPreviewService: previews('payee', 'now'),
    BeneficiaryScheduledTransferPreviewService: previews('payee', 'once'),
    BeneficiaryRecurringTransferPreviewService: previews('payee', 'repeating'),
    AdhocTransferPreviewService: previews('adhoc', 'now'),
    AdhocScheduledTransferPreviewService: previews('adhoc', 'once'),
    SelfFundsTransferPreviewService: previews('own', 'now'),
    SelfFundsScheduledTransferPreviewService: previews('own', 'once'),
    SelfFundsRecurringTransferPreviewService: previews('own', 'repeating'),

    FundsTransferSubmitService: submits('payee now', 'adhoc now'),
    ScheduledTransferSubmitService: submits('payee once', 'payee repeating', 'adhoc once'),
    SelfFundsTransferSubmitService: submits('own now'),
    SelfFundsScheduledTransferSubmitService: submits('own once'),
    SelfFundsRecurringTransferSubmitService: submits('own repeating'),

    ApprovalSampleService: previewApproval,
    ApprovalSampleSubmitService: authorises('approvalSample'),
  },
  accessCodes: ['MBMOV'],
  optionalMembers: [
    ...['notificationDetailsList', 'fromDate', 'toDate', 'txnStatus', 'transferStatusMessage'],
    ...['recFreq', 'recNdays', 'recNoInstall', 'holCrit'],
  ],
  samples: sampleTransfers,
  // Missed days are made up one by one: a weekly order with three past days left is attempted
  // three times, each dated to its own day.
  catchUp: bank => transfersOf(bank).payWhatIsDue(),
  stubs,
} satisfies Feature
