/*
 * Describes the UPI feature to the code that loads features. It has no view model of its own: its
 * subjects are all added to the payee view model, so its pages share their state with whatever
 * else uses that one. The features under uses bring the view models and operations that it builds
 * on.
 */
import { CollectAnswers } from '@/viewModels/payee/upi/CollectAnswers'
import { CollectMoney } from '@/viewModels/payee/upi/CollectMoney'
import { SendMoney } from '@/viewModels/payee/upi/SendMoney'
import { UpiActions } from '@/viewModels/payee/upi/UpiActions'
import { UpiBlocking } from '@/viewModels/payee/upi/UpiBlocking'
import { UpiHistory } from '@/viewModels/payee/upi/UpiHistory'
import { UpiLists } from '@/viewModels/payee/upi/UpiLists'
import { UpiParties } from '@/viewModels/payee/upi/UpiParties'
import { UpiPaymentForm } from '@/viewModels/payee/upi/UpiPaymentForm'
import { UpiUser } from '@/viewModels/payee/upi/UpiUser'
import { VirtualAddresses } from '@/viewModels/payee/upi/VirtualAddresses'
import { VPAPayees } from '@/viewModels/payee/upi/VPAPayees'
import type { Feature } from '../Feature'

/**
 * The type checks the names under uses, but the keys of subjects and events are plain strings, so
 * a misspelt page or event still compiles. Events are listed by page first, which is why
 * collectMoneyAdhocSubmit has an entry under each of two pages. The const assertion keeps the
 * exact classes in the type, from which ViewModelsOf works out what payee offers.
 */
export default {
  uses: ['payee', 'myProfile', 'services', 'fundTransfer'],
  subjects: {
    payee: [
      UpiActions,
      UpiLists,
      UpiParties,
      UpiUser,
      UpiBlocking,
      UpiPaymentForm,
      SendMoney,
      CollectMoney,
      VirtualAddresses,
      VPAPayees,
      CollectAnswers,
      UpiHistory,
    ],
  },
  events: {
    BlockedUnblockedUPIConfirmationPage: {
      onUPIConfirmationClick: { sentBy: 'onUPIBlockingConfirmClick' },
    },
    DeleteVPAPayeeConfirmationPage: {
      onVPAPayeeDeleteAuthClick: { sentBy: 'onVPAPayeeDeleteAuthConfirmClick' },
    },
    CollectMoneyApproveConfirmationPage: {
      onCollectMoneyApproveAuthClick: { sentBy: 'onCollectMoneyApprovalAuthConfirmClick' },
    },
    CollectMoneyRejectConfirmationPage: {
      onCollectMoneyRejectAuthClick: { sentBy: 'onCollectMoneyRejectAuthConfirmClick' },
    },
    SendMoneyToAdhocPage: { onSendMoneyAuthClick: { sentBy: 'onSendMoneyAdhocAuthConfirmClick' } },
    CollectMoneyConfirmationPage: {
      collectMoneyRegBengSubmit: { changes: true },
      collectMoneyAdhocSubmit: { changes: true },
    },
    CollectMoneyToAdhocPage: { collectMoneyAdhocSubmit: { changes: true } },
    UPITransactionHistoryLandingPage: { onUPITranHisListClick: { failsSilently: true } },
    DisputeManagementPage: { onDisputeManagementConfirmClick: { changes: true } },
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
