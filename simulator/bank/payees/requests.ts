/*
 * Checks what a customer wants to do to the list of payees and asks for authorisation before
 * anything is changed. Each exported function reads the fields, refuses what cannot be done, and
 * hands `ask` the payee as it would look and a function that carries the change out. Time may pass
 * between the two, so these functions check the list again before they touch it.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { BeneficiaryAuthDetails, ResultRecord } from '../../../src/viewModels/payee/replies'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, type Request } from '../authorisation'
import { ACCOUNT_TYPES, branchOf, NETWORKS, OWN_BANK } from '../branches'
import { findAccount } from '../ledger'
import type { Sent } from '../sparse'
import {
  addPayee,
  checkNewPayee,
  checkNickName,
  nameOf,
  payeeIn,
  payeesOf,
  stillIn,
  type Payee,
} from './payees'

/**
 * A payee who is not in the list yet has no `id`; `addPayee` gives one.
 */
type Details = Omit<Payee, 'id'>
type Kind = keyof typeof KINDS

/**
 * Unknown account types become an empty text. Only addresses that are filled in make a row, so a
 * payee without email and mobile has an empty notification list.
 */
function describe(payee: Details): BeneficiaryAuthDetails {
  const accountType = ACCOUNT_TYPES.find(type => type.accountTypeCode === payee.accountType)
  return {
    beneficiaryName: payee.name,
    beneficiaryNickName: payee.nickName,
    beneficiaryAccountNumber: payee.accountNumber,
    beneficiaryAccountType: accountType?.accountTypeDesc ?? '',
    beneficiaryNetworkType: payee.network && NETWORKS[payee.network],
    beneficiaryRoutingNo: payee.ifsc,
    beneficiaryNotificationList: Object.entries({ Email: payee.email, SMS: payee.mobile })
      .filter(([, address]) => address)
      .map(([channel, address]) => ({
        beneficiaryNotificationChannel: channel,
        beneficiaryNotificationAddress: address,
      })),
  }
}

/** Where the app looks for the result, and what an approver is told. */
const KINDS = {
  addHomeBankPayee: { change: 'Add', field: 'addBeneficiaryResponse' },
  addOtherBankPayee: { change: 'Add', field: 'addBeneficiaryResponse' },
  changePayee: { change: 'Change', field: 'editBeneficiaryResponse' },
  deletePayee: { change: 'Delete', field: 'message' },
} as const satisfies Record<string, { change: string; field: keyof ResultRecord }>

/** When a payee of this bank is added or changed, a company's approval record comes before the details. */
function ask(call: Call, kind: Kind, payee: Details, carryOut: () => string) {
  const { change, field } = KINDS[kind]
  const { name, nickName, accountNumber: number } = payee
  // `field` decides under which member the words of `carryOut` reach the app: a deletion answers
  // in `message`, an addition in `addBeneficiaryResponse`.
  const request: Request = {
    kind,
    auth: 'SMS OTP',
    matter: { type: 'CPT', title: `Payee ${nameOf(payee)}`, change, name, nickName, number },
    carryOut,
    answer: (words): Sent<ResultRecord>[] => [{ [field]: words }],
  }
  const records = askToAuthorise(call, request, describe(payee))
  // `reverse` turns the list round in place. A list of one record stays as it is.
  return payee.network === 'WIB' && kind !== 'deletePayee' ? records.reverse() : records
}

/**
 * The callers settle the bank, the type and the network of the account; the name, nickname and
 * number come from the fields here.
 */
function askToAdd(call: Call, kind: Kind, account: Pick<Payee, 'accountType' | 'ifsc' | 'network'>) {
  const { customer } = call.session
  const { name = '', nickName = '', accountNumber = '' } = call.fields
  if (!name) throw new Refusal('Please enter the name of the payee.')

  const payee = { ...account, name, nickName, accountNumber, email: '', mobile: '' }
  checkNewPayee(customer, payee)
  return ask(call, kind, payee, () => {
    // Once more, when a company's approvers have let it wait.
    checkNewPayee(customer, payee)
    addPayee(call.bank, customer, payee)
    return `${nickName} is now one of your payees.`
  })
}

