/*
 * Feeds replies in the shape the engine sends into two view models, one that pays a biller
 * directly and one that repeats an earlier payment, and checks the fields, events and dialogs that
 * result. Both models, the recorded events and the message spy live as long as the file, so what
 * one test leaves behind is still there in the next. Tests that compare events therefore empty the
 * array with splice or count on finding it empty, and the codes parsed for the repeated payment
 * are used again by the test that sends it.
 */
import { expect, it, vi } from 'vitest'
import { startedContext } from '@tests/fixtures/context'
import type { ResponseRecord } from '@/utils/connection/messages'

const { root, page, services } = await startedContext(['networkBills'])
const { BbpsQuickPay: quick, BBPSRedo: redo } = root.mobileRecharge
const events: string[] = []
page.setEvent = event => void events.push(event)
// A global event carries more data behind a bar, and only its name is kept. Both kinds of event go
// into one array, so their order can be compared as well.
page.setGlobalEvent = event => void events.push(event.split('|')[0]!)
const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
const replyTo = (...responsesList: ResponseRecord[]) => ({ responsesList })

/**
 * `more` is spread last, so a test can add a member or replace any default, even the whole
 * parameter list. The limits 10 and 5000 decide which typed amounts pass below.
 */
const terms = (more: object) =>
  replyTo({
    BBPS_CUST_PARAMS_LIST: [
      { custParamsStr: 'A', custParamsType: 'numeric', custParamsMinlength: 4, custParamsMaxlength: 8 },
      { custParamsStr: 'B', custParamsType: 'alphanumeric', custParamsMinlength: 1, custParamsMaxlength: 5 },
    ],
    MIN_AMOUNT: '10',
    MAX_AMOUNT: '5000',
    ...more,
  })

it('offers a biller who has only a name', () => {
  quick.parseBillerList(replyTo({ billerList: [{ billerName: 'Nila' }] }))
  expect(quick.billerList).toMatchObject([{ billerName: 'Nila' }])
})

it('lets the amount be changed only where the biller says so', () => {
  // Only "true" counts, in capitals or not. Any other text, or no value, leaves the amount fixed.
  const editable = ['TRUE', 'false', 'yes', undefined].map(IS_ADHOC => {
    quick.parseBillerDetails(terms({ IS_ADHOC }))
    return quick.amountEditable
  })
  expect(editable).toEqual([true, false, false, false])
  // A bar follows each entry, the last one too. The terms were parsed four times by now, so two
  // entries also show that parsing replaces the parameters and doesn't add to them.
  expect([quick.CUSTOMER_PARAMS, quick.CUSTOMER_PARAMS_MAX_LEN]).toEqual(['A|B|', '8|5|'])
})

// The second column is the amount that is sent, undefined where it is refused. 99.999 is cut to
// 99.99, as rounding would make it 100.00. 9.99 and 5000.01 lie just outside the limits, and the
// last two are no complete numbers.
it.each([
  ['250', '250.00'],
  ['99.999', '99.99'],
  ['12.5', '12.5'],
  ['9.99', undefined],
  ['5000.01', undefined],
  ['1.2.3', undefined],
  ['12.', undefined],
])('takes %s on to the payment as %s', async (typed, sent) => {
  const asked = vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue(undefined)
  // The spy is shared by the whole file. Without this, the dialog of a refused row would be
  // counted again in the next one.
  message.mockClear()
  quick.parseBillerDetails(terms({ IS_ADHOC: 'true' }))
  quick.amount = typed
  await quick.navigateToBBPSQuickPayPaymentPage()
  // Either one request goes out or one dialog opens, never both. A refused amount stays in the
  // field as it was typed.
  expect([asked.mock.calls.length, message.mock.calls.length]).toEqual(sent ? [1, 0] : [0, 1])
  expect(quick.amount).toBe(sent ?? typed)
  asked.mockRestore()
})

