/*
 * Checks the three forms that change a fixed deposit: withdrawing part of it, renewing it and
 * closing it early. Most tests feed a form with records as the bank would send them, set the
 * customer's choices on the model, and look at what is kept, cleared or raised. Much turns on
 * replies: one that brings the lists of a form begins it anew, unless the customer is on the way
 * back, while one without them leaves it alone. The closure tests also depend on the order in
 * which replies arrive.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'

let context: ViewModelContext
let services: ViewModelContext['root']['services']
const message = vi.fn<(text: string) => void>()
beforeEach(async () => {
  context = await startedContext(['depositChanges'])
  services = context.root.services
  message.mockClear()
  context.root.showAlertReturnSamePage = message
  context.page.setGlobalEvent = vi.fn()
})

/**
 * The currency of a deposit is read from its balance, so the two deposits differ in it. The
 * household account is the one that could receive money.
 */
const SCHOOL = { accountId: 'School fees', accountIdValue: '601', balance: '200000.00 INR' }
const LAND = { accountId: 'Land sale', accountIdValue: '602', balance: '5000.00 USD' }
const HOUSEHOLD = { accountId: 'Household', accountIdValue: '501' }
const BREAK = [{ depositAccountsList: [SCHOOL, LAND], Account: [HOUSEHOLD], TransferTo: [] }]
const RENEWAL = [
  { depositAccountsList: [SCHOOL, LAND], accountsList: [HOUSEHOLD], inflow: [{ inflowCode: '3' }] },
]

it('keeps the form of a withdrawal on the way back alone, with the paise of its amount', () => {
  services.initBreakFDPage(BREAK)
  const model = services.breakFixedDepositModel
  Object.assign(model, {
    depositAccount: '601',
    amountBroken: '1,500.75',
    transferType: 'draft',
    initorID: '501',
  })
  // The amount becomes a number, and the account is dropped because a draft was chosen and not a
  // transfer to an account.
  expect([services.prepareBreakFD(), model.amountBroken, model.initorID]).toEqual([true, 1500.75, ''])
  services.convertToStr()
  expect(model.confirmamountBroken).toBe('1500.75')

  // The confirmation's amount is sent as plainly.
  services.breakFDAuthpageInit([{ amount: '1500.50 INR' }])
  // The bank's text loses its currency and its last zero: '1500.50 INR' is sent as '1500.5'.
  model.unFormatNumbers()
  expect(model.previewResponse.amount).toBe('1500.5')

  // The mark is good for a single return. The next reply with deposits keeps the form and uses the
  // mark up, and the one after that clears everything.
  model.isBack = true
  services.convertToNumber()
  services.initBreakFDPage(BREAK)
  // Nor does a reply that brings no deposits begin it anew, such as one about a choice.
  services.initBreakFDPage([{ balance: '5' }])
  expect(model).toMatchObject({ depositAccount: '601', amountBroken: 1500.75, transferType: 'draft' })
  services.initBreakFDPage(BREAK)
  expect(model).toMatchObject({ depositAccount: '', amountBroken: '', transferType: '', isBack: false })
})

it('offers nothing that needs an account to whoever has none', () => {
  // No accounts come with these deposits, so the transfer to an account is taken off the list and
  // only the draft is left. In the same way renewal "P", which asks for an account, gives way to
  // "A".
  const TransferTo = [{ Value: 'account' }, { Value: 'draft' }]
  services.initBreakFDPage([{ depositAccountsList: [SCHOOL], TransferTo }])
  expect(services.breakFDInitResponse.TransferType).toMatchObject([{ Value: 'draft' }])
  services.initRenewFDPage([
    { depositAccountsList: [SCHOOL], renewalList: [{ renewalCode: 'P' }, { renewalCode: 'A' }] },
  ])
  expect(services.renewFixedDepositModel).toMatchObject({ renewList: 'A', accountStatus: false })
})

