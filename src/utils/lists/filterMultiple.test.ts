/*
 * Runs `filterMultiple` over five small records and compares the ids that come back, so the order
 * and any repeats count as well as the choice.
 */
import { expect, it } from 'vitest'
import { filterMultiple } from './filterMultiple'

const items = [
  { id: 1, kind: 'LGN', group: 'ROOT' },
  { id: 2, kind: 'NGN', group: 'ROOT' },
  { id: 3, kind: 'BOTH', group: 'SUBROOT' },
  { id: 4, kind: 'LGN', group: 'OTHER' },
  { id: 5, group: null },
]

// 'BOTH' contains 'BO' and 'TH', so record 3 comes twice. After `kind: ['XXX']` nothing is
// selected, so `group` begins again with all five and finds 1, 2 and 3.
it.each([
  ['no criteria', undefined, []],
  ['an empty record of criteria', {}, []],
  ['an empty wanted value', { kind: '' }, [1, 2, 3, 4, 5]],
  ['containment in either case', { group: 'root' }, [1, 2, 3]],
  ['fields that narrow each other', { kind: 'LGN', group: 'ROOT' }, [1]],
  ["alternatives, in the list's order", { kind: ['BOTH', null, 'LGN'], group: 'ROOT' }, [3, 1]],
  ['a record that matches two alternatives', { kind: ['BO', 'TH'] }, [3, 3]],
  ['no match', { kind: 'XXX' }, []],
  ['an empty list of alternatives', { kind: [] }, []],
  ['a field after one without a match', { kind: ['XXX'], group: 'ROOT' }, [1, 2, 3]],
])('%s', (_case, criteria, ids) => {
  expect(filterMultiple(items, criteria).map(item => item.id)).toEqual(ids)
})
