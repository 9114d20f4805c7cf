/*
 * Answers the requests by which a customer sees, adds, changes and deletes standing instructions.
 * Fields are read and checked first, and a wrong one ends the request with a refusal. What is left
 * becomes the terms of an instruction, which are put before the customer or the approvers together
 * with a function that carries the request out. That function can run much later, so it looks
 * again at the customer's instructions before it touches them.
 */
import dayjs from 'dayjs'
import type { CodeList, FetchedBill } from '../../../src/viewModels/mobileRecharge/billReplies'
import type {
  Instruction as InstructionRecord,
  InstructionList,
  PayingAccounts,
} from '../../../src/viewModels/mobileRecharge/instructionReplies'
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise } from '../authorisation'
import { billFor, readBillAmount, type NetworkBill } from '../billNetwork/bills'
import { categoryName, networkBillerOf, readCodes } from '../billNetwork/directory'
import { dateText, readWrittenDay, today } from '../dates'
import { accountName, numberedAccount, ownAccounts } from '../ledger'
import { amountText, typedPaise, writtenMoney, type Paise } from '../money'
import type { Sent } from '../sparse'
import {
  addInstruction,
  DAYS,
  FREQUENCIES,
  instructionsOf,
  type AutoPay,
  type Instruction,
  type Terms,
} from './instructions'

/** "M2" for every two months. Requests name a frequency by this code. */
const frequencyCode = (frequency: Terms['frequency']) => `M${FREQUENCIES[frequency]}`
/**
 * Both the offered list and the reading of a request use these entries, so a frequency added to
 * FREQUENCIES is offered and accepted at once.
 */
const frequencies = (Object.keys(FREQUENCIES) as Terms['frequency'][]).map(name => ({
  Content: name,
  Value: frequencyCode(name),
}))
/** "05" for the fifth. A new instruction names its day by the text, and a change by this code. */
const dayCode = (day: number | string) => String(day).padStart(2, '0')
/**
 * The fifth is offered as Content "05" with Value "5". A new instruction is checked against the
 * Values, a change against the Contents.
 */
const codeLists = [
  { cocdList: frequencies },
  { cocdList: DAYS.map(day => ({ Content: dayCode(day), Value: day })) },
]
const slashed = (day: Date) => dayjs(day).format('D/M/YYYY')
const typeOf = ({ autoPay }: Terms) => (autoPay ? 'Autopay' : 'Notification')

/**
 * The index is left out because an instruction names its account by number.
 */
const offerAccounts = ({ session }: Call): Sent<PayingAccounts> => ({
  account: ownAccounts(session.customer).map(({ accountIndex: _, ...account }) => account),
})

export const listChoices = (call: Call) => [offerAccounts(call), ...codeLists]

/** What a biller asks for now, also when that is paid: the instruction is about the bills to come. */
export function showBill({ bank, fields }: Call): Sent<FetchedBill>[] {
  const biller = networkBillerOf(fields.billerNumber)
  return [{ AMOUNT_2: amountText(billFor(bank, biller, readCodes(biller, fields)).amount) }]
}

export const listInstructions = ({ session: { customer } }: Call): Sent<InstructionList>[] => [
  {
    BBPS_SI_LIST_ARRAY: instructionsOf(customer).map(one => ({
      InstructionId: one.id,
      Category: categoryName(one.biller),
      Biller: one.biller.name,
      Biller_nickname: one.nickName,
      InstructionType: typeOf(one),
      Txn_Date: dateText(customer, one.since),
    })),
  },
]

/**
 * Searches the customer's own instructions alone, so the id of somebody else's is refused like an
 * unknown one.
 */
function instructionOf({ session, fields }: Call): Instruction {
  const found = instructionsOf(session.customer).find(({ id }) => id === fields.instructionId)
  if (!found) throw new Refusal('This standing instruction is no longer there.')
  return found
}

