/*
 * Feeds the payee model with replies of the bank and checks what it makes of them, for payees,
 * billers and IMPS payees alike. Most tests hand records straight to a method of the `payee` that
 * is made anew before each of them. Others open a real page with `openPage`, which is given the
 * reply and, where needed, a function that first puts the model into the state of a sent request.
 * Those look at the events raised, the messages shown and the root that `openPage` returns. Many
 * replies are incomplete or oddly formed on purpose.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { ActionProcessor } from '@/processors/ActionProcessor'
import { openPage, startedContext } from '@tests/fixtures/context'
import ImpsAuthPage from '@/navigation/impsPayees/resources/IMPSAuthPage.vue'
import AuthPage from '@/navigation/payee/resources/PayeeAddBeneficiaryAuthPage.vue'
import ListPage from '@/navigation/payee/resources/PayeeLandingListPage.vue'
import type { Payee } from './payee'
import { payeeTypes } from './payee/Beneficiaries'
import type { ViewModelContext } from './ViewModel'

const { SAMEBANK, OTHERBANK } = payeeTypes
/**
 * The nickname carries a bar and more text behind it. The tests expect "Ravi", so that rest must
 * be cut off.
 */
const RAVI = { beneficiaryName: 'Ravi Kumar', beneficiaryNickName: 'Ravi|17' }
/**
 * A record without any beneficiary, which must not be mistaken for the one to authorise.
 */
const APPROVAL = { ruleAuthority: [] }

let context: ViewModelContext
let payee: Payee
// The tests write directly into the model, so each one needs a context of its own.
beforeEach(async () => {
  context = await startedContext()
  payee = context.root.payee
})

// The beneficiary is found by content, not by its place among the records. With an `errorMessage`
// in the record nothing is taken over, even though the names are there too.
it.each([
  ['this bank, alone', SAMEBANK, false, [RAVI], 'Ravi'],
  ['this bank, after the approval', SAMEBANK, false, [APPROVAL, RAVI], 'Ravi'],
  ['this bank, before the approval', SAMEBANK, false, [RAVI, APPROVAL], 'Ravi'],
  ['this bank, to be deleted', SAMEBANK, true, [RAVI, APPROVAL], 'Ravi'],
  ['another bank', OTHERBANK, false, [RAVI, APPROVAL], 'Ravi'],
  ['an error', OTHERBANK, false, [{ ...RAVI, errorMessage: 'Closed' }], undefined],
])('finds the beneficiary to authorise: %s', (_case, selectedPayeeType, isDelete, records, nickName) => {
  Object.assign(payee, { selectedPayeeType, isDeleteBeneficiaryMode: isDelete })
  payee.processPayeeAuthResponse(records)
  expect(payee.beneficiaryAuthDetails.beneficiaryNickName).toBe(nickName)
})

// The choice is kept as the code "NFT", but the customer confirms its description, "NEFT". An
// empty type from the bank leaves that in place, while "IMPS" replaces it. The choice also has to
// outlast `prepareForm`, which runs before each reply.
it('has the transfer type confirmed that was chosen, unless the bank names another', () => {
  payee.beginAdding(OTHERBANK)
  payee.getPayeeInitForBankType([
    { currencyList: [], networkType: [{ networkTypeCode: 'NFT', networkTypeDesc: 'NEFT' }] },
  ])
  payee.payeeModel.networkType = 'NFT'
  const confirmed = ['', 'IMPS'].map(beneficiaryNetworkType => {
    payee.prepareForm()
    payee.processPayeeAuthResponse([{ ...RAVI, beneficiaryNetworkType }])
    return payee.beneficiaryAuthDetails.beneficiaryNetworkType
  })
  expect(confirmed).toEqual(['NEFT', 'IMPS'])
})

