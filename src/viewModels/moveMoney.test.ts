/*
 * Plays transfers through the view models: a kind of transfer is begun, a reply brings accounts,
 * payees, networks and currencies, fields are filled in on `common`, and `submit` shows what would
 * be sent. The order matters, because beginning a transfer and loading a reply both change fields
 * that the tests then fill in. `root`, `moveMoney`, `common` and `transfers` are taken from a new
 * context before each test, so leftovers of an earlier transfer are there only where a test puts
 * them. The later tests cover the events and success texts by kind, the bank's date and the
 * confirmation page.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import MoveMoneyAdhocPopoverPage from '@/navigation/moveMoney/resources/MoveMoneyAdhocPopoverPage.vue'
import MoveMoneyTransfersPayNowPage from '@/navigation/moveMoney/resources/MoveMoneyTransfersPayNowPage.vue'
import MoveMoneyTransfersSchedulePayPage from '@/navigation/moveMoney/resources/MoveMoneyTransfersSchedulePayPage.vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { MoveMoney } from './moveMoney'
import { Common } from './moveMoney/common'
import { authMode, moveMoneyType, subFeature } from './moveMoney/enumerations'

const { None, SFT, BeneficiaryTransfer, AdhocTransfer } = moveMoneyType

/** No index is its entry's place in the list. */
const account = (accountIndex: number) => ({
  accountIndex,
  accountNumber: `account ${accountIndex}`,
  accountNickName: '',
  accountBalance: '10.00 INR',
})
/**
 * Everything is derived from the index, so a mix-up shows in the result: `payee(7)` is "id 7",
 * "payee 7" and account "700". Without a second argument the payee has no network.
 */
const payee = (beneficiaryIndex: number, networkID?: string) => ({
  beneficiaryIndex,
  beneficiaryId: `id ${beneficiaryIndex}`,
  beneficiaryNickName: `payee ${beneficiaryIndex}`,
  beneficiaryAccountNumber: `${beneficiaryIndex}00`,
  networkID,
})
/**
 * The orders are chosen for the tests below. Account 2 comes first among the payers, so it is the
 * one selected when nobody chooses. Payee 1 has no network, and the currencies are out of
 * alphabetical order, so that sorting can be seen.
 */
const offer = () => ({
  fromAccountsList: [account(2), account(0)],
  toXFRAccountsList: [account(0), account(2)],
  beneficiaryList: [payee(7, 'NFT'), payee(0, 'WIB'), payee(1)],
  networkType: ['NFT', 'IMF'].map(code => ({ networkTypeCode: code, networkTypeDesc: `by ${code}` })),
  currencyList: ['USD', 'EUR', 'INR'].map(code => ({ currencyCode: code, currencyDesc: code })),
})

let root: RootScope
let moveMoney: MoveMoney
let common: Common
let transfers: MoveMoney['transfers']
let told: () => string | undefined

beforeEach(async () => {
  const context = await startedContext()
  ;({ root } = context)
  ;({ moveMoney } = root)
  ;({ common, transfers } = moveMoney)
  // The bank's day is 9 January 2025, read by the format dd-MM-yyyy; the dates expected below
  // follow from it.
  Object.assign(root, { userDateFormat: 'dd-MM-yyyy', serverBusinessDate: '09-01-2025' })
  const dialog = vi.spyOn(context.services.UIControlsService, 'showDialogBox').mockReturnValue()
  // Reads the second argument of the last dialog, which is its message; undefined while no dialog
  // has been shown.
  told = () => dialog.mock.lastCall?.[1]
})

/** What `common` held when the event was raised, or nothing when none was. */
function submit(): Partial<Common> | undefined {
  let sent: Partial<Common> | undefined
  // The copy is taken inside the callback because `common` holds plain values only while the event
  // is raised. Afterwards its date is a `Date` again, so reading `common` after `submit` would
  // show something else.
  transfers.submit(() => (sent = { ...common }))
  return sent
}

