/*
 * Gives out a number for each customer in whose name the user may bank, and signs a request for
 * one of them. The pairs are kept per session, so `listCustomers` has to run before `signRequest`
 * in the same session.
 */
import { createHmac } from 'node:crypto'
import dayjs from 'dayjs'
import type { SignedRequest, TaxCustomer } from '../../../src/viewModels/serviceRequests/taxReplies'
import { Refusal, type Call } from '../adapter'
import { profilesOf } from '../signIn/profiles'
import type { Sent } from '../sparse'
import { perBank, perSession } from '../state'

/**
 * One counter serves all sessions of a bank, so two sessions never get the same number.
 */
const numbers = perBank(() => ({ next: 4_400_117 }))
/** The customer id for which each number was given out. */
const givenIn = perSession(() => new Map<string, string>())

export function listCustomers({ bank, session }: Call): [{ form26CustList: Sent<TaxCustomer>[] }] {
  const form26CustList = profilesOf(session.user).map(({ id, name }) => {
    const uniqTxNum = `${name[0]}${numbers(bank).next++}`
    givenIn(session).set(uniqTxNum, id)
    return { custId: id, uniqTxNum }
  })
  return [{ form26CustList }]
}

/** The tax service shows a statement to whoever brings the bank's signature for it. */
export function signRequest({ session, fields }: Call): Sent<SignedRequest>[] {
  const { custId = '', uniqTxNum = '' } = fields
  if (!custId || givenIn(session).get(uniqTxNum) !== custId) {
    throw new Refusal('This customer ID was not found. Please go back and start again.')
  }
  // The minute of signing is part of the signed text: 9:05 on 1 April 2025 reads 010420250905.
  const data = [custId, uniqTxNum, dayjs().format('DDMMYYYYHHmm')].join('^')
  return [{ data, sign: createHmac('sha256', 'Dravelin Bank').update(data).digest('hex') }]
}
