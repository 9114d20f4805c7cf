import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type {
  ChequeConfirmation,
  DepositDetails,
  DepositList,
  DepositOffer,
} from '../../../src/viewModels/cheque'
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, authorises } from '../authorisation'
import { currenciesOf } from '../branches'
import type { Customer } from '../customers'
import { dateText } from '../dates'
import type { Feature } from '../Feature'
import { accountName, accountOf, ownAccounts } from '../ledger'
import { amountText, RUPEES } from '../money'
import type { Sent } from '../sparse'
import { readAmount } from '../transfers/orders'
import { depositsOf, newReference, sampleDeposits, workOffDeposits, type ChequeDeposit } from './deposits'

const listOf = (customer: Customer): Sent<DepositList> => ({
  checkList: depositsOf(customer)
    .toReversed()
    .map(({ reference, at, account, entered, currency, status }) => ({
      index: reference,
      userAccountNumber: accountName(account),
      userEnteredAmount: `${amountText(entered)} ${currency}`,
      checkSubmitDate: dateText(customer, at),
      checkTransStatus: status,
    })),
})

const offer = ({ session: { customer } }: Call): Sent<DepositOffer>[] => [
  { accountsList: ownAccounts(customer), currencyList: currenciesOf(customer) },
]

/** Every PNG begins with the same bytes. */
const PNG = 'iVBORw0KGgo'

function readPicture(image = ''): string {
  if (!image.startsWith(PNG)) throw new Refusal('Please photograph both sides of the cheque.')
  return image
}

function askToDeposit(call: Call): ResponseRecord[] {
  const { bank, session, fields } = call
  const { customer } = session
  const account = accountOf(customer, 'OPR', fields.accountIndex)
  const { entered, currency, amount } = readAmount(call)
  const front = readPicture(fields.frontImage)
  readPicture(fields.backImage)
  // Whoever has lost the reply to a deposit may send it again.
  if (depositsOf(customer).some(one => one.front === front)) {
    throw new Refusal('You have sent this picture before. Its cheque is in your list of deposits.')
  }
  const understood: Sent<ChequeConfirmation> = {
    accountNumber: account.number,
    amountEntered: amountText(entered),
    txnCurrency: currency,
  }
  return askToAuthorise(
    call,
    {
      kind: 'depositCheque',
      auth: 'SMS OTP',
      // Nobody has to approve what a company is paid.
      matter: `Cheque deposit: ${currency} ${amountText(entered)}`,
      carryOut() {
        const reference = newReference(bank)
        const cheque = { reference, at: new Date(), account, entered, currency, amount, front }
        depositsOf(customer).push({ ...cheque, status: 'Pending' })
        return `An officer will look at your cheque. Your reference number is ${reference}.`
      },
      answer: message => [{ message }, listOf(customer)],
    },
    understood,
  )
}

function details({ session: { customer }, fields }: Call): Sent<DepositDetails>[] {
  const deposit = depositsOf(customer).find(({ reference }) => reference === fields.chequeIndex)
  if (!deposit) throw new Refusal('This cheque was not found.')
  const { reference, at, account, amount, front } = deposit
  return [
    {
      checkFrontImage: front,
      checkTransID: reference,
      checkSubmitDate: dateText(customer, at),
      checkAmount: amountText(amount),
      userAccountNumber: accountName(account),
    },
  ]
}

export const chequeDeposits = {
  adapters: {
    ChequeDepositListService: ({ session }) => [listOf(session.customer)],
    ChequeDepositInitService: offer,
    ChequeDepositPreviewService: askToDeposit,
    ChequeDepositSubmitService: authorises('depositCheque'),
    ChequeDepositDetailsService: details,
  },
  accessCodes: ['CHEQUEDEPOSIT'],
  optionalMembers: ['accountBalance'],
  samples: sampleDeposits,
  catchUp: workOffDeposits,
  stubs({ customer, ask }) {
    const [{ reference }] = depositsOf(customer) as [ChequeDeposit]
    const cheque = { currency: RUPEES, amount: '1500', frontImage: PNG, backImage: PNG }
    ask('ChequeDepositPreviewService', { accountIndex: 0, ...cheque })
    ask('ChequeDepositDetailsService', { chequeIndex: reference })
  },
} satisfies Feature