describe('the transfer home page', () => {
  const scheduled = (name: string) => ({ billBeneficiaryName: name })
  // Five records, known by their places: billers, two lists of scheduled transfers, completed and
  // incomplete ones. The first date shown comes from the second record, the scheduled transfers
  // from the third. The server's date is that of the fourth, since the fifth has an empty one.
  const records = [
    { billerList: [{ billerName: 'Water' }], ServerDate: '01-02-2025' },
    { scheduleList: [], fromDate: 'first' },
    { scheduleList: [scheduled('a'), scheduled('b')], fromDate: 'second' },
    { completeTransferList: [1, 2, 3].map(txnAmount => ({ txnAmount })), ServerDate: '02-02-2025' },
    { inCompleteTransferList: [], ServerDate: '' },
  ]

  // After a result the reply may have one more record in front, but need not. The last case has
  // the flag without the record, so the flag alone can't be the reason to skip one; the extra
  // record's transfer "no" must not appear.
  it.each([
    [false, false],
    [true, true],
    [true, false],
  ])(
    'reads its records by their places (after a result: %s, with one more: %s)',
    (isAfterResult, hasMore) => {
      common.isSuccessLandingPage = isAfterResult
      const responsesList = hasMore ? [{ scheduleList: [scheduled('no')] }, ...records] : records
      expect(moveMoney.initMoveMoneyLandingPage({ responsesList })).toBe(true)
      expect(moveMoney).toMatchObject({
        billPayment: { selectedBiller: { billerName: 'Water' } },
        schedule: { scheduleList: [scheduled('a'), scheduled('b')], selectedScheduleItem: scheduled('a') },
        compInCompTransfers: { compTransfersLandingPage: [{ txnAmount: 1 }, { txnAmount: 2 }] },
        common: { fromaDateDisplay: 'first', isSuccessLandingPage: false },
      })
      expect(root.serverBusinessDate).toBe('02-02-2025')
    },
  )

  it('shows no scheduled transfer that has been stopped where its reply lacks their list', () => {
    moveMoney.initMoveMoneyLandingPage({ responsesList: records })
    // This reply has the billers alone. Outside a payment the two transfers that are known already
    // stay.
    moveMoney.initMoveMoneyLandingPage({ responsesList: records.slice(0, 1) })
    expect(moveMoney.schedule.scheduleList).toHaveLength(2)
    // After a payment has ended, the same gap has to empty the list: the transfer may just have
    // been stopped, and showing it again would be wrong.
    moveMoney.endPayment()
    moveMoney.initMoveMoneyLandingPage({ responsesList: [{ message: 'done' }, ...records.slice(0, 1)] })
    expect(moveMoney.schedule.selectedScheduleItem).toBeUndefined()
  })

  it('logs nothing of a reply, and knows when it has none', () => {
    // `context` is private to the model; access by brackets lets the test reach it without a type
    // error.
    const log = vi.spyOn(moveMoney['context'].services.Logger, 'info')
    moveMoney.initMoveMoneyLandingPage({ responsesList: records })
    expect(log.mock.calls.join()).not.toContain('Water')
    // A reply fails in two ways: the call brings an error of its own as the second argument, or a
    // record carries an `errorMessage`. Both give false.
    expect(moveMoney.initMoveMoneyLandingPage({}, { errorMsg: 'lost' })).toBe(false)
    expect(moveMoney.initMoveMoneyLandingPage({ responsesList: [{ errorMessage: 'Closed' }] })).toBe(false)
  })

  it('is there for a new customer too, whose empty lists the bank leaves out', () => {
    // Keeps the five places but drops the lists, so that missing lists aren't taken for a failed
    // reply.
    const responsesList = records.map(({ ServerDate }) => ({ ServerDate }))
    expect(moveMoney.initMoveMoneyLandingPage({ responsesList })).toBe(true)
  })
})

