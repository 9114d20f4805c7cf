/*
 * Checks counting and listing together, since `termText` joins its units with `listText`.
 */
import { expect, it } from 'vitest'
import { listText, termText } from './terms'

it.each([
  ['en', '24 months', '2 years, 1 day', 'SMS, Fax, Inbox'],
  ['en_IN', '24 months', '2 years, 1 day', 'SMS, Fax, Inbox'],
  ['es', '24 meses', '2 años y 1 día', 'SMS, Fax e Inbox'],
  ['ar', '24 شهرًا', 'سنتان ويوم', 'SMS، وFax، وInbox'],
])('counts and lists as one does in "%s", without what is zero', (language, months, mixed, list) => {
  // An empty text and "0" both become the number 0, so neither leaves a unit behind.
  expect([termText(language, '', '24', '0'), termText(language, '2', '', '1')]).toEqual([months, mixed])
  expect(listText(language, ['SMS', 'Fax', 'Inbox'])).toBe(list)
})