// Currency and commas are stripped on either side of the number. BILL_AMOUNT steps in where
// AMOUNT_2 is missing, and a bill with neither is not sent.
it.each([
  [{ AMOUNT_2: '1,061.32' }, '1061.32'],
  // No biller refuses its own bill, however high it is.
  [{ AMOUNT_2: 'INR|6,000.00' }, '6000.00'],
  [{ BILL_DATE: '01-03-2025', BILL_AMOUNT: '640.00 INR' }, '640.00'],
  [{ BILL_DATE: '01-03-2025' }, undefined],
])('pays the bill %j as it is', async (bill, sent) => {
  const asked = vi.spyOn(services.ActionProcessor, 'setEvent').mockResolvedValue(undefined)
  quick.parseBillerDetails(terms({ IS_ADHOC: 'false' }))
  quick.billFetchDetailsPopulator(replyTo(bill))
  expect(quick.billDetails).toMatchObject(bill)
  await quick.navigateToBBPSQuickPayPaymentPage()
  // In the last row the empty amount also shows that the 640.00 of the row before is gone.
  expect([asked.mock.calls.length, quick.amount]).toEqual(sent ? [1, sent] : [0, ''])
  asked.mockRestore()
})

it('takes the terms of a biller who asks for nothing, and lets a number be left out where its length says so', () => {
  const [number, name] = terms({}).responsesList[0]!.BBPS_CUST_PARAMS_LIST as object[]
  // Nothing is typed into the parameters, so the minimum length alone decides whether they are
  // refused. They are cleared first, so that no list is judged by entries of the one before.
  const isRefused = (...list: object[]) => {
    quick.clearCustParams()
    quick.parseBillerDetails(terms({ BBPS_CUST_PARAMS_LIST: list, IS_ADHOC: 'true' }))
    // An empty list must still count as terms. The test before left the amount fixed, so true in
    // the first call can only come from this reply.
    expect([quick.amountEditable, quick.parameters.length]).toEqual([true, list.length])
    return quick.refuseParameters('mobileRecharge.BbpsQuickPay')
  }
  const optional = { ...number, custParamsMinlength: '0' }
  expect([isRefused(), isRefused(optional), isRefused(optional, name!)]).toEqual([false, false, true])
})

it('keeps what a bill tells in pairs, and nothing of the last bill', () => {
  // The second label has no value and the third value has no label, so only the first pair is
  // whole and kept.
  quick.billFetchDetailsPopulator(
    replyTo({ AMOUNT_2: '120', ADD_DET1: 'Units', ADD_DET1_VAL: '42', ADD_DET2: 'Slab', ADD_DET3_VAL: 'x' }),
  )
  expect([quick.amount, quick.addDetails]).toEqual(['120', [{ Content: 'Units', Value: '42' }]])
  // This bill names no amount. Were the old 120 to stay, it could be paid for the wrong bill.
  quick.billFetchDetailsPopulator(replyTo({ BILL_NUMBER: '7' }))
  expect([quick.amount, quick.addDetails]).toEqual(['', []])
})

