/*
 * Checks how customers keep their billers: adding, changing and deleting them, with automatic
 * payment where it is wanted. Each test begins with the sample billers, works through the pages
 * from the list of payees, and compares what the pages say with the billers the bank holds. Much
 * of it is about leftovers, as a deletion given up or a biller looked at before must not affect
 * the next one. Replies that are lost or unusable must neither add a biller twice nor show one as
 * another.
 */
import { beforeEach, expect, it } from 'vitest'
import { billersOf } from '../simulator/bank/billers/billers'
import { sampleBillers } from '../simulator/bank/billers/samples'
import { useApp } from './app'
import { inViewModel } from './inside'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  field,
  fillIn,
  main,
  PASSWORD,
  readList,
  readPage,
  readResult,
  readRows,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/**
 * Asks the bank again at each call, so the result includes what the app has just changed. Without
 * a user it is the app's usual customer.
 */
const billers = (userId?: string) => billersOf(app.customer(userId))
const nickNames = (userId?: string) => billers(userId).map(biller => biller.nickName)

// Gives the usual customer Home Power and Water, and the company Dairy Power. The tests count on
// these names and their order.
beforeEach(() => sampleBillers(app.bank))

async function openPayees(userId?: string): Promise<void> {
  await app.signIn(userId)
  await chooseInMenu('Payees')
  await seesHeading('Payees')
}

/**
 * Has to start on the list of payees. It ends on the empty form of the chosen biller.
 */
async function chooseBiller(category: string, name: string): Promise<void> {
  await tap('Add a payee')
  await tapRow('Biller')
  await tap(category)
  await seesHeading('Choose a biller')
  await tapRow(name)
  await seesHeading('New biller')
}

async function openDetails(nickName: string): Promise<void> {
  await tapRow(nickName)
  await seesHeading(nickName)
}

async function leaveResult(): Promise<void> {
  await tap('OK')
  await seesHeading('Payees')
}

it('adds a biller who is paid automatically, once, and every list has them', async () => {
  await openPayees()
  await chooseBiller('Gas', 'Valley Gas Service')
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // Several entries are wrong on purpose: the nickname is taken, the ID and the area code are one
  // character too long, and the limit is missing. They are put right one by one below.
  await fillIn({
    Nickname: 'water',
    'Customer ID': '12345678901',
    'Dealer number': '55',
    'Area code': 'KL0944',
    'Pay bills automatically': true,
    'How much to pay': 'Up to a limit',
    'Paid from': 'Household - 501004471926',
  })
  // Nothing sticks out for those who have texts twice as large.
  const enlarged = await page.addStyleTag({ content: 'html { font-size: 200% }' })
  // Takes the right edge of each field. The largest decides, so a single field that sticks out is
  // enough to fail.
  const edges = await main().evaluate(form =>
    Array.from(
      form.querySelectorAll('article input, article select'),
      one => one.getBoundingClientRect().right,
    ),
  )
  expect(Math.max(...edges)).toBeLessThan(360)
  // The rest of the test runs with texts of the usual size.
  await enlarged.evaluate(style => (style as HTMLElement).remove())
  // The form complains about one code at a time: first that the ID takes at most 10 characters,
  // then that the area code takes at most 5.
  for (const [label, code] of Object.entries({ 'Customer ID': '1234567890', 'Area code': 'KL094' })) {
    await submit()
    expect(await takeMessage()).toContain(`at most ${code.length} characters`)
    await fillIn({ [label]: code })
  }
  await submit()
  expect(await takeMessage()).toContain('marked fields')
  // A locator searches anew whenever it is used, so it still works after leaving the form and
  // coming back.
  const limit = field('Highest amount to pay')
  expect(await limit.getAttribute('aria-invalid')).toBe('true')
  await fillIn({ 'Highest amount to pay': '1250.5' })
  expect(await limit.getAttribute('aria-invalid')).toBe('false')
  await submit()
  // Nicknames are compared without regard to case: water collides with the sample called Water.
  expect(await takeMessage()).toContain('a payee called water already')
  await fillIn({ Nickname: 'Kitchen Gas' })
  await submit()
  await seesHeading('Check and confirm')

  await tap('Back')
  // The amount typed as 1250.5 comes back written out in full.
  expect(await limit.inputValue()).toBe('1,250.50')
  await fillIn({ 'Paid from': 'Harvest - 501004475538' })
  await submit()
  await seesHeading('Add New biller')
  expect(await readRows()).toMatchObject({
    'Biller ID': 'VGS01',
    'Dealer number': '55',
    Limit: 'INR 1,250.50',
    'Paid from': 'Harvest - 501004475538',
  })
  await authorise({ 'Transaction password': 'Wrong@123' })
  expect(await takeMessage()).toContain('not right')
  // The biller is added, but the reply is lost. Confirming again must succeed without adding a
  // second one.
  app.bank.failNext('PayeeBillerSubmitService', 'replyLost')
  await authorise(PASSWORD)
  expect(await takeMessage()).toContain('Check whether')
  await tap('Confirm')
  expect(await readResult()).toContain('Kitchen Gas is now one of your billers')
  await leaveResult()
  // Skips the two samples, so just the new biller may be left. The limit of 1,250.50 rupees is
  // kept as 125050 paise.
  expect(billers().slice(2)).toMatchObject([
    { nickName: 'Kitchen Gas', codes: ['1234567890', '55', 'KL094'], autoPay: { limit: 125050n } },
  ])

  await openDetails('Kitchen Gas')
  // The details call this number the consumer number, while the form uses the biller's own word,
  // Customer ID.
  expect(await readRows()).toMatchObject({ 'Consumer number': '1234567890', Limit: 'INR 1,250.50' })
  await tap('Change biller')
  expect(await readRows()).toMatchObject({ 'Customer ID': '1234567890', 'Dealer number': '55' })
  // The new biller must be offered here too without signing in again.
  await chooseInMenu('Send money on a date')
  expect(await readList()).toContain('Kitchen Gas')
})

