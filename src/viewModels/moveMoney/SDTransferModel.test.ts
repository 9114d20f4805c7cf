/*
 * Runs the form for changing a scheduled transfer against replies shaped like the bank's, from
 * opening it to the event that sends the change. A fresh app context is built before each test.
 * Replies enter through `moveMoney`, the helpers `open`, `choose` and `submit` drive the form, and
 * `told` and `marked` read back what the customer was told and which fields were refused. Later
 * cases cover replies that arrive on the way back from the confirmation and the proof the bank
 * asks for.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { MoveMoney } from '../moveMoney'
import type { SDTransferModel } from './SDTransferModel'

/** No index is its entry's place in the list, and each stands for somebody else in every list. */
const entry = (index: string, txnType: string, toAccountArrayName: string, toType: string) => ({
  index,
  txnType,
  toAccountArrayName,
  toType,
  accountNumber: `${toType} ${index}`,
})
/**
 * With the lists of `offer` this opens on the keys "1-PMT" and "7-PMT-toAccount2-P". The days and
 * the payments are numbers here, yet the form has to hold them as text.
 */
const SCHEDULED = {
  selectedTxnCurrency: 'INR',
  selectedTxnAmount: '1,23,456.50',
  selectedTxnDate: '05-03-2025',
  selectedNetworkId: 'WIB',
  selectedFrequencyType: 'N',
  selectedEveryNdays: 10,
  selectedNoOfInstallments: 6,
  selectedFromAccountIndex: '1',
  selectedFromTxnType: 'PMT',
  selectedToAccountIndex: '7',
  selectedToTxnType: 'PMT',
  selectedToAccountArray: 'toAccount2',
  selectedToType: 'P',
}
/**
 * The paying accounts come once per transaction type, so index "1" gives both "1-XFR" and "1-PMT".
 * Index "7" is a payee in one list and a biller in another, so only the whole key tells them
 * apart.
 */
const offer = (selectedDetails: object = {}) => [
  {
    currencyOptions: ['USD', 'EUR', 'INR'].map(code => ({ currencyCode: code, currencyDesc: code })),
    toAccount1: [entry('1', 'XFR', 'toAccount1', 'O'), entry('0', 'XFR', 'toAccount1', 'O')],
    toAccount2: [{ ...entry('7', 'PMT', 'toAccount2', 'P'), networkID: 'NFT' }],
    toAccount3: [entry('7', 'PMT', 'toAccount3', 'S')],
    fromAccount1: ['XFR', 'PMT'].flatMap(txnType => ['1', '0'].map(index => ({ index, txnType }))),
    selectedDetails: { ...SCHEDULED, ...selectedDetails },
  },
]
const OWN = '0-XFR-toAccount1-O'
const PAYEE = '7-PMT-toAccount2-P'
const BILLER = '7-PMT-toAccount3-S'

let moveMoney: MoveMoney
let edit: SDTransferModel
let told: () => string | undefined
let marked: () => string[]

beforeEach(async () => {
  const { root, services } = await startedContext()
  ;({ moveMoney } = root)
  edit = moveMoney.SDTransferModel
  // Has to be set before a reply is taken, because the scheduled date "05-03-2025" is read by this
  // format.
  root.userDateFormat = 'dd-MM-yyyy'
  const dialog = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  told = () => dialog.mock.lastCall?.[1]
  // Drops the common prefix of the model, so that the expectations can name bare fields.
  marked = () => Object.keys(root.pageErrorArr).map(model => model.replace('moveMoney.SDTransferModel.', ''))
})

/** As the update control of the details page begins it. */
function open(selectedDetails?: object): void {
  // Without this flag the reply would not set the two chosen keys. The form clears it itself while
  // opening, so it is set anew each time.
  edit.isInitEditTransfer = true
  moveMoney.scheduleTransferEditResponse(offer(selectedDetails))
}

/**
 * Both steps belong together: the key alone changes neither `toIndex` and `txnType` nor the
 * accounts that can pay.
 */
function choose(destination: string): void {
  edit.selectedToAccount = destination
  edit.filterFromAccounts()
}

/** What is held when the event is raised, or nothing when none is. */
function submit(): object | undefined {
  let sent: object | undefined
  // The copy is taken inside the callback, so it shows the state at the very moment of sending. A
  // refused change never calls it and leaves `sent` undefined.
  edit.submit(() => (sent = { ...edit, event: edit.getEditScheduleClickEvent() }))
  return sent
}

it('opens with what is scheduled, and sends it back', () => {
  moveMoney.schedule.editSchedule = true
  open()
  expect(edit.currencyList.map(one => one.currencyCode)).toEqual(['EUR', 'INR', 'USD'])
  expect(moveMoney.schedule.editSchedule).toBe(false)
  expect(submit()).toMatchObject({
    event: 'onEditRecurringBenfSchedulePayClick',
    selectedToAccount: PAYEE,
    toIndex: '7',
    fromIndex: '1',
    displayAmt: '123456.5',
    ...{ noOfDays: '10', installments: '6' },
  })
})