it('fills the form of a repeated payment from the one that was tapped', () => {
  const payment = {
    txnId: 'N1',
    billerId: 'X1',
    billerName: 'Nila',
    custParams: '4711|K2',
    amount: 'INR|5.00',
  }
  redo.parseLast10TxnDetails(replyTo({ BBPS_REDO_LIST_ARRAY: [payment, { billerName: 'Without a name' }] }))
  // A reply without the list must not empty it: the tap on entry 0 still finds N1.
  redo.parseLast10TxnDetails(replyTo({ other: 1 }))
  redo.showDetailsOnClick('billList', 0)
  redo.standardRemarks = 'of the last one'
  const codes = [
    { cocdList: [{ Content: 'Others', Value: 'Others' }] },
    { cocdList: [{ Content: 'H', Value: 'Home' }] },
  ]
  // Labels are matched by number with the parts of `custParams` in the tapped payment, "4711|K2".
  // Label 1 gets 4711, K2 has no label, and label 3 has no third part, so one pair remains.
  const offer = { ENTRY_AMT: 'INR|1,250.50', CHARGE_AMT: 'INR|5.00', CUST_PARM1: 'Number', CUST_PARM3: 'No' }
  redo.parseDropdownList(replyTo(offer, ...codes))
  expect(redo).toMatchObject({ selectedTxnId: 'N1', amount: '1250.50', chargeAmount: '5.00' })
  expect([redo.standardRemarks, redo.custParamList]).toEqual(['', [{ Content: 'Number', Value: '4711' }]])
  // With an error in it the record is no offer, even though its amounts are there. The form is
  // emptied, not left with the amounts of the last offer.
  redo.parseDropdownList(replyTo({ ...offer, errorMessage: 'No' }, ...codes))
  expect(redo).toMatchObject({ amount: '', chargeAmount: '', custParamList: [] })
  expect(events.splice(0)).toEqual([
    'onDetailsClick',
    'fetchBBPSRedoFromAccounts',
    'fetchBBPSRedoFromAccounts',
  ])
  // The second entry has no `txnId` to name it by, so the tap raises no event and the selection
  // stays.
  redo.showDetailsOnClick('billList', 1)
  expect([events, redo.selectedTxnId]).toEqual([[], 'N1'])
})

it('sends only a payment that has its account, its payee and its day', () => {
  const account = { accountIndex: 0, accountNumber: '5010', accountBalance: 'INR 1.00' }
  const payee = { beneficiaryIndex: 'X1', beneficiaryNickName: 'Nila', networkID: 'WIB' }
  const { common } = root.moveMoney
  common.selectedFromAccount = '7'
  // The two payees differ only in their network. NFT doesn't count as an account of the biller, so
  // a single match is left and chosen. The old account choice, 7, is dropped.
  redo.updatePaymentPage(
    replyTo({ fromAccountsList: [account], beneficiaryList: [payee, { ...payee, networkID: 'NFT' }] }),
  )
  expect([common.selectedFromAccount, common.toIndex]).toEqual(['', 'X1'])
  const isRefused = (day: unknown) => redo.refusePayment('mobileRecharge.BBPSRedo.txnDate', day)
  // The text "null" counts as no day. All missing fields are reported at once, each under its own
  // path.
  expect(isRefused('null')).toBe(true)
  expect(Object.keys(root.pageErrorArr)).toEqual([
    'moveMoney.common.selectedFromAccount',
    'mobileRecharge.BBPSRedo.txnDate',
  ])
  Object.assign(redo, { standardRemarks: 'Others', remarks: 'Own words', txnPurpose: 'H' })
  // Index 0 is a real account and must not be taken for an empty choice.
  common.selectedFromAccount = '0'
  // Months count from zero here, so this is 5 March, written day first and without leading zeros.
  expect(isRefused(new Date(2025, 2, 5))).toBe(false)
  expect(redo).toMatchObject({
    finalTxnDate: '5/3/2025',
    noteInWords: 'Own words',
    selectedTxnPurpose: 'Home',
  })
  expect(common).toMatchObject({ fromIndex: '0', fromDisplayString: '5010' })
})

it('asks in a dialog only for what a payment needs beside its code', () => {
  const dialog = vi.spyOn(services.UIControlsService, 'showConfirmationDialog').mockReturnValue()
  redo.bbpsRedoConfirmation(replyTo({ auth: '' }))
  expect([dialog.mock.calls.length, events.splice(0)]).toEqual([0, ['onTxnPwdAuth']])
  // Any one of these, in a record after the one with `auth`, is enough for the dialog, and then no
  // event is raised.
  for (const asking of [
    { authorization_action: 'SMS_OTP' },
    { authentication: 'Transaction Password' },
    { ruleAuthority: [{}] },
  ]) {
    redo.bbpsRedoConfirmation(replyTo({ auth: '' }, asking))
  }
  expect([dialog.mock.calls.length, events]).toEqual([3, []])
})

