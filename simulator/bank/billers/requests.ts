/*
 * Checks requests to add, change or delete a biller and turns each into a deed that waits for
 * authorisation. Every field is read first, and a bad one throws a Refusal before anything is
 * asked. What is approved is a closure, which may run much later, so it looks at the customer's
 * list again before touching it. Only these closures alter the list or a biller in it.
 */
import { read } from '../../../src/utils/connection/blanks'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { readRecord } from '../../../src/utils/connection/records'
import type { BillerAuthDetails } from '../../../src/viewModels/payee/billerReplies'
import { Refusal, type Call, type Fields } from '../adapter'
import type { Matter } from '../approvals/matters'
import { askToAuthorise, type Request } from '../authorisation'
import { dateText, readDay, today } from '../dates'
import { accountName, accountOf } from '../ledger'
import { RUPEES, typedPaise } from '../money'
import { checkNickName } from '../payees/payees'
import type { Sent } from '../sparse'
import {
  addBiller,
  AUTO_PAY_MODES,
  billerIn,
  billersOf,
  stillBiller,
  type AutoPay,
  type Biller,
} from './billers'
import { CATEGORIES, providerOf, type Label, type Provider } from './directory'
import { describeAutoPay, describeBiller } from './views'

/**
 * The keys must match the kinds that the Submit services authorise. The values are the words that
 * approvers see.
 */
const KINDS = { addBiller: 'Add', changeBiller: 'Change', deleteBiller: 'Delete' } as const

/**
 * The common end of all three requests: it describes the deed for approvers, picks the proof and
 * hands both on with the closure. Without an answer of its own, the reply is just the message.
 */
function ask(
  call: Call,
  kind: keyof typeof KINDS,
  { name, nickName, codes, autoPay }: Pick<Biller, 'name' | 'nickName' | 'codes' | 'autoPay'>,
  details: Sent<BillerAuthDetails>,
  carryOut: () => string,
  answer: Request['answer'] = message => [{ message }],
): ResponseRecord[] {
  const matter: Matter = {
    type: 'BIL',
    title: `Biller ${nickName}`,
    change: KINDS[kind],
    name,
    nickName,
    number: codes[0]!,
    ...(autoPay && {
      autoPay: {
        mode: AUTO_PAY_MODES[autoPay.mode],
        limit: autoPay.limit,
        account: accountName(autoPay.account),
      },
    }),
  }
  // Money will move without the customer.
  const auth = autoPay && kind !== 'deleteBiller' ? 'Transaction Password' : 'SMS OTP'
  // A biller with automatic payment takes the transaction password when added or changed, but only
  // the one-time code when deleted, since deleting starts no payments.
  return askToAuthorise(call, { kind, auth, matter, carryOut, answer }, details)
}

/** The app names a provider as "name#id#type". */
const readProvider = ({ fields }: Call): Provider => providerOf(fields.biller?.split('#').at(-2))

/** All that was typed for the labels of a provider, where a form sends it as one list. */
export const codesIn = ({ consumerCodes }: Fields): string[] =>
  read([''], readRecord(`{"codes":${consumerCodes}}`)?.codes)

/**
 * Gives the code back as typed. An absent or empty one fails the pattern, which wants one
 * character at least. For a numeric label of size 11, "04912577001" passes and "0491257700A" does
 * not.
 */
export function readCode({ name, type, size }: Label, code = ''): string {
  const isWhole = (type === 'numeric' ? /^\d+$/ : /^[a-z\d]+$/i).test(code) && code.length <= size
  if (isWhole) return code
  const signs = type === 'numeric' ? 'digits' : 'letters and digits'
  throw new Refusal(`Please check this: ${name}. It has up to ${size} ${signs}.`)
}