describe('a new transfer', () => {
  // Payer 0 and payee 1 are both on offer, and neither is the first of its list, so a default
  // can't pass for the choice. The amount has Indian grouping: 1,00,000.50 is one hundred thousand
  // and a half.
  const FILLED = {
    networkId: 'NFT',
    selectedFromAccount: '0',
    toIndex: '1',
    toAccountString: '1',
    currency: 'INR',
    displayAmt: '1,00,000.50',
    paymentOption: 'O',
  }

  beforeEach(() => {
    // The old transfer is cleared first, then the lists arrive, and the fields come last, as a
    // customer would fill them in.
    moveMoney.beginNewTransfer()
    transfers.initSchedulePayPage([offer()])
    Object.assign(common, FILLED)
  })

  it('lists payees of unknown networks with those of other banks', () => {
    const indexes = [common.toAccountListWIB, common.toAccountListNFT].map(list =>
      list.map(one => one.beneficiaryIndex),
    )
    // Payee 1 has no network and still lands beside payee 7 of NFT, in the order of the reply;
    // otherwise nobody could choose them.
    expect(indexes).toEqual([[0], [7, 1]])
  })

  it('stays as it is while no reply brings its lists', () => {
    // A record without a single list must not count as an offer of nothing, or it would wipe what
    // has been entered.
    transfers.initSchedulePayPage([{ successMessage: 'RAVI KUMAR' }])
    expect(common).toMatchObject(FILLED)
    expect(common.toAccountList).toHaveLength(3)
  })

  it('sends plain values, names both ends by their indexes, and leaves the date in its field', () => {
    // The payee's name is joined from nickname and number, "payee 1" and "100". The network goes
    // out by its description, not its code, and day and month go without leading zeros.
    expect(submit()).toMatchObject({
      amount: '100000.5',
      fromIndex: '0',
      fromDisplayString: 'account 0',
      toName: 'payee 1-100',
      networkType: 'by NFT',
      date: '9',
      month: '1',
      year: '2025',
      displayDate: '9-1-2025',
    })
    // The sent copy has the text "9-1-2025", while the field has its `Date` back, which the date
    // picker of the form can go on using.
    expect(common.displayDate).toEqual(new Date(2025, 0, 9))
    expect(transfers.notificationValues).toHaveLength(6)
  })

  // Amounts lose their needless zeros. The last one has 19 digits, more than a JavaScript number
  // holds exactly, so it comes out whole only if it is handled as text.
  it.each([
    ['0.50', '0.5'],
    ['100.00', '100'],
    ['007', '7'],
    ['.5', '0.5'],
    ['12345678901234567.89', '12345678901234567.89'],
  ])('sends %s as %s', (displayAmt, amount) => {
    common.displayAmt = displayAmt
    expect(submit()?.amount).toBe(amount)
  })

  // One thing is wrong in each case. Payer 1 and payee 2 are not on offer. With XFR the target is
  // an own account, and index 0 is then the very account that pays.
  it.each<[Partial<Common>, marked: string, message: string]>([
    [{ displayAmt: '1.2.3' }, 'displayAmt', 'as a number'],
    [{ displayAmt: '-5' }, 'displayAmt', 'as a number'],
    [{ currency: '', displayAmt: '1,500.00' }, 'currency', 'choose the currency'],
    [{ paymentOption: '' }, 'paymentOption', 'marked fields'],
    [{ selectedFromAccount: '1' }, 'selectedFromAccount', 'marked fields'],
    [{ toIndex: '2' }, 'toIndex', 'not found'],
    [{ networkId: 'XFR', toIndex: '0' }, 'toIndex', 'two different'],
  ])('sends nothing with %o', (change, marked, message) => {
    Object.assign(common, change)
    expect(submit()).toBeUndefined()
    // Exactly one field is marked, so a fault in one place doesn't spoil the others.
    expect(Object.keys(root.pageErrorArr)).toEqual([`moveMoney.common.${marked}`])
    expect(told()).toContain(message)
    // What was entered stays as typed after a refusal, for example "1,500.00" with its comma, so
    // the customer can correct it.
    expect(common).toMatchObject(change)
  })

  it('pays now once IMPS is chosen, also when it has stayed chosen from before', () => {
    // IMPS, the network IMF, goes with immediate payment. A schedule that was chosen before has to
    // give way when the details are cleared.
    Object.assign(common, { paymentOption: 'R', isScheduleTransfer: true, networkId: 'IMF' })
    transfers.clearDetails()
    expect(common).toMatchObject({
      paymentOption: 'O',
      isScheduleTransfer: false,
      toIndex: '',
      displayAmt: '',
    })
    // The network is still IMF when a new reply comes, so nobody chooses it again and no change
    // event fires. Loading the page has to restore the option "O" by itself.
    common.paymentOption = ''
    transfers.initSchedulePayPage([offer()])
    expect(common.paymentOption).toBe('O')
  })

  it('comes back from its confirmation with its network and its note alone', () => {
    common.remarks = 'Rent'
    moveMoney.returnToNewTransfer()
    // The payee and the amount are emptied, so that confirming a second time takes a new entry.
    expect(common).toMatchObject({ networkId: 'NFT', remarks: 'Rent', toIndex: '', displayAmt: '' })
  })

  it('takes neither kind nor repetition from a transfer that was left unfinished', () => {
    Object.assign(common, { currentMoveMoneyType: AdhocTransfer, frequencyType: 'M' })
    common.onFrequencyTypeSelected()
    moveMoney.beginNewTransfer()
    common.paymentOption = 'R'
    common.onPaymentOptionChange()
    // The event is that of a single scheduled transfer to a payee. Had the kind or the frequency
    // "M" survived, an event for unregistered payees or for repetition would come out.
    expect(transfers.getTransferClickEvent()).toBe('onTransfersSchedulePayClick')
  })
})

