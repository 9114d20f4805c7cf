/*
 * Tests how UPI actions are authorised and how their pages behave. An action sets a mode on
 * `payee`, a reply opens the confirmation dialog, and confirming raises the event that belongs to
 * the mode. Modes, replies and status flags outlive a page, so many tests first leave something
 * over from an earlier action and then check that the next one doesn't take it for its own. The
 * rest cover details found by index, the landing page for each status, the one-time password page
 * and the result page.
 */
import { beforeEach, describe, expect, it, vi, type MockInstance } from 'vitest'
import { nextTick, type Component } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import BillerAuthPage from '@/navigation/billers/resources/PayeeAddBillerAuthPage.vue'
import ImpsAuthPage from '@/navigation/impsPayees/resources/MoveMoneyIMPSAuthPage.vue'
import PayeeAuthPage from '@/navigation/payee/resources/PayeeAddBeneficiaryAuthPage.vue'
import PayeeListPage from '@/navigation/payee/resources/PayeeLandingListPage.vue'
import CodePage from '@/navigation/UPI/resources/CreateVPAPayeeOTPPage.vue'
import SentPage from '@/navigation/UPI/resources/SendMoneySuccessPage.vue'
import LandingPage from '@/navigation/UPI/resources/UPILandingPage.vue'
import type { ActionProcessor } from '@/processors/ActionProcessor'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { UIControlsService } from '@/utils/messages/UIControlsService'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { UpiListKind } from './UpiLists'

/**
 * Wraps records the way a reply from the engine carries them.
 */
const replyWith = (...responsesList: ResponseRecord[]) => ({ responsesList })

