/*
 * Follows a fixed and a recurring deposit from the opening of the form, through the choices and
 * the confirmation, to the result. The forms are filled by records passed to the `init` methods,
 * changed by assigning to the models, and then checked through the models' values, the answers of
 * the methods and the last dialog. The order of calls matters: a confirmation leaves values that
 * the result falls back on, and a reset must also cut off answers that are still under way.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { startedContext } from '@tests/fixtures/context'
import type { ViewModelContext } from '../ViewModel'
import { sentencesOf } from './depositOpening'
import { debitAccountName } from './depositReplies'

let root: RootScope
/**
 * Not the same as `root.services`: these hold the page route and the action processor, those hold
 * the forms. Several tests shadow this name with `root.services`, so look at the nearest
 * declaration.
 */
let services: ViewModelContext['services']
let told: () => string | undefined

beforeEach(async () => {
  const context = await startedContext()
  ;({ root, services } = context)
  // No dialog opens. `told` gives the second argument of the last call, the text, or undefined if
  // the customer was told nothing.
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  told = () => dialog.mock.lastCall?.[1]
})

/**
 * The balance is the one place where "USD" stands, so a test that expects this currency shows that
 * it was read from there.
 */
const account = [
  { accountNumber: '77', accountNumberMasked: 'XXXX77', accountNickName: '', accountBalance: '50.00 USD' },
]

describe('a fixed deposit', () => {
  // `typed` is the count while the form is filled in, `sent` the one after going on. They can
  // differ: 1 year and 12 months give 730 at first, but 365 + 12 × 30 = 725 when sent. Five days
  // are refused, six are enough.
  it.each([
    { tenure: ['0', '0', '5'], typed: 5, sent: false },
    { tenure: ['', '', ''], typed: 0, sent: false },
    { tenure: ['0', '0', '06'], typed: 6, sent: 6 },
    { tenure: ['1', '12', '0'], typed: 730, sent: 725 },
    { tenure: ['', '12', '0'], typed: 360, sent: 360 },
  ])('of $tenure years, months and days has $typed days, and is sent with $sent', given => {
    const { services } = root
    const { fDAccountModel: model } = services
    const [fDyear, fDmonth, fDDate] = given.tenure
    // JavaScript counts months from 0, so the 2 is March, as in the "5,March,2025" expected below.
    Object.assign(model, { fDyear, fDmonth, fDDate, fDCalendarDate: new Date(2025, 2, 5) })
    services.calculateFDDays()
    expect(model.fDDays).toBe(given.typed)
    // A refusal answers false, which `&&` passes on; otherwise the days are read after the click
    // has counted them again.
    expect(services.onFixedAccountContinueClick() && model.fDDays).toBe(given.sent)
    expect(told()).toEqual(given.sent ? undefined : expect.stringContaining('6 days'))
    expect(model.accountOpenDateFormat).toBe(given.sent ? '5,March,2025' : '')
  })

  it('has no choice of the other kind left, and stays as it was on the way back', () => {
    const { services } = root
    const { fDAccountModel: model } = services
    services.initializeFDDropDowns()
    // The only account is chosen without the customer: "77" is expected below though the test does
    // not set it.
    services.initFixedDepositAccount([{ account }])
    model.selectedFDType = 'Normal'
    services.taxSaverChange()
    Object.assign(model, { selectedInterestPaymentOption: 'Income', depositAmount: '1,500.00' })
    model.selectedInterestPaymentFrequency = 'Monthly'
    // The change of kind must empty the "Monthly" chosen above and set a term of five years, 5 ×
    // 365 = 1825 days.
    model.selectedFDType = 'Tax Saver'
    services.taxSaverChange()
    // Opens the form a second time, with a record that has no accounts. That must keep the amount,
    // the kind and the account.
    services.initializeFDDropDowns()
    services.initFixedDepositAccount([{ interestRate: '7%' }])
    expect(model).toMatchObject({
      selectedFDType: 'Tax Saver',
      depositAmount: '1,500.00',
      selectedAccountNumber: '77',
      fDyear: '5',
      fDDays: 1825,
      partialWithdraw: '',
      selectedInterestPaymentFrequency: '',
    })
  })

  it('has the currency of the first account until one is chosen that must be on offer', () => {
    const { fDAccountModel: model, openNewFDAccount } = root.services
    model.currency = 'INR'
    // With no accounts there is nothing to read a currency from, so the one already set stays.
    openNewFDAccount.setCurrency()
    expect(model.currency).toBe('INR')
    openNewFDAccount.accountList = account
    openNewFDAccount.setCurrency()
    expect([model.currency, told()]).toEqual(['USD', undefined])
    // No account in the list has this number. The customer is told, and the currency found before
    // is kept.
    model.selectedAccountNumber = '78'
    openNewFDAccount.setCurrency()
    expect([model.currency, told()]).toEqual(['USD', 'Currency could not be found'])
  })

  it('opens, in a longer form, the fields that belong to a choice', () => {
    const { services } = root
    const { fDAccountModel: model } = services
    // Runs the four handlers as if each choice had just changed, and returns the flags in a fixed
    // order that both expectations rely on.
    const follow = () => {
      services.onChangePrincipleMaturit()
      services.onChangePrincipleMaturitType()
      services.onChangeInterestInstructions()
      services.onChangeInterestInstructionsTransferType()
      return [
        model.isselectedMaturityTransferType,
        model.isSelectAccountEnabledForMaturity,
        model.isSelectedEnabledRedeemFrequencyType,
        model.isSelectedEnabledRenwlFrequencyType,
        model.isSelectAccountEnabledForInterest,
      ]
    }
    Object.assign(model, { selectedMaturity: 'Redeem', selectedMaturityTransferType: 'MyAcc' })
    expect(follow()).toEqual([true, true, false, true, false])
    Object.assign(model, { selectedMaturity: 'Renew', selectedMaturityTransferType: 'Draft' })
    Object.assign(model, { selectedInterestOption: 'RedInt', selectedInterestTransferType: 'MyAcc' })
    // "MyAcc" opens the account field of the part it was chosen for: for the maturity in the first
    // case, for the interest here. "Draft" needs no account.
    expect(follow()).toEqual([false, false, true, false, true])
    services.toggleClick('No')
    expect(model.isTaxOperative).toBe('No')
    model.resetFDAccountModel()
    expect(model).toMatchObject({ isTaxOperative: 'Yes', isSelectAccountEnabledForInterest: false })
  })

  // The last three digits form a group and those before them go in pairs: 12345678 becomes
  // 1,23,45,678. Decimals are not padded, so .5 stays .5.
  it.each([
    [950, '950'],
    [100000.5, '1,00,000.5'],
    [12345678, '1,23,45,678'],
  ])('takes the amount %s as %s', (amount, text) => {
    root.services.convertNumberToRupeeFormat(amount)
    expect(root.services.fDAccountModel.depositAmount).toBe(text)
  })
})

