/*
 * Walks payments to people who are not saved payees through the running app and compares the
 * result with the books of the simulated bank. Each test signs in through the shared `app`, fills
 * in a form, reads the confirmation back and then confirms. `app.books` shows what the bank really
 * booked, which the page alone can't prove. Some replies are lost, held back or edited on the way,
 * so that a payment which is tried again or arrives late can be told from one made twice.
 */
import { expect, it, vi } from 'vitest'
import { impsPayeesOf } from '../simulator/bank/impsPayees/impsPayees'
import { transfersOf } from '../simulator/bank/transfers/transfers'
import { asTold, useApp } from './app'
import { inViewModel } from './inside'
import { compose, loseOnTheWay } from './phone'
import {
  authorise,
  chooseInMenu,
  chooseTab,
  CODE,
  enterTransfer,
  field,
  fillIn,
  PASSWORD,
  readPage,
  readResult,
  readRows,
  sees,
  submit,
  takeMessage,
  tap,
  tapRow,
  valueOf,
} from './words'

const app = useApp()

const SHOP = 'Shop - 502001183340'
const FARIDA = '501006119027'
/**
 * Builds the entries for both number fields. The label of the first is a parameter because the
 * forms name it differently, while the second has the same label in all of them.
 */
const number = (digits: string, Account = 'Account number') => ({
  [Account]: digits,
  'Account number again': digits,
})

/**
 * Starts from the menu, so the form opens as it does for a new payment, and stops there with
 * nothing filled in.
 */
async function beginQuickPay(way: string): Promise<void> {
  await chooseInMenu('Send money')
  await tap('To somebody new')
  await tapRow(way)
}

it('pays an account of the bank once, tells first whose it is, and keeps the payee', async () => {
  await app.signIn()
  // A transfer that was left leaves no trace in what is paid next.
  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  await fillIn({ Amount: '1' })
  await tap('Back')
  await tap('To somebody new')
  await tapRow('To an account at our bank')
  // Differs from Farida's number in the last digit alone, 8 for 7, so it passes the form and is
  // refused by the look-up.
  await fillIn({ From: SHOP, ...number('501006119028', "Payee's account number") })
  expect(await readPage()).toMatch(/Available balance\s+INR 9,075.20/)
  await submit()
  expect(await takeMessage()).toContain('no such account')
  expect(await valueOf('Account number again')).toBe('501006119028')
  await fillIn(number(FARIDA, "Payee's account number"))
  await submit()
  // `toEqual` allows no further row: at this step the page tells whose account it is before an
  // amount is asked for.
  expect(await readRows()).toEqual({
    From: SHOP,
    Payee: 'Farida Khan',
    "Payee's account number": FARIDA,
  })
  // This nickname must be gone after the two steps back. Ticking the box again without a nickname
  // is therefore refused below, which it would not be if “Arjun” had stayed.
  await fillIn({ 'Save as a payee': true, Nickname: 'Arjun' })
  await submit()
  await tap('Back')
  await tap('Back')
  expect(await valueOf("Payee's account number")).toBe(FARIDA)
  await submit()
  expect(await readRows()).toMatchObject({ From: SHOP })
  await fillIn({ 'Save as a payee': true })
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  await fillIn({ Nickname: 'Farida' })
  await submit()

  // One paisa more than the available balance of 9,075.20, the smallest amount that must fail.
  await fillIn({ Amount: '9075.21' })
  await submit()
  expect(await takeMessage()).toContain('not enough money')
  expect(await valueOf('Amount')).toBe('9,075.21')
  await fillIn({ Amount: '75', 'Note (optional)': 'Eggs' })
  await submit()
  expect(await readRows()).toMatchObject({ Amount: asTold('INR 75.00'), 'Save as a payee': 'Farida' })
  await authorise({ OTP: '000000' })
  expect(await takeMessage()).toContain('not right')
  // The bank books the payment but its answer is lost. Submitting again then has to fetch the
  // result of the first try: one entry, and 9075.20 - 75.00 = 9000.20.
  app.bank.failNext('QuickPaySubmitService', 'replyLost')
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await submit()
  expect(await readResult()).toContain('Farida is now one of your payees')
  expect(app.books('Shop')).toEqual({
    balance: '9000.20',
    booked: ['-75.00 Transfer to Farida Khan: Eggs'],
  })
  // The same payment seen from the receiving side, in the books of another customer.
  expect(app.books(FARIDA, 'stepup').booked).toEqual(['75.00 Transfer from Meera Pillai: Eggs'])

  await tap('OK')
  await sees('Farida Khan')
  await chooseInMenu('Payees')
  await sees(/^Farida/)
  // Entering by the menu again must not bring back the number that was just paid.
  await beginQuickPay('To an account at our bank')
  expect(await valueOf("Payee's account number")).toBe('')
})

