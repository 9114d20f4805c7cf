/*
 * Walks a retail and a company customer through the same road, from a new payee to payments and
 * the payee's deletion, and compares the pages with the simulator's books. The users differ in
 * their row of the table and in confirm, which adds the approval for the company. The steps depend
 * on their order: the transfers need the payee, and the new balance needs the first transfer.
 */
import { expect, it } from 'vitest'
import { DAY, useApp } from './app'
import { page } from './phone'
import {
  authorise,
  chooseInMenu,
  CODE,
  fillIn,
  main,
  PASSWORD,
  readPage,
  readResult,
  sees,
  tap,
  tapRow,
  type Form,
} from './words'

const app = useApp()

/**
 * Playwright's innerText fails when two articles match, so a title must occur in one card alone.
 */
const card = (title: string) => main().locator('article', { hasText: title }).innerText()

// Both accounts lose 1,250.50: 48,250.75 becomes 47,000.25, and 18,40,300.00 becomes 18,39,049.50.
// The 300.00 set for a date is not taken off yet.
it.each([
  { user: 'retail', number: '501004471926', account: 'Household', before: '48,250.75', after: '47,000.25' },
  {
    user: 'company',
    number: '502007754001',
    account: 'Operations',
    before: '18,40,300.00',
    after: '18,39,049.50',
  },
])(
  '$user adds a payee, pays now and on a date, finds it all in the books, and deletes the payee',
  async ({ user, number, account, before, after }) => {
    async function confirm(proof: Form, rule: Form = {}): Promise<void> {
      if (user === 'company') {
        await authorise(proof, rule, { Director: 'anita.rao' })
        expect(await readResult()).toContain('Waits for approval by anita.rao')
        // Approved before "OK", so that the steps that follow find the order carried out.
        app.approveAll()
      } else await authorise(proof)
      await tap('OK')
    }

    async function send(transfer: Form): Promise<void> {
      await tap('To a saved payee or my account')
      await fillIn({
        'Transfer type': 'NEFT',
        From: `${account} - ${number}`,
        To: 'Ravi - 40221873',
        ...transfer,
      })
      await tap('Continue')
      await confirm(PASSWORD, { 'Approval rule': 'One director' })
    }

    await app.signIn(user)
    await sees(before)
    await tapRow('Payees')
    await tap('Add a payee')
    await tap('At another bank')
    await fillIn({
      'Name on the account': 'Ravi Kumar',
      Nickname: 'Ravi',
      'Account number Field': '40221873',
      'Account number again': '40221873',
      'Transfer type': 'NEFT',
      IFSC: 'KVRN0001207',
    })
    await tap('Continue')
    await confirm(CODE)
    await sees('Ravi - NEFT')

    await chooseInMenu('Send money')
    await send({ Amount: '1250.50', When: 'Now' })
    await send({ Amount: '300', When: 'On a date', Date: DAY })
    expect(await card('Scheduled transfers')).toMatch(new RegExp(`Ravi.*INR 300.00.*${DAY}`, 's'))
    expect(await card('Completed transfers')).toMatch(/Ravi.*INR 1,250.50/s)

    await tap('Back')
    await sees(after)
    await tapRow(account)
    expect(await page.locator('.transaction').first().textContent()).toMatch(/NEFT to Ravi.*1,250.50/s)
    // One booking is expected, so the scheduled transfer must have left none. The books hold plain
    // numbers, hence "47,000.25" is compared as "47000.25".
    expect(app.books(account, user)).toEqual({
      balance: after.replaceAll(',', ''),
      booked: ['-1250.50 NEFT to Ravi'],
    })

    await chooseInMenu('Payees')
    await tapRow('Ravi')
    await tap('Delete payee')
    await tap('Yes')
    await confirm(CODE)
    await sees('Payees')
    expect(await readPage()).not.toContain('Ravi')
    await chooseInMenu('Send money')
    // A transfer that is already scheduled outlives its payee.
    expect(await card('Scheduled transfers')).toContain('Ravi')
  },
)