// One to ten years are allowed, both ends included: 12 months alone pass, 10 years and 1 month do
// not. An empty part becomes "0" when the other is given. Two zeros are no choice yet: both are
// emptied and the answer is undefined.
it.each([
  ['0', '11', false, ['0', '11']],
  ['1', '', true, ['1', '0']],
  ['', '12', true, ['0', '12']],
  ['10', '0', true, ['10', '0']],
  ['10', '1', false, ['10', '1']],
  ['0', '0', undefined, ['', '']],
])('a recurring deposit of %o years and %o months: %o', (years, month, answer, left) => {
  const { services } = root
  const { rDAccountModel: model } = services
  Object.assign(model, { years, month })
  expect(services.validateRdDuration()).toBe(answer)
  expect([model.years, model.month]).toEqual(left)
  // Only false brings a message; undefined passes without one.
  expect(told()).toEqual(answer === false ? expect.stringContaining('one to ten years') : undefined)
})

it('forgets the deposit before, and takes an error for a failure', () => {
  const { services } = root
  const refused = { errorMessage: 'No', status: 'E' }
  services.initFixedDepositConfirmPage([{ interestRate: '7%', maturityAmt: '9' }])
  // The answer tells whether it failed, so false is the good case here and in `parseRDResponse`.
  expect(services.initFixedDepositAccountSuccess([{ successMessage: 'Open', depositeAccount: '1' }])).toBe(
    false,
  )
  // The refused confirmation has to clear the rate and the maturity amount of the deposit before,
  // or they would appear beside the next one.
  services.initFixedDepositConfirmPage([refused])
  expect(services.initFixedDepositAccountSuccess([refused])).toBe(true)
  expect([services.message, services.depositAccountForPDF]).toEqual(['No', ''])
  expect(services.fDAccountModel).toMatchObject({ interestRate: '', maturityAmt: '', responseText: [''] })

  // The rate arrives as `rateInterest` here and as `interestRate` in the next test; the model must
  // take both.
  services.initRecurringDepositConfirmPage([{ rateInterest: '6%' }])
  expect(services.rDAccountModel.interestRate).toBe('6%')
  expect(services.parseRDResponse({ responsesList: [{ successMessage: 'Open', depositAccount: '2' }] })).toBe(
    false,
  )
  expect(services.parseRDResponse({ responsesList: [refused] })).toBe(true)
  expect([services.message, services.rDAccountModel.parsedRDResponse.depositAccount]).toEqual(['No', ''])
})

