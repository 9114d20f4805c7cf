/*
 * Plays the fingerprint sensor as a sheet with one button for the right finger and one for a wrong
 * finger. Verifying first passes the availability check, then waits for the sheet, and success is
 * simply a promise that resolves with no value. Everything else is thrown as a coded failure or as
 * `LOCKED_OUT`.
 */
import { LOCKED_OUT, NO_FINGER_ENROLLED, type TouchIdFailure } from '../../src/plugins/touchId'
import { ask } from './ask'
import { element } from './sheet'
import { texts, withValue } from './texts'
import { hasTrouble, TROUBLES } from './troubles'

const TRIES = 5

const RIDGES = `<svg viewBox="0 0 24 24" aria-hidden="true"><path d="M6 4.6a10 10 0 0 1 12 0M3.6 10a9.3 9.3 0 0 1 16.8 0
  M5.6 17.5Q5 15.5 5.2 13.5a6.8 6.5 0 0 1 13.6 0v1.5M10 21q-2-3-1.8-7.3a3.8 3.6 0 0 1 7.6 0q0 4 2.4 4.6
  M12 13.5q-.2 5 3 7.5"/></svg>`

const failure = (code: number, localizedDescription: string): TouchIdFailure => ({
  code,
  localizedDescription,
})

function isAvailable(): void {
  if (hasTrouble('sensor')) throw failure(-6, TROUBLES.sensor)
  if (hasTrouble('finger')) throw failure(NO_FINGER_ENROLLED, texts().notEnrolled)
}

/**
 * The check runs outside the `catch` below, so its own codes reach the app and are not turned into
 * -1.
 */
async function verify(message: string): Promise<void> {
  isAvailable()
  let tries = TRIES
  const verdict = await ask<'known' | 'locked'>(texts().fingerprint, ({ button, answer, say }) => {
    const sensor = button('touch', () => answer('known'), 'finger')
    Object.assign(sensor, { innerHTML: RIDGES, ariaLabel: texts().touch, title: texts().touch })
    // From 5 tries, four refusals show 4, 3, 2 and 1 left, and the fifth reaches 0 and answers
    // 'locked'.
    const refuse = () => (--tries ? say(withValue(texts().notRecognised, tries)) : answer('locked'))
    return {
      content: [element('p', {}, element('bdi', {}, message)), sensor],
      buttons: [button('wrongFinger', refuse)],
    }
  }).catch((error: Error) => Promise.reject(failure(-1, error.message)))
  if (verdict === 'locked') throw LOCKED_OUT
  if (!verdict) throw failure(-2, 'cancelled')
}

export const fingerprint = { isAvailable, verifyFingerprintWithCustomPasswordFallback: verify }
