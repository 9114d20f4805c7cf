import { Refusal } from '../adapter'
import { checkStill } from '../debitCards/cards'
import type { Card } from '../identity/cards'

/** A new PIN, as a form has it twice. */
export function readNewPin(pin = '', again = ''): string {
  if (!/^\d{4}$/.test(pin)) throw new Refusal('A PIN has 4 digits.')
  if (pin !== again) throw new Refusal('The two new PINs are not the same.')
  return pin
}

/** From now on the card proves who somebody is by this PIN alone. */
export function setPin(card: Card, pin: string): void {
  checkStill(card)
  card.pin = pin
}