it('has opened both deposits as they were confirmed, where the bank doesn’t repeat it', () => {
  const { services } = root
  const { fDAccountModel, rDAccountModel } = services
  const offer = { interestRate: '7%', maturityAmt: 'INR 10,700.00' }
  Object.assign(fDAccountModel, { currency: 'INR', depositAmount: '9500.5' })
  rDAccountModel.depositAmount = '9500.5'
  services.initFixedDepositConfirmPage([offer])
  // The result names just the account, so the amount, the rate and the maturity amount have to
  // come from the confirmation.
  services.initFixedDepositAccountSuccess([{ depositeAccount: '1' }])
  services.initRecurringDepositConfirmPage([offer])
  services.parseRDResponse({ responsesList: [{ depositAccount: '2' }] })
  // Currency and amount are joined by a bar. The recurring deposit is expected to have INR too,
  // though the test sets a currency on the fixed one alone.
  const confirmed = ['INR|9500.5', '7%', 'INR 10,700.00']
  expect([services.amountForPDF, services.interestrateForPDF, services.maturityAmountForPDF]).toEqual(
    confirmed,
  )
  const { amount, interestRate, maturityAmount } = rDAccountModel.parsedRDResponse
  expect([amount, interestRate, maturityAmount]).toEqual(confirmed)

  // What the result does name outweighs the confirmation: 6% replaces 7%.
  services.initFixedDepositAccountSuccess([{ depositeAccount: '1', interestRate: '6%' }])
  expect(services.interestrateForPDF).toBe('6%')
})

it('shows the whole numbers of accounts that look alike when they are masked', () => {
  // Both copies keep the mask "XXXX77", so only the whole number can tell 501 from 601.
  const alike = ['501', '601'].map(accountNumber => ({ ...account[0]!, accountNumber }))
  expect(debitAccountName(alike, '601')).toBe('601')
  expect(debitAccountName([{ ...account[0]!, accountNickName: 'Shop' }], '77')).toBe('Shop - XXXX77')
})

it('leads whoever has no account away from both forms, but nobody after a failure', () => {
  const left = vi.spyOn(root.services['context'].page, 'setGlobalEvent').mockReturnValue()
  // With a reason for failure set, missing accounts say nothing about the customer, who stays on
  // the page. It is emptied below before the lists that really have no entry.
  services.PageRoute.current.whyFailed = 'Refused'
  root.services.initBreakFDPage([{ errorMessage: 'Refused' }])
  expect([left.mock.calls, told()]).toEqual([[], undefined])
  services.PageRoute.current.whyFailed = ''
  root.services.initFixedDepositAccount([{ account: [] }])
  root.services.initRecDepositAccount([{ account: [] }])
  expect(left.mock.calls).toEqual([['onServiceReqCloseClick'], ['onServiceReqCloseClick']])
  expect(told()).toContain('no account')
})

it('begins both forms anew with the accounts that have come with the terms', () => {
  const { services } = root
  // The second round brings a rate but no accounts. Those of the first must outlive both resets,
  // and "77" must be chosen again.
  for (const records of [[{ account }], [{ interestRate: '7%' }]]) {
    services.fDAccountModel.resetFDAccountModel()
    services.resetRd()
    services.initFixedDepositAccount(records)
    services.initRecDepositAccount(records)
  }
  const { fDAccountModel, rDAccountModel } = services
  expect([fDAccountModel.selectedAccountNumber, rDAccountModel.accountList]).toEqual(['77', account])
})

// A full stop between digits does not cut, nor does one before a number, as in "No. 6010". The
// pieces lose their stop but keep the space after it, and a stop at the very end leaves an empty
// last piece.
it.each([
  [
    'INR 1,000.00 are in your deposit. It began today.',
    ['INR 1,000.00 are in your deposit', ' It began today', ''],
  ],
  ['Deposit No. 6010 is open', ['Deposit No. 6010 is open']],
])('cuts "%s" where a sentence ends', (message, sentences) => {
  expect(sentencesOf(message)).toEqual(sentences)
})

it('shows what the chosen account holds, and nothing that comes for another or for the last form', async () => {
  const { services: requests } = root
  const answers: ((balance: string) => void)[] = []
  services.ActionProcessor.setEvent = () =>
    new Promise(resolve => answers.push(acc_balance => resolve({ responsesList: [{ acc_balance }] })))
  const choose = (number: string) => {
    requests.rDAccountModel.selectedAccountNumber = number
    return requests.askForBalance()
  }
  const both = [choose('77'), choose('78')]
  // The later request is answered first. The balance of 77 then arrives for an account that is no
  // longer chosen and must not replace 78.00.
  answers[1]!('78.00 INR')
  answers[0]!('77.00 INR')
  await Promise.all(both)
  expect(requests.selectedOprAccBalance).toBe('78.00 INR')

  const late = choose('77')
  // The form is emptied while the request is open, so its answer must not fill in a balance
  // afterwards.
  requests.resetRd()
  answers[2]!('77.00 INR')
  await late
  expect(requests.selectedOprAccBalance).toBe('')
})