it('names each account that pays, also where two are masked alike', () => {
  const [record] = offer()
  const masked = { accountNumber: 'XX77' }
  // With equal numbers only the index can tell which nickname belongs to which account.
  record!.fromAccount1 = record!.fromAccount1.map(one => ({ ...one, ...masked }))
  record!.toAccount1 = record!.toAccount1.map(one => ({
    ...one,
    ...masked,
    accountNickName: `of ${one.index}`,
  }))
  edit.isInitEditTransfer = true
  moveMoney.scheduleTransferEditResponse([record!])
  expect(edit.filterFromAccs.map(one => one.name)).toEqual(['of 1 - XX77', 'of 0 - XX77'])
})

it('names them, and knows who would pay itself, where the lists count in two ways', () => {
  const [record] = offer({
    selectedToAccountArray: 'toAccount1',
    selectedToType: 'O',
    selectedToTxnType: 'XFR',
  })
  // The first number has index 5 among those who can be paid and 6 among those who pay. For the
  // second number it is the other way round.
  const numbers = ['501004471926', '502001183340']
  const to = numbers.map((accountNumber, at) => ({
    ...entry(`${at + 5}`, 'XFR', 'toAccount1', 'O'),
    accountNumber,
    accountNickName: `to ${at + 5}`,
  }))
  const fromAccount1 = numbers.map((accountNumber, at) => ({
    index: `${6 - at}`,
    txnType: 'XFR',
    accountNumber,
  }))
  edit.isInitEditTransfer = true
  moveMoney.scheduleTransferEditResponse([{ ...record!, toAccount1: to, fromAccount1 }])
  choose('5-XFR-toAccount1-O')
  expect(edit.filterFromAccs.map(one => one.name)).toEqual(['to 5 - 501004471926', 'to 6 - 502001183340'])
  // Payer 6 has the number of destination 5, so `paidAs` is "5" and equals `toIndex`: the change
  // is refused although the indexes differ.
  edit.selectedFromAccount = '6-XFR'
  expect([submit(), told()]).toEqual([undefined, expect.stringContaining('two different accounts')])
  // Payer 5 has the other number and is paid as "6". Equal indexes must not stop this one.
  edit.selectedFromAccount = '5-XFR'
  expect(submit()).toMatchObject({ fromIndex: '5', toIndex: '5' })
})

it.each([
  [{ selectedToType: 'H' }, 'onEditAdhocBillerSchedulePayClick'],
  [{ selectedToType: 'A' }, 'onEditAdhocBenfSchedulePayClick'],
])('keeps somebody who is not registered: %o', ({ selectedToType: toType }, event) => {
  // This entry is in none of the three lists. It is put in front of them under a key joined with
  // underscores, which replaces the one made from the scheduled values.
  const adhocDetail = { index: 3, txnType: 'PMT', toType, accountNickName: 'Ravi' }
  open({ isAdhoc: 'true', adhocDetail, selectedToType: toType })
  expect(submit()).toMatchObject({ event, toIndex: '3', toType, accountName: 'Ravi' })
  expect([edit.selectedToAccount, edit.dummyTxnType]).toEqual([`3_PMT_${toType}`, 'PMT_TRANSFER'])
})

it.each([
  [OWN, 'O', 'onSFTEditSchedulePayClick'],
  [OWN, 'M', 'onSFTEditRecurringPayClick'],
  [PAYEE, 'O', 'onEditBenfSchedulePayClick'],
  [BILLER, 'O', 'onEditBillerSchedulePayClick'],
  [BILLER, 'M', 'onEditRecurringBillerSchedulePayClick'],
])('%s with the frequency %s raises %s', (destination, frequency, event) => {
  open()
  choose(destination)
  // The event depends on the kind of destination and on `scheduleType`. The latter only follows
  // the frequency once `onFrequencyTypeSelected` has run.
  edit.frequencyType = frequency
  edit.onFrequencyTypeSelected()
  expect(edit.getEditScheduleClickEvent()).toBe(event)
})

it('keeps the account that pays where it fits another destination, and otherwise asks for one', () => {
  open()
  choose(BILLER)
  expect([edit.selectedFromAccount, edit.fromIndex]).toEqual(['1-PMT', '1'])
  // An own account is paid by "XFR", so "1-PMT" no longer fits and is dropped, while the type is
  // already that of the new destination.
  choose(OWN)
  expect([edit.selectedFromAccount, edit.fromIndex, edit.fromTxnType]).toEqual(['', '', 'XFR'])
  expect(edit.filterFromAccs.map(one => one.indexTxn)).toEqual(['1-XFR', '0-XFR'])
  expect([submit(), marked()]).toEqual([undefined, ['selectedFromAccount']])
  // This account is on offer, so the field is not missing, but it is also the one being paid: both
  // ends have index "0".
  edit.selectedFromAccount = '0-XFR'
  expect([submit(), marked()]).toEqual([undefined, ['selectedFromAccount']])
  expect(told()).toContain('two different accounts')
  // A destination chosen by hand brings its own network, here "NFT" in place of the scheduled
  // "WIB".
  choose(PAYEE)
  expect(edit.networkId).toBe('NFT')
})

