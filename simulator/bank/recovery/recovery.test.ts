// @vitest-environment node
import { expect, it } from 'vitest'
import { ONE_TIME_PASSWORD } from '../../activations'
import type { AdapterName } from '../adapters'
import { Bank } from '../Bank'
import { boxesOf, CARD_PIN, cardsOf } from '../identity/cards'
import { textFields } from '../wire'

/** A phone that carries its session on, as the app does. */
function takePhone(bank = new Bank()) {
  // Empty until the first reply brings a key. A reply without one leaves the last key in use.
  let sessKey = ''
  const ask = (adapter: AdapterName, fields: object = {}) => {
    const [record] = bank.serve(adapter, { fields: textFields(fields) }, sessKey).responsesList!
    sessKey = record!.sessKey ?? sessKey
    // Turns each reply into one text, the refusal or 'done', so that a test can compare steps
    // directly.
    return record!.errorMessage ?? 'done'
  }
  return { bank, ask }
}

const code = { otp: ONE_TIME_PASSWORD, userId: 'retail' }
/**
 * Names the customer by user ID, which takeCard accepts as well as the number of an account.
 */
const cardOf = (bank: Bank, userId = 'retail') => ({
  accountId: userId,
  ...boxesOf(cardsOf(bank.customer(userId))[0]!),
  pin: CARD_PIN,
})
const LOGIN = { loginPwdChk: 'Y', txnPwdChk: 'N' }
const BOTH = { loginPwdChk: 'Y', txnPwdChk: 'Y' }
const NEW = { loginPassword: 'Monsoon@24', transactionPassword: 'Harvest@24' }

it('takes no step before the one that comes first', () => {
  const { bank, ask } = takePhone()
  ask('RecoveryUserIdService', { userId: 'retail', ...LOGIN })
  expect(ask('RecoveryCardService', cardOf(bank))).toContain('prove who you are')
  // Neither the code nor the card is proved yet.
  expect(ask('RecoveryPasswordsService', { ...LOGIN, ...NEW })).toContain('prove who you are')
  ask('RecoveryCodeService', code)
  // The code is proved now, but the passwords need the card as well.
  expect(ask('RecoveryPasswordsService', { ...LOGIN, ...NEW })).toContain('prove who you are')
  // A genuine card of another customer doesn't help: it must belong to the one who began the
  // journey.
  expect(ask('RecoveryCardService', cardOf(bank, 'company'))).toContain('not right')
  // This journey was begun for new passwords, and bindPhone goes on only with one that was begun
  // with isBinding.
  expect(ask('BindPhoneService', { ...code, devId: '1' })).toContain('no longer open')
  expect(bank.customer('retail').password).toBe('Retail@123')
})

it('changes only the passwords that were asked for, all or none, and once more for who never heard of it', () => {
  const { bank, ask } = takePhone()
  const passwords = () => [bank.customer('retail').password, bank.customer('retail').transactionPassword]
  const proveAll = (chosen: object) => {
    // Begins with the customer's number where the later requests say 'retail'. Both name the same
    // customer.
    ask('RecoveryUserIdService', { userId: '100042317', ...chosen })
    ask('RecoveryCodeService', code)
    ask('RecoveryCardService', cardOf(bank))
  }
  proveAll(LOGIN)
  const last = { ...code, ...cardOf(bank) }
  // Only the login password was asked for, so a last request for both doesn't match and changes
  // neither.
  expect(ask('RecoveryPasswordsService', { ...BOTH, ...NEW, ...last })).toContain('start again')
  proveAll(BOTH)
  // The short password comes last and so replaces the good one of NEW. The login password beside
  // it is fine, yet must not be set alone.
  expect(
    ask('RecoveryPasswordsService', { ...BOTH, ...NEW, ...last, transactionPassword: 'short' }),
  ).toContain('must')
  expect(passwords()).toEqual(['Retail@123', 'Txn@1234'])
  // The second round is a customer who never got the reply. The passwords are set and equal by
  // then, so change skips setting them and answers as before.
  for (const _time of [1, 2]) {
    expect(ask('RecoveryPasswordsService', { ...BOTH, ...NEW, ...last })).toBe('done')
  }
  // Without the user ID and the proofs even a repeated request is refused, though the journey has
  // been proved.
  expect(ask('RecoveryPasswordsService', { ...BOTH, ...NEW })).toContain('not right')
  expect(passwords()).toEqual(['Monsoon@24', 'Harvest@24'])
})

it('gives who is signed in no other customer’s password', () => {
  const { ask } = takePhone()
  ask('AuthenticationService', { userId: 'everything', password: 'Everything@123' })
  // Refused before a journey begins, so no code is sent for the other customer.
  expect(ask('OwnRecoveryUserIdService', { userId: 'retail', ...LOGIN })).toContain('logged in')
})

it('finds a user ID by a name and an account, and by nothing that is wrong', () => {
  const { ask } = takePhone()
  const meera = { firstName: 'meera', lastName: 'Pillai', accountID: '501004471926' }
  // Each case changes the details that fit. What is left empty is not compared; case and outer
  // spaces don't count, so 'palakkad ' fits. Day 5 and month 3 are padded to 1990-03-05 before
  // they are compared, and day 6 fails.
  const outcomes = [
    {},
    { dateDay: '5', dateMonth: '3', dateYear: '1990', city: 'palakkad ', mobileNumber: '0919447042317' },
    { dateDay: '6', dateMonth: '3', dateYear: '1990' },
    { lastName: 'Pillay' },
    { accountID: '501008011702' },
  ].map(told => ask('ForgottenUserIdService', { ...meera, ...told }))
  const refused = expect.stringContaining('found no user ID')
  expect(outcomes).toEqual(['done', 'done', refused, refused, refused])
})
