import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { ViewModel, withValues } from './ViewModel'

const approvalRule = { ruleId: '', ruleValue: '', followHierarchy: '', noOfApprovers: '' }

/** Who may approve at one level. */
const approvalLevel = {
  roleDetailDesc: '',
  userRole: [{ userId: '', userIdValue: needed('') }],
  /** What the level's drop-down holds. */
  selectedUserRole: maybe(''),
}
export type ApprovalLevel = Read<typeof approvalLevel>

/** The record by which the bank tells a company's user that others must approve. */
const approvalRecord = {
  ruleAuthority: [{ rules: maybe([approvalRule]) }],
  userRoleDetails: maybe([approvalLevel]),
  LookUpCount: '',
}
export type ApprovalRecord = Read<typeof approvalRecord>

/** Banks that fill every member have an empty list, or an empty text, in the other records. */
export const isApprovalRecord = (record: ResponseRecord | undefined): boolean =>
  read(approvalRecord, record).ruleAuthority.length > 0

/** Whether a reply wants approvers or a proof before anything is done. */
export const asksToAuthorise = ({ responsesList = [] }: EngineReply): boolean =>
  responsesList.some(one => one?.authorization_action || isApprovalRecord(one)) ||
  proofIn(responsesList) !== ''

/** The name under which the drop-down of a level is marked. */
export const levelModel = (level: number) => `corpInit.corpModel.userRoleDetails[${level}].selectedUserRole`

const nothingOffered = () => ({
  /** The record from which the rules were last taken. */
  corpResponseList: undefined as ApprovalRecord | undefined,
  ruleAuthority: [] as ApprovalRecord['ruleAuthority'],
  ruleCount: 0,
  /** The text of the rule, when there is only one. */
  ruleAuthorityforSingle: '',
  followHierarchy: '',
  userRoleDetails: [] as ApprovalLevel[],
  selectedRuleId: '',
  /** How many approvers the chosen rule needs. */
  loopCount: '',
  /** The approver of each level, as far as they are chosen. */
  selectedUserRole: [] as (string | undefined)[],
  selectedUserRoleId: '',
  /** The chosen approvers as the bank takes them: "A|-|C". */
  selectedRoleasString: '',
  remarks: '',
})

/** The rules and approvers that the bank offers for one request, and what the customer has chosen of them. */
class CorpModel extends withValues(nothingOffered) {
  /** Where the chosen rule stands in its list. */
  ruleIndex = ''

  processCorpInit(records: ResponseRecord[] = []): void {
    this.context.services.Logger.info(`Process status of Corp Init response : ${records.length} records`)
    const record =
      read(maybe(approvalRecord), records.slice(0, 2).find(isApprovalRecord)) ?? this.corpResponseList
    this.corpResponseList = record
    const rules = record?.ruleAuthority[0]?.rules
    if (!record || !rules) return
    this.ruleAuthority = record.ruleAuthority
    this.ruleCount = rules.length
    const [only, another] = rules
    if (only && !another) {
      this.ruleAuthorityforSingle = only.ruleValue || only.ruleId
      this.followHierarchy = only.followHierarchy
      this.selectedRuleId = only.ruleId
      this.loopCount = only.noOfApprovers
    }
    // A refusal leads back here, too: of several rules, the levels of the chosen one stay.
    const isChosen = another && this.selectedRuleId
    if (record.userRoleDetails && !isChosen) this.userRoleDetails = record.userRoleDetails
    // A page that opens again on the same reply shows who has been chosen.
    this.userRoleDetails.forEach((level, at) => (level.selectedUserRole = this.selectedUserRole[at]))
  }

  updateCorpRoleDetails(records: ResponseRecord[]): void {
    this.context.services.Logger.info(
      `Process status of updateCorpRoleDetails response : ${records.length} records`,
    )
    const { userRoleDetails = [], LookUpCount } = firstOf(records, approvalRecord)
    this.userRoleDetails = userRoleDetails
    this.loopCount = LookUpCount || this.loopCount
  }

  /**
   * Takes the bank's answer to a choice of rule: a record with its levels, or the whole confirmation anew. Without one,
   * the levels that came with the rules hold for each of them. Where none came, a failure has the rule chosen again.
   */
  takeLevels(records?: ResponseRecord[]): void {
    this.resetRoleDetails()
    const answers = (records ?? []).slice(0, 2).filter(record => read(approvalRecord, record).userRoleDetails)
    const answer = answers.find(isApprovalRecord) ?? answers[0]
    if (answer) return this.updateCorpRoleDetails([answer])
    this.userRoleDetails = this.corpResponseList?.userRoleDetails ?? []
    if (!records && !this.userRoleDetails.length) this.selectedRuleId = ''
  }

  updateSelectedRuleDetails(): void {
    const rules = this.ruleAuthority[0]?.rules ?? []
    const rule = rules.find(({ ruleId }) => ruleId === this.selectedRuleId)
    if (!rule) return
    this.ruleIndex = String(rules.indexOf(rule))
    this.loopCount = rule.noOfApprovers
  }

  updateSelectedRoleDetails(level: number): void {
    this.selectedUserRole[level] = this.userRoleDetails[level]?.selectedUserRole
  }

  /** The fields that have to be chosen yet. Levels may be left out as long as the rule gets its approvers. */
  missingChoices(): string[] {
    if (this.ruleCount === 0) return []
    if (this.ruleCount > 1 && this.selectedRuleId === '') return ['corpInit.corpModel.selectedRuleId']
    if (this.selectedUserRole.filter(Boolean).length >= Number(this.loopCount || 0)) return []
    return this.userRoleDetails.flatMap((level, at) =>
      level.userRole.length && !this.selectedUserRole[at] ? levelModel(at) : [],
    )
  }

  getSelectedRoleDetailsAsString(): void {
    this.selectedRoleasString = Array.from(this.selectedUserRole, user => user || '-').join('|')
  }

  /** Approvers belong to the rule under which they were chosen. */
  resetRoleDetails(): void {
    for (const level of this.userRoleDetails) level.selectedUserRole = ''
    this.selectedUserRole = []
    this.selectedRoleasString = ''
  }

  /** Forgets the approvers and the remarks, but not the rule. @forBanks */
  resetCorpRoleDetailsandRemarks(): void {
    this.resetRoleDetails()
    this.followHierarchy = this.remarks = this.loopCount = ''
  }

  resetCorpInitDetails(): void {
    Object.assign(this, nothingOffered())
  }
}

/** Who must approve what a company's user has entered. */
export class CorpInit extends ViewModel {
  corpModel = new CorpModel(this.context)
}