it.each<[ResponseRecord, object]>([
  [{}, { BILLER_NAME: 'Nila', ENTRY_AMT: '100.00', CHARGE_AMT: '5.00', AMT_IN_WORDS: 'A hundred' }],
  [{ ENTRY_AMT: 'INR|100.00' }, { ENTRY_AMT: 'INR|100.00', AMT_IN_WORDS: 'A hundred' }],
  // The words would name the amount that was looked up before.
  [
    { ENTRY_AMT: '120.00', CHARGE_AMT: '7.00' },
    { ENTRY_AMT: '120.00', CHARGE_AMT: '7.00', AMT_IN_WORDS: '' },
  ],
])('has a payment confirmed as the bank understands it: %j', (told, understood) => {
  const offer = {
    BILLER_NAME: 'Nila',
    ENTRY_AMT: 'INR|100.00',
    CHARGE_AMT: '5.00',
    AMT_IN_WORDS: 'A hundred',
  }
  redo.parseDropdownList(replyTo(offer))
  // Two previews in a row: each must be laid over the offer, not over the preview before it, or
  // the first case would show 999.00. The amount in the form stays 100.00 even where the bank says
  // 120.00.
  for (const earlier of [{ ENTRY_AMT: '999.00', CHARGE_AMT: '9.00' }, told])
    redo.takePreview(replyTo(earlier))
  expect([redo.understood, redo.amount]).toMatchObject([understood, '100.00'])
  // Who is then asked for a proof has confirmed just that.
  redo.bbpsRedoConfirmation(replyTo({}))
  expect(redo.understood).toMatchObject(understood)
})

const [OTHER, ANOTHER] = ['Meera', 'Ravi'].map(name => ({ beneficiaryIndex: 9, beneficiaryNickName: name }))

// The last two columns are the index that gets chosen and the field that is reported. Nicknames
// match regardless of capitals and spaces at the end. Two matches are ambiguous and refused, while
// no match leaves the index empty and lets the payment through.
it.each([
  ['no account', [], '', ''],
  ['one of the biller without its network', [{ networkID: null }], '7', ''],
  ['one of the biller in capitals', [{ beneficiaryNickName: 'WATER ' }], '7', ''],
  ['one of the biller elsewhere', [{ networkID: 'NFT' }], '', ''],
  ['two of the biller', [{}, { beneficiaryIndex: 8 }], '', 'moveMoney.common.toIndex'],
  ['only that of a payee', [OTHER], '', ''],
  ['those of all payees', [OTHER, ANOTHER], '', ''],
  ['that of the biller among those of all payees', [OTHER, {}, ANOTHER], '7', ''],
])('pays a bill to its biller where the bank offers %s', (_, offered, toIndex, missing) => {
  const beneficiaryList = offered.map(one => ({
    ...{ beneficiaryIndex: 7, beneficiaryNickName: 'Water', beneficiaryAccountNumber: '5090' },
    ...one,
  }))
  // The biller's nickname has to be known before the accounts arrive, because they are matched
  // against it.
  redo.parseDropdownList(replyTo({ BILLER_NAME: 'Nila', DESTINATION_NICK: 'Water' }))
  redo.updatePaymentPage(replyTo({ fromAccountsList: [{ accountIndex: '0' }], beneficiaryList }))
  const { common } = root.moveMoney
  expect([common.toIndex, redo.destination]).toEqual([toIndex, toIndex ? 'Water - 5090' : 'Water'])
  // Chosen only now, as updating the page clears the account.
  common.selectedFromAccount = '0'
  expect(redo.refusePayment('mobileRecharge.BBPSRedo.txnDate', new Date())).toBe(missing !== '')
  expect(root.pageErrorArr['moveMoney.common.toIndex'] ?? '').toBe(missing && 'emptyField')
})
