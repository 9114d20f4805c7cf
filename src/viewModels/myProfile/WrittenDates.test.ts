import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const { myProfile } = (await startedContext(['myProfile'])).root

it.each([
  [new Date(2010, 6, 15), '07/15/2010'],
  [new Date(2024, 1, 29, 23, 59), '02/29/2024'],
  [new Date(1999, 10, 3).getTime(), '11/03/1999'],
  ['03-11-1999', '11/03/1999'],
  [new Date(NaN), ''],
  ['null', ''],
])('%o is written as "%s", and read again as that day', (date, text) => {
  expect(myProfile.setFormatedDate(date)).toBe(text)
  const read = myProfile.parseDate(text)
  expect(text ? myProfile.setFormatedDate(read) : read.getTime()).toBe(text || NaN)
})

it.each(['02/30/2024', '15/07/2010', 'soon', undefined])('%o is no day', text => {
  expect(myProfile.parseDate(text).getTime()).toBeNaN()
})
