/*
 * Lists a customer's home or education loans and makes their interest certificates, either final
 * for a year that has ended or provisional for the current one. The scheme in the request decides
 * which: finalYear or provisionalYear first gathers the figures, with the printed fields that both
 * products share under "printed". The product's entry in LOANS then adds the fields that differ.
 * Everything is worked out from the loan's entries at the time of asking. The one thing left
 * behind is a filed request, written after the certificate has been made.
 */
import { financialYearOf, financialYears, financialYearText } from '../../../src/utils/format/financialYears'
import type {
  EducationCertificate,
  HousingCertificate,
  LoanAccounts,
} from '../../../src/viewModels/serviceRequests/certificateReplies'
import { contractOf } from '../accounts/contracts'
import { Refusal, type Adapter, type Call } from '../adapter'
import type { Account, Customer } from '../customers'
import { dateText } from '../dates'
import { detailsOf } from '../identity/people'
import { accountsOf } from '../ledger'
import { groupedText } from '../money'
import { fileRequest } from '../requests/requests'
import type { Sent } from '../sparse'
import { addressed } from './holder'
import { bookedIn, expectedIn, lastDayOf, owedAfter } from './loanYears'
import { inWords } from './words'

const OFFERED_YEARS = 10

/** What a certificate says of a financial year that has ended. */
function finalYear(customer: Customer, loan: Account, wanted: string | undefined) {
  // The year is found by comparing the request's text with the descriptions on offer, and the list
  // starts from last year. A missing or unknown text finds nothing and is refused below.
  const year = financialYears(financialYearOf() - 1, OFFERED_YEARS).find(
    ({ yearDesc }) => yearDesc === wanted,
  )
  if (!year) throw new Refusal('Please choose a financial year.')
  const booked = bookedIn(loan, year.yearCode)
  // A sum of 0n counts as false, so a year without interest entries, such as one before the loan
  // began, ends in a refusal and not in a certificate over zero.
  if (!booked.interest) throw new Refusal(`There was no interest on this loan in ${year.yearDesc}.`)
  const granted = contractOf(loan).terms!.amount
  return {
    ...booked,
    owed: owedAfter(loan, year.yearCode),
    printed: {
      accID: loan.number,
      fatherName: detailsOf(customer).father,
      sanctionLimit: groupedText(granted),
      amountInWords: inWords(granted),
      startDate: dateText(customer, new Date(year.yearCode, 3, 1)),
      endDate: dateText(customer, lastDayOf(year.yearCode)),
      totalInterestDebitAmount: groupedText(booked.interest),
      totalIntDebitAmntWords: inWords(booked.interest),
    },
  }
}

/** What a certificate says of the current financial year, as if all went on as agreed until its last day. */
function provisionalYear(customer: Customer, loan: Account) {
  const year = financialYearOf()
  // What is booked and what is expected stay apart because the certificate prints both. With
  // 40,000 rupees of interest booked and 12,000 still to come, "interest" is 52,000, while
  // "printed" shows the 40,000 and the 12,000 separately.
  const booked = bookedIn(loan, year)
  const expected = expectedIn(loan)
  return {
    booked,
    expected,
    interest: booked.interest + expected.interest,
    principal: booked.principal + expected.principal,
    printed: {
      initiatorAcct: loan.number,
      currFinancialYear: financialYearText(year),
      endDate: dateText(customer, lastDayOf(year)),
      totalInterestChargedAmnt: groupedText(booked.interest),
      provisionalIntCharged: groupedText(expected.interest),
      totalChargeDebAmount: groupedText(booked.charges),
    },
  }
}

