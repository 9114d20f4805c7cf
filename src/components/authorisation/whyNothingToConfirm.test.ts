/*
 * Opens the same set of pages in two situations, once with replies to show and once after a
 * refusal. The test runs once per page and goes through both situations in a loop. Each round sets
 * the reason on the current route, opens the page with matching replies, then checks buttons and
 * error text together.
 */
import { expect, it } from 'vitest'
import { openPage } from '@tests/fixtures/context'
import MailsDetailsPage from '@/navigation/mails/resources/MailsDetailsPage.vue'
import RedoTxnConfirmationAuth from '@/navigation/networkBills/resources/RedoTxnConfirmationAuth.vue'
import ApproveAuthPage from '@/navigation/pendingApproval/resources/ApproveAuthPage.vue'
import PendingApprovalDetailPage from '@/navigation/pendingApproval/resources/PendingApprovalDetailPage.vue'
import PendingApprovalSwipeRejectPage from '@/navigation/pendingApproval/resources/PendingApprovalSwipeRejectPage.vue'
import RejectAuthPage from '@/navigation/pendingApproval/resources/RejectAuthPage.vue'
import AtalPensionYojanaConfirmationPage from '@/navigation/pension/resources/AtalPensionYojanaConfirmationPage.vue'
import QuickPayPayeeConfirmationPage from '@/navigation/quickPay/resources/QuickPayPayeeConfirmationPage.vue'
import CreateVPAPayeePage from '@/navigation/UPI/resources/CreateVPAPayeePage.vue'

it.each(
  Object.entries({
    PendingApprovalDetailPage,
    ApproveAuthPage,
    RejectAuthPage,
    PendingApprovalSwipeRejectPage,
    RedoTxnConfirmationAuth,
    AtalPensionYojanaConfirmationPage,
    QuickPayPayeeConfirmationPage,
    CreateVPAPayeePage,
    MailsDetailsPage,
  }),
)('%s offers nothing to do with what the bank has refused to show', async (_, page) => {
  // The empty reason is the counter-check: without it, a page that never draws its buttons would
  // pass.
  for (const whyFailed of ['', 'Too much']) {
    const prepare = (_: unknown, { PageRoute }: { PageRoute: { current: { whyFailed: string } } }) =>
      void Object.assign(PageRoute.current, { whyFailed })
    const responsesList = whyFailed ? [{ errorMessage: whyFailed }] : [{ auth: '' }, { auth: '' }]
    const { find } = await openPage(page, prepare, { responsesList })
    // With 'Too much' the pair must be [true, 'Too much'], so no buttons and the reason shown;
    // with '' it must be [false, ''].
    expect([find('#submitButton, .halves') === null, find('p.error-text')?.textContent ?? '']).toEqual([
      whyFailed !== '',
      whyFailed,
    ])
  }
})
