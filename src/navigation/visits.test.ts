/*
 * Mounts real pages on a started context, to check which state outlives a page and which must not.
 * View models keep their state between visits within a test, so opening a page twice shows what it
 * has held on to. `open` hands in a reply, mounts the page and gives back its screen for tests
 * that click; `visit` does the same, but only reads the text and unmounts. Whoever calls `open`
 * has to unmount the app itself.
 */
import { createApp, nextTick, type Component } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { provideContext } from '@/controllers/inject'
import type { RootScope } from '@/controllers/RootScope'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { leadOn, startedContext } from '@tests/fixtures/context'

/**
 * Without the eager option these are loaders by path, so a page is imported only when a test opens
 * it, whichever feature folder holds it.
 */
const pages = import.meta.glob<{ default: Component }>('./*/resources/*.vue')

let context: ViewModelContext
beforeEach(async () => {
  context = await startedContext()
  const { page, services } = context
  // Page events lead nowhere here: the tests themselves decide which page comes next, and a click
  // shows only what its handler does on its own.
  page.setEvent = page.setGlobalEvent = () => {}
  vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  // Every action is answered with an empty record, so code that awaits one goes on without a
  // connection.
  vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue({})
})
afterEach(() => vi.restoreAllMocks())

async function open(name: string, record: ResponseRecord) {
  // The slash makes the whole file name count, not just its end. An unknown name finds nothing,
  // and taking that apart throws, which fails the test.
  const [, load] = Object.entries(pages).find(([path]) => path.endsWith(`/${name}.vue`))!
  // The reply has to be there before the page is mounted, because a page may read it during its
  // setup.
  leadOn(context, { responsesList: [record] })
  const app = createApp((await load()).default)
  provideContext(app, context)
  // This element never joins the document, so tests must search in `screen` and not in `document`.
  const screen = document.createElement('div')
  app.mount(screen)
  // Changes that mounting itself has caused are drawn a tick later.
  await nextTick()
  return { screen, app }
}

/** Opens a page with a reply, and answers all that stands there. */
async function visit(name: string, record: ResponseRecord): Promise<string> {
  const { screen, app } = await open(name, record)
  // The text must be read before unmounting, which empties the element.
  const { textContent } = screen
  app.unmount()
  return textContent
}

/**
 * The marker text stands in a field that the page draws. Here that is the masked number, in
 * `numbered` the account number itself, in `mail` the subject.
 */
const account = { accountNumber: '1', accountNumberMasked: 'Of the last visit' }
const numbered = { accountNumber: 'Of the last visit', accountIndex: '1', index: '1' }
const mail = { mBoxId: '1', mboxId: '1', mailSubject: 'Of the last visit' }

// Each row has a page and a small reply that is enough to make it draw the marker.
it.each<[page: string, record: ResponseRecord]>([
  ['MailsInboxPage', { inboxMailList: [mail] }],
  ['MailsSentListPage', { sentList: [mail] }],
  ['MailsTrashListPage', { trashList: [mail] }],
  ['MailsBroadcastListPage', { broadcastList: [mail] }],
  ['ManageAlertPage', { alertList: [{ subAlerts: [{ alertDescription: 'Of the last visit' }] }] }],
  ['MyActivitiesPage', { selfAuditList: [{ selfAuditRecordDesc: 'Of the last visit' }] }],
  ['CheckKYCStatusPage', { KYC_STATUS: 'Of the last visit' }],
  ['AEPSRequestPage', { account: [numbered] }],
  ['AadhaarRegister', { account: [account] }],
  ['AccountStatementRequest', { accountsList: [numbered] }],
  ['OpenNewOperativeAccount', { accountsList: [{ ...numbered, accountId: '1' }] }],
  ['ApplyCarLoan', { DisbursementMode: [{ Content: 'Of the last visit', Value: 'Draft' }] }],
  ['ApplyNewCreditCard', { incomeList: [{ income: 'Of the last visit', incomeDescriptionCode: '1' }] }],
  ['BlockCreditCard', { creditCardList: [{ creditcardNumber: 'Of the last visit', index: '1' }] }],
  ['DelinkCreditCard', { ccList: [{ creditCardNo: 'Of the last visit', index: '1' }] }],
  ['ChangeCCLimitPage', { ccList: [{ creditCardNo: 'Of the last visit', index: '1' }] }],
  ['RequestCreditCardPinPage', { cardList: [{ cardNumber: 'Of the last visit', cardIndex: '1' }] }],
  ['ApplyNewDCPage', { accountDetailsList: [numbered] }],
  ['CancelAndApplyDebitCard', { accountsList: [numbered] }],
  ['ActivateDebitCardPage', { accountsList: [numbered] }],
  ['RequestDebitCardPINPage', { accountsList: [numbered] }],
  ['ChangeDebitCardPinPage', { accountsList: [numbered] }],
  ['GeneratePinPage', { account: [account] }],
  ['HotlistDebitCard', { account: [account] }],
])('%s shows nothing of the last visit where the reply leaves it out', async (page, record) => {
  // Proves that the page draws the marker at all; otherwise the last expectation would hold for a
  // page that shows nothing.
  expect(await visit(page, record)).toContain('Of the last visit')
  // Another page comes between, so that the third visit is a return and not a repeat.
  await visit('MailsMenuPage', {})
  expect(await visit(page, {})).not.toContain('Of the last visit')
})

