/*
 * Checks which stored user IDs are left once a session opens: other spellings of the typed one go,
 * different IDs stay, and the typed one is kept only when it is to be remembered.
 */
import { expect, it } from 'vitest'
import { onPhoneWith } from '@tests/fixtures/store'

it.each([
  [true, ['adam', ' ada']],
  [false, ['adam']],
])('knows the user ID to remember, or not, by any spelling: %s', async (isWanted, kept) => {
  const { root, inCollection, stored } = await onPhoneWith('corCollection')
  for (const name of ['ADA', 'adam', 'Ada']) await inCollection(ids => ids.add({ name }))
  root.myProfile.rememberUserID.rememberUserIDChk = isWanted
  root.fields.corvaneUserCorporateId = ' ada'
  root.dashboard.openSession({ responsesList: [{ Cust_Id: '1', customerName: 'Ada', MenuOptionList: [] }] })
  await stored()
  expect((await stored()).map(({ name }) => name)).toEqual(kept)
})
