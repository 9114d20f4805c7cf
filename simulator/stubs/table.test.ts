/*
 * Checks the built-in stub table against what uses it: the workflow documents, whose adapters must
 * each have an entry, and the engine's `readReply`, which must take each reply for a result. It
 * also pins the order and form of the fixed opening, and builds the table once more under a late
 * date.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { readDocuments } from '@tests/configuration/documents'
import type { AppLiterals } from '@/controllers/RootScope'
import { readReply } from '@/processors/engine/readReply'
import type { InvocationResponse } from '@/utils/connection/messages'
import literals from '@/locale/English.json'
import { stubTable } from './table'

/**
 * Built once, under the real clock, and shared by the tests, which only read it.
 */
const table = stubTable()
afterEach(() => vi.useRealTimers())

it('answers every adapter that a workflow calls', () => {
  // `action` may be one name or a list. `flatMap` flattens both, and the empty list drops steps
  // that have no action or call an external service.
  const called = readDocuments()
    .workflows.flatMap(({ pageNavigation }) => pageNavigation.flatMap(pages => Object.values(pages).flat()))
    .flatMap(({ action, actionType }) => (action && actionType !== 'serviceExternal' ? action : []))
  // Without this, the next check would also pass if the documents yielded no names at all.
  expect(called).toContain('LogoutService')
  // Comparing the list of missing names with an empty one makes a failure print those names.
  expect(called.filter(name => !table.some(({ REQUEST }) => REQUEST.adapter === name))).toEqual([])
})

it('holds only replies that the engine takes for good ones', () => {
  expect(
    table.filter(({ RESPONSE }) => readReply(RESPONSE, literals as AppLiterals, true).kind !== 'result'),
  ).toEqual([])
})

it('opens with its fixed entries, each in its form', () => {
  // Only the first 24 entries have a fixed place. Those after them follow from what was recorded.
  const opening = table.slice(0, 24).map(({ REQUEST, RESPONSE }) => {
    const { response } = (RESPONSE as InvocationResponse).invocationResult
    // A `response` that is JSON text counts as text, one that is an object as a record, and a
    // result without `response` as bare.
    return `${REQUEST.adapter} ${response ? (typeof response === 'string' ? 'text' : 'record') : 'bare'}`
  })
  expect(opening).toEqual([
    'AuthenticationService record',
    'SwitchAccountDetailsService record',
    'SwitchLinkedAccountDetailsService record',
    'AuthenticationServiceStepUP bare',
    'LogoutService record',
    'RefreshAccountDetailsService bare',
    'OperativeAccountService record',
    'DepositAccountService record',
    'LoanAccountService record',
    'MiniStatementDetailsService record',
    'OperativeAccountSearchService record',
    'TransactionDetailsService record',
    'ChequesDashboardViewService record',
    'SelfFundsTransferInitService record',
    'SelfFundsTransferPreviewService record',
    'SelfFundsTransferSubmitService record',
    'RefreshAccountDetailsService bare',
    'ContactUsService bare',
    'JSONLocationService bare',
    'GetPayeeListService record',
    'PayeeViewBeneficiaryDetailsService text',
    'PayeeBeneficiaryInitService text',
    'PayeeOtherBankBeneficiaryContinueService text',
    'PayeeHomeBankBeneficiaryContinueService record',
  ])
})

it('can be made on any day', () => {
  // Months count from 0, so this is 31 December 2027 at 23:00 local time. Only `Date` is faked,
  // and real timers go on running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2027, 11, 31, 23) })
  expect(stubTable()).toHaveLength(table.length)
})
