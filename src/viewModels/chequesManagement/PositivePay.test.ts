import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import dayjs from 'dayjs'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const context = await startedContext(['positivePay'])
const { root, services, page } = context
const { cm } = root
const form = cm.pps.model
const events: string[] = []
page.setEvent = page.setGlobalEvent = event => void events.push(event)
const popup = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()

const HARVEST = { accountNumber: '5011', accountNumberMasked: 'Harvest - XXXX5011' }
const SHOP = { accountNumber: '5012', accountNumberMasked: 'Shop - XXXX5012' }
const begin = (...account: object[]) => cm.pps.parseInitRequestMessage({ responsesList: [{ account }] })

beforeEach(() => {
  events.length = 0
  popup.mockClear()
  begin(HARVEST, SHOP)
})
afterEach(() => void vi.useRealTimers())

it('takes amounts from 50000, with two decimals at most', () => {
  const isRefused = (amount: string) => {
    form.checkAmount(amount)
    return form.invalidAmountFlag
  }
  expect(['50000', '50000.5', '123456.78'].filter(isRefused)).toEqual([])
  const wrong = ['49999.99', '50000.505', '.5', '5e4', '50,000']
  expect(wrong.filter(isRefused)).toEqual(wrong)
  expect(isRefused('')).toBe(true)
  expect(isRefused('50000')).toBe(false)
  form.chequeAmount = '75,000.00'
  cm.checkPPSAmount()
  expect(form.invalidAmountFlag).toBe(false)
})

it('takes cheques of the last 90 days, and of days to come', () => {
  vi.useFakeTimers({ now: new Date(2026, 5, 10, 23, 59) })
  const today = dayjs().startOf('day')
  const isTaken = (days: number) => cm.validateChequeDate(today.add(days, 'day').toDate())
  expect([-90, 0, 1].map(isTaken)).toEqual([true, true, true])
  expect(['', 'null', undefined].map(cm.validateChequeDate, cm)).toEqual([true, true, true])
  expect(popup).not.toHaveBeenCalled()
  expect(isTaken(-91)).toBe(false)
  expect(popup.mock.lastCall?.[1]).toContain('90 days')

  // At the bank it is tomorrow already.
  Object.assign(root, { userDateFormat: 'dd-MM-yyyy', serverBusinessDate: '11-06-2026' })
  expect([-90, -89].map(isTaken)).toEqual([false, true])
  root.serverBusinessDate = ''
})

it('begins each cheque empty, keeps one that the customer comes back to, and needs an account', () => {
  form.checkAmount('1')
  Object.assign(form, { chequeNumber: '7', accountNumber: '5011', issuer: 'Meera Pillai' })
  expect(cm.pps.parseInitRequestMessage({ responsesList: [{ auth: 'SMS OTP' }] })).toHaveLength(2)
  cm.pps.isBack = true
  begin(HARVEST, SHOP)
  expect(form.chequeNumber).toBe('7')
  begin(SHOP)
  expect(form).toMatchObject({ chequeNumber: '', accountNumber: '', issuer: '', invalidAmountFlag: false })
  begin()
  expect([popup.mock.lastCall?.[1], events]).toEqual([
    expect.stringContaining('no account'),
    ['onServiceReqCloseClick'],
  ])
})

it('shows the issuer of the account that is chosen now', async () => {
  const answers: ((reply?: EngineReply) => void)[] = []
  const ask = vi
    .spyOn(services.ActionProcessor, 'setEvent')
    .mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const choose = (accountNumber: string) => {
    form.accountNumber = accountNumber
    return cm.callOnPPSAccountNumberSelect()
  }
  const issuedBy = (issuer: string) => ({ responsesList: [{ issuer }] }) as EngineReply
  const both = [choose('5011'), choose('5012')]
  answers[1]!(issuedBy('Pillai Stores'))
  answers[0]!(issuedBy('Meera Pillai'))
  await Promise.all(both)
  expect(form.issuer).toBe('Pillai Stores')

  form.chequeNumber = '7'
  ask.mockRejectedValueOnce({ error: 'lost' })
  await choose('5011')
  expect(form).toMatchObject({ issuer: '', chequeNumber: '7', accountNumber: '5011' })
  expect(root.pageErrorArr['cm.pps.model.issuer']).toBe('notValid')
  ask.mockRestore()
})

it('has a registration authorised in a dialog where a workflow asks for that', () => {
  const dialog = vi.spyOn(services.UIControlsService, 'showConfirmationDialog').mockReturnValue()
  const reply = { responsesList: [{ auth: 'SMS OTP' }] } as EngineReply
  cm.openPPSAuthDailog('onPPSContinueClick')
  expect(events).toEqual(['onPPSContinueClick|root.cm.openAuthscreen'])
  cm.openAuthscreen(reply)
  const [asked, , , submit, cancel] = dialog.mock.lastCall!
  expect(asked).toEqual(reply)
  form.chequeAlpha = 'ab1'
  submit()
  expect([form.chequeAlpha, events.at(-1)]).toEqual(['AB1', 'onPPSSubmitClick'])
  cancel!()
  expect([cm.confirmResponse, events.at(-1)]).toEqual([undefined, 'onLogoutClickCancel'])
})
