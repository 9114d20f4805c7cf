/*
 * Leads from the choice of a certificate to its PDF through one set of fields. For a loan, the
 * scheme methods settle code and year and blank the details, the initializers lay the reply over
 * the blanks, the `has...` getters judge the result, and the PDF methods read the same fields once
 * more. Housing and education run side by side with details of their own. Deposits need no
 * blanking beforehand, because their initializer overwrites the list, name and address with every
 * reply.
 */
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import {
  certificateCustomers,
  depositCertificate,
  educationCertificate,
  housingCertificate,
  loanAccounts,
  type DepositInterest,
} from './certificateReplies'
import { CreditCardRequests } from './CreditCardRequests'
import { ECertificates } from './ECertificates'
import {
  depositsCertificate,
  finalEducationCertificate,
  finalHousingCertificate,
  provisionalEducationCertificate,
  provisionalHousingCertificate,
  totalOf,
} from './interestDocuments'
import { Periods } from './Periods'

/**
 * Each of these texts is the `type` of a choice, its description and the value that the year
 * getters compare with, so list and getter must go on sharing the constant.
 */
const HOME_FINAL = 'Home Loan Final'
const EDUCATION_FINAL = 'Education Loan Final'
const OFFERED_YEARS = 10

const kinds = (...names: string[]) => names.map(name => ({ type: name, typeDesc: name }))
const noHousingCertificate = () => read(housingCertificate, undefined)
const noEducationCertificate = () => read(educationCertificate, undefined)

/**
 * `CertificateYear` and `blockCreditCardModel`, which the methods below also set, are not declared
 * here: they come with the classes in `uses`.
 */
const values = () => ({
  accountCat: '' as '' | 'HLN' | 'EDU',
  /** The loans that can have a certificate. */
  accList1: [] as { accID: string }[],
  typeOfHousingCertificateList: kinds(HOME_FINAL, 'Home Loan Provisional'),
  typeOfEducationCertificateList: kinds(EDUCATION_FINAL, 'Education Loan Provisional'),
  certAccNum: '',

  typeOfCertificate: '',
  housingCertificateYear: '',
  housingScheme: '',
  housingCertDetails: noHousingCertificate(),

  typeOfCertificate1: '',
  educationScheme: '',
  educationCertDetails: noEducationCertificate(),

  customerIDList: [] as { CUST_ID_LIST: string }[],
  depositCertificateFinancialyear: [
    { yearDesc: 'Current', yearCode: 'CUR' },
    { yearDesc: 'Previous', yearCode: 'PRV' },
  ],
  depositCertFinYear: '',
  selectedCertificateYear: '',
  depositsCertList: [] as DepositInterest[],
  depositCertCustomerName: '',
  depositCertAddressLine1: '',
  depositCertAddressLine2: '',
  depositCertCity: '',
  depositCertZip: '',
  // For a bank's own workflow: the certificate doesn't print them.
  depositCertAddressLine3: '',
  depositCertState: '',
  depositCertSolId: '',
})

/**
 * The interest certificates for loans and deposits: what is chosen, what the bank answers, and the documents. What a
 * reply may leave out is cleared before it is asked for, so that nothing of another loan is shown or printed.
 */