it('follows the frequency with the days in between and the number of payments', () => {
  open()
  const after = (frequency: string) => {
    edit.frequencyType = frequency
    edit.onFrequencyTypeSelected()
    edit.clearOnFrequencyChange()
    return [edit.isNoOfDayEmpty, edit.noOfDays, edit.showInstallments, edit.installments]
  }
  expect(after('N')).toEqual([true, '10', true, '6'])
  // Monthly payments need no days in between, but still a number of payments. Only a single
  // payment clears both.
  expect(after('M')).toEqual([false, '', true, '6'])
  expect(after('O')).toEqual([false, '', false, ''])
})

describe('nothing is sent', () => {
  it.each([
    ['an amount that is no number', () => (edit.displayAmt = '12..5'), 'displayAmt'],
    ['a payee who is gone', () => open({ selectedToAccountIndex: '8' }), 'selectedToAccount'],
    ['an account that is gone', () => open({ selectedFromAccountIndex: '8' }), 'selectedFromAccount'],
    ['an account that does not fit', () => open({ selectedFromTxnType: 'XFR' }), 'selectedFromAccount'],
  ])('for %s', (_, spoil, field) => {
    // A proper form is opened first, so that one spoilt value is the sole reason for the refusal.
    // The cases with other details open it a second time.
    open()
    spoil()
    expect([submit(), marked()]).toEqual([undefined, [field]])
    expect(told()).toBeTruthy()
  })
})

describe('what was entered', () => {
  it('is there after the way back from the confirmation', () => {
    open()
    edit.displayAmt = '99'
    edit.isBack = true
    moveMoney.scheduleTransferEditResponse([{ toAccount: 'of the confirmation' }])
    expect([edit.displayAmt, edit.isBack]).toEqual(['99', false])
    // `isBack` is already used up here, so the amount stays because a reply without scheduled
    // values doesn't refill the form.
    moveMoney.scheduleTransferEditResponse([{ errorMessage: 'No' }])
    expect(edit.displayAmt).toBe('99')
  })

  it('is there, wherever the lists of the way back have both ends', () => {
    // Counting from 0 makes "Shop" 0 and "Household" 1, counting from 1 makes them 1 and 2. The
    // choice has to follow the account and not its index.
    const countedFrom = (start: number) => {
      const [record] = offer()
      const own = ['Shop', 'Household'].map((accountNumber, at) => ({
        index: `${at + start}`,
        accountNumber,
      }))
      const ends = own.map(one => ({ ...one, txnType: 'XFR', toType: 'O' }))
      return [{ ...record!, toAccount1: ends, fromAccount1: ends }]
    }
    edit.isInitEditTransfer = true
    moveMoney.scheduleTransferEditResponse(countedFrom(0))
    // The two dashes in a row are the empty place of the list's name, which these entries lack.
    choose('1-XFR--O')
    edit.selectedFromAccount = '0-XFR'
    Object.assign(edit, { isBack: true, displayAmt: '99', networkId: 'IMF' })
    moveMoney.scheduleTransferEditResponse(countedFrom(1).map(one => ({ ...one, selectedNetworkId: 'WIB' })))
    // "Household" is still paid and "Shop" still pays, each under its new index. The network that
    // was entered outlasts the one in the reply.
    expect(submit()).toMatchObject({ toIndex: '2', fromIndex: '1', displayAmt: '99', networkId: 'IMF' })
  })

  it('is gone with the next scheduled transfer, whatever its reply lacks', () => {
    open({ selectedRemarks: 'Rent' })
    // With both flags set the new transfer has to win over the way back, or the old entries would
    // be kept for it.
    edit.isBack = edit.isInitEditTransfer = true
    moveMoney.scheduleTransferEditResponse([{}])
    // `context` is left out because it leads to the rest of the app and holds no entry of the
    // form.
    expect(JSON.stringify({ ...edit, context: undefined })).not.toMatch(/123456|Rent|PMT/)
  })
})

// An empty proof and `null` both mean that none is needed. A proof in unknown spelling, or no word
// of one, must give no event, so that nothing is confirmed by mistake.
it.each<[string | undefined, ...ResponseRecord[]]>([
  ['onNoPwdConfirmClick', { auth: '' }],
  ['onNoPwdConfirmClick', { auth: null }],
  ['onSubmitClick', { auth: 'SMS OTP' }],
  ['onSubmitClick', { authentication: 'Transaction Password' }],
  ['onSubmitClick', { errorMessage: '', auth: '' }, { auth: 'SMS OTP' }],
  [undefined, { auth: 'sms otp' }],
  [undefined, {}],
])('%s confirms a change that asks for %j %j', (event, ...records) => {
  moveMoney.scheduleTransferAuthResponse(records)
  // An error that follows must leave the proof of the earlier reply as it was.
  moveMoney.scheduleTransferAuthResponse([{ errorMessage: 'No' }])
  expect(edit.getAuthEvent()).toBe(event)
})
