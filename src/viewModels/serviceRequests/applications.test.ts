/*
 * Checks the three applications for something new: an operative account, a car loan and a credit
 * card. A form is opened with the bank's offer, the model is filled in as a customer would do it,
 * and a prepare step turns the entries into the texts that are sent. Replies to the confirmation
 * and the result then go into the same model. The tests depend on that order, since later steps
 * fall back on what earlier ones have kept. The last test opens the result pages themselves.
 */
import { beforeEach, expect, it } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import LoanResult from '@/navigation/applications/resources/CarLoanSuccess.vue'
import CardResult from '@/navigation/applications/resources/NewCreditCardSuccess.vue'
import { openPage, startedContext } from '@tests/fixtures/context'

let services: RootScope['services']
beforeEach(async () => {
  const { root } = await startedContext(['applications'])
  ;({ services } = root)
})

const ACCOUNT = { accountNumber: 'Household - 501', accountId: '501' }
/**
 * One entry in each list. The tests never choose a currency or a country themselves, so the values
 * that they expect show what opening the form fills in.
 */
const ACCOUNT_OFFER = [
  {
    branchList: [{ branchName: 'Palakkad Main', branchId: '0014' }],
    currencyList: [{ currencyCode: 'INR|Indian rupee' }],
    countryList: [{ countryName: 'India', countryCode: 'IN' }],
    accountsList: [ACCOUNT],
  },
]

// Months count from 0 in `Date`, so `new Date(2025, 2, 5)` is 5 March. Neither text of the day
// pads it with a zero, unlike the loan and the card below.
it('writes the day and the address of a new account as they are sent, and sends its amount plainly', () => {
  services.initOpenOperativeAccount(ACCOUNT_OFFER)
  const { operativeAccountModel: model } = services
  Object.assign(model, {
    accountOpenDate: new Date(2025, 2, 5),
    accountOpenAmount: '1,500.75',
    addressDetails: '14 Temple Road',
    selectedCity: 'Palakkad',
    postalCode: '678001',
  })
  services.prepareOperativeAccount()
  expect(model).toMatchObject({
    accountOpenAmount: '1500.75',
    accountOpenDateConfiemPageFormat: '5/3/2025',
    accountOpenDateFormat: '5,March,2025',
    accountOpenDateConfiemPageAddress: '14 Temple Road,Palakkad,678001,IN',
    // As it was offered.
    selectedCurrency: 'INR|Indian rupee',
  })
  // An empty part is left out together with its comma. Submitting has to build the address again,
  // as otherwise the one with the road would still stand there.
  model.addressDetails = ''
  services.operativeAccountSubmitClick()
  expect(model.accountOpenDateConfiemPageAddress).toBe('Palakkad,678001,IN')

  // A bank may lead from the result straight to the next form.
  model.resetOperativeAccountModel()
  // This reply brings no lists and the model has just been reset, so the currency and the country
  // can only come from the offer that was kept before.
  services.initOpenOperativeAccount([{ responseStatus: 'SUC' }])
  expect(model).toMatchObject({ selectedCurrency: 'INR|Indian rupee', selectedCountry: 'IN' })
})

it.each([
  ['true', 'onOperativeAccountSubmitOnlineClick'],
  ['false', 'onOperativeAccountSubmitClick'],
])('opens an account by the way that the bank names: %s', (isOnline, event) => {
  services.initOpenOperativeAccountConfirmPage([{ isOnline }])
  // A failed reply must not change the way. Its "x" would otherwise replace the answer that the
  // first reply gave.
  services.initOpenOperativeAccountConfirmPage([{ errorMessage: 'No', isOnline: 'x' }])
  expect(services.operativeAccountModel.getSubmitEvent()).toBe(event)
})

const LOAN_OFFER = [{ currency: [{ currency: 'INR' }], accountDetails: [], interestRateValue: '9.20%' }]
/**
 * The code "IOIN" contains "IN" and stands first, so a search for part of a code would find the
 * wrong country.
 */
const CARD_OFFER = [
  {
    country: [
      { content: 'British Indian Ocean Territory', value: 'IOIN' },
      { content: 'India', value: 'IN' },
    ],
    incomeList: [{ income: '0 – 25,000', incomeDescriptionCode: '2' }],
  },
]

it('keeps each form for a customer who comes back, and for nobody else', () => {
  const { operativeAccountModel: account, applyCarLoanModel: loan, newCreditCardModel: card } = services
  // Opens all three forms and returns one entered field of each, which shows whether opening has
  // emptied them.
  const enter = () => {
    services.initOpenOperativeAccount(ACCOUNT_OFFER)
    services.initApplyCarLoan(LOAN_OFFER)
    services.initNewCreditCardModel(CARD_OFFER)
    return [account.accountHolderName, loan.purpose, card.name]
  }
  enter()
  account.accountHolderName = loan.purpose = card.name = 'Meera'
  // The flag holds for one opening. The first call of `enter` after it keeps "Meera", and the
  // second starts with empty forms, as it would for another customer.
  account.isBack = loan.isBack = card.isBack = true
  expect(enter()).toEqual(['Meera', 'Meera', 'Meera'])
  expect(enter()).toEqual(['', '', ''])
})