describe('a transfer to somebody who was chosen before', () => {
  // Comes to the form from the details of a payee while the index and the payee of another
  // transfer still point to 7. The open details have to win over both. The amount and currency are
  // set after the reply, as the form would be filled in.
  function fromDetails(beneficiaryId: string | undefined): void {
    // Left over from another transfer.
    Object.assign(common, { currentMoveMoneyType: BeneficiaryTransfer, toIndex: '7' })
    transfers.selectedBeneficiary = payee(7)
    moveMoney.currentSubFeature = subFeature.Payee
    Object.assign(root.payee.beneficiaryDetails, { beneficiaryId, beneficaryNickName: 'Amma' })
    transfers.initSchedulePayPage([offer()])
    Object.assign(common, { displayAmt: '5', currency: 'INR' })
  }

  it('goes to the payee whose details were open', () => {
    fromDetails('id 1')
    // Nobody has chosen a payer, so it is account 2, the first in the reply.
    expect(submit()).toMatchObject({ toIndex: '1', toName: 'Amma', fromIndex: '2' })
    // On the way back from the confirmation the bank may number the payees anew.
    common.fromAuthPage = true
    const others = [{ ...payee(1), beneficiaryId: 'id 7' }, payee(0)]
    // The numbering is swapped: index 1 now belongs to "id 7", and "id 1" has index 7. Following
    // the old index would pay the wrong person, so the identifier decides.
    const beneficiaryList = [...others, { ...payee(7), beneficiaryId: 'id 1' }]
    transfers.initSchedulePayPage([{ ...offer(), beneficiaryList }])
    expect(submit()).toMatchObject({ toIndex: '7', toName: 'Amma', displayAmt: '5' })
    // Index 1 still exists in this list, but nobody in it has the identifier "id 1", so nothing is
    // sent.
    transfers.initSchedulePayPage([{ ...offer(), beneficiaryList: others }])
    expect(submit()).toBeUndefined()
  })

  // The number is partly hidden: only its last four digits, 1873, can be compared with a whole
  // number.
  const AMMA = { beneficiaryNickName: 'Amma', beneficiaryAccountNumber: 'XXXX1873' }
  const IFSC = 'KVRN0001207'

  // Rows are numbered from 5 on, so "5" means the first listed and "6" the second; no index means
  // that nothing is sent. The hidden number XXXX1873 fits 40221873 but not 40221874. Two rows that
  // differ in network alone are told apart by the tapped row's NEFT. The numbers 40221873 and
  // 0040221873 count as one account, so either row will do and the first is taken. If two
  // different accounts still fit, the transfer stops rather than guess.
  it.each<[what: string, details: object, listed: object[], toIndex?: string]>([
    ['as they were', {}, [{}], '5'],
    [
      'with their whole numbers',
      {},
      [{ beneficiaryAccountNumber: '40221873' }, { beneficiaryAccountNumber: '40221874' }],
      '5',
    ],
    [
      'by numbers with letters',
      { beneficaryAccountNo: 'kv 4022 1873' },
      [{ beneficiaryAccountNumber: 'KV40221873' }],
      '5',
    ],
    [
      'with the IFSC in capitals',
      { beneficarybranchIden: 'kvrn 0001207' },
      [{ BankIdentifier: 'SNDL0004520' }, { BankIdentifier: IFSC }],
      '6',
    ],
    [
      'with another nickname beside the whole number',
      { beneficaryAccountNo: '40221873' },
      [{ beneficiaryNickName: 'Mother', beneficiaryAccountNumber: '40221873' }],
      '5',
    ],
    ['with another nickname beside the end of a number', {}, [{ beneficiaryNickName: 'Joseph' }]],
    ['twice, and nothing tells them apart', { beneficaryAccountNo: '40221873' }, [{}, {}]],
    ['once for each network', {}, [{ networkID: 'IMF' }, { networkID: 'NEFT' }], '6'],
    [
      'beside a namesake whose number ends alike',
      {},
      [{ beneficiaryAccountNumber: '70221873' }, { beneficiaryAccountNumber: '40221873' }],
    ],
    [
      'twice, with one account',
      { beneficaryAccountNo: '40221873' },
      [{ beneficiaryAccountNumber: '40221873' }, { beneficiaryAccountNumber: '0040221873' }],
      '5',
    ],
    [
      'under another nickname, beside a namesake whose hidden number may be theirs',
      { beneficaryAccountNo: '40221873' },
      [{}, { beneficiaryNickName: 'Mother', beneficiaryAccountNumber: '40221873' }],
      '6',
    ],
    [
      'beside the same number at another bank, under another nickname',
      { beneficaryAccountNo: '40221873' },
      [
        {
          beneficiaryNickName: 'Joseph',
          beneficiaryAccountNumber: '40221873',
          BankIdentifier: 'SNDL0004520',
        },
        { beneficiaryAccountNumber: '40221873', BankIdentifier: IFSC },
      ],
      '6',
    ],
    ['no more, and somebody else at the same place', {}, [{ beneficiaryAccountNumber: 'XXXX1874' }]],
    [
      'no more, and another bank’s customer with the same number',
      { beneficarybranchIden: IFSC },
      [{ BankIdentifier: 'SNDL0004520' }],
    ],
    ['not again', {}, [], '5'],
  ])(
    'goes to the payee whose row was tapped, without any identifier, where the bank lists them %s',
    (_what, details, listed, toIndex) => {
      // The tapped row has an empty identifier, so nickname, number, network and whatever the
      // details add have to find the payee.
      root.payee.chooseBeneficiary({
        beneficiaryIndex: '5',
        beneficiaryId: '',
        beneficiaryNickname: 'Amma',
        beneficiaryAccountNumber: 'XXXX1873',
        networkID: 'NEFT',
      })
      // The details come after the tap and can add the whole account number or the IFSC. Where
      // they don't, the hidden number of the row is what remains.
      root.payee.getPayeeInitForBeneficiaryDetails([
        { beneficiaryDetails: { beneficaryName: 'Lakshmi', ...details } },
      ])
      moveMoney.beginPayment(BeneficiaryTransfer)
      moveMoney.currentSubFeature = subFeature.Payee
      // Starts from an unchanged row of the payee; the fields of a case are spread last and so
      // replace the nickname or number.
      const beneficiaryList = listed.map((one, at) => ({ beneficiaryIndex: at + 5, ...AMMA, ...one }))
      transfers.initSchedulePayPage([{ ...offer(), beneficiaryList }])
      Object.assign(common, { displayAmt: '5', currency: 'INR' })
      expect(submit()?.toIndex).toBe(toIndex)
    },
  )

  it.each([
    ['lacks the payee', 'id 9', ''],
    ['lacks the payee, and knows no identifier', undefined, ''],
    ['has another account for the payee', 'id 1', 'XXXX1873'],
  ])('stops when the reply %s', (_what, id, beneficaryAccountNo) => {
    // Set before `fromDetails`, which loads the reply but leaves the number alone. In the last
    // case "id 1" is found, yet its account is 100, which can't be the one ending in 1873.
    root.payee.beneficiaryDetails.beneficaryAccountNo = beneficaryAccountNo
    fromDetails(id)
    expect(told()).toContain('not found')
    expect(submit()).toBeUndefined()
  })

  it.each([
    ['', {}],
    [' and tells no identifiers', { beneficiaryId: undefined }],
  ])('goes to the same payee where the bank numbers them anew%s', (_, change) => {
    moveMoney.beginPayment(BeneficiaryTransfer, 7)
    transfers.selectedBeneficiary = payee(7)
    // The two payees have swapped their indexes. In the second case the identifiers are gone as
    // well, so nickname and account number have to show that payee 7 is now at index 1.
    const beneficiaryList = [
      { ...payee(1), beneficiaryIndex: '7', ...change },
      { ...payee(7), beneficiaryIndex: '1', ...change },
    ]
    transfers.initSchedulePayPage([{ ...offer(), beneficiaryList }])
    Object.assign(common, { displayAmt: '5', currency: 'INR' })
    expect(submit()).toMatchObject({ toIndex: '1', toName: 'payee 7' })
  })

  it('stops when the index has come to stand for another payee, and not when the payees are listed no more', () => {
    moveMoney.beginTransfer(BeneficiaryTransfer)
    transfers.selectedBeneficiary = payee(7)
    transfers.initSchedulePayPage([offer(), { notificationDetailsList: [] }])
    // Payee 7 was chosen, but the index says 1, which the reply gives to somebody else. The two
    // disagree, so nothing is sent.
    Object.assign(common, { toIndex: '1', displayAmt: '5', currency: 'INR' })
    expect(submit()).toBeUndefined()
    // With two payees of one nickname the name to confirm gets the account number added, "payee 7
    // - 700", so the customer can see who is meant.
    const namesakes = [payee(7), { ...payee(1), beneficiaryNickName: 'payee 7' }]
    transfers.initSchedulePayPage([{ ...offer(), beneficiaryList: namesakes }])
    Object.assign(common, { toIndex: '7', displayAmt: '5', currency: 'INR' })
    expect(submit()).toMatchObject({ toName: 'payee 7 - 700' })
    // Without a list there is nothing that contradicts the choice, so the payee chosen before is
    // still paid, under the plain nickname.
    transfers.initSchedulePayPage([{ ...offer(), beneficiaryList: undefined }])
    Object.assign(common, { toIndex: '7', displayAmt: '5', currency: 'INR' })
    expect(submit()).toMatchObject({ toIndex: '7', toName: 'payee 7' })
  })

  it('is not paid from the own account that it goes to, and is confirmed as one between own accounts', () => {
    moveMoney.beginTransfer(SFT)
    transfers.selectedBeneficiary = account(2)
    transfers.toIndex = common.toIndex = '2'
    // The accounts that can pay may be counted in another way than those that can be paid.
    const payers = [
      { ...account(2), accountIndex: 0 },
      { ...account(0), accountIndex: 2 },
    ]
    transfers.initSchedulePayPage([{ ...offer(), fromAccountsList: payers }])
    // Index 2 means "account 2" among the targets but "account 0" among the payers. Comparing
    // indexes would remove the wrong account; the numbers show that the first payer is the target.
    expect(common.ownAccounts).toEqual([payers[1]])
    expect(common.currencyList.map(one => one.currencyCode)).toEqual(['EUR', 'INR', 'USD'])
    common.currency = 'INR'
    // Both ends have index 2 and are still different accounts, so this must not be refused as a
    // transfer to itself.
    expect(submit()).toMatchObject({ fromIndex: '2', toName: 'account 2' })
    expect(transfers.getAuthConfirmEvent()).toBe('onSFTAuthConfirmClick')
  })

  it.each([
    [SFT, 'NFT', 'XFR'],
    [BeneficiaryTransfer, 'XFR', ''],
  ])(
    'of kind %i does not go by the %s of the last one when its reply names no network',
    (kind, last, network) => {
      Object.assign(common, {
        networkId: last,
        networkIdList: [{ networkTypeCode: last, networkTypeDesc: last }],
      })
      // The network of the last transfer is put in place before this one begins. A transfer
      // between own accounts falls back to XFR; one to a payee is left without a network instead
      // of inheriting XFR.
      moveMoney.beginTransfer(kind)
      transfers.initSchedulePayPage([{ ...offer(), networkType: undefined }])
      expect([common.networkId, common.networkIdList]).toEqual([network, []])
    },
  )

  // The customer's own currency fills the gap; where that is null or empty too, it is INR.
  it.each([
    [null, 'INR'],
    ['', 'INR'],
    ['AED', 'AED'],
  ])('is in the customer’s own currency (%j) where the bank offers none', (homeCurrencyCode, currency) => {
    Object.assign(root, { homeCurrencyCode })
    moveMoney.beginTransfer(BeneficiaryTransfer)
    transfers.initSchedulePayPage([{ ...offer(), currencyList: undefined }])
    expect(common.currency).toBe(currency)
  })

  it('offers no account with the balance that it had for an earlier transfer', () => {
    moveMoney.beginTransfer(BeneficiaryTransfer)
    transfers.initSchedulePayPage([offer()])
    moveMoney.beginTransfer(BeneficiaryTransfer)
    // The second reply has no accounts. Keeping those of the first would show a balance from
    // before the earlier transfer.
    transfers.initSchedulePayPage([{ ...offer(), fromAccountsList: undefined }])
    expect([common.ownAccounts, common.selectedFromAccount]).toEqual([[], ''])
  })

  it('tells a payee only at that payee’s own addresses', () => {
    const details = (...addresses: string[]) =>
      addresses.map(notificationAddress => ({ notificationChannel: 'Email', notificationAddress }))
    moveMoney.beginTransfer(BeneficiaryTransfer)
    // The entry without an address is dropped, so one field remains of two. The next reply has
    // nothing but empty addresses, and then the field of the first one has to go as well.
    transfers.initNotificationDetails(details('', 'a@b.example'))
    expect(transfers.notificationFields).toMatchObject(details('a@b.example'))
    transfers.initNotificationDetails(details('', ''))
    expect(transfers.notificationFields).toEqual([])
  })

  // An address that the bank has partly hidden by asterisks has to pass, since the customer can't
  // see the rest of it. An empty one passes too, so telling the payee stays optional.
  it.each([
    ['Email', 'amma@mail.example', true],
    ['Email', 'am***@m***.example', true],
    ['Email', '', true],
    ['Email', 'not an address', false],
    ['SMS', '0919846012345', true],
  ])('can tell a payee by %s at "%s": %s', (notificationChannel, notificationAddress, isFitting) => {
    transfers.notificationFields = [{ notificationChannel, notificationAddress }]
    expect(transfers.wrongAddress === undefined).toBe(isFitting)
  })

  it('names the channels of somebody who is not registered, once', () => {
    const notificationDetailsList = ['EMAIL', 'Sms', 'pigeon', ''].map(content => ({ content }))
    moveMoney.beginTransfer(AdhocTransfer)
    // Loads the page twice, since the fields must be replaced and not added to. The known channels
    // get a readable name whatever their case, "pigeon" is shown as it came, and the empty one is
    // left out.
    for (const _ of [1, 2]) transfers.initSchedulePayPage([{ ...offer(), notificationDetailsList }])
    const channels = transfers.notificationFields.map(field => field.notificationChannel)
    expect(channels).toEqual(['E-mail', 'Mobile number for SMS', 'pigeon'])
  })
})

