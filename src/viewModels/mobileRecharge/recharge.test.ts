/*
 * Drives the recharge form through its whole course: typing a number and looking up its operator,
 * picking a contact, choosing a plan, confirming, and starting over. One form serves all tests,
 * and a reply with accounts before each of them begins it anew. The engine is replaced by a spy,
 * whose answers each test lines up or resolves by hand.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { startedContext } from '@tests/fixtures/context'

const { root, services } = await startedContext(['recharge'])
const { mobileRecharge: form } = root

const lookUp = (operatorName: string, circleName: string): EngineReply => ({
  responsesList: [{ DATA: { RechargeDetails: { operatorName, circleName } } }],
})
const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
const ask = vi.spyOn(services.ActionProcessor, 'setEvent')
const chosen = () => [form.selectedServiceProvider, form.selectedCircle]

function type(number: string): Promise<void> {
  form.mobileNumber = number
  return form.fetchOprCall()
}

beforeEach(() => {
  message.mockClear()
  ask.mockReset()
  // A reply with accounts empties number, choices and plan. The list of operators isn't part of
  // that, so a test that replaces it has to put it back.
  form.mobileRechargeInitSuccessResponse([{ fromAccountsList: [{ accountIndex: '3' }] }])
})

it('looks each complete number up once, and keeps the circle that the customer has chosen', async () => {
  ask
    .mockResolvedValueOnce(lookUp('AIRTEL PREPAID', 'Assam'))
    .mockResolvedValueOnce(lookUp('BSNL PREPAID', 'Bihar'))
  // Only one of the four is looked up: ten equal digits and nine digits are not asked for, and the
  // same number is not asked for twice.
  for (const number of ['8888888888', '984701234', '9847012345', '9847012345']) await type(number)
  expect(ask).toHaveBeenCalledTimes(1)
  expect(chosen()).toEqual(['2818', '2'])
  expect(form.SelectedBillerId()).toBe('AIRTEL PREPAID-2818-Assam-2')
  // An eleventh digit makes the number invalid, and what the look-up had filled in goes with it.
  await type('98470123456')
  expect(chosen()).toEqual(['', ''])

  // Both are set by hand before a new number is typed. The look-up replaces the operator with
  // BSNL, 2803, but circle 11 stays although the answer says Bihar.
  Object.assign(form, { selectedServiceProvider: '2804', selectedCircle: '11' })
  await type('9447033120')
  expect(chosen()).toEqual(['2803', '11'])
})

it.each([
  ['UNINOR PREPAID', 'WestBengalandAndamanNicobar', ['2809', '23']],
  ['Nobody', 'Nowhere', ['', '']],
])('takes "%s" in "%s" from a look-up', async (operator, circle, expected) => {
  ask.mockResolvedValueOnce(lookUp(operator, circle))
  await type('9847012345')
  expect(chosen()).toEqual(expected)
  // The unknown operator leaves both fields empty and is still not refused, so a missing operator
  // alone is no reason for refusal here.
  expect(await form.refusePhone()).toBe(operator !== 'Nobody')
})

it('drops what comes too late, keeps what is chosen meanwhile, and asks again after a failure', async () => {
  // Holds the resolver of each request in the order of asking, so the test decides which answer
  // comes first.
  const answers: ((reply: EngineReply) => void)[] = []
  ask.mockImplementation(() => new Promise(resolve => answers.push(resolve as never)))
  const asked = [type('9847012345'), type('9447033120')]
  answers[1]!(lookUp('BSNL PREPAID', 'Kerala'))
  // The answer for the first number comes after the second number was typed, so AIRTEL must not
  // overwrite BSNL.
  answers[0]!(lookUp('AIRTEL PREPAID', 'Assam'))
  await Promise.all(asked)
  expect(chosen()).toEqual(['2803', '11'])

  const next = type('9895120034')
  // Chosen while the look-up is under way, so the JIO answer must leave it alone.
  form.selectedServiceProvider = '2818'
  answers[2]!(lookUp('JIO PREPAID', 'Kerala'))
  await next
  expect(chosen()).toEqual(['2818', '11'])

  form.selectedServiceProvider = ''
  const last = type('9745600321')
  // The number is cut short before its answer arrives. JIO is not taken, and the circle is emptied
  // too.
  form.mobileNumber = '97456'
  answers[3]!(lookUp('JIO PREPAID', 'Kerala'))
  await last
  expect(chosen()).toEqual(['', ''])

  // Used up in turn: typing meets the lost connection, the first `refusePhone` asks again and is
  // told of an error, and the second one gets the operator. A failed look-up must not count as
  // done, or the number could never pass.
  ask
    .mockReset()
    .mockRejectedValueOnce(new Error('lost'))
    .mockResolvedValueOnce({ responsesList: [{ errorMessage: 'No phone has this number.' }] })
    .mockResolvedValueOnce(lookUp('JIO PREPAID', 'Kerala'))
  await type('9895041776')
  expect(await form.refusePhone()).toBe(true)
  expect(message.mock.lastCall?.[1]).toBe('No phone has this number.')
  expect(await form.refusePhone()).toBe(false)
  expect(chosen()).toEqual(['127407', '11'])
})

// The last column counts the messages. Country code 91, a leading zero, spaces, hyphens and
// invisible direction marks are dropped. "+45 12345678" has ten digits as well, so counting digits
// alone would let it through. An empty contact is no error and brings no message.
it.each([
  ['+91 98470-12345', '9847012345', 0],
  ['\u202a+91 98470‑12345\u202c', '9847012345', 0],
  ['09446055120', '9446055120', 0],
  ['984701234', '', 1],
  ['0491 252 778', '', 1],
  ['+45 12345678', '', 1],
  ['', '', 0],
])('reads the number "%s" of a contact', (written, number, messages) => {
  // An earlier number in the field shows that a refused contact empties it.
  form.mobileNumber = '9000000001'
  form.getNumber(written)
  expect([form.mobileNumber, message.mock.calls.length]).toEqual([number, messages])
})

it('takes the operators and their circles from a bank that names them, but not on the way back', () => {
  // Two circles, so that the choice of the first one, N, can be seen below. The empty operator
  // beside this one in the reply has no value and is left out.
  const operator = { serviceProviderValue: '77', circleList: [{ CircleValue: 'N' }, { CircleValue: 'S' }] }
  const fromAccounts = [{ accountIndex: '5' }]
  const reply = { ServiceProviderList: [operator, {}], fromAccounts }
  // Two ways in which a bank tells the accounts again: the only one has another index by now.
  for (const again of [reply, [{ fromAccountsList: fromAccounts }]]) {
    form.mobileRechargeInitSuccessResponse([{ fromAccountsList: [{ accountIndex: '3' }] }])
    Object.assign(form, { isBack: true, reason: 'Rent' })
    form.mobileRechargeInitSuccessResponse(again)
    // On the way back the reason stays, but the account moves from index 3 to 5. The flag falls
    // back to false, so the next reply opens a new form.
    expect([form.reason, form.selectedAccount, form.isBack]).toEqual(['Rent', '5', false])
  }

  // Kept to be put back at the end, since later tests need these operators and their codes.
  const { serviceProvider } = form
  form.mobileRechargeInitSuccessResponse(reply)
  expect([form.reason, form.selectedAccount, form.serviceProvider.length]).toEqual(['', '5', 1])
  form.selectedServiceProvider = '77'
  form.filterCircle()
  expect([form.selectedCircle, form.circleList]).toEqual(['N', operator.circleList])
  form.serviceProvider = serviceProvider
})

it('sends the days of a search as texts, and leaves dates in the fields', async () => {
  const days = { searchFromDate: new Date(2025, 2, 5), searchToDate: new Date(2025, 10, 12) }
  const sent: unknown[] = []
  ask.mockImplementation(async () => {
    // Reads the fields at the moment of the request, when they must hold texts. Once the answer is
    // in, they hold dates again.
    sent.push(form.searchFromDate, form.searchToDate)
    return { responsesList: [{ TransactionList: [{ TotalAmount: 10 }] }] }
  })
  Object.assign(form, days)
  await form.searchRecharges()
  expect(sent).toEqual(['05-03-2025', '12-11-2025'])
  expect(form).toMatchObject({ ...days, TransactionList: [{ TotalAmount: '10' }] })
  for (const reply of [{ responsesList: [{ errorMessage: 'Closed' }] }, undefined]) {
    ask.mockResolvedValueOnce(reply)
    await form.searchRecharges()
    // A search without an answer has not found nothing.
    expect(form.TransactionList).toBeUndefined()
  }
  // The second pass meets a text that is already formatted and must leave it as it is.
  for (const _ of ['once', 'again']) form.dateFormat()
  expect(form.searchFromDate).toBe('05-03-2025')
})

it('opens one kind of plans at a time, and buys a plan only from who sells nothing else', () => {
  const open = () => [form.STV, form.topup, form.recharge]
  // The steps build on each other: opening one kind closes the others, and the same code once more
  // closes it again.
  for (const [code, expected] of [
    ['topup', [false, true, false]],
    ['STV', [true, false, false]],
    ['recharge', [false, false, true]],
    ['recharge', [false, false, false]],
  ] as const) {
    form.browseplan(code)
    expect(open()).toEqual(expected)
  }
  // Only the first entry under TopUp is a plan with an amount. The empty list and the text in
  // place of a list yield no kind at all.
  const RechargeCategoryList = {
    TopUp: [{ rechargeAmout: 10, rec_plan_id: 'T1' }, {}],
    SMS: [],
    Roaming: 'none',
  }
  form.takePlans({ responsesList: [{ DATA: { RechargeDetails: { RechargeCategoryList } } }] })
  expect(form.planKinds.map(({ code, plans }) => [code, plans.length])).toEqual([['topup', 1]])
  form.choosePlan(form.planKinds[0]!.plans[0]!)
  // The plan's id goes along only for operator 127407. For any other the amount stays and the id
  // becomes DEF.
  const plans = ['127407', '2818'].map(operator => {
    form.selectedServiceProvider = operator
    return [form.amtEntered, form.jioplanId]
  })
  expect(plans).toEqual([
    ['10', 'T1'],
    ['10', 'DEF'],
  ])
})

// An amount equal to the plan's price, 10.00 for 10, counts as the plan's and goes when operator
// or circle changes. 12 is the customer's own, so it stays, and so does the plan. An emptied
// circle is not another region.
it.each([
  ['a plan', 'JIO in another region', '10.00', { selectedCircle: '2' }, ''],
  ['a plan', 'another operator', '10.00', { selectedServiceProvider: '2818' }, ''],
  ['an amount', 'another operator', '12', { selectedServiceProvider: '2818' }, '12'],
  ['a plan', 'the same once more', '10.00', { selectedCircle: '' }, '10.00'],
])('keeps %s for %s only if it can be bought there', (_, __, amtEntered, change, kept) => {
  // Set before the plan is chosen, because the later change is measured against them.
  Object.assign(form, { selectedServiceProvider: '127407', selectedCircle: '11' })
  form.choosePlan({ amount: '10', id: 'T1' })
  Object.assign(form, { amtEntered, ...change })
  form.leavePlan()
  expect([form.amtEntered, form.plan.id]).toEqual([kept, kept ? 'T1' : ''])
})

it('pays from the first account of the list, and shows nothing of the last recharge', () => {
  // The first account has the higher index, which shows that the order of the list decides and not
  // the number. Of its nickname only the part before the bar is shown.
  const accounts = [
    { accountIndex: 7, accountNumber: '5020', accountNickName: 'Shop|INR' },
    { accountIndex: 0, accountNumber: '5010' },
  ]
  const confirm = (record: ResponseRecord) => {
    form.mobileRechargeInitSuccessResponse([{ fromAccountsList: accounts }])
    form.onInitiateClick()
    form.mobileRechargeContinueSuccessResponse(record)
    return [form.payerName, form.continueAuth.fromAccount, form.continueAuth.rechargeMode]
  }
  expect(confirm({ serviceProvider: 'AIRTEL', debitAccount: '5020', rechargeMode: 'Prepaid' })).toEqual([
    'Shop - 5020',
    '5020',
    'Prepaid',
  ])
  // This reply names neither account nor mode. The account comes from the form, and the mode must
  // be empty, not the "Prepaid" of the last recharge.
  expect(confirm({ auth: 'SMS OTP' })).toEqual(['Shop - 5020', '5020', ''])
})

it.each<[string, ResponseRecord, string[]]>([
  ['nothing', { auth: 'SMS OTP' }, ['9847012345', '300', 'AIRTEL PREPAID', 'Assam']],
  [
    'another number and amount',
    { mobileNo: '9847012399', entryAmt: '303.17' },
    ['9847012399', '303.17', 'AIRTEL PREPAID', 'Assam'],
  ],
  [
    'another operator and region by their codes',
    { serviceProvider: '2803', circle: '3' },
    ['9847012345', '300', 'BSNL PREPAID', 'Bihar'],
  ],
  [
    'the operator as it was sent',
    { serviceProvider: 'AIRTEL PREPAID-2818-Assam-2' },
    ['9847012345', '300', 'AIRTEL PREPAID', 'Assam'],
  ],
])('has confirmed what the bank will do, which says %s, and sends what is entered', (_, told, shown) => {
  // What is entered and what is confirmed are kept apart. If the bank answers with 303.17, that is
  // shown for confirmation, while the form keeps 300 to send.
  const entered = { mobileNumber: '9847012345', amtEntered: '300' }
  const chosen = { selectedServiceProvider: '2818', selectedCircle: '2' }
  // Another value was there before the way back from the confirmation.
  for (const amtEntered of ['450', '300']) {
    Object.assign(form, entered, chosen, { amtEntered })
    form.onInitiateClick()
    form.mobileRechargeContinueSuccessResponse(told)
  }
  // The operator may come as a name, a code or the joined text that was sent, and the two name
  // methods bring each of them to the same words.
  const { mobileNumber, amtEntered, serviceProvider, circle } = form.continueAuth
  expect([mobileNumber, amtEntered, form.nameOfOperator(serviceProvider), form.nameOfCircle(circle)]).toEqual(
    shown,
  )
  expect([form.mobileNumber, form.amtEntered]).toEqual(Object.values(entered))
})

it('begins each form anew, and keeps no words of the last recharge', () => {
  Object.assign(form, { mobileNumber: '9847012345', selectedCircle: '2', reason: 'Rent' })
  form.choosePlan({ amount: '10', id: 'T1' })
  form.mobileRechargeResponse({ adhocTransferResponse: 'Recharged.' })
  // An empty answer must clear the message of the one before.
  form.mobileRechargeResponse({})
  // Without accounts the reply doesn't begin a new form, so the number stays. The reply with
  // accounts further down empties everything and chooses the account.
  form.mobileRechargeInitSuccessResponse([{ serviceProvider: 'AIRTEL PREPAID' }])
  expect([form.mobileNumber, form.response.message]).toEqual(['9847012345', ''])
  form.mobileRechargeInitSuccessResponse([{ fromAccountsList: [{ accountIndex: '3' }] }])
  expect(form).toMatchObject({
    mobileNumber: '',
    selectedCircle: '',
    reason: '',
    amtEntered: '',
    plan: { id: '' },
    selectedAccount: '3',
  })
})
