/*
 * Drives the approval subject the way replies from the bank do: a test chooses an item, hands
 * plain records to a response method, and then reads the lists, rows, approvers or event names
 * that come out. One root scope is started for the whole run and shared, so the approval subject
 * is emptied before each test. That emptying doesn't reach the rest of the root, so a date format
 * set in one test stays set for those after it. One test opens the landing page instead, and the
 * last one turns to the search dates of the profile.
 */
import { beforeAll, beforeEach, expect, it } from 'vitest'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { RootScope } from '@/controllers/RootScope'
import PendingApprovalLandingPage from '@/navigation/pendingApproval/resources/PendingApprovalLandingPage.vue'
import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { pendingItem } from './pendingApproval/replies'

let root: RootScope
beforeAll(async () => ({ root } = await startedContext()))

/**
 * The type and date make up the reference, so item('PMT', '03/04/2025') is named "PMT 03/04/2025".
 */
const item = (txnType: string, txnDate = '') =>
  read(pendingItem, { refId: `${txnType} ${txnDate}`, txnType, txnDate })
/**
 * The users stand under a key that is the role's own name, as in { roleDesc: 'Director', Director:
 * [a, b] }, because nextLevels looks them up by the value of roleDesc.
 */
const level = (roleDesc: string, selectedApproverId?: string) => ({
  roleDesc,
  selectedApproverId,
  [roleDesc]: [{ User: 'a' }, { User: 'b' }],
})
beforeEach(() => root.pendingApproval.forget())

it('joins the lists, the latest date first, however the customer writes dates', () => {
  const { pendingApproval } = root
  // The format decides the order below: 03/04/2025 is 3 April here and comes before 12 March,
  // whereas read month first it would be 4 March, behind 3 December.
  root.userDateFormat = 'dd/MM/yyyy'
  const lists = {
    approvalsPaymentList: [item('PMT', '03/04/2025'), item('PMT', '12/03/2025')],
    approvalsBeneficiaryList: [item('CPT', '')],
    // An item without its reference number is still seen.
    approvalsFTList: [{ txnType: 'XFR', txnDate: '02/01/2025' }],
    approvalsBillerList: [item('BIL', '31/12/2024')],
    approvalsSRList: [item('SR', '01/05/2025')],
  }
  expect(pendingApproval.responsePendingApproval([lists])).toBe(true)
  // An error returns before the list is assigned, so the six items of the first reply are still
  // there to be checked.
  expect(pendingApproval.responsePendingApproval([{ errorMessage: 'Not now' }])).toBe(false)
  expect(pendingApproval.pendingList.map(one => one.txnType)).toEqual([
    'PMT',
    'PMT',
    'CPT',
    'XFR',
    'BIL',
    'SR',
  ])
  expect(pendingApproval.latestFirst.map(one => one.txnDate)).toEqual([
    '01/05/2025',
    '03/04/2025',
    '12/03/2025',
    '02/01/2025',
    '31/12/2024',
    '',
  ])
})

it('keeps the list on the way back from an item, and empties it when nothing waits any more', () => {
  const { pendingApproval } = root
  const list = (isBack: boolean, reply: ResponseRecord) => {
    pendingApproval.isBack = isBack
    pendingApproval.responsePendingApproval([reply])
    return pendingApproval.pendingList.length
  }
  // The calls run in order on the same list. On the way back, a reply with only details or only a
  // proof leaves the two items alone, a list of one replaces them, and a reply with none of these
  // members counts as an empty list.
  expect([
    list(false, { approvalsSRList: [item('SR'), item('SR')] }),
    list(true, { labelKeySet: 'Branch^branch' }),
    list(true, { auth: 'SMS OTP' }),
    list(true, { approvalsSRList: [item('SR')] }),
    list(true, {}),
  ]).toEqual([2, 2, 2, 1, 0])
})

it('takes a decided item off the list, of which the bank has told no references', () => {
  const { pendingApproval } = root
  pendingApproval.responsePendingApproval([
    { approvalsPaymentList: [{ txnType: 'PMT' }, { txnType: 'PMT' }] },
  ])
  // Both items have an empty refId, so only object identity tells them apart. The details then
  // write "B" into the chosen object itself, which is why the list shows it too.
  pendingApproval.choose(pendingApproval.latestFirst[1]!)
  pendingApproval.responsePendingApprovalDetails([{ refId: 'B' }])
  // No records and an error both leave the list as it is. Only the approval removes the chosen
  // object.
  const left = [undefined, [{ errorMessage: 'No' }], [{ message: 'Approved' }]].map(records => {
    pendingApproval.takeResult(records)
    return pendingApproval.pendingList.map(({ refId }) => refId)
  })
  expect(left).toEqual([['', 'B'], ['', 'B'], ['']])
})

