import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { presentCheque, stopCheque } from './cheques'
import { listAccounts, listBooks, listLeaves } from './status'
import { askToStop, offerStopping } from './stopping'

export const cheques = {
  adapters: {
    ChequeStatusInitService: listAccounts,
    ChequeBookListService: listBooks,
    ChequeLeavesService: listLeaves,

    ChequeStopInitService: offerStopping,
    ChequeStopPreviewService: askToStop,
    ChequeStopSubmitService: authorises('stopCheques'),
  },
  accessCodes: ['CHEQUES'],
  /** A leaf of each kind. The first was paid. */
  samples(bank) {
    const account = bank.customer('retail').accounts[0]!
    presentCheque(account, '000418', account.balance + 1n, 'Kairali Tractors')
    stopCheque(account, '000419')
  },
  stubs({ customer, ask }) {
    const accountNumber = customer.accounts[0]!.number
    const stop = { accountIndex: 0, ChequeTypeSelection: 'Single', CHEQUE_NUMBER: '420', REASON_CODE: 'LOST' }
    ask('ChequeBookListService', { accountNumber })
    ask('ChequeLeavesService', { accountNumber, chequeStartingNumber: '000417' })
    ask('ChequeStopPreviewService', stop)
  },
} satisfies Feature
