/*
 * Checks what the forms for linking a card, taking one out of the app and changing its limit send,
 * and what they keep between replies. The first tests call the models directly, and the later ones
 * open real pages with a made-up reply and watch the events they raise. Each test gets a newly
 * started context with INR as its home currency.
 */
import { beforeEach, expect, it } from 'vitest'
import type { Component } from 'vue'
import { openPage, startedContext } from '@tests/fixtures/context'
import type { RootScope } from '@/controllers/RootScope'
import ChangeCCLConfirmPage from '@/navigation/creditCardRequests/resources/ChangeCCLConfirmPage.vue'
import ChangeCCLimitPage from '@/navigation/creditCardRequests/resources/ChangeCCLimitPage.vue'
import DelinkCreditCardConfirm from '@/navigation/creditCardRequests/resources/DelinkCreditCardConfirm.vue'
import LinkCreditCardConfirm from '@/navigation/creditCardRequests/resources/LinkCreditCardConfirm.vue'

let root: RootScope
let services: RootScope['services']
beforeEach(async () => {
  ;({ root } = await startedContext(['creditCardRequests']))
  ;({ services } = root)
  root.homeCurrencyCode = 'INR'
})

it('sends a card number without blanks, and an address with a place for each of its lines', () => {
  Object.assign(services.linkCreditCardModel, {
    ...{ ccNo1: '4559', ccNo2: '0010', ccNo3: '0042', ccNo4: '3170' },
    ...{
      name: 'Meera',
      addrLn1: '14 Temple Road',
      postal: '678001',
      city: 'Palakkad',
      selectedCountry: 'India',
    },
  })
  // The four parts of the number are joined without blanks. No second address line was given, yet
  // its place stays, which is why two commas follow "14 Temple Road".
  services.combineCardandAddress()
  services.linkCreditCardConfirm([{ auth: '' }])
  expect(services.linkCreditCardModel).toMatchObject({
    cardNo: '4559001000423170',
    address: 'Meera, 14 Temple Road, , 678001, Palakkad, India',
  })
})

it('sends a new limit as a plain amount, and begins anew with the next list of cards', () => {
  // The sign-in has named no currency.
  root.homeCurrencyCode = null
  const model = services.creditCardLimitChange
  model.init({ ccList: [{ index: '1' }] })
  Object.assign(model, { ccSelected: '1', newLimitAmt: '1,25,000.50' })
  // The commas go whatever their grouping: '1,25,000.50' becomes the number 125000.5, and its text
  // loses the last zero too.
  model.unFormatNumbers()
  expect(model).toMatchObject({ newLimitAmt: 125000.5, newLimitAmtString: '125000.5' })
  // The customer comes back from the confirmation.
  model.init({ cardNo: 'XXXX1', newLimit: '125000.50' })
  expect(model).toMatchObject({ ccSelected: '1', newLimitAmt: 125000.5 })
  // Only a reply with `ccList` starts the form anew. The one before it had none, so the chosen
  // card and the amount were kept.
  model.init({ ccList: [{ index: '2' }] })
  expect(model).toMatchObject({ ccSelected: '', newLimitAmt: '', newLimitAmtString: '' })
})

it('shows nothing of the last change of a limit for what the bank leaves out of this one', async () => {
  const offer = { responsesList: [{ ccList: [{ index: '1', creditCardNo: 'XXXX1' }] }] }
  const { root, find, events } = await openPage(ChangeCCLimitPage, undefined, offer)
  const model = root.services.creditCardLimitChange
  model.continueInit({ cardNo: 'XXXX2', newLimit: '90000' })
  model.successInit({ cardNo: 'XXXX2', creditcardChangeLimitResponse: 'Your limit is 90,000.' })
  find('#submitButton')!.click()
  expect(events).toEqual(['onConfirmClick'])
  // Empty records follow full ones, so a member that is merely skipped when absent would still
  // show XXXX2 or 90000.
  model.continueInit({})
  model.successInit({})
  expect(model).toMatchObject({ cardNoContinue: '', newLimitContinue: '', cardNoSuccess: '' })
  expect(model.creditcardChangeLimitResponse).toBe('')
})

it.each<[string, Component, byTap: string]>([
  ['link', LinkCreditCardConfirm, 'onConfirmClick'],
  ['delink', DelinkCreditCardConfirm, 'onNoAuthSuccessClick'],
  ['limit', ChangeCCLConfirmPage, 'onNoAuthSuccessClick'],
])('the %s request takes another way when no record of the bank wants a proof', async (_, page, byTap) => {
  const ways = []
  // The replies differ in how they ask for a proof: an empty `auth`, no `auth` at all, and an
  // empty one followed by a second record that names a proof. Only the first may go through with a
  // tap, so all records have to be looked at, not just the first.
  for (const [more, ...others] of [[{ auth: '' }], [{}], [{ auth: '' }, { authentication: 'SMS OTP' }]]) {
    const reply = { responsesList: [{ cardNo: 'XXXX1', newLimit: '100', ...more }, ...others] }
    const { root, events, tap } = await openPage(page, undefined, reply, ['creditCardRequests'])
    // A code is filled in for every reply, so that the records alone decide which way is taken.
    root.StepupAuthenticate.primaryAuthModeVal = '123456'
    await tap('Confirm')
    ways.push(...events)
  }
  expect(ways).toEqual([byTap, 'onSuccessClick', 'onSuccessClick'])
})