// "4,50,000.50" is sent as "450000.5": the separators go, and so does the final zero, but not the
// paise. "Credit to Account" keeps its account, while "Branch" takes none, so the number left over
// from an earlier choice is emptied.
it('sends a car loan with its paise, and without an account that its modes don’t take', () => {
  services.initApplyCarLoan(LOAN_OFFER)
  const { applyCarLoanModel: model } = services
  Object.assign(model, {
    loanAmount: '4,50,000.50',
    date: new Date(2025, 2, 5),
    disbursementMode: 'Credit to Account',
    accountNumberDisbursement: '501',
    principalPayment: 'Branch',
    accountNumberPrincipal: '501',
  })
  services.parseLoanDate()
  services.prepareCarLoan()
  expect(model).toMatchObject({
    confirmLoanAmount: '450000.5',
    loanDay: '05',
    loanMonth: '03',
    loanYear: '2025',
    accountNumberDisbursement: '501',
    accountNumberPrincipal: '',
  })
  // The empty purpose sets `hidePurpose` to false, although it starts as true.
  services.initCarLoanPreview([
    { userEnteredAmount: '450000.50', userChosenCurrencyValue: 'INR', purpose: '' },
  ])
  // Makes two amounts plain, each with its own currency: the entered one with that of the form,
  // the previewed one with that of the reply.
  model.unFormatNumbers()
  expect([model.previewResponse.userEnteredAmount, model.hidePurpose]).toEqual(['450000.5', false])
  // Until here the amount is a text; this step turns it into a number.
  services.convertToNumber()
  expect(model.loanAmount).toBe(450000.5)
})

it('offers whoever has no account only the ways of a car loan that need none', () => {
  // One list serves all three kinds of payment, so it holds the modes that need an account in
  // either direction and one that needs none.
  const modes = ['Credit to Account', 'Debit to Account', 'Branch'].map(Value => ({ Value }))
  const offer = { DisbursementMode: modes, PrincipalPaymentMode: modes, InterestPaymentMode: modes }
  const offered = () => {
    const { disbursementMode, principalPaymentMode, interestPaymentMode } = services.applyCarLoanResponse
    return [disbursementMode, principalPaymentMode, interestPaymentMode].map(({ length }) => length)
  }
  // The offer doesn't mention accounts at all, which has to count as having none: only "Branch" is
  // left in each list. With one account all three modes are back.
  services.initApplyCarLoan([offer])
  expect(offered()).toEqual([1, 1, 1])
  services.initApplyCarLoan([{ ...offer, accountDetails: [{ accountNumberValue: '501' }] }])
  expect(offered()).toEqual([3, 3, 3])
})

// The chosen "IN" becomes the name "India" at the end of the address. The two spaces after the
// road belong to the expected text, so joining the parts differently fails here.
it('sends a card to the chosen country, not to one whose code holds the same letters', () => {
  services.initNewCreditCardModel(CARD_OFFER)
  const { newCreditCardModel: model } = services
  Object.assign(model, {
    dateOfBirth: new Date(1990, 2, 9),
    address1: '14 Temple Road',
    city: 'Palakkad',
    postalCode: '678001',
    selectedCountry: 'IN',
  })
  services.parseDOBDate()
  services.prepareNewCreditCard()
  expect(model).toMatchObject({
    DOBday: '09',
    DOBmonth: '03',
    DOByear: '1990',
    detailedAddress: '14 Temple Road  Palakkad 678001 India',
  })
})

it('shows what was entered for a card where the bank doesn’t repeat it', () => {
  services.initNewCreditCardModel(CARD_OFFER)
  const { newCreditCardModel: model } = services
  Object.assign(model, { name: 'Meera', dateOfBirth: new Date(1990, 2, 9), selectedIncome: '2' })
  // The entries have to be kept at this point, because the reset that follows empties the form
  // before the result arrives. What the bank does send wins: "MEERA" replaces "Meera". The rest
  // comes from the confirmation, with the income code "2" shown as its label.
  services.newCreditCardConfirm([{ occupation: 'Farmer' }])
  model.resetNewCreditCardModel()
  services.newCreditCardSuccess([{ successMessage: 'Received', name: 'MEERA' }])
  expect(model).toMatchObject({
    responseText: 'Received',
    name: 'MEERA',
    dateOfBirth: '09-03-1990',
    selectedIncome: '0 – 25,000',
    selectedOccupation: 'Farmer',
  })
  // A confirmation without records starts from blanks, so "Farmer" from the one before doesn't
  // remain.
  services.newCreditCardConfirm([])
  expect(model.previewResponse.occupation).toBe('')
})

it('keeps an application for another try where a bank shows the result page after a failure', async () => {
  const entered = { name: 'Meera', purpose: 'A van', disbursementMode: 'account' }
  // Both models are filled for each page, so a page that empties the model of the other
  // application would be noticed too.
  for (const page of [LoanResult, CardResult]) {
    const { root } = await openPage(page, opened => {
      opened.services['context'].services.PageRoute.current.whyFailed = 'The OTP is not right.'
      for (const model of [opened.services.applyCarLoanModel, opened.services.newCreditCardModel])
        Object.assign(model, entered)
    })
    expect([root.services.applyCarLoanModel, root.services.newCreditCardModel]).toMatchObject([
      entered,
      entered,
    ])
  }
})