export function askToAddHomeBankPayee(call: Call): ResponseRecord[] {
  const { accountNumber } = call.fields
  // Must come before the search below, which would find the customer's own account too.
  if (call.session.customer.accounts.some(account => account.number === accountNumber)) {
    throw new Refusal('This is your own account. You can move money to it without adding it.')
  }
  // The type is taken from the account that was found, not from what the customer sent.
  const accountType = findAccount(call.bank.customers, accountNumber)?.account.product
  if (!accountType) throw new Refusal(`${OWN_BANK.bankName} has no such account. Please check the number.`)
  return askToAdd(call, 'addHomeBankPayee', { accountType, ifsc: OWN_BANK.bankValue, network: 'WIB' })
}

export function askToAddOtherBankPayee(call: Call): ResponseRecord[] {
  const { accountNumber = '', accountType = '', ifsc = '', networkType: network } = call.fields
  const branch = branchOf(ifsc)
  if (!branch) throw new Refusal('No branch has this IFSC. Please check it.')
  // Compares the branch object itself, so an IFSC of this bank is sent to the other way of adding,
  // where the account can be looked up.
  if (branch === OWN_BANK) {
    throw new Refusal(`This IFSC is ours. Please go back and add the payee at ${OWN_BANK.bankName}.`)
  }
  // Besides refusing other texts, this narrows `network` to values that a `Payee` may have.
  if (network !== 'NFT' && network !== 'IMF') throw new Refusal('Please choose a transfer type.')
  // An account elsewhere cannot be looked up, so only its form is checked: 6 to 34 letters or
  // digits.
  if (!/^[a-z\d]{6,34}$/i.test(accountNumber)) throw new Refusal('Please enter the whole account number.')
  return askToAdd(call, 'addOtherBankPayee', { accountType, ifsc, network })
}

export function askToChangePayee(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const { nickName = '', email = '', mobile = '' } = call.fields
  const payee = payeeIn(call)
  // The payee is passed as `own`, so keeping the nickname is no clash.
  checkNickName(payeesOf(customer), nickName, payee)
  // Empty removes the number. After 091 there must be exactly 10 digits; any other number has 11
  // to 13 digits in all, so 091 with 9 digits is refused. A number that stays the same passes in
  // whatever form it has.
  if (mobile !== payee.mobile && !/^(091\d{10}|(?!091)\d{11,13})?$/.test(mobile)) {
    throw new Refusal('Please enter the whole mobile number.')
  }

  const changes = { nickName, email, mobile }
  // The approver sees a copy with the changes, while the payee in the list stays as it was until
  // this function runs.
  return ask(call, 'changePayee', { ...payee, ...changes }, () => {
    // `stillIn` comes first and refuses if the payee was deleted meanwhile. The nickname may also
    // have been taken since.
    checkNickName(payeesOf(customer), nickName, stillIn(payeesOf(customer), payee))
    // Writes into the object that is in the list, so its `id` and its place stay the same.
    Object.assign(payee, changes)
    return `Your changes to ${nickName} are saved.`
  })
}

export function askToDeletePayee(call: Call): ResponseRecord[] {
  // This is the customer's list itself and not a copy, so the `splice` below removes the payee for
  // good.
  const payees = payeesOf(call.session.customer)
  const payee = payeeIn(call)
  return ask(call, 'deletePayee', payee, () => {
    // Without `stillIn`, a payee who is gone would have the index -1, and `splice` would remove
    // the last one in the list instead.
    payees.splice(payees.indexOf(stillIn(payees, payee)), 1)
    return `${nameOf(payee)} is no longer one of your payees.`
  })
}
