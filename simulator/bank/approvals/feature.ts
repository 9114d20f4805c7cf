import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { askToApprove, askToReject, withDetails } from './decisions'
import { chooseRule } from './rules'
import { stubs } from './stubs'
import { enrolUsers } from './users'
import { detailsOf, listWaiting } from './views'
import { waitingOne } from './waiting'

/** What a company's users enter waits here until its approvers have decided. */
export const approvals = {
  adapters: {
    ApprovalRuleService: chooseRule,

    PendingApprovalListService: listWaiting,
    PendingApprovalDetailsService: call => [detailsOf(waitingOne(call))],
    ApprovalPreviewService: askToApprove,
    ApprovalWithDetailsService: withDetails(askToApprove),
    ApprovalSubmitService: authorises('approve'),
    RejectionPreviewService: askToReject,
    RejectionWithDetailsService: withDetails(askToReject),
    RejectionSubmitService: authorises('reject'),
  },
  companyAccessCodes: ['APPROVALS'],
  samples: enrolUsers,

  stubs,
} satisfies Feature
