import type {
  StopOffer,
  StopPreview,
  StopResult,
} from '../../../src/viewModels/chequesManagement/StopCheques'
import { Refusal, type Call, type Fields } from '../adapter'
import { readChoice, readText } from '../answers'
import { askToAuthorise } from '../authorisation'
import type { Account } from '../customers'
import { accountOf } from '../ledger'
import type { Sent } from '../sparse'
import { chequeNumber, readCheque, readUnusedCheque, stopCheque } from './cheques'
import { chequeAccounts } from './status'

const REASONS = {
  LOST: 'Lost',
  STOLEN: 'Stolen',
  DAMAGED: 'Damaged',
  ERROR: 'Written with a mistake',
  DISPUTE: 'Disagreement with the payee',
} as const
const CODES = Object.keys(REASONS) as (keyof typeof REASONS)[]

export const offerStopping = ({ session }: Call): Sent<StopOffer>[] => [
  {
    accountNumberList: chequeAccounts(session.customer),
    reasonList: CODES.map(reasonCode => ({ reasonCode, reasonDescription: REASONS[reasonCode] })),
  },
]

/** The numbers of the cheques that a form names: one, or the first and the last. All can still be stopped. */
function readCheques(account: Account, fields: Fields): string[] {
  const isSingle = readChoice(['Single', 'Series'], fields.ChequeTypeSelection, 'which cheques') === 'Single'
  const [from, to] = isSingle
    ? [fields.CHEQUE_NUMBER, fields.CHEQUE_NUMBER]
    : [fields.ChequeNoFrom, fields.ChequeNoTo]
  const first = Number(readCheque(account, readText(from, 'the number of the cheque')).number)
  const last = Number(readCheque(account, readText(to, 'the number of the last cheque')).number)
  if (last < first) throw new Refusal('The last cheque number must be higher than the first.')
  return Array.from({ length: last - first + 1 }, (_, at) =>
    readUnusedCheque(account, chequeNumber(first + at)),
  )
}

export function askToStop(call: Call) {
  const { session, fields } = call
  const account = accountOf(session.customer, 'OPR', fields.accountIndex)
  const reason = REASONS[readChoice(CODES, fields.REASON_CODE, 'a reason')]
  const numbers = readCheques(account, fields)
  const cheques = [...new Set([numbers[0], numbers.at(-1)])].join(' - ')
  const preview: Sent<StopPreview> = { accountNumber: account.number, reasonCodeDisplay: reason }
  return askToAuthorise(
    call,
    {
      kind: 'stopCheques',
      auth: 'Transaction Password',
      matter: {
        type: 'SR',
        title: 'Stop cheques',
        rows: { Account: account.number, Cheques: cheques, Reason: reason },
      },
      carryOut() {
        // One may have been paid while approvers were waited for.
        for (const number of readCheques(account, fields)) stopCheque(account, number)
        return numbers.length > 1
          ? `Cheques ${cheques} are stopped and will not be paid.`
          : `Cheque ${cheques} is stopped and will not be paid.`
      },
      answer: (stopChequeResponse): Sent<StopResult>[] => [{ stopChequeResponse }],
    },
    preview,
  )
}
