/*
 * Checks isQuiet with a period across midnight, one from midnight and one within a day, at both
 * edges: the start is quiet already, the end no longer is.
 */
import { expect, it } from 'vitest'
import { isQuiet } from './quietHours'

it.each<[from: string, to: string, quiet: string[], loud: string[]]>([
  ['22:00', '06:00', ['22:00', '23:59', '00:00', '05:59'], ['06:00', '12:00', '21:59']],
  ['00:00', '07:00', ['00:00', '06:59'], ['07:00', '23:59']],
  ['13:00', '15:00', ['13:00', '14:30'], ['12:59', '15:00', '02:00']],
])('from %s to %s is quiet at %j, and not at %j', (from, to, quiet, loud) => {
  const isQuietAt = (time: string, isOn = true) =>
    isQuiet({ isOn, from, to }, new Date(`2025-03-11T${time}:00`))
  // Keeps the times that break the rule, so a failure names them.
  expect(quiet.filter(time => !isQuietAt(time))).toEqual([])
  expect(loud.filter(time => isQuietAt(time))).toEqual([])
  expect(isQuietAt(quiet[0]!, false)).toBe(false)
})
