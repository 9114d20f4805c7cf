/*
 * Checks how replies are read into a blank, which gives each member its kind and its value when
 * nothing fits. The cases go from replies that are wrong as a whole to single odd members, rows
 * and whole records. Strict equality matters here: it tells an absent member from one that holds
 * undefined.
 */
import { expect, it } from 'vitest'
import { firstOf, maybe, needed, nickName, read, textOrNumber } from './blanks'

const blank = {
  name: '',
  note: maybe(''),
  distance: maybe(0),
  codes: [''],
  payees: [{ nickName: '' }],
  bills: maybe([{ amount: '' }]),
  settings: { date: { Format: '' } },
}
/**
 * `note`, `distance` and `bills` are marked `maybe`, so they must be missing altogether, even
 * where null was sent.
 */
const empty = { name: '', codes: [], payees: [], settings: { date: { Format: '' } } }

it.each([
  ['no record', undefined],
  ['a text in place of the record', 'x'],
  ['no members', {}],
  ['nulls', { name: null, note: null, distance: null, codes: null, bills: null, settings: { date: null } }],
  ['other kinds', { name: {}, note: [], distance: '', codes: 'x', payees: {}, bills: 'x', settings: true }],
])('reads %s as the empty blank', (_, sent) => {
  expect(read(blank, sent)).toStrictEqual(empty)
})

it('keeps all that is sound, so that an odd member costs only itself', () => {
  const sent = {
    name: 7,
    note: '',
    distance: '1.5',
    codes: ['A', null, {}],
    payees: [{ nickName: 'Amma', id: 1 }, null, 'x', { id: 2 }],
    bills: [],
    more: [1],
  }
  // Reading drops and replaces members in a copy, so the reply itself must come out unchanged.
  const before = structuredClone(sent)
  expect(read(blank, sent)).toStrictEqual({
    ...empty,
    ...sent,
    name: '7',
    distance: 1.5,
    codes: ['A'],
    payees: [
      { nickName: 'Amma', id: 1 },
      { nickName: '', id: 2 },
    ],
  })
  expect(sent).toStrictEqual(before)
})

it('reads a truth value as the text that spells it, and the other way round', () => {
  expect(read({ isOpen: '', isPaid: false }, { isOpen: false, isPaid: 'true' })).toStrictEqual({
    isOpen: 'false',
    isPaid: true,
  })
})

it('leaves out of a list only the rows that could not be sent', () => {
  // An id of 0 is sound and keeps its row. An empty, unreadable or missing id costs the row, as
  // `id` is `needed`, whereas a missing `isOwn` just becomes false.
  const sent = [{ id: 0 }, { id: '' }, { id: {} }, { isOwn: true }, { id: '7', isOwn: 'true' }]
  expect(read([{ id: needed(textOrNumber), isOwn: false }], sent)).toStrictEqual([
    { id: 0, isOwn: false },
    { id: '7', isOwn: true },
  ])
})

it('reads a list of one that comes as its row, and nick names up to their bar', () => {
  const accounts = [{ id: needed(''), name: nickName }]
  // A record sent for a list is wrapped as its one row first, and the rule for `needed` applies
  // after that: `{ name: 'x' }` has no id and leaves an empty list.
  const sent = { id: 7, name: 'Household|INR' }
  expect([sent, [sent], { name: 'x' }].map(list => read({ accounts }, { accounts: list }).accounts)).toEqual([
    [{ id: '7', name: 'Household' }],
    [{ id: '7', name: 'Household' }],
    [],
  ])
})

it('takes the first record of a reply, and none that tells of an error', () => {
  const records = [{ name: 'Amma' }, { name: 'Ravi' }]
  expect([records, { responsesList: records }].map(reply => firstOf(reply, blank).name)).toEqual([
    'Amma',
    'Amma',
  ])
  // The name would fit the blank, but a record with an error message is not read at all.
  const refused = [{ name: 'Amma', errorMessage: 'No' }]
  expect([firstOf(refused, blank), firstOf(refused, maybe(blank))]).toStrictEqual([empty, undefined])
})