it.each([MoveMoneyTransfersPayNowPage, MoveMoneyTransfersSchedulePayPage, MoveMoneyAdhocPopoverPage])(
  'pays no payee in the place of the biller whose payment leads to a form for transfers: %#',
  async page => {
    const { find, events, message } = await openPage(page, ({ moveMoney }) => {
      const selectedBiller = { billerIndex: '1', billerNickName: 'Power' }
      // The payment begun is one to the biller with index 1, but the page that opens is made for
      // payees. Account, amount and currency are filled in, so the missing payee is what stops it
      // and no event goes out.
      moveMoney.beginPayment(moveMoneyType.BillPayment, '1')
      Object.assign(moveMoney.billPayment, { selectedBiller, billerList: [selectedBiller] })
      const filled = {
        ownAccounts: [account(0)],
        selectedFromAccount: '0',
        displayAmt: '50',
        currency: 'INR',
      }
      Object.assign(moveMoney.common, { ...filled, toAccountString: 'Power' })
    })
    find('#submitButton')!.click()
    expect(events).toEqual([])
    expect(message.mock.lastCall?.[1]).toContain('not found')
  },
)

it('keeps the date of a payment when nobody new is to be paid after all', async () => {
  const { root, tap } = await openPage(MoveMoneyAdhocPopoverPage, ({ moveMoney }) => {
    moveMoney.common.isScheduleTransfer = true
  })
  await tap('Cancel')
  expect(root.moveMoney.common.isScheduleTransfer).toBe(true)
})