export class InterestCertificates extends subject({
  values,
  uses: [Periods, CreditCardRequests, ECertificates],
}) {
  /** Before the loans of one kind are asked for. */
  askForLoans(accountCat: 'HLN' | 'EDU'): void {
    // The list has to be emptied here, because a reply without loans leaves it as it is: housing
    // loans would otherwise remain on offer under "EDU".
    Object.assign(this, { accountCat, accList1: [] })
  }

  initializeECertificateList(reply: EngineReply): void {
    this.accList1 = firstOf(reply, loanAccounts).certFilterAccList ?? this.accList1
    // The years are worked out anew with every reply, even one without loans, so they follow the
    // calendar: on 2025-03-31 they run from 2023-2024 back to 2014-2015, a day later from
    // 2024-2025 to 2015-2016.
    this.offerYears(OFFERED_YEARS, 1)
  }

  initializeCustomerIdList(record?: ResponseRecord): void {
    this.customerIDList = firstOf(record && [record], certificateCustomers).custIdList ?? this.customerIDList
  }

  /**
   * Clears the choices alone. The details of a loan certificate stay until its scheme method runs.
   */
  initializeResetCertData(): void {
    this.typeOfCertificate = this.housingCertificateYear = ''
    this.typeOfCertificate1 = this.CertificateYear = ''
    this.certAccNum = this.depositCertFinYear = this.blockCreditCardModel.selectedCustID = ''
  }

  /** Only a final certificate is for a year that can be chosen. */
  get isHousingYearChosen(): boolean {
    return this.typeOfCertificate === HOME_FINAL
  }

  get isEducationYearChosen(): boolean {
    return this.typeOfCertificate1 === EDUCATION_FINAL
  }

  /** Before the certificate is asked for. */
  setHousingECTScheme(): void {
    // The kind must be chosen before this runs. "Home Loan Final" gives INTCERT56C; every other
    // value, the empty one included, gives INTCERT56B.
    this.housingScheme = this.isHousingYearChosen ? 'INTCERT56C' : 'INTCERT56B'
    // A year left from an earlier final certificate, say "2023-2024", would otherwise remain
    // beside the provisional scheme.
    if (!this.isHousingYearChosen) this.housingCertificateYear = ''
    this.housingCertDetails = noHousingCertificate()
  }

  /**
   * Works as for housing, except that the year is in `CertificateYear`.
   */
  setEducationECTScheme(): void {
    this.educationScheme = this.isEducationYearChosen ? 'INTCERT56H' : 'INTCERT56G'
    if (!this.isEducationYearChosen) this.CertificateYear = ''
    this.educationCertDetails = noEducationCertificate()
  }

  initializeHousingCertDetails(record?: ResponseRecord): void {
    // A reply that yields no certificate, such as one with an error message, changes nothing here.
    // The blanks set by `setHousingECTScheme` then remain, and `hasHousingCertificate` is false.
    this.housingCertDetails =
      firstOf(record && [record], maybe(housingCertificate)) ?? this.housingCertDetails
  }

  initializeEducationCertDetails(record?: ResponseRecord): void {
    this.educationCertDetails =
      firstOf(record && [record], maybe(educationCertificate)) ?? this.educationCertDetails
  }

  /** Whether the bank has sent the figures without which a certificate says nothing. */
  get hasHousingCertificate(): boolean {
    // Which figures count depends on the kind that is chosen at this moment, not on the one that
    // was asked for. Only an empty figure is missing: the text "0.00" is a true value and passes.
    const { totalInterestDebitAmount, recoveryPrincipalComponent, bal, totalSumAmount, totalRecoveryAmount } =
      this.housingCertDetails
    return this.isHousingYearChosen
      ? Boolean(totalInterestDebitAmount && recoveryPrincipalComponent && bal)
      : Boolean(totalSumAmount && totalRecoveryAmount)
  }

  get hasEducationCertificate(): boolean {
    // Unlike housing, a final certificate for education can do without a balance.
    const { totalInterestDebitAmount, recoveryPrincipalComponent } = this.educationCertDetails
    const { provisionalRecoveryRecoveredAmnt, repayableAmount } = this.educationCertDetails
    return this.isEducationYearChosen
      ? Boolean(totalInterestDebitAmount && recoveryPrincipalComponent)
      : Boolean(provisionalRecoveryRecoveredAmnt && repayableAmount)
  }

  initializeDepositsCertList(record?: ResponseRecord): void {
    // The customer chooses a code, while the document is given the description: "PRV" becomes
    // "Previous".
    const year = this.depositCertificateFinancialyear.find(
      ({ yearCode }) => yearCode === this.depositCertFinYear,
    )
    if (year) this.selectedCertificateYear = year.yearDesc
    const told = firstOf(record && [record], maybe(depositCertificate))
    // `told` is kept apart from `reply` because blanks alone can't show whether the bank has
    // answered. With no answer, `reply` is all blanks, and the assignments below wipe the former
    // certificate.
    const reply = told ?? read(depositCertificate, undefined)
    this.depositsCertList = reply.account
    // The app's own name stands in only when there was an answer. Without that condition a missing
    // reply would still have a name, and `hasDepositCertificate` could be true. `||` is needed
    // because a name left out is an empty string.
    this.depositCertCustomerName = reply.custName || (told ? this.context.root.dashboard.customerName : '')
    this.depositCertAddressLine1 = reply.addressLine1
    this.depositCertAddressLine2 = reply.addressLine2
    this.depositCertCity = reply.city
    this.depositCertZip = reply.zip
    this.depositCertAddressLine3 = reply.addressLine3
    this.depositCertState = reply.state
    this.depositCertSolId = reply.solID
  }

  /** A sum of what can't be read would be wrong, and so would a certificate for nobody. */
  get hasDepositCertificate(): boolean {
    // Interest and tax go into one total merely to test that each can be read; the sum itself is
    // dropped. No deposits at all add up to "0.00", so then the name alone decides.
    const amounts = this.depositsCertList.flatMap(one => [one.interestAmount, one.taxDeductedAtSource])
    return this.depositCertCustomerName !== '' && totalOf(amounts) !== undefined
  }

  /**
   * The parts are passed as a function that runs when the file is written, which may wait for the
   * device. The details are read at that time, so they must still be in place. The other PDF
   * methods work the same way.
   */
  convertPDFDownloadForHousingECertHLF(): void {
    this.saveCertificate('Housing', () => finalHousingCertificate(this.housingCertDetails))
  }

  /**
   * Doesn't look at the chosen kind: the caller has to pick the method that fits it. Both housing
   * documents share the file name prefix.
   */
  convertPDFDownloadForHousingECertHLP(): void {
    this.saveCertificate('Housing', () => provisionalHousingCertificate(this.housingCertDetails))
  }

  convertPDFDownloadForEducationECertELF(): void {
    this.saveCertificate('Education', () => finalEducationCertificate(this.educationCertDetails))
  }

  convertPDFDownloadForEducationECertELP(): void {
    this.saveCertificate('Education', () => provisionalEducationCertificate(this.educationCertDetails))
  }

  /**
   * The customer ID is the one chosen in the form, not one from the reply, and
   * `initializeResetCertData` empties it, so a reset before the writing would print none.
   */
  convertPDFDownloadForDepositAccounts(): void {
    this.saveCertificate('Deposits', () =>
      depositsCertificate(
        {
          name: this.depositCertCustomerName,
          address: [
            this.depositCertAddressLine1,
            this.depositCertAddressLine2,
            this.depositCertCity,
            this.depositCertZip,
          ],
          customerId: this.blockCreditCardModel.selectedCustID,
        },
        this.depositsCertList,
        this.selectedCertificateYear,
        this.setFormattedDateForPDF(new Date()),
        this.context.root.appVersionDetails.currency,
      ),
    )
  }
}
