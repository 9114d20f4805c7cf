/*
 * Checks what a record that demands new passwords does to the profile: which fields must be
 * filled, which strength rules hold, and which session and token the next request carries. The
 * tests hand records straight to forcePasswordMessagePageOnLoad and then read checkPwd, the rating
 * or the shared root.fields. The second test is one sequence on one context, so each step starts
 * from the session and token that the step before has left.
 */
import { expect, it } from 'vitest'
import { startedContext } from '@tests/fixtures/context'

const level = { char: 0, digits: 0, specials: 0 }
const rules = (minLengthOfPassword: number) => [
  { minLengthOfPassword, weak: level, fair: level, strong: level, ironclad: level },
]

const LOGIN = {
  oldForceLoginPassword: 'Old@123',
  newForceLoginPassword: 'New@123',
  confirmForceLoginPassword: 'New@123',
}
const TXN = {
  oldForceTxnPassword: 'Old@456',
  newForceTxnPassword: 'New@456',
  confirmForceTxnPassword: 'New@456',
}

// A password that isn't due has no say: the stray login field in the TXN row blocks nothing, while
// LOGIN alone isn't enough when both are due. A confirmation that differs, New@12 for New@123,
// blocks like an empty field. With neither due there is nothing to send.
it.each<[login: string, txn: string, typed: object, isDisabled: boolean]>([
  ['TRUE', 'FALSE', {}, true],
  ['TRUE', 'FALSE', LOGIN, false],
  ['TRUE', 'FALSE', { ...LOGIN, confirmForceLoginPassword: 'New@12' }, true],
  ['TRUE', 'FALSE', { ...LOGIN, oldForceLoginPassword: '' }, true],
  ['FALSE', 'TRUE', TXN, false],
  ['FALSE', 'TRUE', { ...TXN, newForceLoginPassword: 'hidden' }, false],
  ['TRUE', 'TRUE', LOGIN, true],
  ['TRUE', 'TRUE', { ...LOGIN, ...TXN }, false],
  ['FALSE', 'FALSE', {}, true],
])(
  'where the login (%s) or transaction password (%s) is due, %o can’t be sent: %s',
  async (login, txn, typed, isDisabled) => {
    const { myProfile } = (await startedContext(['myProfile'])).root
    myProfile.forcePasswordMessagePageOnLoad({ forceLoginPassword: login, forceTxnPassword: txn })
    Object.assign(myProfile, typed)
    expect(myProfile.checkPwd).toBe(isDisabled)
    expect([myProfile.loginPwdChk, myProfile.txnPwdChk]).toEqual([
      login === 'TRUE' ? 'LginPwd' : '',
      txn === 'TRUE' ? 'TxnPwd' : '',
    ])
  },
)

it('goes on in the session of the record, whose token it takes once, and rates by the record’s rules', async () => {
  const { myProfile, fields } = (await startedContext(['myProfile'])).root
  myProfile.password.initPasswordStrengthRules([{ rules: rules(4) }])
  const record = { forceLoginPassword: 'TRUE', sessKey: 'new', mbParam: 'first', rules: rules(20) }
  myProfile.forcePasswordMessagePageOnLoad(record)
  expect(fields).toMatchObject({ corvaneUserSessionId: 'new', corvaneMbParam: 'first' })
  // Eight letters satisfy the minimum of 4 set at first but not the record's 20, so TooShort
  // proves that the rules were replaced.
  myProfile.password.rate('Login', 'abcdefgh')
  expect(myProfile.password.ratingOf('Login').outcome).toBe('TooShort')

  // The page has opened anew, in another language.
  fields.corvaneMbParam = 'second'
  // The pair new/first is remembered, so the same record again leaves the newer token alone.
  // Writing "first" back would send a token that is already used. The empty record after it brings
  // neither value and changes no session.
  myProfile.forcePasswordMessagePageOnLoad(record)
  myProfile.forcePasswordMessagePageOnLoad({})
  expect(fields).toMatchObject({ corvaneUserSessionId: 'new', corvaneMbParam: 'second' })

  // Another bank sends the token beside the record only.
  myProfile.forcePasswordMessagePageOnLoad({ forceLoginPassword: 'TRUE', sessKey: 'next' })
  // A blank token never overwrites the one in the fields; the session is replaced by itself.
  expect(fields).toMatchObject({ corvaneUserSessionId: 'next', corvaneMbParam: 'second' })

  // Where the platform keeps the session, only the token comes.
  myProfile.forcePasswordMessagePageOnLoad({ forceLoginPassword: 'TRUE', mbParam: 'third' })
  expect(fields).toMatchObject({ corvaneUserSessionId: 'next', corvaneMbParam: 'third' })
})
