/*
 * Opens each form on a recorded reply, submits it with one entry missing at a time, then once
 * complete, and checks that only the complete one sends a request. No request leaves the test: the
 * page's event is looked up in the workflow documents, its validation is run, and its parameters
 * are evaluated against the root scope. So a missing entry may be stopped by the page or by the
 * validation, and either counts.
 */
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { ActionProcessor } from '@/processors/ActionProcessor'
import type { EventEntry } from '@/processors/workflow'
import { evaluate } from '@/utils/expressions/expressions'
import { readDocuments } from '@tests/configuration/documents'
import { arrivalAt } from '@tests/fixtures/arrivals'
import * as context from '@tests/fixtures/context'
import { recordBank } from '../../simulator/stubs/recording'

/**
 * From the configuration tests, and not the fixture's function of the same name, which is called
 * as `context.readDocuments` below.
 */
const { workflows, pages } = readDocuments()
const recorded = recordBank()
/**
 * Taken from a context of its own, because a page's component has to be loaded before `openPage`
 * can make the context in which it is shown.
 */
const { FeatureLoader } = (await context.startedContext()).services

const HOUSEHOLD = '501004471926'
const SCHOOL = '601000927715'
/**
 * Months count from zero, so this is 5 March 2025, local time.
 */
const day = new Date(2025, 2, 5)

/**
 * The adapter whose reply opens each form, where its entries are kept, all that it needs, and what is sent of it. A form
 * that opens without a request gets the last reply, whichever that was.
 */
it.each<[page: string, adapter: string, form: (root: RootScope) => object, entries: object, sent: object]>([
  [
    'OpenNewFixedDepositAccount',
    'FixedDepositInitService',
    ({ services }) => services.fDAccountModel,
    {
      selectedFDType: 'Normal',
      selectedMaturityInstruction: 'Redeem',
      depositAmount: '20,000.00',
      fDmonth: '12',
      selectedInterestPaymentOption: 'Income',
      selectedInterestPaymentFrequency: 'Monthly',
      selectedAccountNumber: HOUSEHOLD,
      retainNomineeDetails: 'Yes',
    },
    { amount: '20000', months: '12', debitAccount: HOUSEHOLD },
  ],
  [
    'OpenNewRecurringDepositAccount',
    'RecurringDepositInitService',
    ({ services }) => services.rDAccountModel,
    {
      depositAmount: '1,500.00',
      years: '2',
      selectedAccountNumber: HOUSEHOLD,
      retainNomineeDetails: 'Yes',
      scheduleInstallments: 'Yes',
      selectedSchedulePaymentDate: '5',
    },
    { amount: '1500', years: '2', paymentDay: '5' },
  ],
  [
    'BreakFixedDepositInit',
    'BreakDepositInitService',
    ({ services }) => services.breakFixedDepositModel,
    { depositAccount: SCHOOL, amountBroken: '1,500.75', transferType: 'account', initorID: HOUSEHOLD },
    { depositAccount: SCHOOL, amount: '1500.75', account: HOUSEHOLD },
  ],
  [
    'RenewFixedDeposit',
    'RenewDepositInitService',
    ({ services }) => services.renewFixedDepositModel,
    {
      depositAccount: SCHOOL,
      renewList: 'P',
      interestInstruction: 'CalculateOutflow',
      outflow: '1',
      account: HOUSEHOLD,
    },
    { depositAccount: SCHOOL, outflow: '1', account: HOUSEHOLD },
  ],
  [
    'PreMatureFdClosureInit',
    'CloseDepositInitService',
    ({ services }) => services,
    { selectedDepAcc: SCHOOL, selectedOprAcc: HOUSEHOLD },
    { depositAccount: SCHOOL, account: HOUSEHOLD },
  ],
  [
    'CustomRDInqCriteriaPage',
    'RecurringDepositInitService',
    ({ services }) => services,
    { upiTranHisFromDate: day, upiTranHisToDate: day },
    { fromDate: day, toDate: day },
  ],
  [
    'UPITransactionHistoryCriteriaPage',
    'RecurringDepositInitService',
    ({ payee }) => payee,
    { upiTranHisFromDate: day, upiTranHisToDate: day },
    { fromDate: day, toDate: day },
  ],
  [
    'MoveMoneyTransfersPayNowPage',
    'FundsTransferInitService',
    ({ moveMoney }) => moveMoney.common,
    {
      networkId: 'WIB',
      selectedFromAccount: '0',
      toIndex: '0',
      toAccountString: '0',
      displayAmt: '500.00',
      paymentOption: 'O',
    },
    { fromIndex: '0', toIndex: '0', amount: '500' },
  ],
])('%s sends nothing while something is missing', async (name, adapter, form, entries, sent) => {
  const { templateUrl } = pages[name]!
  // Takes the first recording of that adapter, cloned so that what one form does to its reply
  // cannot reach another.
  const replyOf = (asked: string) => structuredClone(recorded.find(one => one.adapter === asked)!.reply)
  // `submit` looks for its button in the whole document and would find that of an earlier page
  // first.
  document.body.replaceChildren()
  vi.spyOn(ActionProcessor.prototype, 'isOnPage').mockReturnValue(true)
  const { root, services, events } = await context.openPage(
    await FeatureLoader.loadPage(templateUrl),
    before => arrivalAt(FeatureLoader.featureOf(templateUrl))?.(before, adapter, replyOf),
    replyOf(adapter),
  )
  // The validation rules must be read before the first `submit`, which runs `performValidation`.
  await context.readDocuments([services.ValidationProcessor])

  /** The request that goes out, if one does. */
  async function submit(entered: object): Promise<object | undefined> {
    // The form's state lasts from one call to the next, so every call passes all the entries: that
    // restores the one left out the time before.
    Object.assign(form(root), entered)
    // Lets the page react to the new entries before its button is clicked.
    await nextTick()
    document.querySelector<HTMLElement>('#submitButton')!.click()
    const event = events.pop()
    // Finds this page's entry for the event among all workflows. Without a match the empty object
    // leaves `parameters` undefined, and nothing counts as sent.
    const { parameters, validationParams } =
      workflows
        .flatMap(({ pageNavigation }) => pageNavigation)
        .flatMap(one => (one as Record<string, EventEntry[]>)[name] ?? [])
        .find(({ eventName }) => eventName === event) ?? {}
    if (!parameters || !services.ValidationService.performValidation(validationParams ?? [])) return undefined
    return Object.fromEntries(
      Object.entries(parameters).map(([field, path]) => [field, evaluate(root, path)]),
    )
  }

  // Missing means the empty string; a '0', as in the pay-now form, counts as filled in. The
  // deposit break has four entries, so it is refused four times before the full form goes out. The
  // name stands on both sides so that a failure tells which entry slipped through.
  for (const missing of Object.keys(entries)) {
    expect([missing, await submit({ ...entries, [missing]: '' })]).toEqual([missing, undefined])
  }
  // Shows that the refusals were due to the gaps and not to a form that can never be sent. It also
  // checks the values as sent: '1,500.75' typed for the deposit break goes out as '1500.75'.
  // Further fields in the request are allowed.
  expect(await submit(entries)).toMatchObject(sent)
})