it('pays an account at another bank when its number and IFSC are right and an approver agrees', async () => {
  await app.signIn('company')
  await beginQuickPay('To an account at another bank')
  // An empty form is refused for its gaps, and an IFSC that was not typed yet must not be called
  // unknown.
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  expect(await readPage()).not.toContain('No bank')
  // Holds two mistakes at once: the last two digits of the repeated number are swapped, and the
  // IFSC ends in 1208 instead of 1207. The IFSC is reported first, the numbers once it is right.
  await fillIn({
    From: 'Wages - 502007754002',
    'Account number': '4471002981653',
    'Account number again': '4471002981635',
    IFSC: 'kvrn0001208',
    'Name on the account': 'Ravi Kumar',
    Amount: '2500',
  })
  await submit()
  expect(await takeMessage()).toContain('No bank has this IFSC')
  await field('IFSC').fill('')
  // Typed in small letters, the code must end up in capitals, and the name of the bank appears
  // before anything is submitted.
  await compose('kvrn0001207')
  expect(await valueOf('IFSC')).toBe('KVRN0001207')
  await sees('Kaverin Bank, Palakkad')
  await submit()
  expect(await takeMessage()).toContain('not the same')
  await fillIn({ 'Account number again': '4471002981653' })
  await submit()
  await sees('OTP')
  await tap('Back')
  expect([await valueOf('IFSC'), await valueOf('Amount')]).toEqual(['KVRN0001207', '2,500.00'])
  await submit()
  expect(await readRows()).toMatchObject({
    'Name on the account': 'Ravi Kumar',
    "Payee's bank": 'Kaverin Bank, Palakkad',
    Amount: asTold('INR 2,500.00'),
  })
  // The steps are given in the order in which the page asks: the rule, then the approver, then the
  // code.
  await authorise({ 'Approval rule': 'One director' }, { Director: 'anita.rao' }, CODE)
  expect(await readResult()).toContain('Waits for approval by anita.rao.')
  // Until the approver agrees the bank books nothing, although the customer already has a result.
  expect(app.books('Wages', 'company').booked).toEqual([])
  app.approveAll()
  expect(app.books('Wages', 'company').booked).toEqual(['-2500.00 IMPS to Ravi Kumar'])
})

it('leads to Payees for an account number that it doesn’t take, and pays it from there', async () => {
  await app.signIn()
  await beginQuickPay('To an account at another bank')
  // Kept apart because the quick payment and the form for a new payee use the same two labels.
  const account = { IFSC: 'KVRN0001207', 'Name on the account': 'Ravi Kumar' }
  await fillIn({ ...number('40221873065'), ...account, Amount: '90' })
  await submit()
  expect(await takeMessage()).toContain('first add the payee under “Payees”')
  await chooseInMenu('Payees')
  await tap('Add a payee')
  await tap('At another bank')
  await fillIn({ ...number('40221873065', 'Account number Field'), ...account })
  await fillIn({ Nickname: 'Ravi', 'Transfer type': 'NEFT' })
  await submit()
  await authorise(CODE)
  await readResult()
  await tap('OK')
  await enterTransfer({ 'Transfer type': 'NEFT', From: SHOP, To: 'Ravi - 40221873065', Amount: '90' })
  await submit()
  // Adding the payee took a code, but the transfer to him takes the password.
  await authorise(PASSWORD)
  await readResult()
  expect(app.books('Shop').booked).toEqual(['-90.00 NEFT to Ravi'])
})

it('pays a mobile number from the menu', async () => {
  await app.signIn()
  await chooseInMenu('Send money to a mobile number')
  // No account is chosen here, so the payment leaves the one that the form offers, which the books
  // show to be Household.
  await fillIn({ "Payee's mobile number": '7777777777', "Payee's bank": 'Sundel Bank', Amount: '60' })
  await submit()
  expect(await takeMessage()).toContain('mobile number')
  await fillIn({ "Payee's mobile number": '9447033120' })
  await submit()
  expect(await readRows()).toMatchObject({ "Payee's bank": 'Sundel Bank - 9452000' })
  await authorise(CODE)
  expect(await readResult()).toContain('The money is sent')
  expect(app.books('Household').booked).toEqual(['-60.00 IMPS to 9447033120'])

  // The list of quick payments hides its entry, which a bank may show.
  await tap('OK')
  await tap('To somebody new')
  await sees('To an account at our bank')
  // Calls the view model directly, as there is no row to tap. The form it opens must be empty
  // despite the payment before.
  await inViewModel('payee', payee => payee.loadbankmmid())
  expect(await valueOf("Payee's mobile number")).toBe('')
})

