/*
 * Ties the requests that the app makes about accounts to the code that answers them. Statements
 * and searches come from one factory each, called with the kind of account, so that the three
 * kinds behave alike. Loans are kept up to date by one and the same function, both for the samples
 * and when the bank catches up.
 */
import type { Feature } from '../Feature'
import { keepLoans } from './instalments'
import { cancelMmid, generateMmid, shareMmid, viewMmid } from './mmid'
import { foundDetails, lineDetails, search, statement } from './statements'

export const accounts = {
  adapters: {
    OperativeAccountService: statement('OPR'),
    DepositAccountService: statement('DEP'),
    LoanAccountService: statement('LON'),
    MiniStatementDetailsService: lineDetails,
    OperativeAccountSearchService: search('OPR'),
    DepositAccountSearchService: search('DEP'),
    LoanAccountSearchService: search('LON'),
    TransactionDetailsService: foundDetails,
    GenerateMMIDService: generateMmid,
    ViewMMIDService: viewMmid,
    ShareMMIDService: shareMmid,
    CancelMMIDService: cancelMmid,
  },
  optionalMembers: ['balance', 'accountStatus', 'mmidGenerated'],
  // The long loans have been paid off for years by the time that the bank opens.
  samples: keepLoans,
  catchUp: keepLoans,

  stubs({ customer, ask }) {
    const first = { accountIndex: 0 }
    for (const kind of ['Operative', 'Deposit', 'Loan'] as const) {
      ask(`${kind}AccountService`, first)
      ask(`${kind}AccountSearchService`, first)
    }
    const line = { ...first, accountType: 'OPR', transactionId: 0 }
    ask('MiniStatementDetailsService', line)
    ask('TransactionDetailsService', line)
    // Viewing, sharing and cancelling are refused without an MMID, so one is generated first, and
    // cancelled last.
    for (const deed of ['Generate', 'View', 'Share', 'Cancel'] as const) {
      ask(`${deed}MMIDService`, { accountValue: customer.accounts[0]!.number })
    }
  },
} satisfies Feature