// The list comes as a single object instead of an array, in the second record, with numbers for
// index and account. They must end up as the texts "0" and "30771". The index 0 is a valid choice
// and must not pass for none.
it('lists the payees in whichever record they come, and knows whom it opens before the bank tells more', async () => {
  const beneficiaryList = {
    beneficiaryIndex: 0,
    beneficiaryNickname: 'Amma|INR',
    beneficiaryAccountNumber: 30771,
  }
  vi.spyOn(ActionProcessor.prototype, 'isOnPage').mockReturnValue(true)
  const { root, events, tap } = await openPage(ListPage, undefined, {
    responsesList: [{ billersList: [] }, { beneficiaryList }],
  })
  await tap('Amma')
  expect(events).toEqual(['onBeneficiaryListClick'])
  // This reply holds nothing but the name. Nickname and account number have to come from the entry
  // that was tapped.
  root.payee.getPayeeInitForBeneficiaryDetails([{ beneficiaryDetails: { beneficaryName: 'Lakshmi Pillai' } }])
  expect(root.payee).toMatchObject({
    selectedPayeeIndex: '0',
    beneficiaryDetails: {
      beneficaryName: 'Lakshmi Pillai',
      beneficaryNickName: 'Amma',
      beneficaryAccountNo: '30771',
    },
  })
})

// The bank is asked by position, and its list may have changed since. So the reply is compared
// with what was tapped, and a stranger leads back to the list.
it('opens no other payee or biller who has come to stand in the place that was tapped', () => {
  const raise = vi.spyOn(context.page, 'setGlobalEvent').mockReturnValue()
  vi.spyOn(context.root, 'showErrorPopup').mockReturnValue()
  const openPayee = (beneficaryAccountNo: string) =>
    payee.getPayeeInitForBeneficiaryDetails([{ beneficiaryDetails: { beneficaryAccountNo } }])
  const openBiller = (billerNickName: string) =>
    payee.getPayeeInitForBillerDetails([{ billerDetails: { billerNickName } }])
  const openImpsPayee = (benNickName: string) => payee.imps.initDetailsPage([{ benNickName }])
  const listed = { beneficiaryNickname: 'Amma', beneficiaryId: '', networkID: '' }
  // The list shows the account number masked, so just its visible end, 4558, can be compared with
  // the full number in the reply.
  payee.chooseBeneficiary({ ...listed, beneficiaryIndex: '0', beneficiaryAccountNumber: 'XXXX4558' })
  payee.chooseRegistered({
    billerIndex: '0',
    billerName: 'Power Board',
    billerNickName: 'Home',
    billerLogo: '',
    billerConsumerCode: '',
  })
  payee.chooseImpsPayee({ ...listed, IMPSBenfIndex: '0', bnfid: '', benfType: '' })

  // These three replies fit: the separators in the number, the case of a nickname and the part
  // behind a bar make no difference.
  openPayee('3077-1204-4558')
  openBiller('HOME|71')
  openImpsPayee('amma')
  expect(raise).not.toHaveBeenCalled()
  // None of these fits what was tapped. Each raises `onPayeeClick` once, and the details of the
  // earlier replies stay untouched.
  openPayee('77410023690')
  openBiller('Shop')
  openImpsPayee('Joseph')
  expect(raise.mock.calls).toEqual(Array(3).fill(['onPayeeClick']))
  expect(payee).toMatchObject({
    beneficiaryDetails: { beneficaryAccountNo: '3077-1204-4558' },
    billerDetailsModel: { billerNickName: 'HOME' },
    imps: { payeeNickname: 'amma' },
  })
})

// The code "xfr" is dropped although it is in small letters. The second reply has an empty list of
// types and no currencies, and must not wipe out what the first one brought.
it('offers no transfer between own accounts, and keeps the last lists that came', () => {
  const networkType = ['NFT', 'xfr'].map(code => ({ networkTypeCode: code, networkTypeDesc: code }))
  payee.getPayeeInitForBankType([{ currencyList: [], networkType }])
  payee.getPayeeInitForBankType([{ networkType: [] }])
  expect(payee.networkType).toEqual([networkType[0]])
})

