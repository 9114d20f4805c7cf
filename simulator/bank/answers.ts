/** How a form is read. `what` tells the customer which answer is missing: "your title". */
import { isDeepStrictEqual } from 'node:util'
import { Refusal } from './adapter'

export function readText(text: string | undefined, what: string): string {
  if (!text?.trim()) throw new Refusal(`Please enter ${what}.`)
  return text.trim()
}

/** One that may be left out. */
export function readEmail(email = '', what = 'your e-mail address'): string {
  if (email && !/^\S+@\S+\.\S+$/.test(email)) throw new Refusal(`Please check ${what}.`)
  return email
}

export function readChoice<Choice extends string>(
  choices: readonly Choice[],
  chosen: string | undefined,
  what: string,
): Choice {
  const found = choices.find(choice => choice === chosen)
  if (found === undefined) throw new Refusal(`Please choose ${what}.`)
  return found
}

/**
 * The record of a list that a request names. Its own reference tells which one it is: where it stood when the list was told,
 * another one may stand by now. The place counts without a reference, and among records that share one.
 */
export function listed<Row>(
  rows: readonly Row[],
  place: string | undefined,
  reference: string | undefined,
  referencesOf: (row: Row) => string[],
): Row | undefined {
  const named = reference ? rows.filter(row => referencesOf(row).includes(reference)) : []
  return named.length === 1
    ? named[0]
    : rows.find((row, at) => String(at) === place && (!reference || named.includes(row)))
}

/** Some forms have "Yes" and "No" for the answers, others "Y" and "N". */
export const readYes = (answer: string | undefined, what: string): boolean =>
  readChoice(['Yes', 'No', 'Y', 'N'], answer, what).startsWith('Y')

/**
 * What a form changes of what the bank knows. The rest is left out, so that two changes of a company that wait at the
 * same time don't undo each other.
 */
export function changesIn<Known extends object>(wanted: Known, known: Known): Partial<Known> {
  const changed = Object.entries(wanted).filter(
    ([name, value]) => !isDeepStrictEqual(value, known[name as keyof Known]),
  )
  if (!changed.length) throw new Refusal('You have not changed anything yet.')
  return Object.fromEntries(changed) as Partial<Known>
}
