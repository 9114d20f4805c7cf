import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { isMinor } from '@/utils/format/ages'
import type { CodeRecord } from '@/utils/format/codes'
import { isValidDate, liesAhead, sentDate, type ChosenDate } from '@/utils/format/dates'
import type { Row } from '@/utils/pdf/parts'
import { subject } from '../subjects'
import { yesOrNo, type Choice } from './choices'
import { RequestFields } from './RequestFields'
import { Schemes, type SchemeAccount } from './Schemes'

/** Aadhaar numbers, each typed in three boxes of four digits. */
const noAadhaarNumbers = () => ({
  aplSpousecc1: '',
  aplSpousecc2: '',
  aplSpousecc3: '',
  aplSubscribecc1: '',
  aplSubscribecc2: '',
  aplSubscribecc3: '',
  combinedsubscriberAdhar: '',
  combinedSpousAdhar: '',
})

const values = () => ({
  ...noAadhaarNumbers(),
  apySelectedAccount: '',
  apyTitle: '',
  /** "N" for single, "Y" for married. "Y" and "N" are also the answers to the questions below. */
  apyMaritalStatus: '',
  apySpouseName: '',
  /** Whether the customer gets something from another social security scheme. */
  apyBossc: '',
  apyPensionAmount: '',
  apyPlaceOfApplication: '',
  apyIncomeTaxPayer: '',
  apyNomineeName: '',
  nomineeApyDOB: '' as ChosenDate,
  /** The text of the relation, not its code. */
  apyNomineeRelation: '',
  apyNomineeMinor: '',
  apyGuardianName: '',
  /** "M", "Q" or "H" */
  apyContributionType: '',

  PMJJBYNomineeFormatedDOB1: '',
  AtalPensionYojanaContriAmt: '',
  /** Only without a date of birth does the customer say whether the nominee is a minor. */
  enableNomMinorFlag: true,
  apyMaritalStatusFlag: false,
  apyNomineeMinorFlag: false,
  /** For a bank's own workflow: the scheme is the government's. */
  govtInitiative: true,

  AtalPensionYojanaOperativeAcctList: [] as SchemeAccount[],
  AtalPensionYojanaNomRelationList: [] as CodeRecord[],
  TitleList: [] as { titleDesc: string; titleCode: string }[],
  MaritalStatus: [] as { statusDesc: string; statusCode: string }[],
  retainNomineeDetailsList: [] as Choice[],
  pensionAmount: [] as { amountDesc: string; amountCode: string }[],
  apyInterestPaymentFrequencyList: [] as { frequencyDesc: string; frequencyCode: string }[],
})

/** How a customer joins the pension scheme Atal Pension Yojana. */
export class PensionScheme extends subject({ values, uses: [RequestFields, Schemes] }) {
  /** Nothing of an earlier form is left, and the next one is asked for. */
  resetApyModels(): void {
    this.endPension()
    this.askForAccounts('CSR', 'JRL')
  }

  /** The customer has left the form and all that follows it. */
  endPension(): void {
    Object.assign(this, values())
  }

  initializeAtalPensionYojanaDropDowns(): void {
    const { REGISTER, SERVICES } = this.context.root.appLiterals.APP
    const texts = REGISTER.ATALPENSIONYOJANA
    const { MONTHLY, QUATERLY } = SERVICES.SERV_LANDPG
    this.apyMaritalStatus = this.apyNomineeMinor = ''
    this.TitleList = [
      { titleDesc: texts.KUMARI, titleCode: 'Kumari' },
      { titleDesc: texts.SHRI, titleCode: 'Shri' },
      { titleDesc: texts.SMT, titleCode: 'Smt' },
    ]
    this.MaritalStatus = [
      { statusDesc: texts.SINGLE, statusCode: 'N' },
      { statusDesc: texts.MARRIED, statusCode: 'Y' },
    ]
    this.retainNomineeDetailsList = yesOrNo(this.context.root.appLiterals)
    this.pensionAmount = ['1000', '2000', '3000', '4000', '5000'].map(amount => ({
      amountDesc: amount,
      amountCode: amount,
    }))
    this.apyInterestPaymentFrequencyList = [
      { frequencyDesc: MONTHLY, frequencyCode: 'M' },
      { frequencyDesc: QUATERLY, frequencyCode: 'Q' },
      { frequencyDesc: texts.HALF_YEARLY, frequencyCode: 'H' },
    ]
  }