// A plain reset spares the entries while `isBackClicked` is set. The forced one clears them
// together with that mark.
it('keeps what was entered of a biller after a step back, unless the reset is forced', () => {
  payee.billerModel.nickName = 'Water'
  payee.isBackClicked = true
  payee.resetBillerModule()
  expect(payee.billerModel.nickName).toBe('Water')
  payee.resetBillerModule(true)
  expect([payee.billerModel.nickName, payee.isBackClicked]).toEqual(['', false])
})

// `authType` is 0 for the SMS and 1 for the transaction password, whichever record names it, and
// -1 for none. A record with an error asks for no proof, even if it names one.
it.each([
  [[{ auth: 'SMS OTP' }], 0, true],
  [[{}, { auth: 'Transaction Password' }], 1, true],
  [[{}], -1, false],
  [[{ auth: 'SMS OTP', errorMessage: 'Closed' }], -1, false],
])('finds out which proof %j asks for', (records, authType, isAuthSet) => {
  payee.openSMSChangePwdConfirmationDialogBoxCallBack(records)
  expect(payee.common).toMatchObject({ authType, isAuthSet })
})

// The sponsor is left out by the exact spelling of its name: the entry in capitals goes, the one
// in mixed case stays. `BankList` keeps all three, and `BankList1` has the two that are offered.
it('offers every bank with an MMID but the sponsor, and stays on the page without a list', async () => {
  const banks = ['Sundel', 'HALVER NATIONAL BANK', 'Halver National Bank'].map(BankName => ({
    BankName,
    MMID: '0451000',
  }))
  const raise = vi.spyOn(context.services.ActionProcessor, 'setEvent')
  // The answers are used up in order across three rounds. The first round takes two, the list and
  // then the change of page. The second gets a reply without a list, and the third a rejection,
  // which must not escape from `loadbankmmid`.
  raise.mockResolvedValueOnce({ responsesList: [{ BankList: banks }] }).mockResolvedValueOnce({})
  raise.mockResolvedValueOnce({ responsesList: [{}] }).mockRejectedValueOnce(undefined)
  for (const _ of [1, 2, 3]) await payee.loadbankmmid()
  expect(payee.common).toMatchObject({ BankList: banks, BankList1: [banks[0], banks[2]] })
  const fetching = 'fetchBankwithMMID'
  expect(raise.mock.calls.map(([event]) => event)).toEqual([
    fetching,
    'onIMPSMobileClick',
    fetching,
    fetching,
  ])
})

// The payee is looked up by `beneficiaryIndex`, not by place in the array. So "0" finds nobody and
// sends nothing, although the array has an entry at 0, and "3" finds it.
it('asks whose account a payee of the list has, and nothing about anybody else', async () => {
  const raise = vi.spyOn(context.services.ActionProcessor, 'setEvent')
  raise.mockResolvedValue({ responsesList: [{ successMessage: 'Ravi Kumar' }] })
  const question = {
    fromAccount: '5011 (Household)',
    fromNickName: 'Household',
    networkId: 'NFT',
    payees: [{ beneficiaryIndex: '3', beneficiaryAccountNumber: '30771', BankIdentifier: 'KVRN0001207' }],
  }
  await payee.namevalidation({ ...question, payeeIndex: '0' })
  expect(raise).not.toHaveBeenCalled()
  await payee.namevalidation({ ...question, payeeIndex: '3' })
  // The bracketed nickname is cut off the account, but the blank before it remains. The name that
  // the bank tells arrives as `successMessage`.
  expect(payee).toMatchObject({
    from_acc: '5011 ',
    to_acc: '30771',
    networkType: 'NFT',
    PayeeName: 'Ravi Kumar',
  })
})

// A leading 0, 091 or +91 is dropped along with blanks and hyphens, which leaves ten digits. A
// number with another country code, or a masked one, stays exactly as told. The MMID has to remain
// a text, or 0451208 would lose its zero.
it.each([
  ['09895120034', '9895120034'],
  ['0919895120034', '9895120034'],
  ['+91 98951-20034', '9895120034'],
  ['+45 12345678', '+45 12345678'],
  ['XXXXXX0034', 'XXXXXX0034'],
])(
  'changes an IMPS payee whose mobile number is told as %j with %j, and with the whole MMID',
  (told, mobileNo) => {
    payee.imps.initEditPage([{ benNickName: 'Shop', bnfMobileNo: told, bnfMmid: '0451208' }])
    expect(payee.imps).toMatchObject({ mobileNo, mmid: '0451208' })
  },
)

