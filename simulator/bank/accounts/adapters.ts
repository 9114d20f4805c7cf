/*
 * Binds the names of account requests to the functions that answer them. `statement` and `search`
 * are called once for each kind of account, `OPR`, `DEP` and `LON`, and return the adapter for it.
 */
import type { Adapter } from '../adapter'
import { customerInfo } from '../signIn/customerInfo'
import { cancelMmid, generateMmid, shareMmid, viewMmid } from './mmid'
import { foundDetails, lineDetails, search, statement } from './statements'

export const accountAdapters = {
  // An adapter answers with a list of records, so the single one is wrapped.
  RefreshAccountDetailsService: ({ session }) => [customerInfo(session)],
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
} satisfies Record<string, Adapter>