it('tells whoever has accounts but no deposit what is missing, and leads them away', () => {
  services.initBreakFDPage([{ depositAccountsList: [], Account: [HOUSEHOLD] }])
  services.initRenewFDPage([{ depositAccountsList: [], accountsList: [HOUSEHOLD] }])
  // The closure form gets its accounts and its deposits in two records, where the other two forms
  // find both in one.
  services.initPrematureFd({ responsesList: [{ account: [HOUSEHOLD] }, { otherAccount: [] }] })
  expect(message.mock.calls).toEqual(Array(3).fill([expect.stringContaining('no fixed deposit')]))
  expect(context.page.setGlobalEvent).toHaveBeenCalledTimes(3)
})

it('takes the currency of the chosen deposit, and asks nothing about one that is not on offer', () => {
  services.initBreakFDPage(BREAK)
  const model = services.breakFixedDepositModel
  const currencies = ['', '602'].map(deposit => {
    model.depositAccount = deposit
    model.setCurrency()
    return model.depositAccountCrn
  })
  expect(currencies).toEqual(['INR', 'USD'])
  expect(message).not.toHaveBeenCalled()
  // '60' is how both 601 and 602 begin, but it is neither of them. Only a whole number may find a
  // deposit, and without one the withdrawal stops with a message.
  model.depositAccount = '60'
  expect(services.prepareBreakFD()).toBe(false)
  expect(message).toHaveBeenCalledExactlyOnceWith('Currency could not be found')

  // Without one no amount could be entered.
  context.root.homeCurrencyCode = 'INR'
  // This deposit has no balance to read a currency from, so the home currency takes its place.
  services.initBreakFDPage([{ depositAccountsList: [{ accountIdValue: '603' }] }])
  expect(model.depositAccountCrn).toBe('INR')
})

// Only "O" and "B" go online. An unknown or empty mode counts as offline.
it.each([
  ['O', true],
  ['B', true],
  ['F', false],
  ['', false],
])('sends a withdrawal of the mode "%s" to the right place', (requestMode, isOnline) => {
  services.breakFDAuthpageInit([{ requestMode }])
  const event = `breakFixedDeposit${isOnline ? 'Online' : 'Offline'}Click`
  expect(services.breakFixedDepositModel.getBreakFDSubmitEvent()).toBe(event)
})

// Here the default is the other way round from a withdrawal: a renewal goes offline only when the
// bank says so, and online when both are "N" or missing.
it.each([
  [{ online: 'Y', offline: 'N' }, true],
  [{ online: 'N', offline: 'Y' }, false],
  [{ online: 'N', offline: 'N' }, true],
  [{}, true],
])('sends a renewal of the mode %o to the right place', (mode, isOnline) => {
  services.initRenewFDConfirm([mode])
  const event = `renewFixedDeposit${isOnline ? 'Online' : 'Offline'}Click`
  expect(services.renewFixedDepositModel.getRenewFDSubmitEvent()).toBe(event)
})

// Only "A" with the outflow instruction raises `onContinueClick`. An account is asked for with "P"
// alone, and an account chosen before is cleared by the change in every case.
it.each([
  ['A', 'CalculateOutflow', 'onContinueClick', false],
  ['A', 'CalculateInflow', 'onConfirmClick', false],
  ['P', 'CalculateOutflow', 'onConfirmClick', true],
])('asks for what a renewal "%s" with %s needs', (renewList, interestInstruction, event, asksAccount) => {
  services.initRenewFDPage(RENEWAL)
  const model = services.renewFixedDepositModel
  expect(model.depositAccount).toBe('601')
  Object.assign(model, { account: '501', renewList, interestInstruction })
  services.onRenewListChange()
  expect([model.getEvent(), model.accountStatus, model.account]).toEqual([event, asksAccount, ''])
})

it('sends how often interest is due for the instruction that was chosen last, and for no other', () => {
  services.initRenewFDPage(RENEWAL)
  const model = services.renewFixedDepositModel
  Object.assign(model, { interestInstruction: 'CalculateInflow', outflow: '1' })
  services.onInstructionChange()
  // The only inflow on offer, '3', is filled in at once, and the outflow of the other instruction
  // is emptied. After the switch back nothing is filled in, since the reply offered no outflow.
  expect(model).toMatchObject({ inflow: '3', outflow: '' })
  model.interestInstruction = 'CalculateOutflow'
  services.onInstructionChange()
  expect(model).toMatchObject({ inflow: '', outflow: '' })
})