export function showInstruction(call: Call): Sent<InstructionRecord & PayingAccounts & CodeList>[] {
  const instruction = instructionOf(call)
  const { biller, codes: known, nickName, frequency, amount, autoPay } = instruction
  // Codes and labels are matched by place: the first code gives CUST_PARM1 with the name of its
  // label and CUST_PARM1_VAL with the code itself. A code without a label at its place would
  // throw.
  const parameters = known.flatMap((code, at) => [
    [`CUST_PARM${at + 1}`, biller.labels[at]!.name],
    [`CUST_PARM${at + 1}_VAL`, code],
  ])
  // FETCH_REQ is "true" when the instruction holds no fixed amount, so that the biller's bill
  // decides what is paid. The fields of the payment are missing altogether for an instruction that
  // only reminds.
  return [
    {
      // The customer knows the account by its name.
      ...offerAccounts(call),
      Category: categoryName(biller),
      Biller: biller.name,
      BILLER_NICK_NAME: nickName,
      InstructionType: typeOf(instruction),
      SMS: String(instruction.hasSms),
      SI_FREQUENCY: frequencyCode(frequency),
      FETCH_REQ: String(amount === undefined),
      AUTOPAY_AMT: amount === undefined ? '' : amountText(amount),
      ...(autoPay && {
        ACCOUNT_NUMBER: autoPay.account.number,
        AUTOPAY_START_DATE: slashed(autoPay.start),
        AUTOPAY_END_DATE: slashed(autoPay.end),
        AUTOPAY_DAY: dayCode(autoPay.day),
        MAX_BILL_AMT: autoPay.most === undefined ? '' : amountText(autoPay.most),
      }),
      ...Object.fromEntries(parameters),
    },
    ...codeLists,
  ]
}

function readMaximum({ maximum = '' }: Fields): Paise {
  // A bigint of zero is falsy, so a limit of "0" is refused here too.
  const most = typedPaise(maximum)
  if (!most) throw new Refusal('Please enter the highest bill that may be paid.')
  return most
}

/** An instruction that runs already can go on for another year. */
function readPeriod({ startDate, endDate }: Fields, earliest: Date) {
  const [start, end] = [readWrittenDay(startDate), readWrittenDay(endDate)]
  // For a new instruction the earliest day is today. For a running one it is its own first day,
  // which may be long past.
  if (start < earliest) throw new Refusal('Please choose a first day that is still to come.')
  // The year counts from today once the first day is past. An instruction begun on 11/3/2026 and
  // changed on 10/6/2026 can run until 10/6/2027, while one that starts later has 365 days from
  // its start.
  const latest = dayjs(start < today() ? today() : start).add(365, 'day')
  if (end < start || latest.isBefore(end))
    throw new Refusal('Please choose a last day within a year of the first one.')
  return { start, end }
}

function readTerms(
  { session, fields }: Call,
  bill: NetworkBill,
  isAutopay: boolean,
  earliest: Date,
  days = DAYS,
): Terms {
  const frequency = frequencies.find(({ Value }) => Value === fields.frequency)?.Content
  if (!frequency) throw new Refusal('Please choose how often.')
  const hasBills = bill.biller.asks !== 'NOT_SUPPORTED'
  // A biller that sends no bills needs a fixed amount, which is checked against what it takes. For
  // the others the amount stays undefined and each bill brings its own.
  const terms: Terms = { frequency, ...(!hasBills && { amount: readBillAmount(bill, fields.amount) }) }
  // A reminder needs no account, period, day or limit, so wrong values in those fields go
  // unnoticed.
  if (!isAutopay) return terms
  const autoPay: AutoPay = {
    account: numberedAccount(session.customer, fields.accountNumber),
    ...readPeriod(fields, earliest),
    day: Number(readChoice(days, fields.day, 'the day of the month')),
    ...(hasBills && { most: readMaximum(fields) }),
  }
  return { ...terms, autoPay }
}

type Subject = Pick<Instruction, 'biller' | 'codes' | 'nickName'>

/** What approvers see above each kind of request. */
const TITLES = {
  billInstruction: 'New standing instruction',
  billInstructionChange: 'Change of a standing instruction',
  billInstructionDeletion: 'Deletion of a standing instruction',
}

/**
 * Puts a request up for authorisation without doing it. The change itself happens in carryOut,
 * whose text is the message of success.
 */