describe('a request', () => {
  let payee: RootScope['payee']
  let events: string[]
  let dialog: MockInstance<UIControlsService['showConfirmationDialog']>
  let isOnPage: MockInstance<ActionProcessor['isOnPage']>
  let actionProcessor: ActionProcessor
  // Each test gets a new context, so no mode of another test is left. Both ways of raising an
  // event write to the same array, which keeps their common order, and nothing is really sent.
  beforeEach(async () => {
    const { root, services, page } = await startedContext()
    payee = root.payee
    events = []
    page.setEvent = page.setGlobalEvent = event => void events.push(event)
    // The dialog never opens. Tests read the arguments of its last call instead: the reply at 0,
    // what confirming does at 3 and what cancelling does at 4.
    dialog = vi.spyOn(services.UIControlsService, 'showConfirmationDialog').mockReturnValue()
    isOnPage = vi.spyOn(services.ActionProcessor, 'isOnPage').mockReturnValue(true)
    actionProcessor = services.ActionProcessor
  })

  // Modes can be on together, and a fixed order decides. With both `isSendMoneyRegBenfMode` and
  // `isUPIUserRegMode` on, the payment wins: its event is returned and `backFlag` becomes 2.
  // Asking for the event thus also sets `backFlag`, by which the page for the one-time password
  // later picks its own events; modes without such a number leave it at 0.
  it.each([
    [{}, '', 0],
    [{ isAddVPAPayeeMode: true, isSendMoneyAdhocMode: true }, 'onVPAPayeeAddAuthConfirmClick', 1],
    [{ isSendMoneyRegBenfMode: true, isUPIUserRegMode: true }, 'onSendMoneyRegBenfAuthConfirmClick', 2],
    [{ isSendMoneyAdhocMode: true, isRejectCollectMoneyMode: true }, 'onSendMoneyAdhocAuthConfirmClick', 3],
    [{ isDisputeMgmtMode: true, isUPIUserDeRegMode: true }, 'onDisputeManagementConfirmClick', 0],
  ])('is sent by the event of its mode, the first of several: %j', (modes, event, backFlag) => {
    Object.assign(payee, modes)
    expect(payee.getUPIAuthConfirmEventDetails()).toBe(event)
    expect(payee.backFlag).toBe(backFlag)
    payee.resetUPIModule()
    expect(payee.getUPIAuthConfirmEventDetails()).toBe('')
  })

  // Each of these starts a new task. A mode left on would have the next authorisation add a payee,
  // whatever the customer is doing.
  it.each([
    ['loadSMFromToAccountList', { vpaList: [] }],
    ['loadVPAPayeeList', { VPAPayeeAccountList: [] }],
    ['loadCollectMoneyRequestList', { reqList: [] }],
    ['beginUPISearch', {}],
  ] as const)('begins without the mode of the last one: %s', (load, record) => {
    payee.isAddVPAPayeeMode = true
    payee[load](replyWith(record))
    expect(payee.getUPIAuthConfirmEventDetails()).toBe('')
  })

  it('is authorised by its own reply, not by that of the last one', () => {
    const [registering, disputing] = ['Transaction Password', 'SMS OTP'].map(auth => replyWith({ auth }))
    payee.isUPIUserRegMode = true
    payee.openUPIConfirmationDialogBoxCallBack(registering)
    dialog.mock.lastCall![3]()
    expect(events).toEqual(['onUPIUserRegConfirmClick'])

    // The second action brings a reply of its own. Had the first been kept after it was confirmed,
    // the dialog would ask for a transaction password here and not for an SMS OTP.
    payee.isDisputeMgmtMode = true
    payee.openUPIConfirmationDialogBoxCallBack(disputing)
    const [asked, , , , cancel] = dialog.mock.lastCall!
    expect(asked).toEqual(disputing)
    // Cancelling drops the reply and opens the sheet of transactions again, from which the dispute
    // was begun.
    cancel!()
    expect(payee).toMatchObject({ confirmResponse: undefined, openedSheet: 'upiTxnList' })
    expect(events).toEqual(['onUPIUserRegConfirmClick', 'onLogoutClickCancel'])
  })

  // Without events for these steps, `payee` goes to the page by its path and takes the proofs from
  // the reply that opened the page.
  it('finds its way, and its proofs, also by a workflow that has no events for that', () => {
    isOnPage.mockReturnValue(false)
    const gotoPage = vi.spyOn(actionProcessor, 'gotoPage').mockReturnValue()
    const leading = vi.spyOn(actionProcessor, 'getOpeningResponse')
    // Sets the reply that the page is said to have opened with, runs the action and returns the
    // reply that the dialog was given.
    const dialogFor = (reply: EngineReply, open: () => void) => {
      leading.mockReturnValue(reply)
      open()
      return dialog.mock.lastCall![0]
    }
    payee.hideUPIBottomSheet('deleteSelectedVPAPayee')
    expect(gotoPage).toHaveBeenCalledWith('/navigation/UPI/resources/DeleteVPAPayeeConfirmationPage')
    const [asking, later] = [replyWith({ auth: 'Transaction Password' }), replyWith({ auth: 'SMS OTP' })]
    const remove = () => payee.openVPAPayeeDeleteConfirmationDialogBoxFunc1()
    // The first reply that names the proofs is kept. After cancelling, the page's opening reply is
    // the later one, yet the dialog must still ask for the transaction password. Only
    // `resetUPIModule` forgets it, and then the later reply counts.
    expect(dialogFor(asking, remove)).toEqual(asking)
    dialog.mock.lastCall![4]!()
    // The page has come back from the one-time password.
    expect(dialogFor(later, remove)).toEqual(asking)
    payee.resetUPIModule()
    expect(dialogFor(later, remove)).toEqual(later)
    expect(events).toEqual(['onLogoutClickCancel'])
  })

  it('to block UPI is authorised without any mode', () => {
    // The part after the bar names the method that takes the reply. Events are only recorded here,
    // so the next line calls that method by hand.
    payee.openUPIAuthDailog('onUPIConfirmationClick|root.payee.onUPISubmitCallBack')
    payee.onUPISubmitCallBack(replyWith({ auth: 'SMS OTP' }))
    dialog.mock.lastCall![3]()
    expect(events).toEqual([
      'onUPIConfirmationClick|root.payee.onUPISubmitCallBack',
      'onUPIBlockingConfirmClick',
    ])
  })

  // The list on screen is narrowed, and the bank numbers its entries as it likes.
  it.each<[UpiListKind, object, object, object, string]>([
    [
      'upivpa',
      { vpaList: replyWith({ vpaList: ['7', '3'].map(vpaIndex => ({ vpaIndex, vpaId: `a${vpaIndex}` })) }) },
      { selectedVPAIndex: '3' },
      { selectedVPADetails: { vpaId: 'a3' }, openedSheet: '' },
      'onVPAListClick',
    ],
    [
      'vpaPayee',
      {
        vpaPayeeList: replyWith({
          VPAPayeeAccountList: ['7', '3'].map(at => ({ vpaPayeeIndex: at, beneficiaryAccount: `b${at}` })),
        }),
      },
      { selectedVPAPayeeIndex: '3' },
      { selectedVPAPayeeDetails: { beneficiaryAccount: 'b3' }, openedSheet: 'vpaPayee' },
      'onVPAPayeeListClick',
    ],
    [
      'collectMonRq',
      {
        collectMoneyRqList: replyWith({ reqList: ['7', '3'].map(at => ({ reqIndex: at, refId: `c${at}` })) }),
      },
      { selectedRequestIndex: '3' },
      { selectedRequestDetails: { refId: 'c3' }, openedSheet: 'collectMonRq' },
      'onCollectMoneyRqListClick',
    ],
    [
      'upiTxnList',
      {
        upiTxnHistoryList: replyWith({
          vpaTxnList: ['7', '3'].map(at => ({ vpaTxnIndex: at, txnId: `d${at}` })),
        }),
      },
      { selectedUPITranIndex: '3' },
      { selectedUPITransactionDetails: { txnId: 'd3' }, openedSheet: 'upiTxnList', isDisputeMgmtMode: true },
      'onUPITranHisListClick|root.payee.updateUPITransaction',
    ],
  ])('for details finds the entry by its index: %s', (kind, list, chosen, opened, event) => {
    // In all four lists index 3 stands second, behind index 7, so neither the first entry nor a
    // lookup by position gives the expected details. An own address opens no sheet, while a
    // transaction also turns on the mode for disputes.
    Object.assign(payee, list, chosen)
    payee.showUPIListBottomSheet(kind)
    expect(payee).toMatchObject(opened)
    payee.hideBottomSheetOnBack()
    // Without a kind, the last one is opened again.
    payee.showUPIListBottomSheet()
    // Opening again repeats the event too, which is why it is expected twice below.
    expect(payee).toMatchObject(opened)
    expect(events).toEqual([event, event])
  })

  it('for details tells how the payment stands by now, as long as that one is open', () => {
    payee.upiTxnHistoryList = replyWith({ vpaTxnList: [{ vpaTxnIndex: '0', txnId: 'd0', status: 'Failed' }] })
    payee.selectedUPITranIndex = '0'
    payee.showUPIListBottomSheet('upiTxnList')
    // Gives the status on screen after a further reply. One for d1 is about another payment and
    // changes nothing, one for d0 without a status keeps "Failed", and only one with both the
    // right `txnId` and a status replaces it.
    const stateAfter = (record: ResponseRecord) => {
      payee.updateUPITransaction(replyWith(record))
      return payee.selectedUPITransactionDetails?.status
    }
    expect(stateAfter({ txnId: 'd1', status: 'Success' })).toBe('Failed')
    expect(stateAfter({ txnId: 'd0' })).toBe('Failed')
    expect(stateAfter({ txnId: 'd0', status: 'Returned' })).toBe('Returned')
  })
})

