import { expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

type Services = RootScope['services']

interface Form {
  open(services: Services, records: ResponseRecord[]): void
  /** What holds the choices, and that the customer comes back. */
  model(services: Services): object
  /** The lists that the bank offers, counted from `first`. */
  offer(first: number): ResponseRecord
  /** The members that hold an index of these lists. */
  chosen: string[]
  flag?: string
}

/** Two entries, which keep their names however they are counted. */
const rows = (first: number, index: string, name: string) =>
  ['A', 'B'].map((text, at) => ({ [index]: String(first + at), [name]: `XXXX${text}` }))

const accounts = (first: number) => rows(first, 'accountIndex', 'accountNumber')

const FORMS: Record<string, Form> = {
  'a withdrawal from a deposit': {
    open: (services, records) => services.initBreakFDPage(records),
    model: services => services.breakFixedDepositModel,
    offer: first => ({
      depositAccountsList: rows(first, 'accountIdValue', 'accountId'),
      Account: rows(first, 'accountIdValue', 'accountId'),
    }),
    chosen: ['depositAccount', 'initorID'],
  },
  'the renewal of a deposit': {
    open: (services, records) => services.initRenewFDPage(records),
    model: services => services.renewFixedDepositModel,
    offer: first => ({
      depositAccountsList: rows(first, 'accountIdValue', 'accountId'),
      accountsList: rows(first, 'accountIdValue', 'accountId'),
    }),
    chosen: ['depositAccount', 'account'],
  },
  'a new account': {
    open: (services, records) => services.initOpenOperativeAccount(records),
    model: services => services.operativeAccountModel,
    offer: first => ({
      branchList: rows(first, 'branchId', 'branchName'),
      accountsList: rows(first, 'accountId', 'accountNumber'),
    }),
    chosen: ['selectedBranch', 'selectedAccountNumber'],
  },
  'a car loan': {
    open: (services, records) => services.initApplyCarLoan(records),
    model: services => services.applyCarLoanModel,
    offer: first => ({
      currency: [{ currency: 'INR' }],
      accountDetails: rows(first, 'accountNumberValue', 'accountNumber'),
    }),
    chosen: ['accountNumberDisbursement', 'accountNumberPrincipal', 'accountNumberInterest'],
  },
  'a new credit card': {
    open: (services, records) => services.initNewCreditCardModel(records),
    model: services => services.newCreditCardModel,
    offer: first => ({
      incomeList: rows(first, 'incomeDescriptionCode', 'income'),
      occupationList: rows(first, 'occupationDescriptionCode', 'occupation'),
      cardTypeList: rows(first, 'cardTypeDescriptionCode', 'cardType'),
      country: rows(first, 'value', 'content'),
    }),
    chosen: ['selectedIncome', 'selectedOccupation', 'selectedCardType', 'selectedCountry'],
  },
  'a credit card to block': {
    open: (services, records) => services.blockCreditCardModel.initBlockCreditCard(records),
    model: services => services.blockCreditCardModel,
    offer: first => ({ creditCardList: rows(first, 'index', 'creditcardNumber') }),
    chosen: ['blockCreditCardNumber'],
  },
  'a credit card to unlink': {
    open: (services, records) => services.initDelinkCreditCard(records),
    model: services => services.delinkCreditCardModel,
    offer: first => ({ ccList: rows(first, 'index', 'creditCardNo') }),
    chosen: ['selectedCardNumber'],
  },
  'the PIN of a credit card': {
    open: (services, records) => services.initReqCCPinData(records),
    model: services => services.reqCCPinModel,
    offer: first => ({ cardList: rows(first, 'cardIndex', 'cardNumber') }),
    chosen: ['cardNumber'],
  },
  'the limit of a credit card': {
    open: (services, [record]) => services.creditCardLimitChange.init(record),
    model: services => services.creditCardLimitChange,
    offer: first => ({ ccList: rows(first, 'index', 'creditCardNo') }),
    chosen: ['ccSelected'],
  },
  'a new debit card': {
    open: (services, records) => services.initApplyNewDCPage(records),
    model: services => services.applyNewDCModel,
    offer: first => ({ accountDetailsList: accounts(first), cardTypeList: [] }),
    chosen: ['accountNumber'],
  },
  'a debit card to cancel': {
    open: (services, records) => services.enterCancelApplyDC(records),
    model: services => services.cancelApplyDebitCard,
    offer: first => ({
      accountsList: accounts(first),
      reason: rows(first, 'reasonIndex', 'reasonDescription'),
    }),
    chosen: ['accountNumber', 'reason'],
  },
  'a debit card to activate': {
    open: (services, records) => services.enterDebitCardForm(records),
    model: services => services.debitCardCommonData,
    offer: first => ({
      accountsList: accounts(first),
      reasonsList: rows(first, 'reasonIndex', 'reasonDescription'),
    }),
    chosen: ['accountNumber', 'reason'],
  },
  'another PIN for a debit card': {
    open: (services, records) => services.ChangeDebitCardPinPageData.initchangeCreditCardPinData(records),
    model: services => services.ChangeDebitCardPinPageData,
    offer: first => ({ accountsList: accounts(first) }),
    chosen: ['accountNumber'],
    flag: 'isBackClick',
  },
  'an order of statements': {
    open: (services, records) => services.accountStatement.initAccountService(records),
    model: services => services.accountStatement,
    offer: first => ({
      accountsList: rows(first, 'index', 'accountNumber'),
      statementfrequencyList: rows(first, 'value', 'content'),
    }),
    chosen: ['cardNumber', 'frequency'],
  },
}

it.each(Object.entries(FORMS))('finds what was chosen for %s when the bank counts anew', async (_, form) => {
  const context = await startedContext()
  context.page.setGlobalEvent = vi.fn()
  const { services } = context.root
  const open = (record: ResponseRecord) => form.open(services, [record])
  const choose = (index: string) => Object.fromEntries(form.chosen.map(name => [name, index]))
  const model = form.model(services)
  open(form.offer(1))
  Object.assign(model, choose('2'))

  Object.assign(model, { [form.flag ?? 'isBack']: true })
  open(form.offer(2))
  expect(model).toMatchObject(choose('3'))
  // A failure leads back here, or a workflow does with the reply of another page.
  open({ errorMessage: 'No.' })
  open({ message: 'Done.' })
  expect(model).toMatchObject(choose('3'))

  open(form.offer(2))
  const later = Object.fromEntries(form.chosen.map(name => [name, expect.not.stringMatching('3')]))
  expect(model).toMatchObject(later)
  expect(context.page.setGlobalEvent).not.toHaveBeenCalled()
})
