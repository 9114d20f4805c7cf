/*
 * Takes orders for cheque books and shows images of paid cheques. An order is checked in full at
 * the preview and then waits for authorisation; submitting it files a request, whose own callback
 * later charges the fee and issues the book. Money and books are therefore untouched until that
 * callback runs. Images follow a shorter path: the cheque is looked up on the account, its payment
 * is found, and the picture is drawn from that payment.
 */
import type {
  BookOffer,
  BookOrder,
  BookResult,
} from '../../../src/viewModels/chequesManagement/CheckBookRequest'
import type { ChequeImage, ImageOffer } from '../../../src/viewModels/chequesManagement/ViewCheque'
import { accountOnScreen } from '../accounts/statements'
import { Refusal, type Call } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise, authorises } from '../authorisation'
import { issueBook, presentationOf, readCheque } from '../cheques/cheques'
import { chequeAccounts } from '../cheques/status'
import type { Account, Customer } from '../customers'
import type { Feature } from '../Feature'
import { detailsOf } from '../identity/people'
import { accountName, book, checkFunds, maskedName, numberedAccount } from '../ledger'
import { paise, writtenMoney } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { drawCheque } from './drawCheque'

/** By the number of leaves. */
const FEES = { '10': 0n, '25': paise('75'), '50': paise('150') }
/**
 * The same numbers as the keys of FEES. They are kept as literals so that a choice read from this
 * list can index FEES directly; a new size belongs in both.
 */
const BOOKS = ['10', '25', '50'] as const

/** The only one to which cheque books are sent. */
const INDIA = { content: 'INDIA', value: 'IN' }

function bookOffer({ session: { customer } }: Call): Sent<BookOffer>[] {
  const accounts = chequeAccounts(customer).map(({ accountNumber, accountNumberMasked }) => ({
    accountID: accountNumberMasked,
    accountValue: accountNumber,
  }))
  // The fee for 10 leaves is 0n, which counts as false and is therefore shown as "free".
  const noOfChequeLeaves = BOOKS.map(value => ({
    content: `${value} (${FEES[value] ? writtenMoney(FEES[value]) : 'free'})`,
    value,
  }))
  return [{ noOfChequeLeaves, fromAccountNo: accounts, country: [INDIA], chargeAccount: accounts }]
}

/** A book that goes to where its owner lives takes no further proof. */
function isHome(customer: Customer, lines: string[]): boolean {
  const { address, city, postalCode } = detailsOf(customer)
  const [house, town, place = ''] = lines.map(line => line.toLowerCase())
  // House and town must match in full, capitals aside, while the last line need only contain the
  // postal code: "678001 Kerala" matches a home with 678001, and the state is not compared.
  return house === address.toLowerCase() && town === city.toLowerCase() && place.includes(postalCode)
}

