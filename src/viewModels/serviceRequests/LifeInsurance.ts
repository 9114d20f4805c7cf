/*
 * Takes an enrolment for life cover from an empty form to its receipt. Clearing the form also asks
 * for the accounts, the reply fills the lists, and opening the confirmation settles what depends
 * on the nominee before it raises an event. The nominee's birthday and whether they are a minor
 * aren't among the values here: they come with the classes in `uses`, on the same object.
 */
import type { EngineReply } from '@/utils/connection/messages'
import type { CodeRecord } from '@/utils/format/codes'
import type { Row } from '@/utils/pdf/parts'
import { subject } from '../subjects'
import { CODE_OF, CodeLink } from './CodeLink'
import { InsuredNominee, noNominee } from './InsuredNominee'
import { RequestFields } from './RequestFields'
import { Schemes, type SchemeAccount } from './Schemes'
import { TextChecks } from './TextChecks'

const values = () => ({
  PMJJBYOperativeAcctList: [] as SchemeAccount[],
  PMJJBYNomRelationList: [] as CodeRecord[],
  PMJJBYSelectedAccount: '',
  nomineeName: '',
  nomineeSelectedRelation: '',
  nomineeAddress: '',
  nomineeAddressPin: '',
  guardName: '',
  guardAddr: '',
})

/** PMJJBY: an account is enrolled for life cover. */
export class LifeInsurance extends subject({
  values,
  uses: [RequestFields, TextChecks, Schemes, InsuredNominee, CodeLink],
}) {
  clearPMJJBYModel(): void {
    this.endPMJJBY()
    this.askForAccounts('CSR', 'JRL')
  }

  /** The customer has left the form and what follows it. */
  endPMJJBY(): void {
    // `values()` doesn't cover the nominee's fields that `InsuredNominee` brings, so `noNominee()`
    // has to empty those as well.
    Object.assign(this, values(), noNominee())
  }

  initPMJJBYAuth(successResponse?: EngineReply, errorResponse?: unknown): void {
    const { accounts, relations } = this.readSchemeLists(successResponse, errorResponse)
    // A list missing from the reply leaves the present one in place, but an empty list replaces
    // it.
    this.PMJJBYOperativeAcctList = accounts ?? this.PMJJBYOperativeAcctList
    this.PMJJBYNomRelationList = relations ?? this.PMJJBYNomRelationList
    this.leaveWithoutAccounts(this.PMJJBYOperativeAcctList, 'onServicesClick')
  }

  /** Asks to confirm the enrolment. Only a minor has a guardian. */
  openPMJJBYConfirmationDialogBoxFunc1(): void {
    this.selectedRelationDesc =
      this.retrieveCode(this.PMJJBYNomRelationList, this.nomineeSelectedRelation) ?? ''
    // This has to come before the event below, or a guardian entered for an earlier answer would
    // still be there.
    if (!this.isMinorValRequired) this.guardName = this.guardAddr = ''
    this.setPPFDate()
    this.askForMode('transactionMode')
    this.backFlag = CODE_OF.lifeInsurance
    this.context.root.resetAuthorisation()
    // Anything but "N", even an empty answer, takes the event with the 1. `PensionScheme` has it
    // the other way round.
    this.context.page.setEvent(this.PMSBYNomineeMinorType === 'N' ? 'onConfirmClick' : 'onConfirmClick1')
  }

  /**
   * True means that the enrolment has failed.
   */
  parsePMJJBYSuccessResp(reply: EngineReply): boolean {
    return this.readSchemeResult(reply)
  }

  convertPDFDownloadForPMJJBY(): void {
    // A receipt has eight rows, and ten with these two for a minor.
    const guardian: Row[] = [
      ['Guardian Name', this.guardName],
      ['Guardian Address', this.guardAddr],
    ]
    this.saveSchemeReceipt('PMJJBY', () => ({
      nominee: this.nomineeName,
      account: this.PMJJBYSelectedAccount,
      rows: [
        ['Registration Number', this.registrationNum],
        ['Account Number', this.PMJJBYSelectedAccount],
        ['Nominee Name', this.nomineeName],
        ['Nominee DOB', this.context.root.displayDate(this.PMSBYNomineeDOB)],
        ['Nominee Relation', this.selectedRelationDesc],
        ['Address', this.nomineeAddress],
        ['Nominee PIN', this.nomineeAddressPin],
        ['Is Nominee Minor', this.isMinorValRequired ? 'Yes' : 'No'],
        ...(this.isMinorValRequired ? guardian : []),
      ],
    }))
  }
}