it('pays a pending bill from the account that was chosen, wherever it stands in the list', () => {
  // The places are the reverse of the indexes: place 0 has `fromAccountIndex` 1. Choosing "0"
  // therefore has to lead to the second entry and its "value 0"; looking up by place would give
  // "value 1".
  common.ownAccounts = [1, 0].map(at => ({ ...account(9), fromAccountIndex: at, value: `value ${at}` }))
  Object.assign(common, { currentMoveMoneyType: moveMoneyType.PendingBillPayment, selectedFromAccount: '0' })
  moveMoney.utils.parseNumbers()
  expect(common.fromIndex).toBe('value 0')
})

// An empty frequency means paying now, "O" once on a later day and "M" monthly repetition. The
// network matters as well as the kind: without a kind, XFR makes it a transfer between own
// accounts, with events of its own.
it.each([
  [None, 'NFT', '', 'onTransfersPayNowClick', 'onTransfersAuthConfirmClick', 'beneficiary'],
  [None, 'NFT', 'O', 'onTransfersSchedulePayClick', 'onScheduleTransferAuthConfirmClick', 'beneficiary'],
  [None, 'XFR', '', 'onSFTPayNowClick', 'onSFTAuthConfirmClick', 'own'],
  [SFT, 'XFR', 'O', 'onSFTSchedulePayClick', 'onScheduleSFTAuthConfirmClick', 'own'],
  [SFT, 'XFR', 'M', 'onSFTRecurringPayClick', 'onRecurringSFTAuthConfirmClick', 'own'],
  [
    BeneficiaryTransfer,
    'WIB',
    'M',
    'onRecurringSchedulePayClick',
    'onScheduleTransferAuthConfirmClick',
    'repeats',
  ],
  [AdhocTransfer, 'IMF', '', 'onAdhocTransferPayNowClick', 'onTransfersAuthConfirmClick', 'adhoc'],
  [AdhocTransfer, 'WIB', 'O', 'onAdhocSchedulePayClick', 'onScheduleTransferAuthConfirmClick', 'adhoc'],
])(
  'kind %i by %s with the frequency "%s" takes %s and %s',
  (kind, networkId, frequency, sends, confirms, text) => {
    Object.assign(common, { currentMoveMoneyType: kind, networkId, paymentOption: frequency ? 'R' : 'O' })
    common.onPaymentOptionChange()
    // The frequency is entered after the handler of the payment option has run, and its own
    // handler runs where there is a frequency.
    common.frequencyType = frequency
    if (frequency) common.onFrequencyTypeSelected()
    // Repeating transfers get their event from another method than those that are made once.
    expect(frequency === 'M' ? transfers.getScheduleClickEvent() : transfers.getTransferClickEvent()).toBe(
      sends,
    )
    expect(transfers.getAuthConfirmEvent()).toBe(confirms)
    // The record has all four texts at once, so the one shown is decided by the kind of transfer,
    // and for a repeating one to a payee by the repetition, not by which field happens to be
    // filled.
    transfers.initSuccessPage([
      {
        transferBeneficiaryResponse: 'beneficiary',
        messagedescription: 'repeats',
        transferStatusMessage: 'own',
        adhocTransferResponse: 'adhoc',
      },
    ])
    expect(common.successMessage).toBe(text)
  },
)

