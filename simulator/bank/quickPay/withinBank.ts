/*
 * Handles quick payments to accounts of the same bank. All steps find the holder by the account
 * number in the form: one names the holder, one also checks a payee to be saved, and the last
 * hands the payment to askToPay. Each step looks the account up again, so none relies on an
 * earlier one having been called.
 */
import type { AccountHolder } from '../../../src/viewModels/moveMoney/quickPayReplies'
import { Refusal, type Call } from '../adapter'
import { OWN_BANK } from '../branches'
import { accountOf, findAccount } from '../ledger'
import { addPayee, checkNewPayee } from '../payees/payees'
import type { Sent } from '../sparse'
import { askToPay, previewOf, resultOf, wantsPayee, type NewPayee } from './payments'

function holderOf({ bank, fields }: Call) {
  const found = findAccount(bank.customers, fields.accountNo)
  if (!found) throw new Refusal(`${OWN_BANK.bankName} has no such account. Please check the number.`)
  return found
}

const tellHolder = (call: Call): Sent<AccountHolder>[] => {
  const { holder, account } = holderOf(call)
  return [{ BENF_NAME: holder.name, BNF_ACCT_NUMBER: account.number }]
}

/** Says whose account it is, before anything is paid. */
export function findHolder(call: Call): Sent<AccountHolder>[] {
  const from = accountOf(call.session.customer, 'OPR', call.fields.fromIndex)
  // Compares account objects, so it catches the paying account however its number was entered.
  if (holderOf(call).account === from) throw new Refusal('Please choose two different accounts.')
  return tellHolder(call)
}

function payeeOf(call: Call): NewPayee | undefined {
  if (!wantsPayee(call)) return undefined
  const { customer } = call.session
  const { holder, account } = holderOf(call)
  // Refuses only the saving. Paying another of one's own accounts goes through when no payee is
  // asked for, as this point isn't reached then.
  if (holder === customer) {
    throw new Refusal('This is your own account. You can move money to it without saving it.')
  }
  const payee = {
    name: holder.name,
    nickName: call.fields.nickName ?? '',
    accountNumber: account.number,
    accountType: account.product,
    ifsc: OWN_BANK.bankValue,
    network: 'WIB',
    email: '',
    mobile: '',
  } as const
  return {
    nickName: payee.nickName,
    // Runs at checkPayee, at the payment's preview and once more before the money is sent.
    check: () => checkNewPayee(customer, payee),
    save: () => addPayee(call.bank, customer, payee),
  }
}

export function checkPayee(call: Call): Sent<AccountHolder>[] {
  // Without a wish to save there is no payee, and the step merely names the holder. Nothing is
  // saved here in any case.
  payeeOf(call)?.check()
  return tellHolder(call)
}

export function askToPayAccount(call: Call) {
  const { holder, account } = holderOf(call)
  return askToPay(call, {
    kind: 'quickPay',
    from: accountOf(call.session.customer, 'OPR', call.fields.fromIndex),
    to: { type: 'ABN', name: holder.name, accountNumber: account.number, network: 'WIB', account },
    payee: payeeOf(call),
    details: previewOf(call),
    answer: resultOf,
  })
}