  /** On the way back from the confirmation the form keeps its lists. */
  initAtalPensionYojanaAuth(successResponse: EngineReply, errorResponse?: unknown): void {
    const { accounts, relations } = this.readSchemeLists(successResponse, errorResponse)
    if (accounts) this.AtalPensionYojanaOperativeAcctList = accounts
    if (relations) this.AtalPensionYojanaNomRelationList = relations
    this.leaveWithoutAccounts(this.AtalPensionYojanaOperativeAcctList, 'onServicesClick')
  }

  checkAPYDOB(): void {
    this.apyNomineeMinor = isMinor(this.nomineeApyDOB) ? 'Y' : 'N'
    this.dropDownValidations('2')
    this.enableNomMinor()
  }

  enableNomMinor(): void {
    this.enableNomMinorFlag = !isValidDate(this.nomineeApyDOB)
  }

  dateErr1(): boolean {
    return !liesAhead(this.nomineeApyDOB)
  }

  /** "1" after the marital status was chosen, "2" after the answer whether the nominee is a minor. */
  dropDownValidations(type: '1' | '2'): void {
    if (type === '1') this.apyMaritalStatusFlag = this.apyMaritalStatus === 'Y'
    else this.apyNomineeMinorFlag = this.apyNomineeMinor === 'Y'
  }

  combineAdhrCard1(first: string, second: string, third: string): string {
    return `${first}${second}${third}`
  }

  /** As the customer reads it. Empty where it wasn't entered. */
  get nomineeBirthday(): string {
    return isValidDate(this.nomineeApyDOB) ? this.context.root.displayDate(this.nomineeApyDOB) : ''
  }

  setApyDate(): void {
    this.PMJJBYNomineeFormatedDOB1 = sentDate(this.nomineeApyDOB)
  }

  /** Asks what the customer will have to pay. */
  continueWithPension(): void {
    this.forgetWhoDoesNotCount()
    this.combinedSpousAdhar = this.combineAdhrCard1(this.aplSpousecc1, this.aplSpousecc2, this.aplSpousecc3)
    this.combinedsubscriberAdhar = this.combineAdhrCard1(
      this.aplSubscribecc1,
      this.aplSubscribecc2,
      this.aplSubscribecc3,
    )
    this.setApyDate()
    this.AtalPensionYojanaContriAmt = ''
    this.atalConfClick()
  }

  /** Forgets a spouse or guardian who was entered before the customer changed their answer. */
  private forgetWhoDoesNotCount(): void {
    if (this.apyMaritalStatus !== 'Y') {
      this.apySpouseName = this.aplSpousecc1 = this.aplSpousecc2 = this.aplSpousecc3 = ''
    }
    if (this.apyNomineeMinor !== 'Y') this.apyGuardianName = ''
  }

  atalConfClick(): void {
    const { page } = this.context
    if (this.apyNomineeMinor === 'N') page.setEvent('onAtalPensionConfirmationClick1')
    else page.setEvent('onAtalPensionConfirmationClick')
  }

  AtalPensionYojanaConfResponse(records: ResponseRecord[] | undefined): void {
    const { contributionAmt } = firstOf(records, { contributionAmt: '' })
    if (contributionAmt) this.AtalPensionYojanaContriAmt = contributionAmt
  }

  /** No result shows them. */
  forgetAadhaarNumbers(): void {
    Object.assign(this, noAadhaarNumbers())
  }

  /** Answers whether the enrolment has failed. */
  parseAPYSuccessResp(reply: EngineReply): boolean {
    return this.readSchemeResult(reply)
  }

  convertPDFDownloadForAPYScheme(): void {
    this.saveSchemeReceipt('APY', () => {
      const hasGuardian = this.apyNomineeMinor === 'Y'
      const contribution = this.AtalPensionYojanaContriAmt
      const rows: Row[] = [
        ['Registration Number', this.registrationNum],
        ['Contribution Amount', this.moneyForPDF(contribution)],
        ['Account Number', this.apySelectedAccount],
        ['Nominee Name', this.apyNomineeName],
        ['Nominee DOB', this.nomineeBirthday],
        ['Place of Application', this.apyPlaceOfApplication],
        ['Is Nominee Minor', hasGuardian ? 'Yes' : 'No'],
      ]
      if (hasGuardian) rows.push(['Guardian Name', this.apyGuardianName])
      return { nominee: this.apyNomineeName, account: this.apySelectedAccount, rows }
    })
  }
}
