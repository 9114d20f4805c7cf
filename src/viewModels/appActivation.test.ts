/*
 * Runs the MPIN history against a phone's store: what is remembered, in which form, for how long,
 * and what is answered when the store fails. `withRule` sets how many MPINs the bank wants
 * remembered, and its helpers type an MPIN into the one shared model before storing it or asking
 * about it. Expectations then come from the model's answers or from the stored documents
 * themselves.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { keepBoundUser } from '@/plugins/boundUser'
import type { MpinHistory } from './jsonStore/documents'
import { answerOf, onPhoneWith } from '@tests/fixtures/store'

async function withRule(maxMpinHistoryCount: number | undefined) {
  const phone = await onPhoneWith('mpins')
  const model = Object.assign(phone.root.appActivation, { maxMpinHistoryCount })
  const choose = (userMPIN: string, userId = 'ada') => Object.assign(model, { userMPIN, userId })
  return {
    ...phone,
    model,
    choose,
    // Nothing is awaited between the calls, so questions asked right afterwards must still take
    // these MPINs into account.
    use: (...mPins: string[]) => mPins.forEach(mPin => choose(mPin).storeMPIN()),
    // All questions start before the first is answered, on one model. `isOldMPIN` therefore has to
    // take `userMPIN` at the call, or they would all be about the last one.
    areOld: (...mPins: string[]) => Promise.all(mPins.map(mPin => choose(mPin).isOldMPIN())),
    entries: async (user = 'ADA') => ((await phone.stored())[0] as MpinHistory)[user]!.mPINs,
  }
}

// Digests are slow on purpose, and slower on a busy machine.
vi.setConfig({ testTimeout: 20_000 })
afterEach(() => void vi.useRealTimers())

it('knows the last MPINs of a user, however the id is typed, and lets the oldest go', async () => {
  const { choose, use, areOld } = await withRule(3)
  // The repeated 3333 takes no second place, so 1111 is still among the last three until 4444
  // comes.
  use('1111', '2222', '3333', '3333')
  expect(await areOld('1111', '3333', '4444')).toEqual([true, true, false])
  use('4444')
  expect(await areOld('1111', '2222', '4444')).toEqual([false, true, true])
  expect(await choose('2222', ' A da').isOldMPIN()).toBe(true)
  expect(await choose('2222', 'bo').isOldMPIN()).toBe(false)
})

it('finds the MPINs of a customer who signs in by another ID than before', async () => {
  const { choose, inCollection } = await withRule(3)
  await inCollection(mpins => mpins.add({ ADA: { maxHistoryCount: 3, mPINs: ['1111'] } }))
  // Ties 4711 to ada, so the history under ADA is found although another ID is typed.
  keepBoundUser('4711', 'ada')
  expect(await choose('1111', '4711').isOldMPIN()).toBe(true)
})

it('keeps one document of salted digests, also of MPINs that were in the clear', async () => {
  const { choose, use, areOld, entries, inCollection, stored } = await withRule(3)
  await inCollection(mpins => mpins.add({ ADA: { maxHistoryCount: 5, mPINs: ['0000'] } }))
  expect(await areOld('0000')).toEqual([true])
  use('1111')
  choose('1111', 'bo').storeMPIN()
  const digest = expect.stringMatching(/^[\da-f]{32}:[\da-f]{64}$/)
  // The 5 stored for ADA stays although the rule is 3, while the new entry for BO takes the 3.
  expect(await stored()).toEqual([
    { ADA: { maxHistoryCount: 5, mPINs: [digest, digest] }, BO: { maxHistoryCount: 3, mPINs: [digest] } },
  ])
  // Both users chose 1111, and only a salt of their own makes the digests differ.
  expect(await entries()).not.toContain((await entries('BO'))[0])
  expect(await areOld('0000', '1111')).toEqual([true, true])
})

// Numbers are the rule, the cap, and the entries before and after. In the first row 5 entries and
// a new one make 6, and one goes, leaving 5 and not the 3 of the rule. The last two rows show a
// limit of 10 where neither number is usable.
it.each([
  ['the rule has shrunk', 3, 10, 5, 5],
  ['there is no rule', undefined, 2, 2, 2],
  ['the rule is no number', NaN, 3, 2, 3],
  ['neither rule nor cap is usable', undefined, -1, 10, 10],
  ['there is neither', undefined, undefined, 9, 10],
])('drops no more than the oldest entry when %s', async (_case, rule, cap, before, after) => {
  const { root, use, entries, inCollection } = await withRule(rule)
  root.appVersionDetails.mpinHistoryCap = cap
  const mPINs = Array.from({ length: before }, (_, at) => `00:0${at}`)
  await inCollection(mpins => mpins.add({ ADA: { maxHistoryCount: 5, mPINs } }))
  use('1111')
  // The new digest comes last and is cut off. For 5 before and 5 after, the slice starts at 5 + 1
  // - 5 = 1, so just the oldest is missing.
  expect((await entries()).slice(0, -1)).toEqual(mPINs.slice(before + 1 - after))
})

it('answers when an MPIN is stored, and not when it is a repeat', async () => {
  const { root, inCollection, stored } = await withRule(3)
  await inCollection(mpins => mpins.add({}))
  const done = vi.fn()
  root.jsonStore.validateAndStoreMPIN('ADA', 3, '1111', done)
  // The number 1111 counts as a repeat of the text, so `done` is not called a second time.
  root.jsonStore.validateAndStoreMPIN('ADA', 3, 1111, done)
  const [json, another] = await stored()
  expect(another).toBeUndefined()
  expect(done.mock.calls).toEqual([[null, [{ _id: 1, json }]]])
})

it('leaves the store alone when the bank keeps no history', async () => {
  // A rule of 0 switches the history off, unlike a missing rule, which falls back to the cap.
  const { model, store, use, areOld } = await withRule(0)
  const open = vi.spyOn(store, 'open')
  use('1111')
  await model.getMPINHistory()
  expect(await areOld('1111')).toEqual([false])
  expect(open).not.toHaveBeenCalled()
})

it('keeps nothing, and nothing from before, where anybody can open the store', async () => {
  const { root, use, areOld, inCollection, stored } = await withRule(3)
  root.jsonUser = ''
  await inCollection(mpins => mpins.add({ ADA: { maxHistoryCount: 3, mPINs: ['1111'] } }))
  // The MPIN is in the store, yet counts as new, and the document that holds it is gone by the
  // end.
  expect(await areOld('1111')).toEqual([false])
  use('1111')
  expect(await stored()).toEqual([])
})

it('goes by what it last loaded while the store fails or gives no answer', async () => {
  const { root, model, store, use, areOld } = await withRule(3)
  use('1111')
  // Loads the history while the store still opens; the answers below rest on it.
  await model.getMPINHistory()
  vi.spyOn(store, 'open').mockRejectedValue(new Error('locked'))
  expect(await areOld('1111', '2222')).toEqual([true, false])
  expect(await answerOf(done => root.jsonStore.validateAndStoreMPIN('ADA', 3, '2222', done))).toEqual([
    'Failed to store the MPIN',
    null,
  ])

  // Drops the loaded history, so that 1111 can't be recognised from memory.
  model.forget()
  vi.useFakeTimers()
  // Never calls back, so only a timer can end the wait. The fake clock has to be in place before
  // the question is asked.
  vi.spyOn(root.jsonStore, 'getAllMPINHistory').mockReturnValue()
  const answer = areOld('1111')
  await vi.runAllTimersAsync()
  expect(await answer).toEqual([false])
})
