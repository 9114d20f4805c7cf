import { firstOf, maybe, needed, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn, tellsOfError } from '@/utils/connection/records'
import { byDay } from '@/utils/lists/byDay'
import { comesBack, keepsEntries } from './forms'
import {
  APPROVE_AT_ONCE,
  CONFIRMATIONS,
  groupOf,
  OPEN,
  REJECT_AT_ONCE,
  type Group,
} from './pendingApproval/events'
import {
  approvalAuthorisation,
  approvalDetails,
  pendingItem,
  pendingLists,
  type ApprovalDetails,
  type PendingItem,
} from './pendingApproval/replies'
import { withValues } from './ViewModel'

interface LabelledKey {
  label: string
  /** The member of the details whose value the row shows. */
  value?: string
}

/** The name under which the drop-down of a level that follows is marked. */
export const nextApproverModel = (level: number) => `pendingApproval.nextApprovalArr[${level}]`

/** No approver is chosen for a level. */
const NOBODY = '-1'

const nothingChosen = () => ({
  pendingItem: read(pendingItem, {}),
  detailModel: {
    ...read(approvalDetails, {}),
    /** Those who have approved so far. */
    approvalHistoryArr: [] as string[],
    labelKeySetArr: [] as LabelledKey[],
  },
  /** The bank has told more of the open item than its list does. */
  hasDetails: false,
  approveAuthModel: read(approvalAuthorisation, {}),
  /** Who approves at each of the levels that follow. */
  nextApprovalArr: [] as string[],
  /** Why it is rejected. */
  reason: '',
  /** The customer comes back to the details or to the list, which stay. */
  isBack: false,
})

const nothing = () => ({ pendingList: [] as PendingItem[], ...nothingChosen() })

/** What others have entered for a company and the customer is to approve. */
export class PendingApproval extends withValues(nothing) {
  override forget(): void {
    Object.assign(this, nothing())
  }

  get group(): Group | undefined {
    return groupOf(this.pendingItem.txnType)
  }

  get title(): string {
    const { TXN_DET, TXN_CPT, TXT_SR } = this.context.root.appLiterals.APP.PENDINGAPPROVAL.DETAILS
    return { payment: TXN_DET, biller: TXN_CPT, request: TXT_SR }[this.group ?? 'payment']
  }

  /** The latest first. An item whose date can't be read stands last. */
  get latestFirst(): PendingItem[] {
    return byDay(this.pendingList, item => item.txnDate, this.context.root.userDateFormat, 'latest')
  }

  /** Nothing of the last item shows with this one, or is sent for it. */
  choose(item: PendingItem): void {
    Object.assign(this, nothingChosen(), { pendingItem: item })
    this.context.root.resetAuthorisation()
  }

  responsePendingApproval(records: ResponseRecord[] = []): boolean {
    const isBack = comesBack(this)
    const [first] = records
    // A list that didn't come is not an empty one. The way back from an item may bring the item once more.
    if (!first || tellsOfError(first)) return false
    const tells = (blank: object) => Object.keys(blank).some(name => first[name])
    if (isBack && !tells(pendingLists) && tells({ ...approvalDetails, ...approvalAuthorisation }))
      return false
    const lists = firstOf(records, pendingLists)
    this.pendingList = [
      lists.approvalsPaymentList,
      lists.approvalsBeneficiaryList,
      lists.approvalsFTList,
      lists.approvalsBillerList,
      lists.approvalsSRList,
    ].flat()
    return true
  }

  responsePendingApprovalDetails(records: ResponseRecord[] = []): boolean {
    if (keepsEntries(this, records)) return false
    const details = firstOf(records, approvalDetails)
    // Not every list tells it. From here on it names this very item.
    this.pendingItem.refId ||= details.refId
    this.hasDetails = true
    const pairs = details.labelKeySet ? details.labelKeySet.split('|') : []
    this.detailModel = {
      ...details,
      approvalHistoryArr: details.approvalHistory ? details.approvalHistory.split(',') : [],
      labelKeySetArr: pairs.map(pair => {
        const [label = '', value] = pair.split('^')
        return { label, value }
      }),
    }
    return true
  }

