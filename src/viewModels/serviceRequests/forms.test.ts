/*
 * One test, run over a table of forms, checks what each model keeps when its page is opened again.
 * A form is opened with its lists, choices are set on its model, and the member that marks a
 * return is set to true. Openings with empty lists, an error and a message must then leave the
 * choices alone and raise no global event. A last opening with the full lists must put other
 * values in their place. A further form joins the check by an entry in `FORMS`.
 */
import { expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import type { ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

type Services = RootScope['services']

interface Form {
  open(services: Services, records: ResponseRecord[]): void
  /** What holds the choices, and that the customer comes back. */
  model(services: Services): object
  /** The lists that the bank offers. */
  offer: ResponseRecord
  /** The members that hold an index of these lists. */
  chosen: string[]
  /**
   * The member that marks the way back, where it isn't `isBack`. The test sets it to true itself,
   * so a wrong name here would leave the return unmarked.
   */
  flag?: string
}

/**
 * Two rows, so that a choice of the second can be told from a first row taken by default:
 * `rows('index', 'creditCardNo')` gives index '1' with 'XXXX1' and index '2' with 'XXXX2'.
 */
const rows = (index: string, name: string) =>
  ['1', '2'].map(place => ({ [index]: place, [name]: `XXXX${place}` }))

const accounts = rows('accountIndex', 'accountNumber')

const FORMS: Record<string, Form> = {
  'a withdrawal from a deposit': {
    open: (services, records) => services.initBreakFDPage(records),
    model: services => services.breakFixedDepositModel,
    offer: {
      depositAccountsList: rows('accountIdValue', 'accountId'),
      Account: rows('accountIdValue', 'accountId'),
    },
    chosen: ['depositAccount', 'initorID'],
  },
  'the renewal of a deposit': {
    open: (services, records) => services.initRenewFDPage(records),
    model: services => services.renewFixedDepositModel,
    offer: {
      depositAccountsList: rows('accountIdValue', 'accountId'),
      accountsList: rows('accountIdValue', 'accountId'),
    },
    chosen: ['depositAccount', 'account'],
  },
  'a new account': {
    open: (services, records) => services.initOpenOperativeAccount(records),
    model: services => services.operativeAccountModel,
    offer: {
      branchList: rows('branchId', 'branchName'),
      accountsList: rows('accountId', 'accountNumber'),
    },
    chosen: ['selectedBranch', 'selectedAccountNumber'],
  },
  'a car loan': {
    // Three choices here index the one list of accounts. The currency is offered, but no choice of
    // it is checked.
    open: (services, records) => services.initApplyCarLoan(records),
    model: services => services.applyCarLoanModel,
    offer: {
      currency: [{ currency: 'INR' }],
      accountDetails: rows('accountNumberValue', 'accountNumber'),
    },
    chosen: ['accountNumberDisbursement', 'accountNumberPrincipal', 'accountNumberInterest'],
  },
  'a new credit card': {
    open: (services, records) => services.initNewCreditCardModel(records),
    model: services => services.newCreditCardModel,
    offer: {
      incomeList: rows('incomeDescriptionCode', 'income'),
      occupationList: rows('occupationDescriptionCode', 'occupation'),
      cardTypeList: rows('cardTypeDescriptionCode', 'cardType'),
      country: rows('value', 'content'),
    },
    chosen: ['selectedIncome', 'selectedOccupation', 'selectedCardType', 'selectedCountry'],
  },
  'a credit card to block': {
    open: (services, records) => services.blockCreditCardModel.initBlockCreditCard(records),
    model: services => services.blockCreditCardModel,
    offer: { creditCardList: rows('index', 'creditcardNumber') },
    chosen: ['blockCreditCardNumber'],
  },
  'a credit card to unlink': {
    open: (services, records) => services.initDelinkCreditCard(records),
    model: services => services.delinkCreditCardModel,
    offer: { ccList: rows('index', 'creditCardNo') },
    chosen: ['selectedCardNumber'],
  },
  'the PIN of a credit card': {
    open: (services, records) => services.initReqCCPinData(records),
    model: services => services.reqCCPinModel,
    offer: { cardList: rows('cardIndex', 'cardNumber') },
    chosen: ['cardNumber'],
  },
  'the limit of a credit card': {
    // `init` takes the record itself and not a list of records, so the first is unpacked here.
    open: (services, [record]) => services.creditCardLimitChange.init(record),
    model: services => services.creditCardLimitChange,
    offer: { ccList: rows('index', 'creditCardNo') },
    chosen: ['ccSelected'],
  },
  'a new debit card': {
    // The list of card types is offered empty, so the account is the one choice to check.
    open: (services, records) => services.initApplyNewDCPage(records),
    model: services => services.applyNewDCModel,
    offer: { accountDetailsList: accounts, cardTypeList: [] },
    chosen: ['accountNumber'],
  },
  'a debit card to cancel': {
    open: (services, records) => services.enterCancelApplyDC(records),
    model: services => services.cancelApplyDebitCard,
    offer: {
      accountsList: accounts,
      reason: rows('reasonIndex', 'reasonDescription'),
    },
    chosen: ['accountNumber', 'reason'],
  },
  'a debit card to activate': {
    open: (services, records) => services.enterDebitCardForm(records),
    model: services => services.debitCardCommonData,
    offer: {
      accountsList: accounts,
      reasonsList: rows('reasonIndex', 'reasonDescription'),
    },
    chosen: ['accountNumber', 'reason'],
  },
  'another PIN for a debit card': {
    open: (services, records) => services.ChangeDebitCardPinPageData.initchangeCreditCardPinData(records),
    model: services => services.ChangeDebitCardPinPageData,
    offer: { accountsList: accounts },
    chosen: ['accountNumber'],
    flag: 'isBackClick',
  },
  'an order of statements': {
    open: (services, records) => services.accountStatement.initAccountService(records),
    model: services => services.accountStatement,
    offer: {
      accountsList: rows('index', 'accountNumber'),
      statementfrequencyList: rows('value', 'content'),
    },
    chosen: ['cardNumber', 'frequency'],
  },
}

it.each(Object.entries(FORMS))(
  'keeps what was chosen for %s, and its lists, on the way back',
  async (_, form) => {
    const context = await startedContext()
    // Replaced so that a call is recorded and goes no further. The check after the three returns
    // reads it.
    context.page.setGlobalEvent = vi.fn()
    const { services } = context.root
    const open = (record: ResponseRecord) => form.open(services, [record])
    const choices = Object.fromEntries(form.chosen.map(name => [name, '2']))
    // Held from before the first opening: the openings must change this very object, since one put
    // in its place would go unseen by the checks.
    const model = form.model(services)
    // The lists must come before the choices, because an opening with full lists sets the choices
    // anew, as the end of the test expects.
    open(form.offer)
    Object.assign(model, choices, { [form.flag ?? 'isBack']: true })

    // For a car loan this is `{ currency: [], accountDetails: [] }`: the lists are named but hold
    // nothing, which mustn't empty the choices.
    open(Object.fromEntries(Object.keys(form.offer).map(name => [name, []])))
    // A failure leads back here, or a workflow does with the reply of another page.
    open({ errorMessage: 'No.' })
    open({ message: 'Done.' })
    expect(model).toMatchObject(choices)
    expect(context.page.setGlobalEvent).not.toHaveBeenCalled()

    // The test doesn't lower the flag before this, so full lists must start the form afresh by
    // themselves. A '' or '1' passes; a '2' that was left fails.
    open(form.offer)
    const anew = Object.fromEntries(form.chosen.map(name => [name, expect.not.stringMatching('2')]))
    expect(model).toMatchObject(anew)
  },
)
