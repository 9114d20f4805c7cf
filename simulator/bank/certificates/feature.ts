/*
 * Binds the certificate services to their adapters and supplies sample requests for them. The loan
 * adapters come from functions that take a product code, so home and education loans share one
 * path and differ only in that code. The stubs ask for both kinds of certificate for each loan.
 */
import { financialYearOf, financialYearText } from '../../../src/utils/format/financialYears'
import type { Feature } from '../Feature'
import { certifyBalances, certifyDeposits, listBalanceAccounts, listCustomers } from './balances'
import { certifyLoan, listLoans } from './loans'

/** Interest and balances, as customers prove them to the tax office. */
export const certificates = {
  adapters: {
    HousingLoanAccountsService: listLoans('HLN'),
    EducationLoanAccountsService: listLoans('EDU'),
    HousingCertificateService: certifyLoan('HLN'),
    EducationCertificateService: certifyLoan('EDU'),
    CertificateCustomersService: listCustomers,
    DepositCertificateService: certifyDeposits,
    BalanceAccountsService: listBalanceAccounts,
    BalanceCertificateService: certifyBalances,
  },

  stubs({ customer, ask }) {
    // Final certificates are refused for the running year, so the samples name the one before. The
    // provisional schemes get the same field but don't read it.
    const lastYear = financialYearOf() - 1
    const financialYear = financialYearText(lastYear)
    const loan = (product: string) => customer.accounts.find(one => one.product === product)!.number
    for (const scheme of ['INTCERT56C', 'INTCERT56B']) {
      ask('HousingCertificateService', { accountNumber: loan('HLN'), scheme, financialYear })
    }
    for (const scheme of ['INTCERT56H', 'INTCERT56G']) {
      ask('EducationCertificateService', { accountNumber: loan('EDU'), scheme, financialYear })
    }
    ask('DepositCertificateService', { customerId: customer.id, financialYear: 'CUR' })
    ask('BalanceCertificateService', { certificateType: 'A' })
  },
} satisfies Feature
