/*
 * Lets customers register large cheques before a payee brings them. The preview reads the form and
 * asks for authorisation, and the cheque is stored when the submission carries the request out.
 * From then on presentRegistered, run as catchUp, presents it some days later. The account is
 * looked up among the customer's own on each request, so one that belongs to somebody else is
 * refused.
 */
import dayjs from 'dayjs'
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import { askToAuthorise, authorises } from '../authorisation'
import { issueBook } from '../cheques/cheques'
import type { Account } from '../customers'
import { dateText, readSentDay, today } from '../dates'
import { listDebitAccounts } from '../deposits/openings'
import type { Feature } from '../Feature'
import { accountName, numberedAccount } from '../ledger'
import { paise, typedPaise, writtenMoney, type Paise } from '../money'
import { fileRequest } from '../requests/requests'
import { presentRegistered, readLeaf, registerCheque, type RegisteredCheque } from './registered'

const LOWEST = paise('50000')
/** In days. */
const OLDEST = 90

const accountOf = ({ session, fields }: Call): Account =>
  numberedAccount(session.customer, fields.accountNumber)

function readAmount(text = ''): Paise {
  const amount = typedPaise(text)
  if (amount < LOWEST) throw new Refusal(`Please enter ${writtenMoney(LOWEST)} or more.`)
  return amount
}

function readCheque(call: Call): RegisteredCheque {
  const { chequeNumber, chequeAlpha = '', date, amount, payee } = call.fields
  // The letters are optional: an empty text passes, and so do up to three letters or digits in
  // either case. They are stored in capitals, so ab1 becomes AB1.
  if (!/^[a-z\d]{0,3}$/i.test(chequeAlpha)) throw new Refusal('Please check the letters before the number.')
  const cheque = {
    number: readLeaf(accountOf(call), chequeNumber),
    alpha: chequeAlpha.toUpperCase(),
    date: readSentDay(date),
    amount: readAmount(amount),
    payee: readText(payee, 'the name of the payee'),
  }
  // A cheque of exactly 90 days still passes: on 31 March 2026 that is one of 31 December 2025,
  // while 30 December is refused. A later date than today gives a negative difference, so cheques
  // dated ahead are accepted.
  if (dayjs(today()).diff(cheque.date, 'day') > OLDEST) {
    throw new Refusal(`Cheques older than ${OLDEST} days can't be registered.`)
  }
  return cheque
}

function askToRegister(call: Call) {
  const { bank, session } = call
  const { customer } = session
  const account = accountOf(call)
  const cheque = readCheque(call)
  // Trimming removes the leading space when there are no letters before the number.
  const name = `${cheque.alpha} ${cheque.number}`.trim()
  return askToAuthorise(
    call,
    {
      kind: 'positivePay',
      auth: 'SMS OTP',
      matter: {
        type: 'SR',
        title: 'Big cheque',
        rows: {
          Account: accountName(account),
          Cheque: name,
          Date: dateText(customer, cheque.date),
          Amount: writtenMoney(cheque.amount),
          Payee: cheque.payee,
        },
      },
      carryOut() {
        // The leaf is checked again because time passes between the preview and the authorisation.
        // Another request may have registered the same cheque by then, or it may have been
        // stopped. A refusal here comes before anything is stored or filed.
        readLeaf(account, cheque.number)
        registerCheque(account, cheque)
        const { reference } = fileRequest(bank, customer, `Big cheque ${name}`)
        return `Cheque ${name} is registered. Your reference number is ${reference}.`
      },
      answer: (SuccessMsg, isDone) => [{ SuccessMsg, status: isDone ? 'Completed' : 'Pending' }],
    },
    { issuer: customer.name },
  )
}

export const positivePay = {
  adapters: {
    PositivePayInitService: listDebitAccounts,
    PositivePayIssuerService(call) {
      // Called for its refusal alone: the issuer's name comes from the session, but the account
      // number must be one of the customer's.
      accountOf(call)
      return [{ issuer: call.session.customer.name }]
    },
    PositivePayPreviewService: askToRegister,
    PositivePaySubmitService: authorises('positivePay'),
  },
  optionalMembers: ['accountNickName', 'accountBalance'],
  /** A book for the account that has the money. */
  samples(bank) {
    // The stubs below use leaf 7 of this account, so the book has to be issued to the same one.
    issueBook(bank.customer('retail').accounts[1]!, 25)
  },
  catchUp: presentRegistered,
  stubs({ ask, customer }) {
    const accountNumber = customer.accounts[1]!.number
    // Today's date keeps the stub within the limit on age, whenever it runs.
    const date = dayjs().format('YYYY-MM-DD')
    ask('PositivePayIssuerService', { accountNumber })
    const cheque = { chequeNumber: '7', chequeAlpha: '', amount: '62500', payee: 'Kairali Tractors' }
    ask('PositivePayPreviewService', { accountNumber, date, ...cheque })
  },
} satisfies Feature
