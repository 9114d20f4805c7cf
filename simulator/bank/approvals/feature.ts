/*
 * Connects the approval of requests to its adapters. A company's user picks a rule, approvers list
 * what waits and look at it, and a decision goes through a preview and a submit, like any other
 * request that needs proof. The WithDetails adapters put the details before the same preview.
 * Samples enrol the users first, then add requests.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { askToApprove, askToReject, withDetails } from './decisions'
import { chooseRule } from './rules'
import { sampleApprovals } from './samples'
import { stubs } from './stubs'
import { enrolUsers } from './users'
import { listWaiting, showWaiting } from './views'

/** What a company's users enter waits here until its approvers have decided. */
export const approvals = {
  adapters: {
    ApprovalRuleService: chooseRule,

    PendingApprovalListService: listWaiting,
    PendingApprovalDetailsService: showWaiting,
    ApprovalPreviewService: askToApprove,
    ApprovalWithDetailsService: withDetails(askToApprove),
    ApprovalSubmitService: authorises('approve'),
    RejectionPreviewService: askToReject,
    RejectionWithDetailsService: withDetails(askToReject),
    RejectionSubmitService: authorises('reject'),
  },
  companyAccessCodes: ['APPROVALS'],
  optionalMembers: ['isSample', 'remarks', 'LookUpCount'],
  samples(bank) {
    enrolUsers(bank)
    sampleApprovals(bank)
  },

  stubs,
} satisfies Feature
