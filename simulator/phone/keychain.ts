/*
 * Keeps strings in `localStorage`, one per pair of service and key. The pair is written as a JSON
 * array, so no two different pairs share a place.
 */
import { failOn } from './troubles'

function placeOf(key: string, service: string): string {
  failOn('keychain')
  return `simulated phone: keychain ${JSON.stringify([service, key])}`
}

export const keychain = {
  setForKey: (key: string, service: string, value: string) =>
    localStorage.setItem(placeOf(key, service), value),

  getForKey(key: string, service: string): string {
    const value = localStorage.getItem(placeOf(key, service))
    if (value === null) throw new Error('The keychain has no such entry')
    return value
  },
}
