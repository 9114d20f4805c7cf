/*
 * Renames accounts and changes the primary account through the profile pages, then checks that
 * other pages and the simulated bank agree with the result. Both tasks share a pattern: choose or
 * type, confirm, and come back to a page that shows what the bank now holds. The tests also follow
 * the ways out of it, such as going back, failing requests and entries given up. Customers differ
 * in whether their bank names a primary account and in whether an approver has to decide.
 */
import { expect, it } from 'vitest'
import workflow from '../public/navigation/accountNames/templates/AccountNamesWorkflow.json'
import { ifTold, useApp } from './app'
import { page, pressBackKey } from './phone'
import {
  authorise,
  chooseInMenu,
  field,
  fillIn,
  main,
  openInProfile,
  PASSWORD,
  readResult,
  readRows,
  section,
  sees,
  seesHeading,
  submit,
  takeMessage,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** The field for the name of an account. */
const nameOf = (number: string) => field('Name', section(number))
/**
 * Both helpers find the radio button by its visible name, within the main part of the page.
 */
const choose = (name: string) => main().getByRole('radio', { name }).check()
const isChosen = (name: string) => main().getByRole('radio', { name }).isChecked()
/** Whether the first account is marked: not every bank says which one that is. */
const isMarked = Boolean(ifTold('marked'))

it('gives accounts other names, which every page then shows', async () => {
  // At another bank the way back is a request.
  const body = JSON.stringify(workflow, (_, value) =>
    value?.eventName === 'onUpdateNicknamePrevClick'
      ? { ...value, actionType: 'service', action: 'AccountNicknamesService' }
      : value,
  )
  // The edited workflow has to be in place on the phone before the app starts and asks for the
  // file.
  await app.takePhone()
  await page.route('**/AccountNamesWorkflow.json', route => route.fulfill({ body }))
  // Given elsewhere, and longer than a new one may be.
  const longName = 'Land sale beside the temple road'
  // It has 32 characters, against the limit of 30 that the message below names. Set at the bank
  // directly, it skips the check on the form.
  app.customer().accounts[4]!.nickname = longName
  await app.signIn()
  await openInProfile('Account names')
  await submit()
  expect(await takeMessage()).toContain('not changed any name')
  // The same name is refused when typed anew, while the account that already bears it does not
  // stop the others from being renamed.
  await nameOf('501004475538').fill(longName)
  await submit()
  expect(await takeMessage()).toContain('30')
  // The second name is in order, so the message is about the comma in the first.
  await nameOf('501004475538').fill('Coconuts, pepper')
  await nameOf('601000927715').fill('College')
  await submit()
  expect(await takeMessage()).toContain('comma')
  await nameOf('501004475538').fill('Coconuts')
  await submit()
  // Two renamed accounts make one request. Each row holds one line per account, in the same order,
  // so numbers and names can be matched.
  const asked = {
    Request: 'Rename accounts',
    Account: '501004475538 (Savings account)\n601000927715 (Fixed deposit)',
  }
  expect(await readRows()).toEqual({ ...asked, Name: 'Coconuts\nCollege' })
  await pressBackKey()
  expect(await nameOf('601000927715').inputValue()).toBe('College')
  await submit()
  await readRows()
  // With the edited workflow, Back asks the bank, and here that request fails. When the page is
  // opened afresh, it must show the name from the bank, not the one that was typed.
  app.bank.failNext('AccountNicknamesService', 'httpError')
  await tap('Back')
  await takeMessage()
  await openInProfile('Account names')
  expect(await nameOf('601000927715').inputValue()).toBe('School fees')
  await nameOf('501004475538').fill('Garden')
  await nameOf('601000927715').fill('College')
  await submit()
  expect(await readRows()).toEqual({ ...asked, Name: 'Garden\nCollege' })
  // After the refusal the password can be given again, and the names need not be typed a second
  // time.
  app.bank.failNext('AccountNicknamesSubmitService', 'businessError')
  await authorise(PASSWORD)
  await takeMessage()
  await authorise(PASSWORD)
  expect(await readResult()).toBe('The new names are saved.')
  const names = app.customer().accounts.map(({ nickname }) => nickname)
  // The third and the fifth account were left alone, and keep their names, the long one included.
  expect(names.slice(0, 5)).toEqual(['Household', 'Garden', 'Shop', 'College', longName])
  await tap('OK')

  // What was typed and given up is not there the next time.
  await tapRow('Account names')
  // Back gives this name up, so the next visit must show the old one and count as no change at
  // all.
  await nameOf('502001183340').fill('Never saved')
  await tap('Back')
  await tapRow('Account names')
  expect(await nameOf('502001183340').inputValue()).toBe('Shop')
  await submit()
  expect(await takeMessage()).toContain('not changed any name')
  await tap('Back')
  await tap('Back')
  await sees('College - XXXX7715')
})

it('puts the primary account first, and pays from the account that is chosen', async () => {
  await app.signIn()
  await openInProfile('Preferences')
  await tapRow('Primary account')
  // A bank that does not tell the primary account leaves the first one unmarked, so the expected
  // value depends on what is told.
  expect(await isChosen('Household')).toBe(isMarked)
  await choose('Shop')
  await submit()
  expect(await readRows()).toEqual({
    Request: 'Change the primary account',
    'Primary account': '502001183340 (Current account)',
  })
  // Going back from the confirmation must keep the new choice, not return to the account that is
  // still primary at the bank.
  await pressBackKey()
  expect(await isChosen('Shop')).toBe(true)
  await submit()
  await readRows()
  await submit()
  expect(await readResult()).toBe('Shop is now your primary account.')
  await tap('OK')
  await seesHeading('Primary account')
  // Three steps back, from the choice to the page that lists the accounts.
  await pressBackKey()
  await pressBackKey()
  await pressBackKey()
  await sees('Shop - XXXX3340')
  await tapRow('Shop')
  await sees('9,075.20')

  await chooseInMenu('Send money')
  await tap('To a saved payee or my account')
  // Shared by both payments, which differ in the account they are paid from and in nothing else.
  const pay = { 'Transfer type': 'NEFT', To: 'Amma - 30771204558', Amount: '75.20', When: 'Now' }
  await fillIn({ ...pay, From: 'Shop - 502001183340' })
  await tap('Continue')
  await authorise(PASSWORD)
  await readResult()
  await tap('OK')
  await tap('To a saved payee or my account')
  await fillIn({ ...pay, From: 'Household - 501004471926' })
  await tap('Continue')
  await authorise(PASSWORD)
  await readResult()
  const paid = ['-75.20 NEFT to Amma']
  // One booking on each account shows that the chosen account pays, whether or not it is the
  // primary one.
  expect([app.books('Shop').booked, app.books('Household').booked]).toEqual([paid, paid])
})

it('asks for a choice where the bank names none, and lets a company’s approvers decide', async () => {
  await app.signIn('sparse')
  await openInProfile('Preferences')
  await tapRow('Primary account')
  // No account is marked here, so sending the form at once must ask for a choice.
  await submit()
  expect(await takeMessage()).toContain('choose the account')
  await choose('Farm')
  await submit()
  await readRows()
  await submit()
  await readResult()

  await app.takePhone()
  await app.signIn('company')
  await openInProfile('Preferences')
  await tapRow('Primary account')
  expect(await isChosen('Operations')).toBe(isMarked)
  await choose('Wages')
  await submit()
  await authorise(PASSWORD, { Director: 'anita.rao' })
  expect(await readResult()).toContain('Waits for approval by anita.rao')
  // Until the approver agrees, the home page goes on showing the old primary account.
  await chooseInMenu('Home')
  await sees('Operations - XXXX4001')
  app.approveAll()
  // Home was drawn before the approval, so it is left and entered again to show the new account.
  await chooseInMenu('My details and settings')
  await tap('Back')
  await sees('Wages - XXXX4002')
})

it('says so where there is no account to choose or to name', async () => {
  await app.signIn('everything')
  const accounts = app.customer('everything').accounts
  // Marked after the sign-in, so that the lists of accounts run empty while the customer is using
  // the app.
  for (const account of accounts) account.isLeftOut = true
  await openInProfile('Preferences')
  await tapRow('Primary account')
  expect(await takeMessage()).toContain('no account')
  // The message must leave the customer on the page they came from, not on an empty form.
  await seesHeading('Preferences')
  await tap('Back')
  await tapRow('Account names')
  expect(await takeMessage()).toContain('no account')
  // The marks sit on the bank's own records of this customer, so they are taken off again.
  for (const account of accounts) account.isLeftOut = false
})
