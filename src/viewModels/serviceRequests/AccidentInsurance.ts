import type { EngineReply } from '@/utils/connection/messages'
import type { CodeRecord } from '@/utils/format/codes'
import { joined } from '@/utils/format/names'
import type { Row } from '@/utils/pdf/parts'
import { subject } from '../subjects'
import { InsuredNominee, noNominee } from './InsuredNominee'
import { RequestFields } from './RequestFields'
import { Schemes, type SchemeAccount } from './Schemes'
import { TextChecks } from './TextChecks'

const noGuardian = () => ({
  PMSBYGuardName: '',
  guardAddressLine1: '',
  guardAddressLine2: '',
  guardCity: '',
  guardState: '',
  guardAddressPin: '',
})

const values = () => ({
  ...noGuardian(),
  PMSBYOperativeAcctList: [] as SchemeAccount[],
  PMSBYNomRelationList: [] as CodeRecord[],
  PMSBYSelectedAccount: '',
  PMSBYEmailId: '',
  fatherSpouseName: '',
  PMSBYNomineeName: '',
  nomineeSBYSelectedRelation: '',
  nomineeAddressLine1: '',
  nomineeAddressLine2: '',
  PMSBYNomineeCity: '',
  PMSBYNomineeState: '',
  PMSBYNomineeAddressPin: '',
  /** Whether the nominee has a disability: "Y" or "N". */
  disabiltyType: 'N',
  disabiltyDesc: '',
})

/** PMSBY: an account is enrolled for accident cover. */
export class AccidentInsurance extends subject({
  values,
  uses: [RequestFields, TextChecks, Schemes, InsuredNominee],
}) {
  /** The disability must be described. */
  get isDisableValRequired(): boolean {
    return this.disabiltyType === 'Y'
  }

  get nomineeAddressParts() {
    return [
      this.nomineeAddressLine1,
      this.nomineeAddressLine2,
      this.PMSBYNomineeCity,
      this.PMSBYNomineeState,
      this.PMSBYNomineeAddressPin,
    ]
  }

  get guardianAddressParts() {
    return [
      this.guardAddressLine1,
      this.guardAddressLine2,
      this.guardCity,
      this.guardState,
      this.guardAddressPin,
    ]
  }

  clearPMSBYModel(): void {
    this.endPMSBY()
    this.askForAccounts('CSR', 'RLN')
  }

  /** The customer has left the form and what follows it. */
  endPMSBY(): void {
    Object.assign(this, values(), noNominee())
  }

  initPMSBYAuth(successResponse?: EngineReply, errorResponse?: unknown): void {
    const { accounts, relations } = this.readSchemeLists(successResponse, errorResponse)
    this.PMSBYOperativeAcctList = accounts ?? this.PMSBYOperativeAcctList
    this.PMSBYNomRelationList = relations ?? this.PMSBYNomRelationList
    this.leaveWithoutAccounts(this.PMSBYOperativeAcctList, 'onServicesClick')
  }

  /** Completes addresses at Gmail and Yahoo, whose last letter many leave out. */
  validateEmail(): void {
    const typed = this.PMSBYEmailId
    this.PMSBYEmailId = (/gmail|yahoo/.test(typed) ? typed.replace(/\.co$/, '.com') : typed).toLowerCase()
  }

  /** Asks to confirm the enrolment. Only a minor has a guardian. */
  openButtons(): void {
    this.selectedRelationDesc =
      this.retrieveCode(this.PMSBYNomRelationList, this.nomineeSBYSelectedRelation) ?? ''
    this.setPPFDate()
    this.validateEmail()
    if (!this.isDisableValRequired) this.disabiltyDesc = ''
    if (!this.isMinorValRequired) Object.assign(this, noGuardian())
    this.context.root.resetAuthorisation()
    this.context.page.setEvent(this.PMSBYNomineeMinorType === 'N' ? 'onConfirmClick' : 'onMinorConfirmClick')
  }

  parsePMSBYSuccessResp(reply: EngineReply): boolean {
    return this.readSchemeResult(reply)
  }

  convertPDFDownloadForPMSBY(): void {
    this.saveSchemeReceipt('PMSBY', () => ({
      nominee: this.PMSBYNomineeName,
      account: this.PMSBYSelectedAccount,
      rows: this.receiptRows(),
    }))
  }

  private receiptRows(): Row[] {
    const { isMinorValRequired: isMinor, isDisableValRequired: isDisabled } = this
    const [line1, line2, city, state, pin] = this.nomineeAddressParts
    // The plainest receipt names no town.
    const town = isMinor || isDisabled ? [city, state] : []
    const name: Row = ['Nominee Name', this.PMSBYNomineeName]
    const birthday: Row = ['Nominee DOB', this.context.root.displayDate(this.PMSBYNomineeDOB)]
    const guardian: Row[] = [
      ['Guardian Name', this.PMSBYGuardName],
      ['Guardian Address', joined(' ', ...this.guardianAddressParts)],
    ]
    return [
      ['Registration Number', this.registrationNum],
      ['Account Number', this.PMSBYSelectedAccount],
      ['Email ID', this.PMSBYEmailId],
      ['Father/Spouse Name', this.fatherSpouseName],
      ...(isMinor && isDisabled ? [birthday, name] : [name, birthday]),
      ['Nominee Relation', this.selectedRelationDesc],
      ['Nominee Address', joined(' ', line1, line2, ...town, pin)],
      ['Is Nominee Minor', isMinor ? 'Yes' : 'No'],
      ...(isMinor ? guardian : []),
      ['Is Nominee Disable', isDisabled ? 'Yes' : 'No'],
      ...(isDisabled ? ([['Disablty Details', this.disabiltyDesc]] as Row[]) : []),
    ]
  }
}