function readAutoPay({ session, fields }: Call, provider: Provider, start: Date): AutoPay {
  if (!provider.presentsBills)
    throw new Refusal(`${provider.name} sends the bank no bills, so none is paid automatically.`)
  const { autoPayMode: mode, limitAmount = '', currency } = fields
  // This also narrows the mode to the two that AutoPay knows.
  if (mode !== 'F' && mode !== 'L') throw new Refusal('Please choose how much to pay automatically.')
  const account = accountOf(session.customer, 'OPR', fields.debitAccountIndex)
  if (currency !== RUPEES) throw new Refusal('Bills are paid in rupees. Please choose another account.')
  // Returns before the limit is read, so a limit sent along with the whole bill is ignored.
  if (mode === 'F') return { mode, account, start }
  const limit = typedPaise(limitAmount)
  // Zero counts as no limit: "0.00" is refused like "NaN", while "900.5" becomes 90050 paise.
  if (!limit) throw new Refusal('Please enter the highest amount to pay automatically.')
  return { mode, limit, account, start }
}

/**
 * Builds the handler for adding, with or without automatic payment. A caller can pass an answer of
 * its own to replace the plain message.
 */
export const asksToAdd = (isAutoPaid: boolean, answer?: Request['answer']) => (call: Call) => {
  const { bank, session, fields } = call
  const { customer } = session
  const { nickName = '' } = fields
  const provider = readProvider(call)
  const { name, labels } = provider
  const codes = labels.map((label, at) => readCode(label, fields[`label${at + 1}`]))

  // Done again when a company's approvers have let the request wait.
  function checkList(): void {
    // Identity is enough for the provider, as providerOf gives the object from the list. Codes
    // that passed readCode hold no comma, so the joined texts are equal only if each code is.
    const isSame = (one: Biller) => one.provider === provider && String(one.codes) === String(codes)
    const known = billersOf(customer).find(isSame)
    if (known) throw new Refusal(`This biller is in your list already, as ${known.nickName}.`)
    checkNickName(billersOf(customer), nickName)
  }
  checkList()
  // The day serves twice, as the start of the registration and as the first day of automatic
  // payment.
  const since = readDay(fields.startDay, fields.startMonth, fields.startYear)
  const autoPay = isAutoPaid ? readAutoPay(call, provider, since) : undefined

  const details = {
    billerName: name,
    billerNickName: nickName,
    payeeStatusMessage: provider.id,
    billerTypeDesc: CATEGORIES[provider.category],
    field: labels.map((label, at) => ({ field: label.name, fieldName: codes[at] })),
    ...describeAutoPay(autoPay),
    subscriptionDate: dateText(customer, since),
  }
  function carryOut(): string {
    // Another request may have added the same biller or taken the nickname in the meantime.
    checkList()
    addBiller(bank, customer, { provider, nickName, codes, since, autoPay })
    return `${nickName} is now one of your billers.`
  }
  return ask(call, 'addBiller', { name, nickName, codes, autoPay }, details, carryOut, answer)
}

export const asksToChange = (isAutoPaid: boolean) => (call: Call) => {
  const { customer } = call.session
  const { nickName = '' } = call.fields
  const biller = billerIn(call)
  checkNickName(billersOf(customer), nickName, biller)
  // A running automatic payment keeps its start. A new one starts today, or on the registration
  // day if that is still to come: on 10 March, a biller since 1 January starts on 10 March, one
  // since 1 April on 1 April.
  const start = biller.autoPay?.start ?? (biller.since > today() ? biller.since : today())
  // Undefined here means that saving the change ends any automatic payment.
  const autoPay = isAutoPaid ? readAutoPay(call, biller.provider, start) : undefined

  // A copy to show and approve. The biller itself stays as it was until the closure runs.
  const changed = { ...biller, nickName, autoPay }
  return ask(call, 'changeBiller', changed, describeBiller(customer, changed), () => {
    checkNickName(billersOf(customer), nickName, stillBiller(customer, biller))
    // Alters the biller in place, so its id, codes and position in the list stay the same.
    Object.assign(biller, { nickName, autoPay })
    return `Your changes to ${nickName} are saved.`
  })
}

export function askToDelete(call: Call): ResponseRecord[] {
  const { customer } = call.session
  const biller = billerIn(call)
  return ask(call, 'deleteBiller', biller, describeBiller(customer, biller), () => {
    // The position is looked up only now, because the list may have shifted since the request. A
    // biller already gone is refused first; otherwise indexOf would give -1 and splice would
    // remove the last biller instead.
    const at = billersOf(customer).indexOf(stillBiller(customer, biller))
    billersOf(customer).splice(at, 1)
    return `${biller.nickName} is no longer one of your billers.`
  })
}
