/*
 * Follows an account from its list to the screen through the Dashboard's own methods. The tests
 * that start from onAccount have page.setEvent mocked, so opening or browsing sends nothing, and
 * they hand initTransactionsPage the reply themselves. They then compare what root.fields names
 * with what the dashboard shows.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import { read } from '@/utils/connection/blanks'
import { customerInfo, type AccountKind } from './dashboard/customerInfo'

/**
 * Details are read from the second record, so the first is only a blank statement. The accountType
 * serves as a label that tells replies apart.
 */
const replyOf = (accountType: string) => ({ responsesList: [{}, { accountType }] })

/** On the transactions page of the first of two accounts. */
async function onAccount(mainAccountType: AccountKind = 'OPR') {
  const { root, page, services } = await startedContext()
  const setEvent = vi.spyOn(page, 'setEvent').mockReturnValue()
  const list = ['0', '1'].map(accountIndex => ({ accountIndex, mainAccountType }))
  const lists = { operativeAccountsList: list, depositAccountsList: list, loanAccountsList: list }
  // The order counts: openAccount takes its list from customerInfo, and initTransactionsPage
  // passes a reply over until an account is selected.
  root.fields.customerInfo = read(customerInfo, lists)
  root.dashboard.openAccount(mainAccountType, 0)
  root.dashboard.initTransactionsPage(replyOf('first'))
  return { root, services, setEvent, dashboard: root.dashboard }
}

it.each([
  ['OPR', '03-03-2024', 'onOprTransSearchClick', '25 2 2024 03 3 2024'],
  ['DEP', '03-01-2024', 'onDepTransSearchClick', '27 12 2023 03 1 2024'],
  ['LON', '10-10-2024', 'onLoanTransSearchClick', '03 10 2024 10 10 2024'],
] as const)('searches %s for the week up to the bank’s %s, also twice', async (kind, today, event, parts) => {
  const { root, dashboard, setEvent } = await onAccount(kind)
  Object.assign(root, { userDateFormat: 'dd-MM-yyyy', serverBusinessDate: today })
  root.fields.trxnSearchByDateOption = '1'
  dashboard.transactionHistorySubmit()
  // The second submit must count from the bank's day again: 03-03-2024 less seven days is 25 2
  // 2024, across a leap February.
  dashboard.transactionHistorySubmit()
  const sent = Object.entries(root.fields).filter(([name]) => /^txnSrc\w+Date_/.test(name))
  expect(sent.map(([, part]) => part).join(' ')).toBe(parts)
  expect(setEvent).toHaveBeenLastCalledWith(event)
})

it('knows accounts and cards by their places where the bank gives none of them an index', async () => {
  const { root } = await startedContext()
  root.dashboard.openSession({
    responsesList: [
      {
        operativeAccountsList: [{}, {}],
        depositAccountsList: [{ accountIndex: '5' }, {}],
        ccList: [{ creditCardNo: '1111' }, { creditCardNo: '2222' }],
      },
    ],
  })
  const { operativeAccountsList, depositAccountsList, ccList } = root.fields.customerInfo!
  const accounts = [...operativeAccountsList, ...depositAccountsList].map(({ accountIndex }) => accountIndex)
  // The second deposit account stays blank instead of becoming '1', because its neighbour has an
  // index.
  expect([...accounts, ...ccList.map(({ index }) => index)]).toEqual(['0', '1', '5', '', '0', '1'])
})

it('shows the same statement after a cheque, and the next one after a cheque that never opened', async () => {
  const { dashboard } = await onAccount()
  dashboard.selectCheque('000417')
  // The source is now ACC_OTHER_PAGE, so takeAccount ignores this reply and the kept one returns.
  dashboard.initTransactionsPage(replyOf('image'))
  expect(dashboard.accountDetails?.accountType).toBe('first')

  dashboard.selectCheque('000417')
  // Selecting another account clears isChequeShown; otherwise the kept reply of the first account
  // would replace the next one.
  dashboard.transactionHistoryOnRightArrowClick()
  dashboard.initTransactionsPage(replyOf('second'))
  expect(dashboard.accountDetails?.accountType).toBe('second')
})

it('names the account that an arrow asks for, and the one on screen again where that can’t be had', async () => {
  const { root, services, dashboard } = await onAccount()
  const named = () => {
    const { selectedOprAccount, selectedAccount, currAccountDetails, browseAccountIndex } = root.fields
    const accounts = [selectedOprAccount, selectedAccount, currAccountDetails]
    return [
      ...accounts.map(account => account?.accountIndex),
      browseAccountIndex,
      dashboard.mmid.accountIndex,
    ]
  }
  for (const fail of [
    () => dashboard.stayAtAccount(),
    () => dashboard.initTransactionsPage({ responsesList: [{ errorMessage: 'No' }] }),
    () => {
      // A workflow may lead here when the connection is lost.
      services.PageRoute.current.whyFailed = 'Lost'
      // Without records, hasNothing goes by whyFailed, so this counts as a failure too.
      dashboard.initTransactionsPage({})
    },
  ]) {
    dashboard.browseTo(1)
    // All five names move before a reply comes, while shownAccount stays on the first account, to
    // which a failure returns them.
    expect(named()).toEqual(Array(5).fill('1'))
    fail()
    expect(named()).toEqual(Array(5).fill('0'))
    expect(dashboard.accountDetails.accountType).toBe('first')
  }
})

it.each([
  [{ balance: '90.00' }, '90.00', 'USD'],
  [{ accountLedgerBalance: '90.00 USD' }, '75.00 USD', 'USD'],
])(
  'shows what is available, in the account’s currency, when the bank tells %j',
  async (details, balance, currency) => {
    const { root, dashboard } = await onAccount()
    // The account is opened again after this because nameAccount copies the entry. Its balance
    // supplies the currency in the first case and the whole amount in the second, where a ledger
    // balance doesn't count as available.
    root.fields.customerInfo!.operativeAccountsList[0]!.balance = '75.00 USD'
    dashboard.openAccount('OPR', 0)
    dashboard.initTransactionsPage({ responsesList: [{}, details] })
    expect(root.fields.currAccountDetails).toMatchObject({ balance, currency })
  },
)
