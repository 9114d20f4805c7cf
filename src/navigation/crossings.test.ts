/*
 * Checks that nothing of an abandoned payment crosses into the next one. Each case fills the
 * payment models with marked leftovers, arrives at a page with a recorded reply of the simulated
 * bank, and looks for the marks in the text, the fields and the errors. Where the case names an
 * event, the form is submitted too, and the parameters which the workflow documents list for that
 * event are evaluated and searched as well. A last test covers the way back from a transfer to a
 * payee.
 */
import { expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { EventEntry } from '@/processors/workflow'
import { firstOf, read } from '@/utils/connection/blanks'
import { evaluate } from '@/utils/expressions/expressions'
import { moveMoneyType } from '@/viewModels/moveMoney/enumerations'
import { landingRecord, transferOffer } from '@/viewModels/moveMoney/replies'
import { readDocuments } from '@tests/configuration/documents'
import { arrivalAt } from '@tests/fixtures/arrivals'
import { openPage, startedContext } from '@tests/fixtures/context'
import { recordBank } from '../../simulator/stubs/recording'

const { workflows, pages } = readDocuments()
const recorded = recordBank()
/**
 * The recordings are shared by all cases, so each gets its own copy, which a page may alter
 * without harm to the next.
 */
const replyOf = (name: string) => structuredClone(recorded.find(one => one.adapter === name)!.reply)
const offerOf = (name: string) => firstOf(replyOf(name).responsesList, transferOffer)
const { FeatureLoader } = (await startedContext()).services

const LEFT = 'left over'
/** The sample customer's last account. Every form but one begins with the first. */
const LAST_ACCOUNT = '2'

/** As if every other payment had been filled in, refused and left before its end. */
function leavePayments(root: RootScope): void {
  const { moveMoney, payee, corpInit, StepupAuthenticate } = root
  const { common, transfers, adhocIMPS, SDTransferModel, imps } = moveMoney
  for (const form of [common, transfers, adhocIMPS, SDTransferModel, imps, payee.payeeModel, payee.imps]) {
    for (const [name, value] of Object.entries(form)) {
      // Only texts are marked; flags, dates and lists are set one by one below.
      // `defaultPaymentOption` keeps its value.
      if (typeof value === 'string' && name !== 'defaultPaymentOption') Object.assign(form, { [name]: LEFT })
    }
  }
  // An index has to look real, so this leftover can't be found by its text. The last expectation
  // looks for it by its value.
  common.selectedFromAccount = common.fromIndex = imps.fromAccount = LAST_ACCOUNT
  // The year is the mark here: the expectations search for 1999 beside the marked text.
  common.displayDate = new Date(1999, 0, 1)
  common.fromAuthPage = common.isScheduleTransfer = moveMoney.savePayee = true
  moveMoney.schedule.editSchedule = payee.isToAccountEditable = payee.MakePayment = true
  transfers.notificationFields = [{ notificationChannel: LEFT, notificationAddress: LEFT }]
  transfers.selectedBeneficiary = { beneficiaryNickName: LEFT, accountBalance: '5.00 INR' }
  moveMoney.billPayment.selectedBiller = { billerName: LEFT, billerNickName: LEFT, billerIndex: LEFT }
  const rule = { ruleId: LEFT, ruleValue: LEFT, noOfApprovers: '1' }
  corpInit.corpModel.processCorpInit([{ ruleAuthority: [{ rules: [rule] }] }])
  corpInit.corpModel.remarks = StepupAuthenticate.RSAorOTP = LEFT
  // An error that stays behind would mark the amount as invalid on the new page, which is why the
  // test counts such fields.
  root.pageErrorArr['moveMoney.common.displayAmt'] = 'notValid'
}

type Begin = (root: RootScope) => void

const toPayee: Begin = ({ moveMoney }) => {
  const [payee] = offerOf('BeneficiaryBillerListService').beneficiaryList
  moveMoney.beginPayment(moveMoneyType.BeneficiaryTransfer, payee!.beneficiaryIndex)
  moveMoney.transfers.selectedBeneficiary = payee
}
const toOwnAccount: Begin = ({ moveMoney }) => {
  const [account] = offerOf('SelfAccountsListService').toSingleAccountList
  moveMoney.beginPayment(moveMoneyType.SFT, account!.accountIndex)
  moveMoney.transfers.selectedBeneficiary = account
  // This has to follow `beginPayment`, so that the form takes the index which `common` holds after
  // that call.
  moveMoney.transfers.toIndex = moveMoney.common.toIndex
}
const chooseBill: Begin = ({ moveMoney: { billPayment } }) => {
  const [bills] = read([landingRecord], replyOf('MoveMoneyLandingService').responsesList)
  billPayment.beginBill('LandingPage', bills!.billerList![0])
}
const stop: Begin = ({ moveMoney: { schedule } }) => {
  const lists = read([landingRecord], replyOf('ScheduledTransfersService').responsesList)
  // A record without schedules counts as an empty list, and the first schedule of all is chosen.
  schedule.choose(lists.flatMap(({ scheduleList }) => scheduleList ?? [])[0]!)
  schedule.initStopConfirmationAlert()
}

/** The adapter whose reply opens each first page, and the event that sends it, where it can be sent with an amount alone. */
it.each<[page: string, adapter: string, event: string | undefined, begin?: Begin]>([
  ['MoveMoneyTransfersPayNowPage', 'FundsTransferInitService', undefined],
  [
    'MoveMoneyAdhocTransferInitPage',
    'AdhocTransferInitService',
    undefined,
    ({ moveMoney }) => moveMoney.beginAdhocTransfer(),
  ],
  [
    'MoveMoneyTransfersSchedulePayPage',
    'BeneficiaryTransferInitService',
    'onTransfersSchedulePayClick',
    toPayee,
  ],
  [
    'MoveMoneyTransfersSchedulePayPage',
    'SelfFundsTransferInitService',
    'onSFTSchedulePayClick',
    toOwnAccount,
  ],
  ['MoveMoneyBillPayNowPage', 'BillPaymentInitService', 'onBillPayNowClick'],
  ['MoveMoneyBillPayNowPage', 'PendingBillPaymentInitService', 'onPendingBillsPayNowClick', chooseBill],
  ['MoveMoneyPendingBillsRejectPage', 'PendingBillRejectionInitService', undefined, chooseBill],
  ['QuickPayLandingPage', 'QuickPayInitService', 'onQuickPayInitClick'],
  ['IMPSIFSCLandingPage', 'QuickIfscInitService', 'onViewSummaryClick'],
  [
    'QuickFundTransferIMPSMobileLanding',
    'QuickMobileInitService',
    'onOtherBankIMPInitiateAdhocTransferSubmit',
  ],
  ['MoveMoneyIMPSAdhocLandingPage', 'AdhocIMPSInitService', 'onIFSCAuthNoSetPayeeClick'],
  ['MoveMoneyIMPSPage', 'IMPSTransferInitService', 'onIMPSPageInitClick'],
  [
    'MoveMoneyScheduleTransferEditPage',
    'ScheduledTransferEditInitService',
    'onEditAdhocBenfSchedulePayClick',
  ],
  ['MoveMoneyScheduleStopTransferAuthPage', 'ScheduledTransferStopPreviewService', undefined, stop],
])('%s shows and sends nothing of a payment that was left (%s)', async (name, adapter, event, begin) => {
  const { templateUrl } = pages[name]!
  const feature = FeatureLoader.featureOf(templateUrl)
  // The expectations read the whole document, so whatever an earlier case put there has to go
  // first.
  document.body.replaceChildren()
  const { root, events } = await openPage(
    await FeatureLoader.loadPage(templateUrl),
    before => {
      // The leftovers come first, as in the app: the new payment begins on top of them. A case's
      // own `begin` takes the place of the feature's usual arrival.
      leavePayments(before)
      if (begin) begin(before)
      else arrivalAt(feature)?.(before, adapter, replyOf)
    },
    replyOf(adapter),
  )
  // What stands in a field is not part of `textContent`, so the values are read separately and
  // joined to it.
  const fields = [...document.querySelectorAll<HTMLInputElement>('input, select')]
  expect([document.body.textContent, ...fields.map(field => field.value)].join()).not.toMatch(
    /left over|1999/,
  )
  expect(document.querySelectorAll('[aria-invalid=true]')).toHaveLength(0)
  if (!event) return

  const { common } = root.moveMoney
  // An amount is typed only where the page brought none.
  common.displayAmt ||= '5'
  // Unlike `submit()`, this runs the form's validation and raises its submit event, as a tap on
  // the button would.
  document.querySelector<HTMLFormElement>('form')!.requestSubmit()
  await vi.waitFor(() => expect(events).toEqual([event]))
  // The first entry for this event on this page, in whichever workflow, tells which paths of the
  // root scope are sent under which names.
  const { parameters } = Object.values(workflows)
    .flatMap(({ pageNavigation }) => pageNavigation)
    .flatMap(page => (page as Record<string, EventEntry[]>)[name] ?? [])
    .find(entry => entry.eventName === event)!
  const sent = Object.entries(parameters ?? {}).map(([field, path]) => [field, evaluate(root, path)])
  expect(JSON.stringify(sent)).not.toMatch(/left over|1999/)
  // With the sample values, a pair such as `fromIndex` and 2 would fail here, while `toIndex` and
  // 2 may pass.
  expect(sent).not.toContainEqual([expect.stringMatching('from'), LAST_ACCOUNT])
})

it('leads back from a transfer to the payee who was tapped, wherever the form lists them', async () => {
  const { templateUrl } = pages.MoveMoneyTransfersPayNowPage!
  const { root, events, find } = await openPage(await FeatureLoader.loadPage(templateUrl))
  // The payee's index, 3, differs from the form's, 2, so the expectation would notice if the way
  // back took the one for the other.
  Object.assign(root.payee, { DetailsPageOnMakePayment: true, selectedPayeeIndex: '3' })
  root.moveMoney.common.toIndex = '2'
  find('#backButton')!.click()
  expect([events, root.payee.selectedPayeeIndex]).toEqual([['onPayeeBeneficiaryBackClick'], '3'])
})