// The bank's day, 9 January 2025, takes the place of the clock, also in a newly made `Common`. The
// landing page reaches 30 days ahead: 22 days are left in January, and 8 more lead to 08-02.
// "Tomorrow" goes by the calendar: 23:00 on the 10th is 47 hours after the start of the 9th and
// still the next day.
it('has no day but the bank’s, whatever the phone’s is', () => {
  const day = new Date(2025, 0, 9)
  moveMoney.setPPFDate()
  expect(common).toMatchObject({ displayDate: day, actualDate: '09/01/2025' })
  expect(new Common(moveMoney['context']).displayDate).toEqual(day)
  expect(moveMoney.utils.getLandingPageToDate('DD-MM')).toBe('08-02')
  expect(common.showDateFormat(String(+new Date(2025, 0, 10, 23)))).toBe('Tomorrow')
})

describe('the confirmation of a repeating transfer', () => {
  const entered = {
    currentMoveMoneyType: BeneficiaryTransfer,
    isScheduleTransfer: true,
    frequencyType: 'N',
    noOfDays: '5',
    installments: '6',
    holidayCriteria: 'NEXT',
    frequencyTypeList: [{ frequencyTypeCode: 'N', frequencyTypeDesc: 'Every few days' }],
    holidayList: [{ holidayCode: 'NEXT', holidayDesc: 'Pay the day after' }],
  }
  // What the page shows when the reply adds nothing. The codes N and NEXT are replaced by their
  // descriptions from the two lists above.
  const known = {
    amount: '75',
    frequency: 'Every few days',
    nDays: '5',
    instalments: '6',
    holidayCriteriaDisplay: 'Pay the day after',
  }

  // The amount may come with a currency before or after it, as a code, a sign or a word, and is
  // split into both. With several records a later amount replaces an earlier one, 2.00 after 1.00,
  // while the holiday text of the first stays, as the second has none.
  it.each<[ResponseRecord[], object]>([
    [[], {}],
    [[{ errorMessage: 'no' }], {}],
    [[{ auth: 'SMS OTP' }, { ruleAuthority: [{}] }], {}],
    [[{ enteredAmt: 'USD|78.17', recNdays: 7 }], { amount: '78.17', currency: 'USD', nDays: '7' }],
    ...['₹ 78.17', 'Rs. 78.17', 'Rs.78.17', '78.17 Rupees', 'INR78.17'].map(
      (displayAmount): [ResponseRecord[], object] => [
        [{ enteredAmt: displayAmount }],
        { displayAmount, amount: '78.17', currency: 'INR' },
      ],
    ),
    // What can't be sent is shown all the same.
    [[{ enteredAmt: 'XYZ 78.17' }], { displayAmount: 'XYZ 78.17', amount: '75', currency: 'INR' }],
    [
      [{ enteredAmt: '1.00', holCrit: 'Pay it' }, { enteredAmt: '2.00' }],
      { amount: '2', holidayCriteriaDisplay: 'Pay it' },
    ],
  ])('shows what %j says, and else what was entered', (records, told) => {
    Object.assign(common, entered, { amount: '75', currency: 'INR' })
    transfers.initAuthPage(records)
    expect(common).toMatchObject({ ...known, ...told })
  })
})

