/*
 * Keeps at most one MMID for an account, beside the account itself. Whatever is asked, the answer
 * is the record that viewMmid makes, with another message to go with it.
 */
import { randomInt } from 'node:crypto'
import type { MmidRecord } from '../../../src/viewModels/dashboard/accountReplies'
import { Refusal, type Call } from '../adapter'
import type { Account } from '../customers'
import { accountsOf, masked } from '../ledger'
import type { Sent } from '../sparse'
import { perAccount } from '../state'

/** The first four of an MMID's seven digits name the bank. */
const BANK_CODE = '9362'

/** What IMPS knows an account by. */
export const impsOf = perAccount<{ mmid?: string }>(() => ({}))

/**
 * Looks among the customer's own operative accounts alone, so the number of a deposit, a loan or
 * somebody else's account is refused.
 */
function accountNamed({ session, fields }: Call): Account {
  const account = accountsOf(session.customer, 'OPR').find(one => one.number === fields.accountValue)
  if (!account) throw new Refusal('This account can have no MMID.')
  return account
}

export function viewMmid(call: Call, successMessage?: string): Sent<MmidRecord>[] {
  const account = accountNamed(call)
  const { mmid } = impsOf(account)
  if (!mmid) throw new Refusal('This account has no MMID yet.')
  const mobileNo = `XXXXXX${call.session.customer.id.slice(-4)}`
  return [{ mmid, accountId: masked(account.number), mobileNo, successMessage }]
}

/** An account keeps the one that it has. */
export function generateMmid(call: Call): Sent<MmidRecord>[] {
  // The upper bound is exclusive: 100 to 999 gives three digits, seven with the bank's four.
  impsOf(accountNamed(call)).mmid ??= `${BANK_CODE}${randomInt(100, 1000)}`
  return viewMmid(call, 'Your MMID is ready.')
}

export const shareMmid = (call: Call) => viewMmid(call, 'We have sent these details to your phone by SMS.')

export function cancelMmid(call: Call): Sent<MmidRecord>[] {
  // The record is made before the MMID is cleared, since viewMmid refuses an account without one.
  const records = viewMmid(call, 'This MMID is cancelled.')
  impsOf(accountNamed(call)).mmid = undefined
  return records
}