it('changes a biller for whom a deletion was given up, and deletes another to the end', async () => {
  await openPayees()
  await openDetails('Home Power')
  // The deletion is given up twice, first at the question and then at the check. The change that
  // follows must not be sent as a deletion.
  await tap('Delete biller')
  await tap('Cancel')
  await tap('Delete biller')
  await tap('Yes')
  await seesHeading('Check and confirm')
  await tap('Back')
  await seesHeading('Home Power')
  await tap('Change biller')
  expect(await readRows()).toMatchObject({ Biller: 'Palakkad Power Supply', 'Start date': '12-06-2024' })
  await fillIn({ Nickname: 'Farm Power' })
  await submit()
  await seesHeading('Edit biller')
  expect(await readRows()).toMatchObject({ Limit: 'INR 2,500.00' })
  await tap('Back')
  await seesHeading('Palakkad Power Supply')
  expect(await field('Nickname').inputValue()).toBe('Farm Power')
  // Switching this off has to remove the whole automatic payment at the bank, including its limit.
  await fillIn({ 'Pay bills automatically': false })
  await submit()
  await authorise(CODE)
  expect(await readResult()).toContain('Your changes to Farm Power are saved')
  await leaveResult()
  expect(billers()[0]).toMatchObject({ nickName: 'Farm Power', autoPay: undefined })

  await openDetails('Water')
  await tap('Change biller')
  // Deleting is also possible from the form for changes, and must then go on as a deletion of this
  // same biller.
  await tap('Delete biller')
  await tap('Yes')
  await seesHeading('Delete biller')
  expect(await readRows()).toMatchObject({ 'Consumer number': 'W2204519' })
  // Looks inside the app: the mode for deleting beneficiaries stays off although a biller is being
  // deleted.
  expect(await inViewModel('payee', payee => payee.isDeleteBeneficiaryMode)).toBe(false)
  await authorise(CODE)
  expect(await readResult()).toContain('Water is no longer one of your billers')
  await leaveResult()
  expect(nickNames()).toEqual(['Farm Power'])
  expect(await readPage()).not.toContain('Nila Water Works')
})

it('never shows, changes or deletes one biller for another', async () => {
  await openPayees()
  await openDetails('Home Power')
  await chooseInMenu('Payees')
  // The details of Water go wrong right after Home Power was opened, which is when leftovers of
  // Home Power would show.
  app.bank.failNext('PayeeViewBillerDetailsService', 'unknownMembers')
  await openDetails('Water')
  expect(await readPage()).not.toContain('Power')
  await tap('Change biller')
  expect(await field('Nickname').inputValue()).toBe('Water')
  await tap('Cancel')
  await tap('Delete biller')
  await tap('Yes')
  expect(await readRows()).toMatchObject({ Nickname: 'Water' })
  await tap('Back')
  await tap('Back')
  await seesHeading('Payees')
  await chooseBiller('Electricity', 'Nila Electricity Board')
  // These entries belong to the first biller and must be gone when another one is chosen.
  await fillIn({ Nickname: 'Old', 'Consumer number': '1' })
  await tap('Back')
  // The search ignores case and is content with a part of the name.
  await fillIn({ 'Search billers': 'PALAK' })
  expect(await readList()).toEqual(['Palakkad Power Supply'])
  await tapRow('Palakkad')
  // Both forms have a nickname and a consumer number. Only when the section code of the first
  // biller is gone can the test be sure to read the second form.
  await main().getByText('Section code').waitFor({ state: 'detached' })
  expect([await field('Nickname').inputValue(), await field('Consumer number').inputValue()]).toEqual([
    '',
    '',
  ])
})

it('lets a company’s approver decide about a biller', async () => {
  await openPayees('company')
  await chooseBiller('Water', 'Nila Water Works')
  await fillIn({ Nickname: 'Dairy Water', 'Connection number': 'W7310044' })
  await submit()
  await fillIn({ Director: 'vikram.joshi' })
  await authorise(CODE)
  expect(await readResult()).toContain('Waits for approval by vikram.joshi')
  // Until the director approves, the bank's list doesn't have the new biller.
  expect(nickNames('company')).toEqual(['Dairy Power'])
  app.approveAll()
  expect(nickNames('company')).toEqual(['Dairy Power', 'Dairy Water'])
})