function ask(
  call: Call,
  kind: keyof typeof TITLES,
  { biller, codes: [code = ''], nickName }: Subject,
  { frequency, amount, autoPay }: Terms,
  carryOut: () => string,
): ResponseRecord[] {
  // A fixed amount goes before the limit. A reminder of a biller's bills has neither, and then the
  // row is left out.
  const limit = amount ?? autoPay?.most
  const matter = {
    type: 'SR',
    title: `${TITLES[kind]}: ${nickName}`,
    rows: {
      Biller: `${biller.name} - ${code}`,
      'How often': frequency,
      ...(autoPay && { 'Paid from': accountName(autoPay.account) }),
      ...(limit !== undefined && { [amount === undefined ? 'Up to' : 'Amount']: writtenMoney(limit) }),
    },
  } as const
  // Money will move without the customer.
  const proof = autoPay ? 'Transaction Password' : 'SMS OTP'
  const auth = kind === 'billInstructionDeletion' ? '' : proof
  const answer = (successMessage: string) => [{ successMessage }]
  return askToAuthorise(call, { kind, auth, matter, carryOut, answer })
}

export function askToAdd(call: Call): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const biller = networkBillerOf(fields.billerNumber)
  const known = readCodes(biller, fields)
  // Fetching the bill also checks the codes, since a first code of nothing but zeros is refused
  // unless a bill has been presented for it.
  const bill = billFor(bank, biller, known)
  const nickName = readText(fields.nickName, 'a name for this bill')
  const isAutopay =
    readChoice(['Autopay', 'Notification'], fields.type, 'what the bank should do') === 'Autopay'
  const terms = readTerms(call, bill, isAutopay, today())

  // Done again when a company's approvers have let the request wait.
  function checkList(): void {
    // Two arrays are never equal by themselves, so the codes are compared as joined text. The
    // biller has to be the same object.
    const isSame = (one: Instruction) => one.biller === biller && String(one.codes) === String(known)
    const other = instructionsOf(customer).find(isSame)
    if (other) throw new Refusal(`There is a standing instruction for this bill already: ${other.nickName}.`)
  }
  // Checked before asking as well, so that nobody has to authorise a request that is bound to
  // fail.
  checkList()
  const subject = { biller, codes: known, nickName, hasSms: fields.isSmsWanted === 'true' }
  return ask(call, 'billInstruction', subject, terms, () => {
    checkList()
    const { id } = addInstruction(bank, customer, { ...subject, ...terms })
    return `${isAutopay ? 'We will pay these bills for you' : 'We will tell you of every new bill'}. Your reference number is ${id}.`
  })
}

export function askToChange(call: Call): ResponseRecord[] {
  const instruction = instructionOf(call)
  const { biller, autoPay, nickName } = instruction
  // Without this the unchanged first day of a running instruction would be refused as past. A day
  // before that one is still refused.
  const earliest = autoPay && autoPay.start < today() ? autoPay.start : today()
  // The kind of instruction can't be changed: one that pays keeps paying, and a reminder stays a
  // reminder whatever the request says.
  const terms = readTerms(
    call,
    billFor(call.bank, biller, instruction.codes),
    autoPay !== undefined,
    earliest,
    DAYS.map(dayCode),
  )
  return ask(call, 'billInstructionChange', instruction, terms, () => {
    // Looked up afresh, so an instruction deleted in the meantime is refused. Writing into the
    // same object keeps its id and the days already seen and done, so a change doesn't bring back
    // bills of the past.
    Object.assign(instructionOf(call), terms)
    return `Your changes to ${nickName} are saved.`
  })
}

/** Deletion takes no proof: the customer can pay the bills, or add the instruction again. */
export function askToDelete(call: Call): ResponseRecord[] {
  const instruction = instructionOf(call)
  const instructions = instructionsOf(call.session.customer)
  return ask(call, 'billInstructionDeletion', instruction, instruction, () => {
    // The lookup throws when the instruction is gone. Otherwise indexOf could give -1, and splice
    // would remove the last instruction of the list instead.
    instructions.splice(instructions.indexOf(instructionOf(call)), 1)
    return `The standing instruction for ${instruction.nickName} is deleted.`
  })
}