  responsePendingSRDetails(records?: ResponseRecord[]): boolean {
    return this.responsePendingApprovalDetails(records)
  }

  /** The details and what they ask for have come in one reply. */
  responsePendingApprovalSwipeApproveDetails(records: ResponseRecord[] = []): void {
    const [details, asking] = records
    if (!details || !asking || tellsOfError(details) || tellsOfError(asking)) return
    this.responsePendingApprovalDetails([details])
    this.responseApproveAuth([asking, ...records])
  }

  responseApproveAuth(records?: ResponseRecord[]): void {
    if (!this.takeProof(records)) return
    this.nextApprovalArr = this.nextLevels.map(({ users, selectedApproverId: chosen }) =>
      users.some(({ User }) => User === chosen) ? chosen : NOBODY,
    )
  }

  responseRejectAuth(records?: ResponseRecord[]): void {
    if (this.takeProof(records)) this.reason = ''
  }

  /** Answers whether the reply asks for a decision. */
  private takeProof(records: ResponseRecord[] = []): boolean {
    const asking = firstOf(records, maybe(approvalAuthorisation))
    if (asking) this.approveAuthModel = { ...asking, auth: proofIn(records) }
    return Boolean(asking)
  }

  responseSuccess(records: ResponseRecord[] = []): boolean {
    return !tellsOfError(records[0])
  }

  /** What is decided leaves the list at once: the next one may not come. */
  takeResult(records?: ResponseRecord[]): void {
    if (!this.responseSuccess(records) || !records?.length) return
    this.pendingList = this.pendingList.filter(item => item !== this.pendingItem)
  }

  /** The levels that follow, each with the users who may approve there. */
  get nextLevels() {
    return (this.approveAuthModel.roleDetailsList ?? []).map(level => {
      const users = read([{ User: needed('') }], Reflect.get(level, level.roleDesc))
      const { selectedApproverId: User } = level
      return { ...level, users: users.length || !User ? users : [{ User }] }
    })
  }

  /** The fields of the levels for which nobody is chosen yet. */
  missingApprovers(): string[] {
    return this.nextLevels.flatMap(({ users }, at) =>
      users.length && this.nextApprovalArr[at] === NOBODY ? nextApproverModel(at) : [],
    )
  }

  /** For the pages that ask for the proof in a field of their own. */
  missingProof(): string[] {
    const { auth, authPwd } = this.approveAuthModel
    return auth && !authPwd ? ['pendingApproval.approveAuthModel.authPwd'] : []
  }

  /** The rows of a request that is neither a payment nor about a payee: those whose value has come. */
  rowsOf(details: ApprovalDetails): { label: string; text: string }[] {
    return this.detailModel.labelKeySetArr.flatMap(({ label, value = '' }) => {
      const text = read('', Reflect.get(details, value))
      return text ? { label, text } : []
    })
  }

  getListPageEvent(txnType: string): string | undefined {
    const group = groupOf(txnType)
    return group && OPEN[group]
  }

  getSwipeApproveEvent(): string | undefined {
    return this.group && APPROVE_AT_ONCE[this.group]
  }

  getSwipeRejectEvent(): string | undefined {
    return this.group && REJECT_AT_ONCE[this.group]
  }

  /** The page on which it is raised tells an approval from a rejection. */
  getAuthEvent(): string | undefined {
    const { approveAuthModel: asked } = this
    // Where the proof has no field of its own, a bank's workflow may still name it here.
    asked.authPwd = this.context.root.StepupAuthenticate.typedProof || asked.authPwd
    return CONFIRMATIONS[asked.auth]?.[this.group ?? 'payment']
  }
}