/**
 * A customer who is registered and not blocked. Each case below changes at most one of the two
 * fields.
 */
const STATUS = { ALREADY_REGISTERED: 'Y', IS_BLOCKED: '' }
// `firstWay` is the first entry offered, or empty where there is none. An unknown kind of block
// offers nothing, and an unknown registration also shows a message and leads away by
// `onMoveMoneyClick`. A reply without any status does neither. `lacking` names an event that the
// workflow doesn't have: the entry that needs it is left out, and the next one comes first.
it.each<
  [
    who: string,
    record: ResponseRecord,
    title: string,
    firstWay: string,
    words: string[],
    raised: string[],
    lacking?: string,
  ]
>([
  ['not registered', { ...STATUS, ALREADY_REGISTERED: 'N' }, 'Register for UPI', '', [], []],
  ['registered', STATUS, 'UPI', 'My UPI addresses', [], []],
  ['registered at a bank without addresses', STATUS, 'UPI', 'UPI payees', [], [], 'onManageVPAClick'],
  ['blocked', { ...STATUS, IS_BLOCKED: 'B' }, 'UPI', 'Unblock UPI', ['Your UPI is blocked'], []],
  ['blocked in an unknown way', { ...STATUS, IS_BLOCKED: 'X' }, 'UPI', '', [], []],
  [
    'of an unknown status',
    { ...STATUS, ALREADY_REGISTERED: 'X' },
    'UPI',
    '',
    ["UPI can't be used"],
    ['onMoveMoneyClick'],
  ],
  ['without a status', {}, 'UPI', '', [], []],
])(
  'shows a customer what they can do who is %s',
  async (_who, record, title, firstWay, words, raised, lacking) => {
    // The entries are looked up in the whole document, where those of an earlier case would be
    // found as well.
    document.body.replaceChildren()
    // Has to be in place before the page opens. Where nothing is lacking, every event counts as
    // present.
    const offer = (_root: unknown, { ActionProcessor }: Services) => {
      ActionProcessor.isOnPage = event => event !== lacking
    }
    const { find, message, events } = await openPage(LandingPage, offer, replyWith(record))
    expect(find('.page-title')!.textContent).toContain(title)
    expect(document.querySelector('.names')?.textContent ?? '').toBe(firstWay)
    // Comparing whole arrays also proves that no further message was shown.
    expect(message.mock.calls.map(call => call[1])).toEqual(words.map(word => expect.stringContaining(word)))
    expect(events).toEqual(raised)
  },
)

