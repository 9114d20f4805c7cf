import { bridgeExec, type Failure, type Success } from './native'

/** The fingerprint sensor, and the keychain that holds what a finger unlocks. */

/** A request that never reached the sensor has neither member. */
export interface TouchIdFailure {
  code?: number
  localizedDescription?: string
}

/** The `code` of a sensor that knows no finger. */
export const NO_FINGER_ENROLLED = -7

/** The failure after too many wrong fingers. Others have the same code. */
export const LOCKED_OUT = { code: -1, localizedDescription: 'Biometry is locked out.' }

export function isTouchIdAvailable(success: Success, failure: Failure<TouchIdFailure>): void {
  bridgeExec([success, failure, 'TouchID', 'isAvailable', []])
}

/** Shows the phone's own prompt with the message, and succeeds when it knows the finger. */
export function verifyFingerprintWithCustomPasswordFallback(
  message: string,
  success: Success,
  failure: Failure<TouchIdFailure>,
): void {
  bridgeExec([success, failure, 'TouchID', 'verifyFingerprintWithCustomPasswordFallback', [message]])
}

export function setForKey(
  success: Success,
  failure: Failure,
  key: string,
  service: string,
  value: string,
): void {
  bridgeExec([success, failure, 'Keychain', 'setForKey', [key, service, value]])
}

/** Fails also when the keychain has no such entry. */
export function getForKey(success: Success<string>, failure: Failure, key: string, service: string): void {
  bridgeExec([success, failure, 'Keychain', 'getForKey', [key, service]])
}