it('pays nothing that was only looked at while an earlier confirmation was on its way', async () => {
  // Goes as far as the confirmation and stops, so nothing is paid by looking.
  async function lookAt(Amount: string, mobile: string): Promise<void> {
    await chooseInMenu('Send money to a mobile number')
    await fillIn({ "Payee's mobile number": mobile, "Payee's bank": 'Sundel Bank', Amount })
    await submit()
    await readRows()
  }
  const submitted = 'QuickMobileSubmitService'
  await app.signIn()
  await lookAt('60', '9447033120')
  // Holds the request for 60 back until `arrive` is called, by which time the customer has left
  // that payment and looks at one of 6000.
  const arrive = app.bank.holdNext(submitted)
  await loseOnTheWay()
  await authorise(CODE)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Back')
  await tap('Yes')
  await sees(/Last login/)
  await lookAt('6000', '9447018264')

  // The spy has to be in place before the request is let go, or its call could be missed.
  const serve = vi.spyOn(app.bank, 'serve')
  arrive()
  // Without this wait the empty books below would prove nothing, since the late request might not
  // have reached the bank yet.
  await vi.waitFor(() => expect(serve).toHaveBeenCalledWith(submitted, expect.anything(), expect.anything()))
  // Neither the 60 that was given up nor the 6000 that was only looked at may be booked by the
  // late request.
  expect(app.books('Household').booked).toEqual([])
  expect(await takeMessage()).toContain('The result of your last request never came')
  await authorise(CODE)
  expect(await readResult()).toContain('The money is sent')
  expect(app.books('Household').booked).toEqual(['-6000.00 IMPS to 9447018264'])
})

it('pays by IMPS whoever is not in the list, and keeps what each way to pay was told', async () => {
  await app.signIn()
  await chooseInMenu('Send money on a date')
  await tapRow('Joseph')
  await tap('To somebody new')
  await tapRow('IMPS')
  // The IFSC is cut short so that the form is refused and stays open. What was typed here is
  // looked for again after the other tab was used.
  await fillIn({ "Payee's account number": '30771209914', IFSC: 'kvrn000' })
  await submit()
  await takeMessage()
  await chooseTab('IMPS - Merchant')
  await fillIn({
    MMID: '0451208',
    "Merchant's mobile number": '9895120034',
    "Merchant's reference": '0072',
    Amount: '250',
    From: SHOP,
    'Save as a payee': true,
    Nickname: 'Boatyard',
    'Note (optional)': 'Rope and two new anchors for the boat',
  })
  await submit()
  // Serves for the confirmation and for the result, which must agree. The optional note loses
  // “(optional)” from its label once it is read back.
  const rows = {
    From: SHOP,
    "Merchant's reference": '0072',
    Nickname: 'Boatyard',
    Note: 'Rope and two new anchors for the boat',
  }
  expect(await readRows()).toMatchObject(rows)
  await tap('Back')
  expect(await valueOf('Nickname')).toBe('Boatyard')
  await chooseTab('IMPS - IFSC')
  expect(await valueOf("Payee's account number")).toBe('30771209914')
  await chooseTab('IMPS - Merchant')
  // So little needs no proof.
  await fillIn({ Amount: '100' })
  await submit()
  await sees('Check and confirm')
  // Takes the MMID out of the replies from here on. The result page still has to show the same
  // rows.
  app.editReplies(([record]) => delete record?.beneficiaryMMID)
  await submit()
  const result = await readResult()
  expect(await readRows()).toMatchObject(rows)
  const [payment] = transfersOf(app.bank).payments.slice(-1)
  expect(result).toContain(payment!.reference)
  // The bank counts in paise: INR 100 is 10000n.
  expect(payment).toMatchObject({ to: { name: 'Boatyard' }, amount: 10000n, from: { nickname: 'Shop' } })
  expect(impsPayeesOf(app.customer()).at(-1)).toMatchObject({ nickName: 'Boatyard', reference: '0072' })
  await tap('Done')
  await sees('Boatyard')
})
