/*
 * Shows where a debit card works and changes it once the customer has authorised that. Showing the
 * switches demands the expiry date and the PIN, and this proof is what lets a later request of the
 * same session ask for a change. The request carries only the differences between the form and the
 * present settings, and nothing is written until it is carried out.
 */
import type { CardUse } from '../../../src/viewModels/serviceRequests/cardReplies'
import { Refusal, type Call } from '../adapter'
import { readChoice } from '../answers'
import { askToAuthorise } from '../authorisation'
import { checkStill } from '../debitCards/cards'
import { masked } from '../ledger'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { proveCard, provenCard } from './proof'
import { hasSwitch, settingsOf, SWITCHES, switchNames } from './settings'

const yesOrNo = (isSo: boolean) => (isSo ? 'Y' : 'N')

export function showSwitches(call: Call): Sent<CardUse>[] {
  const { on, isForHomeOnly, isContactless } = settingsOf(proveCard(call))
  return [
    {
      ...Object.fromEntries(switchNames.map(name => [name, yesOrNo(on.has(name))])),
      cardType: isForHomeOnly ? 'DOM' : 'INT',
      IsInternational: yesOrNo(!isForHomeOnly),
      IsContactLess: yesOrNo(isContactless),
    },
  ]
}

export function askToSwitch(call: Call) {
  const { bank, session, fields } = call
  const card = provenCard(call)
  const { on } = settingsOf(card)
  // With cash and shops at home switched on, a form that wants cash and online payments at home
  // gives two changes: posDomFlag off and eCommDomFlag on.
  const changes = switchNames
    .map(name => ({ name, isOn: readChoice(['true', 'false'], fields[name], 'on or off') === 'true' }))
    .filter(({ name, isOn }) => isOn !== on.has(name))
  if (!changes.length) throw new Refusal('Nothing has changed yet. Turn something on or off first.')
  // A switch that the card lacks may be sent as 'false': it equals the present state, has dropped
  // out above and isn't refused here.
  if (!changes.every(({ name }) => hasSwitch(card, name))) {
    throw new Refusal('This card can’t be used in this way.')
  }

  const cardName = masked(card.number)
  const rows = changes.map(({ name, isOn }) => [SWITCHES[name], isOn ? 'On' : 'Off'])
  return askToAuthorise(call, {
    kind: 'switchCard',
    auth: 'SMS OTP',
    matter: {
      type: 'SR',
      title: 'Where a debit card works',
      rows: { 'Debit card': cardName, ...Object.fromEntries(rows) },
    },
    carryOut() {
      // Authorising comes later than the preview, so the card is checked again before any switch
      // is touched.
      checkStill(card)
      for (const { name, isOn } of changes) {
        // This is the set that the settings of the card hold, so changing it is all the saving
        // there is.
        if (isOn) on.add(name)
        else on.delete(name)
      }
      const { reference } = fileRequest(bank, session.customer, `Where debit card ${cardName} works`)
      return `Your card ${cardName} now works as you have chosen. Your reference number is ${reference}.`
    },
    answer: MESSAGE => [{ MESSAGE }],
  })
}