// The first way of authorising that is recognised counts, while the last frequency given wins. The
// spelling has to match exactly: "sms otp" sets nothing. Where `auth` is empty or null,
// `authentication` is read in its place.
it.each<[ResponseRecord[], Partial<Common>]>([
  [
    [{ auth: 'SMS OTP' }, { auth: 'Transaction Password' }],
    { authType: authMode.OTP, isExchangeRate: false },
  ],
  [[{ auth: 'sms otp' }], { isAuthSet: false, exchangeRate: '' }],
  [[{ auth: '' }, { auth: null, authentication: 'SMS OTP' }], { authType: authMode.OTP }],
  [
    [{ recFreq: 'first' }, { recFreq: 'second', exchangeRate: '2', auth: 'Transaction Password' }],
    { frequency: 'second', exchangeRate: '2', authType: authMode.TransactionPassword },
  ],
  [[{ recFreq: 'first' }, { ruleAuthority: [{}] }], { frequency: 'first' }],
  [[{ recFreq: 'first' }, { recFreq: 'second', ruleAuthority: [{}] }], { frequency: 'second' }],
])('the confirmation takes %j, and no rate of an earlier transfer', (records, expected) => {
  Object.assign(common, { currentMoveMoneyType: BeneficiaryTransfer, isScheduleTransfer: true })
  // Leaves a rate behind on purpose. The next reply has to clear it, or a transfer without an
  // exchange would be confirmed with 83.10.
  transfers.initAuthPage([{ exchangeRate: '83.10' }])
  transfers.initAuthPage(records)
  expect(common).toMatchObject(expected)
})