function askForBook(call: Call) {
  const { bank, session, fields } = call
  const { customer } = session
  const account = numberedAccount(customer, fields.accountNumber)
  const leaves = readChoice(BOOKS, fields.leaves, 'the number of cheques')
  const charged = numberedAccount(customer, fields.chargeAccount)
  const fee = FEES[leaves]
  // Checked before the address is read and before any proof is asked for. It reserves nothing, so
  // the balance can still fall before the book is issued.
  checkFunds(charged, fee)
  const name = readText(fields.name, 'the name of the addressee')
  const address1 = readText(fields.address1, 'the house and the street')
  const address2 = readText(fields.address2, 'the town')
  const address3 = readText(fields.address3, 'the PIN code and the state')
  // Six digits standing on their own, the first not zero: "679101 Kerala" passes, while "6791012
  // Kerala" and "079101 Kerala" don't.
  if (!/\b[1-9]\d{5}\b/.test(address3)) throw new Refusal('Please enter the PIN code with its 6 digits.')
  readChoice([INDIA.value], fields.country, 'the country')

  const preview: Sent<BookOrder> = {
    accountNo: account.number,
    accountToBeCharged: charged.number,
    ...{ name, address1, address2, address3 },
    address4: INDIA.content,
  }
  const address = [name, address1, address2, address3].join(', ')
  // An empty auth asks for no code, which applies only when isHome recognises the address. The
  // matter shows the customer both the fee and the full address being agreed to.
  return askToAuthorise(
    call,
    {
      kind: 'chequeBook',
      auth: isHome(customer, [address1, address2, address3]) ? '' : 'SMS OTP',
      matter: {
        type: 'SR',
        title: 'Cheque book',
        rows: { Account: accountName(account), Cheques: leaves, Fee: writtenMoney(fee), 'Sent to': address },
      },
      carryOut() {
        // The callback is handed to the request and is not part of the answer given now. It checks
        // the funds again because the account may have been used since the preview, and it does so
        // first, so that a refusal leaves neither a debit nor a book.
        const { reference } = fileRequest(bank, customer, `Cheque book for ${account.number}`, () => {
          checkFunds(charged, fee)
          // A free book makes no entry. Otherwise the fee is booked as a negative amount, which is
          // a debit: -150 rupees for 50 leaves.
          if (fee) book(charged, -fee, 'Cheque book')
          issueBook(account, Number(leaves))
        })
        return `Your cheque book will be sent tomorrow. Your reference number is ${reference}.`
      },
      stands: () => true,
      answer: (chequeRequestResponse): Sent<BookResult>[] => [{ chequeRequestResponse }],
    },
    preview,
  )
}

/**
 * Here accountNumber is the masked text and accountNumberValue the full number, unlike in
 * chequeAccounts, where accountNumber is the full one.
 */
const imageOffer = ({ session: { customer } }: Call): ImageOffer[] => [
  {
    accountList: chequeAccounts(customer).map(({ accountNumber, accountNumberMasked }) => ({
      accountNumber: accountNumberMasked,
      accountNumberValue: accountNumber,
    })),
  },
]

function imageOf(customer: Customer, account: Account, chequeNumber: string | undefined): ChequeImage[] {
  const { number, status } = readCheque(account, chequeNumber)
  // Looks up the number as readCheque returns it, not as it was typed: "420" finds the payment of
  // cheque 000420.
  const presentation = presentationOf(account, number)
  if (!presentation) throw new Refusal(`Cheque ${number} has not been paid, so there is no image of it.`)
  return [
    {
      accountId: maskedName(account),
      chequeNumber: number,
      chequeStatus: status,
      chequeFrontImage: drawCheque(customer, account, presentation),
    },
  ]
}

export const chequeBooks = {
  adapters: {
    ChequeBookInitService: bookOffer,
    ChequeBookPreviewService: askForBook,
    ChequeBookSubmitService: authorises('chequeBook'),
    ChequeViewInitService: imageOffer,
    // The two view services differ only in how they find the account: this one by the number in
    // the request, the other through accountOnScreen. Both end in imageOf.
    ChequeViewService: ({ session: { customer }, fields }) =>
      imageOf(customer, numberedAccount(customer, fields.accountNumber), fields.chequeNumber),
    /** Asked for from a transaction. */
    ChequesDashboardViewService: call =>
      imageOf(call.session.customer, accountOnScreen(call), call.fields.chequeNumber),
  },
  stubs({ customer, ask }) {
    const accountNumber = customer.accounts[0]!.number
    const address = { address1: '3 Canal Road', address2: 'Ottapalam', address3: '679101 Kerala' }
    const order = { accountNumber, leaves: '25', chargeAccount: accountNumber, name: 'Meera Pillai' }
    ask('ChequeBookPreviewService', { ...order, ...address, country: 'IN' })
    // The cheque in these two samples must have been paid from the account asked about, or imageOf
    // refuses instead of returning a picture.
    ask('ChequeViewService', { accountNumber, chequeNumber: '417' })
    ask('ChequesDashboardViewService', { accountType: 'OPR', accountIndex: 0, chequeNumber: '417' })
  },
} satisfies Feature