it('shows no list from before a decision whose result is lost, and asks for it anew', async () => {
  const { events, find } = await openPage(PendingApprovalLandingPage, (opened, { PageRoute }) => {
    opened.lostResult = { eventName: 'onConfirmClick', visit: 0 }
    opened.pendingApproval.pendingList = [item('PMT')]
    PageRoute.current.whyFailed = 'Lost'
  })
  expect([find('.list-row'), events]).toEqual([null, ['onTransPendingClick']])
})

it('shows the rows of a request whose values have come, and keeps them on the way back', () => {
  const { pendingApproval } = root
  pendingApproval.choose(item('SR'))
  // Three pairs give one row: "leaves" has no value in the reply, and "No key" names no member at
  // all.
  const reply = {
    labelKeySet: 'Branch^branch|Cheques^leaves|No key',
    branch: 'Palakkad',
    approvalHistory: 'a,b',
  }
  for (const take of ['responsePendingApprovalDetails', 'responsePendingSRDetails'] as const) {
    pendingApproval[take]([reply])
    expect(pendingApproval.rowsOf(pendingApproval.detailModel)).toEqual([
      { label: 'Branch', text: 'Palakkad' },
    ])
    expect(pendingApproval.detailModel.approvalHistoryArr).toEqual(['a', 'b'])
    pendingApproval.isBack = true
    pendingApproval[take]([{ auth: 'SMS OTP' }])
    expect(pendingApproval).toMatchObject({ isBack: false, detailModel: { branch: 'Palakkad' } })
  }
})

it('names the next approvers of this item only, and asks for those who are not chosen', () => {
  const { pendingApproval } = root
  pendingApproval.choose(item('PMT'))
  const nobodyOffered = { roleDesc: 'Owner' }
  // One level for each case: "b" is among the users and is kept, nobody is selected, "gone" is not
  // among the users, and the last offers no users. The last three become "-1", but the last isn't
  // reported as missing, since there is nobody to choose.
  const roleDetailsList = [level('Accountant', 'b'), level('Director'), level('Chair', 'gone'), nobodyOffered]
  pendingApproval.responseApproveAuth([{ roleDetailsList }])
  expect(pendingApproval.nextApprovalArr).toEqual(['b', '-1', '-1', '-1'])
  expect(pendingApproval.missingApprovers()).toEqual([
    'pendingApproval.nextApprovalArr[1]',
    'pendingApproval.nextApprovalArr[2]',
  ])
  expect(pendingApproval.nextLevels[1]!.users).toEqual([{ User: 'a' }, { User: 'b' }])

  pendingApproval.responseApproveAuth([{ roleDetailsList: [level('Director', 'a')] }])
  expect(pendingApproval.nextApprovalArr).toEqual(['a'])
  pendingApproval.choose(item('SR'))
  expect([pendingApproval.nextApprovalArr, pendingApproval.missingApprovers()]).toEqual([[], []])
})

it.each([
  ['XFR', 'Transaction Password', 'onPendingPaymentClick', 'onConfirmClick'],
  ['PMT', '', 'onPendingPaymentClick', 'onNoPwdConfirmClick'],
  ['CPT', 'SMS OTP', 'onPendingBillerClick', 'onBillerConfirmClick'],
  ['BIL', '', 'onPendingBillerClick', 'onBillerNoPwdConfirmClick'],
  ['SR', 'Transaction Password', 'onPendingSRClick', 'onSRConfirmClick'],
  ['SR', '', 'onPendingSRClick', 'onSRNoPwdConfirmClick'],
  ['FD', 'SMS OTP', undefined, 'onConfirmClick'],
  ['XFR', 'Token', 'onPendingPaymentClick', undefined],
])('%s with "%s" opens by %s and is confirmed by %s', (txnType, auth, opened, confirmed) => {
  const { pendingApproval } = root
  pendingApproval.choose(item(txnType))
  // The proof stands in the second record, behind an empty one, so it has to be looked for beyond
  // the first.
  pendingApproval.responseRejectAuth([{ auth: '', errorMessage: '' }, { auth }])
  expect([pendingApproval.getListPageEvent(txnType), pendingApproval.getAuthEvent()]).toEqual([
    opened,
    confirmed,
  ])
})

it('splits the dates of a search into what is sent', () => {
  const { activityModel } = root.myProfile
  // Months count from 0 in a Date, so 2 is March and is sent as "3", without a leading zero.
  Object.assign(activityModel, { fromDate: new Date(2025, 2, 7), toDate: 'null' })
  activityModel.parseFromDate()
  activityModel.parseToDate()
  expect(activityModel).toMatchObject({
    fromDay: '7',
    fromMonth: '3',
    fromYear: '2025',
    toDay: '',
    toYear: '',
  })
})