// The last column builds the same reply around any text, so one row serves both the old visit and
// the new one.
it.each<[page: string, confirmation: string, landing: string, list: (name: string) => ResponseRecord]>([
  [
    'HotlistDebitCard',
    'HotlistDebitCardAuthPage',
    'DebitCardLandingPage',
    accountNumberMasked => ({ account: [{ accountNumber: '1', accountNumberMasked }] }),
  ],
  [
    'BlockCreditCard',
    'BlockCreditCardConfirm',
    'ServicesLandingPage',
    creditcardNumber => ({ creditCardList: [{ creditcardNumber, index: '1' }] }),
  ],
  [
    'ChangeDebitCardPinPage',
    'ChangeDebitCardPinAuthPage',
    'ServicesLandingPage',
    accountNumber => ({ accountsList: [{ accountNumber, accountIndex: '1' }] }),
  ],
])('%s begins anew where the way back from %s has led to %s', async (page, confirmation, landing, list) => {
  await visit(page, list('Of the last visit'))
  const { screen, app } = await open(confirmation, {})
  // The click runs the page's own way back, but the event it raises is stubbed, so the landing
  // page is opened by hand below.
  screen.querySelector<HTMLElement>('#backButton')!.click()
  app.unmount()
  await visit(landing, {})
  expect(await visit(page, list('Of today'))).toContain('Of today')
})

it('a reply begins anew where the way back from a mail that was not sent has led elsewhere', async () => {
  const { mails } = context.root
  const answer = (words: string) => ({ fromId: words, fromIdView: words, mailSubjectRe: words })
  // Puts the mail view model where a reply from the inbox starts, without going through the list
  // first.
  mails.chooseMail('1', 'Inbox')
  mails.fromInbox = true
  await visit('MailsComposePage', answer('Of the last mail'))
  // Set by hand, as if the customer had cancelled the reply, before the details page is opened
  // again.
  mails.compose.isCancelClicked = true
  const { screen, app } = await open('MailsDetailsPage', {})
  screen.querySelector<HTMLElement>('.halves button:last-child')!.click()
  app.unmount()
  await visit('MailsComposePage', answer('Of today'))
  // Checks the view model and not the text: the sender of today's answer must have become the
  // recipient, and its subject the new subject.
  expect(mails.compose).toMatchObject({ toId: 'Of today', subject: 'Of today' })
})

// Each row names a confirmation page, its result page and one field that only the first reply
// carries.
it.each<[confirmation: string, result: string, confirmed: ResponseRecord]>([
  ['ActivateDebitCardAuthPage', 'ActivateDebitCardSuccessPage', { debitCardNumber: 'As confirmed' }],
  ['RequestDebitCardPINAuthPage', 'RequestDebitCardPINSuccessPage', { debitCardNumber: 'As confirmed' }],
  ['CancelAndApplyDebitCardAuth', 'CancelAndApplyDebitCardSuccess', { debitCardNumber: 'As confirmed' }],
  ['ChangeDebitCardPinAuthPage', 'ChangeDebitCardPinSuccessPage', { debitCardNumber: 'As confirmed' }],
  ['ApplyNewDCAuthPage', 'ApplyNewDCSuccessPage', { nameOnCard: 'As confirmed' }],
  ['BlockCreditCardConfirm', 'BlockCreditCardSuccessful', { creditCardNo: 'As confirmed' }],
  ['RequestCreditCardConfirmPage', 'RequestCreditCardPINSuccessPage', { cardNumber: 'As confirmed' }],
  ['DelinkCreditCardConfirm', 'DelinkCreditCardSuccess', { cardNo: 'As confirmed' }],
  ['ChangeCCLConfirmPage', 'ChangeCCLSuccessPage', { cardNo: 'As confirmed' }],
  ['AccountStatementRequestAuth', 'AccountStatementRequestSuccessful', { selectedFreq: 'As confirmed' }],
  ['AadhaarRegisterAuthPage', 'AadhaarRegisterSuccessful', { account_id: 'As confirmed' }],
  ['BreakFixedDepositAuthentication', 'BreakFixedDepositSuccess', { transferType: 'As confirmed' }],
  ['RenewFixedDepositAuth', 'RenewFixedDepositSuccess', { renewalDisplay: 'As confirmed' }],
  [
    'OpenNewFixedDepositAcountConfirm',
    'OpenNewFixedDepositAccountSuccessful',
    { interestRate: 'As confirmed' },
  ],
  [
    'OpenNewRecurringDepositAccountAuthPage',
    'OpenNewRecDepositAccountSuccessful',
    { interestRate: 'As confirmed' },
  ],
  ['OpenNewOperativeAccountConfirm', 'OpenNewOperativeAccountSuccessful', { branchName: 'As confirmed' }],
])(
  'what %s has shown stands on %s too, where the bank doesn’t repeat it',
  async (confirmation, result, told) => {
    // The second reply lacks the confirmed text, so the result page can have it only from state
    // that was kept since the confirmation.
    expect(await visit(confirmation, told)).toContain('As confirmed')
    expect(await visit(result, { creditcardChangeLimitResponse: 'Done' })).toContain('As confirmed')
  },
)