// `backFlag` alone decides here. Actions 2 and 3 go back by the same event but submit by different
// ones, so mixing them up would show only on submitting.
it.each([
  [1, 'onCreateVPAPayeeOTPBackClick', 'onCreateVPAPayeeOTPSubmitClick', false],
  [2, 'onSendMoneyRegOTPBackClick', 'onSendMoneyRegOTPSubmitClick', true],
  [3, 'onSendMoneyRegOTPBackClick', 'onSendMoneyAdhocOTPSubmitClick', true],
  [4, 'onPPFTransferOTPBackClick', 'onPPFTransferOTPSubmitClick', true],
  [5, 'onSSYTransferOTPBackClick', 'onSSYTransferOTPSubmitClick', true],
])('takes the code of action %i', async (backFlag, back, submit, hasSteps) => {
  const { find, tap, events } = await openPage(CodePage, ({ payee }) => (payee.backFlag = backFlag))
  expect(find('.step-marks') !== null).toBe(hasSteps)
  find('#backButton')!.click()
  await tap('Confirm')
  expect(events).toEqual([back, submit])
})

it('lets a customer ask for another code after a rest, in place of the first', async () => {
  // Only the timeouts are faked. Promises and Vue's ticks go on as usual, or the awaits in this
  // test would hang.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  const { root, tap, type, events } = await openPage(CodePage, ({ payee }) => (payee.backFlag = 1))
  await type('payee.enableTranOTP', '123')
  expect(root.payee.otpLinkenable).toBe(false)
  // The link is off until 30 seconds have passed. Vue then needs a tick to render it before it can
  // be tapped.
  vi.advanceTimersByTime(30_000)
  await nextTick()
  await tap('Send a new OTP')
  // A new code makes the typed one useless, so the field is emptied, and the rest begins again.
  expect(root.payee).toMatchObject({ enableTranOTP: '', otpLinkenable: false })
  expect(events).toEqual(['onRegenOtp|root.tellNewCode'])
  vi.useRealTimers()
})