it('keeps the period of a renewal on the way back, in whole numbers', () => {
  services.initRenewFDPage(RENEWAL)
  const model = services.renewFixedDepositModel
  Object.assign(model, { dateMonth: '07', dateDay: '', isBack: true })
  // '07' becomes 7 and an empty field 0. The later replies must leave both alone: the first
  // because of `isBack`, the second because it brings no deposits.
  services.convertToNumber()
  services.initRenewFDPage(RENEWAL)
  services.initRenewFDPage([{ balance: '5' }])
  expect([model.dateMonth, model.dateDay, model.isBack]).toEqual([7, 0, false])
})

const reply = (...responsesList: object[]) => ({ responsesList }) as EngineReply
const CLOSABLE = reply(
  { account: [{ accountNumberMasked: 'Household', accountID: '501' }] },
  { otherAccount: ['601', '602'].map(number => ({ accountNumber: number, accountNumberUnmasked: number })) },
)

it('never shows the holder or the accounts of another deposit than the chosen one', async () => {
  services.initPrematureFd(CLOSABLE)
  const answers: ((reply?: EngineReply) => void)[] = []
  // Each request waits until the test answers it by its place in `answers`, so replies can be made
  // to arrive in another order than they were asked for.
  context.services.ActionProcessor.setEvent = () => new Promise(resolve => answers.push(resolve))
  const choose = (deposit: string) => {
    services.selectedDepAcc = deposit
    return services.fetchOperativeAccountDetails()
  }
  const both = [choose('601'), choose('602')]
  // Deposit 602 was chosen last but is answered first. The late reply for 601 must then change
  // nothing, or Meera would be shown as the holder of 602.
  answers[1]!(reply({ account: [{ accountID: '502' }], fdAccountName: 'Latha' }))
  answers[0]!(reply({ account: [{ accountID: '501' }], fdAccountName: 'Meera' }))
  await Promise.all(both)
  expect([services.fdAccountHolderName, services.oprAcc[0]?.accountID]).toEqual(['Latha', '502'])

  // Of this one the bank tells nobody: those of the form are offered again.
  const untold = choose('601')
  answers[2]!(reply({}))
  await untold
  expect([services.fdAccountHolderName, services.oprAcc[0]?.accountID]).toEqual(['', '501'])

  const failed = choose('601')
  // No reply at all means that the request failed. The choice is cleared too, so that no deposit
  // stays chosen without its holder.
  answers[3]!(undefined)
  await failed
  expect([services.selectedDepAcc, services.fdAccountHolderName]).toEqual(['', ''])
})

it('asks nobody to confirm the closure of a deposit without its own figures', () => {
  const setEvent = (context.page.setEvent = vi.fn())
  services.initPrematureFd(CLOSABLE)
  // Account '9' is not on offer, only 501 is. The deposit stays chosen while the account comes out
  // empty.
  Object.assign(services, { selectedDepAcc: '601', selectedOprAcc: '9' })
  services.preparePenalty()
  expect([services.selectedDepAcc, services.selectedOprAcc]).toEqual(['601', ''])
  services.prematureFdParsePenalty(reply({ OriginalFDAmt: '5.00 INR', MaturityAmt: '6.00 INR' }))
  services.fetchAuthMode()
  expect(setEvent).toHaveBeenCalledExactlyOnceWith('onFetchAuth')

  // Back from the authorisation, whose reply has no figures, and then to the form.
  services.prematureFdParsePenalty(reply({ auth: '' }))
  // A reply without figures doesn't wipe those already shown, so 6.00 INR, taken from
  // `MaturityAmt`, is still there on the way back.
  expect(services.amountPayable).toBe('6.00 INR')
  services.initPrematureFd(reply({ auth: '' }))
  expect(services.selectedDepAcc).toBe('601')
  // The figures are asked for once more, and this time none come. The old amount may not stand in
  // for them, and `fetchAuthMode` raises nothing, so the count of events stays at 1.
  services.preparePenalty()
  services.prematureFdParsePenalty(reply({}))
  services.fetchAuthMode()
  expect([services.amountPayable, setEvent.mock.calls.length]).toEqual(['', 1])

  // The lists of the form have come again, so the choice of deposit begins anew.
  services.initPrematureFd(CLOSABLE)
  expect(services.selectedDepAcc).toBe('')
})