/** The bank may not answer, and then the page is still there. */
it.each<[page: string, prepare: (root: RootScope) => unknown]>([
  ['AEPSRequestSuccessPage', () => {}],
  [
    'SendMoneyPayToMerchantPage',
    root => Object.assign(root.myProfile.mechantQRCode, { txnAmt: '75', isAmtEditable: 'N' }),
  ],
  [
    'RetailUserTransSearchPage',
    ({ fields }) => Object.assign(fields, { accountDetailSource: 'ACC_ITEM', trxnSearchByDateOption: '2' }),
  ],
])('%s stays as it was until its way home has led there', async (name, prepare) => {
  // The state must be set before the page opens, since its setup may already depend on it.
  prepare(context.root)
  const { screen, app } = await open(name, { referenceNumber: 'DSR240118' })
  // The text of a select holds all its options and not which one is chosen, so the values are
  // compared as well.
  const look = () => [screen.textContent, ...Array.from(screen.querySelectorAll('select'), one => one.value)]
  const before = look()
  // Takes whichever of the two buttons comes first in the page.
  screen.querySelector<HTMLElement>('#okButton, #backButton')!.click()
  await nextTick()
  // As the event leads nowhere, any difference would come from a handler that clears the state too
  // early.
  expect(look()).toEqual(before)
  app.unmount()
})

// With "Quarterly" entered, a reply of "Monthly" must show "Monthly", and an empty reply must
// leave "Quarterly".
it.each([
  [{ frequency: 'Monthly' }, 'Monthly'],
  [{}, 'Quarterly'],
])(
  'a deposit pays interest as often as the bank has understood, or else as entered: %j',
  async (told, shown) => {
    const { fDAccountModel } = context.root.services
    const entered = { selectedInterestPaymentOption: 'Income', selectedInterestPaymentFrequency: 'Quarterly' }
    Object.assign(fDAccountModel, entered)
    const text = await visit('OpenNewFixedDepositAcountConfirm', told)
    // The global match lists every hit, so this also fails when both words appear, or one of them
    // twice; no hit gives null and fails too.
    expect(text.match(/Monthly|Quarterly/g)).toEqual([shown])
  },
)

// Both lists have the code "Income", so only the description tells from which of them the page
// took its words.
it('confirms the income from a normal deposit in its own words', async () => {
  const { services } = context.root
  const called = (desc: string) => [{ code: 'Income', desc }]
  services.interestPaymentOptionList = called('Of a normal deposit')
  services.interestPaymentOptionTaxList = called('Of a tax saver')
  services.fDAccountModel.selectedInterestPaymentOption = 'Income'
  expect(await visit('OpenNewFixedDepositAcountConfirm', {})).toContain('Of a normal deposit')
})

it('names no card that nobody has chosen for a new PIN by post', async () => {
  const { debitCardCommonData } = context.root.services
  const { screen, app } = await open('RequestDebitCardPINPage', { accountsList: [numbered] })
  const debitCardList = [{ debitCardNumber: 'The first card', debitCardIndex: '0' }]
  // The cards arrive once the page is open, and the test chooses none of them before it submits.
  debitCardCommonData.initDebitCardData([{ debitCardList }])
  // A dispatched event runs the submit handler without the browser's own check of required fields,
  // so the form goes through with nothing chosen.
  screen.querySelector('form')!.dispatchEvent(new Event('submit'))
  app.unmount()
  expect(await visit('RequestDebitCardPINAuthPage', {})).not.toContain('The first card')
})