describe('a status that comes in place of a result page', () => {
  // A `message` wins over an `errorMessage` beside it and counts as success. An error alone leads
  // to the other event. An empty record is no error either and gets a general text.
  it.each([
    [{ message: 'Added', errorMessage: 'Slowly' }, 'Added', 'onAddBeneficiaryPageCloseClick'],
    [{ errorMessage: 'Closed' }, 'Closed', 'onBeneficiaryAuthErrorOkClick'],
    // Not to be taken for a request that still waits to be confirmed.
    [{ addBeneficiaryResponse: 'Added' }, 'Added', 'onAddBeneficiaryPageCloseClick'],
    [{}, 'The bank has accepted your request.', 'onAddBeneficiaryPageCloseClick'],
  ])('shows on the authorisation page: %j', async (record, text, event) => {
    // The request must be marked as sent before the page opens, for the reply to be read as its
    // result. Afterwards all three flags have to be down again.
    const sent = (root: RootScope) => (root.payee.isPayeeAuthSent = true)
    const { root, message, events } = await openPage(AuthPage, sent, { responsesList: [record] })
    expect([message.mock.calls.map(call => call[1]), events]).toEqual([[text], [event]])
    expect(root.payee).toMatchObject({ isPayeeAuthSent: false, isShowAlert: false, isAlertAnError: false })
  })

  // Adding and changing share one field for the text, so the mode must make no difference.
  it.each([false, true])('shows on the result page of a payee who is added, or changed (%s)', isChange => {
    payee.isEditBeneficiaryMode = isChange
    payee.processPayeeSuccessResponse([{ message: 'Waits for approval by anita.rao' }])
    expect(payee.payeeModel.beneficiaryAddSuccessResponse).toBe('Waits for approval by anita.rao')
  })

  // An empty `messageDescription` counts as missing, and the error text takes its place. Both
  // cases lead back to the payees, but the article of the page appears for the success alone.
  it.each([
    [{ messageDescription: 'Added' }, 'Added', true],
    [{ messageDescription: '', errorMessage: 'Closed' }, 'Closed', false],
  ])('says of an IMPS payee what became of the request: %j', async (record, text, isSuccess) => {
    const sent = ({ payee }: RootScope) => {
      payee.imps.beginRequest('isAddMode')
      payee.imps.isConfirmClicked = true
    }
    const { find, message, events } = await openPage(ImpsAuthPage, sent, { responsesList: [record] })
    expect([message.mock.calls.map(call => call[1]), events]).toEqual([[text], ['onPayeeClick']])
    expect(find('article.primary-container') !== null).toBe(isSuccess)
  })

  // The same reply arrives in both cases. Without the confirmation its text belongs to no deletion
  // and must not be shown.
  it.each([
    [true, ['Deleted']],
    [false, []],
  ])('shows on the list only for a deletion that was confirmed (%s)', async (isConfirmed, texts) => {
    const deleting = ({ payee }: RootScope) => {
      payee.beginDeleting()
      if (isConfirmed) payee.getAddPayeeAuthConfirmEventDetails()
    }
    const reply = { responsesList: [{ message: 'Deleted' }] }
    const { root, message, events, find } = await openPage(ListPage, deleting, reply)
    expect(message.mock.calls.map(call => call[1])).toEqual(texts)
    // The others are still there: their list is asked for, once.
    expect([events, find('article.list-card')?.textContent.trim()]).toEqual([['onPayeeClick'], ''])
    // The reply held a status and no payees, so the list is asked for again. That has to happen
    // once: if the model still lacked its list, the page would have reason to ask again.
    expect(root.payee.lacksList()).toBe(false)
    // Deleting is over in both cases, also where it was never confirmed.
    expect(root.payee).toMatchObject({ isDeleteBeneficiaryMode: false, doShowAlertMessage: false })
  })
})
