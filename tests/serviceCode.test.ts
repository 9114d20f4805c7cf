/*
 * Takes requests from several services as far as their confirmation, then moves to a shared page
 * that asks for the code instead. Each row of the table fills in its own form; the common body
 * submits it, goes to the shared page and back, and finally gives the code there. The request has
 * to survive that detour, since the shared page must both return to it and carry it out.
 */
import { expect, it } from 'vitest'
import { allCreditCardsOf } from '../simulator/bank/creditCards/cards'
import { CARD_PIN, cardsOf } from '../simulator/bank/identity/cards'
import { masked, maskedName, numberedAccount } from '../simulator/bank/ledger'
import { namedIfTold, useApp } from './app'
import { inApp } from './inside'
import { page } from './phone'
import {
  authorise,
  button,
  cardNumber,
  chooseService,
  CODE,
  fillIn,
  readResult,
  readRows,
  sees,
  seesHeading,
  submit,
  tap,
  tapRow,
} from './words'

const app = useApp()

/** Our workflows ask for these codes on the confirmation. A bank's own can lead to the shared page instead. */
async function openSharedPage(): Promise<void> {
  // Goes through the app's own navigation and doesn't reload, so the request that waits for its
  // code stays in memory.
  await inApp(({ services }) =>
    services.ActionProcessor.gotoPage('/navigation/debitCards/resources/CustomCardlessCashWithdrawOTPPage'),
  )
  // Waits until the page shows, or the next tap could still hit the confirmation that is being
  // left.
  await sees('that we have sent to your phone')
}

/**
 * Chooses the customer's first card as the bank knows it and proves it with expiry and PIN. It
 * submits that form and leaves the caller on the page where the request itself is made.
 */
async function askForCard(request: string): Promise<void> {
  const [card] = cardsOf(app.customer())
  await tap('Debit cards')
  await tapRow(request)
  // The options bear masked names, so both labels are made with the simulator's own masking from
  // the stored numbers.
  await fillIn({ Account: maskedName(numberedAccount(app.customer(), card!.accountNumber)) })
  await fillIn({ 'Debit card': masked(card!.number), Month: '08', Year: '2031', 'Card PIN': CARD_PIN })
  await submit()
}

/**
 * Stops before the last submit, which the common body does for each row.
 */
async function changeLimit(name: string): Promise<void> {
  await askForCard(name)
  await fillIn({ 'New limit a day': '40000' })
}

// Each row has a title, the steps up to a form that is filled in but not yet submitted, and words
// that the result must contain.
it.each<[string, () => Promise<void>, string]>([
  [
    'a card’s switches',
    async () => {
      await askForCard('Where your card works')
      await page.getByRole('group', { name: 'Abroad' }).getByRole('switch', { name: 'Cash at ATMs' }).check()
    },
    'now works as you have chosen',
  ],
  [
    'the link of a credit card',
    async () => {
      // Reads the full number from the bank's records, where the card is found by its nickname.
      const cards = allCreditCardsOf(app.customer())
      const { number } = cards.find(({ account }) => account.nickname === 'Travel')!.account
      await tap('Services')
      await chooseService('More services', 'Link a credit card')
      const address = { 'House and street': '14 Temple Road', Town: 'Palakkad', 'PIN code': '678001' }
      await fillIn({ ...cardNumber(number), Name: 'Meera Pillai', ...address, Country: 'India' })
    },
    'now shows your credit card',
  ],
  ['the limit at ATMs', () => changeLimit('Limit at ATMs'), 'INR 40,000.00 a day at ATMs'],
  ['the limit in shops', () => changeLimit('Limit in shops'), 'INR 40,000.00 a day in shops'],
  ['the limit online', () => changeLimit('Limit online'), 'INR 40,000.00 a day online'],
  [
    'a deposit that is closed early',
    async () => {
      await tap('Services')
      await tapRow('Close a deposit early')
      await fillIn({
        Deposit: namedIfTold('XXXX7715', 'School fees'),
        'Paid into': namedIfTold('XXXX1926', 'Household'),
      })
      // This service shows what the customer gets before it asks for a confirmation. The submit
      // here leads to that page, and the one in the common body goes on from it.
      await submit()
      await sees('You get')
    },
    'are in your account',
  ],
  [
    'PMJJBY',
    async () => {
      await tap('Services')
      await tap('PMJJBY life insurance')
      await fillIn({ 'I accept the terms and conditions': true })
      await submit()
      await fillIn({
        Account: namedIfTold('501004471926', 'Household'),
        "Nominee's name": 'Asha',
        "Nominee's date of birth": '10-03-2007',
        "Nominee's relation to you": 'Daughter',
        "Nominee's address": '14 Temple Road, Palakkad',
        "Nominee's PIN code": '678001',
      })
    },
    'joined PMJJBY',
  ],
])('takes the code for %s on the shared page, and leads back from there', async (_what, ask, words) => {
  await app.signIn()
  await ask()
  await submit()
  await sees('Confirm that it is you')
  // Read before leaving, so that the rows after “Back” can be compared with them: the way back
  // must show the same request.
  const request = await readRows()
  await openSharedPage()
  await tap('Back')
  expect(await readRows()).toEqual(request)
  // “Back” has left the shared page, so it is opened a second time to give the code.
  await openSharedPage()
  await authorise(CODE)
  expect(await readResult()).toContain(words)
})

it('leads nowhere from the shared page for a journey that it doesn’t know', async () => {
  await app.signIn()
  await tap('Lost card or cheque')
  await seesHeading('Lost card or cheque')
  // No request is waiting here, so the page has nothing to confirm and nowhere to return to. It
  // must offer neither button, where a button could act on nothing.
  await openSharedPage()
  expect([await button('Back').count(), await button('Confirm').count()]).toEqual([0, 0])
})