/** The loans by their products, with the schemes by which their certificates are asked for. */
const LOANS = {
  HLN: {
    name: 'home loan',
    finalScheme: 'INTCERT56C',
    provisionalScheme: 'INTCERT56B',
    // The principal is what was paid less the interest: 1,20,000 rupees in instalments with 90,000
    // of interest gives 30,000 here. "owed" counts all entries up to the end of that year, not
    // just those within it.
    final: ({ principal, owed }: ReturnType<typeof finalYear>): Sent<HousingCertificate> => ({
      recoveryPrincipalComponent: groupedText(principal),
      recoveryPrincipalComponentWords: inWords(principal),
      bal: groupedText(owed),
      balWords: inWords(owed),
    }),
    // The empty addressLine2 is deliberate: certifyLoan spreads these fields after those of
    // addressed, so it blanks the city and state there, and cityCode carries the city with its
    // postal code instead.
    provisional: (
      { interest, principal, booked, expected }: ReturnType<typeof provisionalYear>,
      customer: Customer,
    ): Sent<HousingCertificate> => ({
      addressLine2: '',
      cityCode: `${detailsOf(customer).city} ${detailsOf(customer).postalCode}`,
      totalSumAmount: groupedText(interest),
      totalSumWords: inWords(interest),
      totalRecoveryAmount: groupedText(principal),
      totRecoveryAmntWords: inWords(principal),
      totRecoveryRecoveredAmnt: groupedText(booked.principal),
      provisionalRecoveryRecoveredAmnt: groupedText(expected.principal),
      endYear: String(financialYearOf() + 1),
    }),
  },
  // Says what was paid in all, where that of a housing loan says how much of it was principal.
  EDU: {
    name: 'education loan',
    finalScheme: 'INTCERT56H',
    provisionalScheme: 'INTCERT56G',
    // The field names speak of principal, but here they carry the whole of the instalments,
    // interest included.
    final: ({ paid }: ReturnType<typeof finalYear>): Sent<EducationCertificate> => ({
      recoveryPrincipalComponent: groupedText(paid),
      recoveryPrincipalComponentWords: inWords(paid),
    }),
    // Don't carry meanings over from the housing entry: totalRecoveryAmount is the year's
    // principal there and the instalments already paid here, and provisionalRecoveryRecoveredAmnt
    // is the principal to come there and the whole year's interest here.
    provisional: ({
      interest,
      principal,
      booked,
      expected,
    }: ReturnType<typeof provisionalYear>): Sent<EducationCertificate> => ({
      provisionalRecoveryRecoveredAmnt: groupedText(interest),
      provisionalRecoveryAmntWords: inWords(interest),
      repayableAmount: groupedText(principal),
      repayableAmountInWords: inWords(principal),
      totalRecoveryAmount: groupedText(booked.paid),
      provisionalAmtRecovered: groupedText(expected.paid),
    }),
  },
}
type Product = keyof typeof LOANS

const loansOf = (customer: Customer, product: Product): Account[] =>
  accountsOf(customer, 'LON').filter(loan => loan.product === product)

export const listLoans =
  (product: Product): Adapter =>
  ({ session: { customer } }): Sent<LoanAccounts>[] => {
    const loans = loansOf(customer, product)
    if (!loans.length) throw new Refusal(`You have no ${LOANS[product].name} at this bank.`)
    return [{ certFilterAccList: loans.map(({ number }) => ({ accID: number })) }]
  }

export const certifyLoan =
  (product: Product): Adapter =>
  ({ bank, session: { customer }, fields }: Call) => {
    const { name, finalScheme, provisionalScheme, final, provisional } = LOANS[product]
    // The search covers just this customer's loans of this product. The number of an education
    // loan sent to the housing service is therefore refused like an unknown one.
    const loan = loansOf(customer, product).find(({ number }) => number === fields.accountNumber)
    if (!loan) throw new Refusal('This loan was not found.')

    const certificate = () => {
      if (fields.scheme === finalScheme) {
        const year = finalYear(customer, loan, fields.financialYear)
        return { ...year.printed, ...final(year) }
      }
      // Any scheme but the product's own two ends here, including those of the other product.
      if (fields.scheme !== provisionalScheme) throw new Refusal('Please choose a kind of certificate.')
      const year = provisionalYear(customer, loan)
      return { ...year.printed, ...provisional(year, customer) }
    }
    // The certificate's fields come last so that they can replace those of addressed. A refusal
    // from certificate() leaves before fileRequest is reached, so no request is filed for a
    // certificate that wasn't made.
    const reply = {
      ...addressed(customer),
      msg_desc: `The interest certificate for your ${name} ${loan.number} is ready.`,
      ...certificate(),
    }
    fileRequest(bank, customer, `Interest certificate for ${loan.number}`)
    return [reply]
  }