it('shows no words on the last payment as the result of this one', async () => {
  // The words of the earlier payment are set before the page opens, and its own reply brings none.
  // The page must fall back to a general text and not repeat the old one.
  const { find } = await openPage(
    SentPage,
    ({ payee }) => payee.processSendMoneySuccessResponse([{ SuccessMsg: 'You have paid Ravi Kumar.' }]),
    replyWith({}),
  )
  expect(find('#successMessage')!.textContent).toContain('accepted')
})

it('leaves neither payer nor payee in the form once a payment is made', async () => {
  // Serves twice: its keys say which fields to fill, and its blank values are what must be left of
  // them.
  const form = { selectedFromVPA: '', selectedToVPA: '', typeOfPayment: '', beneficiaryVPA: '' }
  const { root } = await openPage(SentPage, ({ payee }) => {
    for (const name of Object.keys(form)) payee[name as keyof typeof form] = '1'
    payee.sendMoneyRemarks = 'Seeds'
  })
  expect(root.payee).toMatchObject({ ...form, sendMoneyRemarks: 'UPI' })
})

describe('after an action by UPI', () => {
  // Carries a UPI action through to its confirmation. It leaves behind `isPayeeAuthSent` and
  // `doShowAlertProxyFlag`, which the tests below need to be on; the check at its end makes sure
  // that they don't pass for lack of them.
  const actByUpi = (root: RootScope) => {
    root.payee.isDeleteVPAPayeeMode = true
    root.payee.openUPIConfirmationDialogBoxCallBack(replyWith({}))
    root.confirmationDialog!.onOk()
    // Taken away by hand, so that the page under test opens without the dialog of the earlier
    // action.
    root.confirmationDialog = null
    expect(root.payee).toMatchObject({ isPayeeAuthSent: true, doShowAlertProxyFlag: true })
  }

  // Each case names the page, the method that sets up its form and the reply it opens with. The
  // setup has to come after the UPI action, since it is what must undo the flags.
  it.each<[string, Component, (root: RootScope) => void, ResponseRecord, string]>([
    [
      'payee',
      PayeeAuthPage,
      ({ payee }) => payee.prepareForm(),
      { beneficiaryName: 'Ravi Kumar' },
      'Ravi Kumar',
    ],
    [
      'biller',
      BillerAuthPage,
      ({ payee }) => payee.prepareBiller(),
      { billerName: 'Power Board' },
      'Power Board',
    ],
    [
      'payment by IMPS',
      ImpsAuthPage,
      ({ moveMoney }) => moveMoney.prepareImpsTransfer(),
      { message: 'Check it' },
      '',
    ],
  ])(
    'the next %s is set up, and takes no old status for its own',
    async (_what, page, begin, record, text) => {
      const { find, message, events } = await openPage(
        page,
        root => {
          actByUpi(root)
          begin(root)
        },
        replyWith(record),
      )
      expect(find('.detail-rows')!.textContent).toContain(text)
      // The one event is that of the UPI deletion itself. Any message or second event would mean
      // that the page took the old flags for its own.
      expect([message.mock.calls, events]).toEqual([[], ['onVPAPayeeDeleteAuthConfirmClick']])
    },
  )

  // The reply does say "Deleted", but `beginDeleting` has only started a deletion, so the flags of
  // the UPI action must not make the list announce it.
  it('the list of payees tells of no deletion that nobody has confirmed', async () => {
    const deleting = (root: RootScope) => {
      actByUpi(root)
      root.payee.beginDeleting()
    }
    const { message } = await openPage(PayeeListPage, deleting, replyWith({ message: 'Deleted' }))
    expect(message).not.toHaveBeenCalled()
  })
})
