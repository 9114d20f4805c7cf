/** Which event a control raises depends on what is to be decided. */
const GROUPS: Partial<Record<string, Group>> = {
  XFR: 'payment',
  PMT: 'payment',
  BIL: 'biller',
  CPT: 'biller',
  SR: 'request',
}
/**
 * A new group needs an entry in each table that is looked up by group, or the lookups no longer
 * compile.
 */
export type Group = 'payment' | 'biller' | 'request'

/**
 * Gives undefined for a type that isn't listed, such as "FD". The list then has no event to open
 * it, while getAuthEvent falls back to the payment names.
 */
export const groupOf = (txnType: string): Group | undefined => GROUPS[txnType]

export const OPEN = {
  payment: 'onPendingPaymentClick',
  biller: 'onPendingBillerClick',
  request: 'onPendingSRClick',
}
export const APPROVE_AT_ONCE = {
  payment: 'onPendingSwipePaymentApproveClick',
  biller: 'onPendingSwipeBillerApproveClick',
  request: 'onPendingSwipeSRApproveClick',
}
export const REJECT_AT_ONCE = {
  payment: 'onPendingSwipePaymentRejectClick',
  biller: 'onPendingSwipeBillerRejectClick',
  request: 'onPendingSwipeSRRejectClick',
}
export const APPROVE = {
  payment: 'onApproveDetailClick',
  biller: 'onApproveBillerDetailClick',
  request: 'onApproveSRClick',
}
export const REJECT = {
  payment: 'onRejectClick',
  biller: 'onRejectBillerClick',
  request: 'onRejectSRClick',
}
/**
 * Shared by both proofs that CONFIRMATIONS lists, so "SMS OTP" and "Transaction Password" raise
 * the same event for a group.
 */
const CONFIRM = {
  payment: 'onConfirmClick',
  biller: 'onBillerConfirmClick',
  request: 'onSRConfirmClick',
}
/**
 * Chosen when auth is an empty string. A proof without an entry, such as "Token", gets no event at
 * all.
 */
const CONFIRM_WITHOUT_PROOF = {
  payment: 'onNoPwdConfirmClick',
  biller: 'onBillerNoPwdConfirmClick',
  request: 'onSRNoPwdConfirmClick',
}
/** By the proof that the bank asks for. */
export const CONFIRMATIONS: Partial<Record<string, Record<Group, string>>> = {
  '': CONFIRM_WITHOUT_PROOF,
  'SMS OTP': CONFIRM,
  'Transaction Password': CONFIRM,
}
