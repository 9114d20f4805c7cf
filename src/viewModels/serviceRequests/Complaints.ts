import { firstOf, maybe, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import type { ChosenDate } from '@/utils/format/dates'
import { askAbout } from '../forms'
import { subject } from '../subjects'
import {
  branchList,
  codeLists,
  complaintAccounts,
  complaintHistory,
  pinCode,
  states,
  type Code,
  type ComplaintAccounts,
  type ComplaintBranch,
  type ComplaintDetails,
} from './complaintReplies'
import { RequestFields } from './RequestFields'

/** What is known of a branch beside its ID. */
const noBranch = () => ({ crmPincode: '', branchName: '', branchAddress: '', district: '', state: '' })

const blank = () => ({
  crmAccountNumber: '',
  /** The nickname of the account. */
  crmAccountName: '',
  /** The number of an account of another kind. */
  crmOthAccountNumber: '',
  crmSelectedRequest: '',
  crmSelectedCategory: '',
  crmSelectedCategoryType: '',
  crmSelectedCategorySubType: '',
  crmCountryCode: '',
  crmmobileNumber: '',
  crmEmail: '',
  crmSelectedState: '',
  /** The ID of the branch. */
  crmSolId: '',
  ...noBranch(),
  crmRemarks: '',
  /** "O" for an own account, "F" for one of another kind. */
  crmSendAccount: '',
  searchBranch: '',
})

const values = () => ({
  ...blank(),
  crmAccountList: [] as ComplaintAccounts['accountList'],
  crmCategoryList: [] as Code[],
  crmCategoryTypeList: [] as Code[],
  crmCategorySubTypeList: [] as Code[],
  /** The chosen category as it is sent, as are its type and sub-type. Each is put together anew before it goes out. */
  crmSelectedCategoryHidden: '',
  crmSelectedCategoryTypeHidden: '',
  crmSelectedCategorySubTypeHidden: '',
  crmStateList: [] as { Value: string }[],
  crmBranchList: [] as ComplaintBranch[],
  complaintHistoryFromDate: '' as ChosenDate,
  complaintHistoryToDate: '' as ChosenDate,
  /** The reply with the complaints of the chosen period. */
  crmHistoryList: {} as EngineReply,
})

/** What a complaint is about, from the widest choice to the closest. */
const CHOICES = [
  'crmSelectedRequest',
  'crmSelectedCategory',
  'crmSelectedCategoryType',
  'crmSelectedCategorySubType',
] as const

/** The list that each choice brings for the next one, and how the bank calls it. */
const LISTS = {
  1: ['crmCategoryList', 'categoryList'],
  2: ['crmCategoryTypeList', 'categoryTypeList'],
  3: ['crmCategorySubTypeList', 'categorySubTypeList'],
} as const
type ListStep = keyof typeof LISTS

function listEvent(step: ListStep): string {
  if (step === 1) return 'fetchCrmCategory'
  return step === 2 ? 'fetchCrmCategoryType' : 'fetchCrmCategorySubType'
}

const BRANCH_ID_LENGTH = 6

/** A chosen record as it is sent. What isn't on the list is not. */
function chosenOf(codes: readonly Code[], code: string): string {
  const chosen = codes.findLast(({ Content }) => Content === code)
  return chosen ? `${chosen.Content}|${chosen.Value}` : ''
}

/** Complaints and requests that the customer writes to the bank, step by step. */
export class Complaints extends subject({ values, uses: [RequestFields] }) {
  get crmRequestType() {
    const texts = this.context.root.appLiterals.APP.SERVICES.CRM
    return [
      { reqType: texts.COMPLAINT, reqValue: 'Complaint' },
      { reqType: texts.SERVICE, reqValue: 'Service' },
    ]
  }

  get crmAccountNickName(): string {
    const isChosen = (one: { accountNumberValue: string }) => one.accountNumberValue === this.crmAccountNumber
    return this.crmAccountList.findLast(isChosen)?.accountNickName ?? ''
  }

  get hasIndianMobile(): boolean {
    return [0, 91].includes(Number(this.crmCountryCode))
  }

  /** No mobile number is as low as this. In India they have ten digits, and begin with 6 at least. */
  get belowMobileNumbers(): number {
    return this.hasIndianMobile ? 5_999_999_999 : 999_999
  }

  get complaints(): ComplaintDetails[] {
    return firstOf(this.crmHistoryList, complaintHistory).complaintHistoryList
  }

  /** Empties what was entered. The lists stay until they are asked for again. */
  crmCleanAll(): void {
    Object.assign(this, blank())
  }

  /** What follows a tap or a choice, by its number. */
  async mainCrmModuleCalls(step: number): Promise<void> {
    switch (step) {
      case 0:
        return this.askForForm()
      case 1:
        return this.askForList(1)
      case 2:
        this.crmSelectedCategoryHidden = chosenOf(this.crmCategoryList, this.crmSelectedCategory)
        return this.askForList(2)
      case 3:
        this.crmSelectedCategoryTypeHidden = chosenOf(this.crmCategoryTypeList, this.crmSelectedCategoryType)
        return this.askForList(3)
      case 4:
        return this.askForStates()
      case 5:
        return this.askForPinCode()
      case 6:
        this.crmAccountName = this.crmAccountNickName
        return
      case 7:
        // The complaint system takes a nickname without its first blank. The form goes on showing the whole.
        this.crmAccountName = this.crmAccountNickName.replace(' ', '')
        this.crmSendAccount = this.accountType === 'OTH' ? 'F' : 'O'
        this.crmSelectedCategorySubTypeHidden = chosenOf(
          this.crmCategorySubTypeList,
          this.crmSelectedCategorySubType,
        )
    }
  }

  /**
   * Opens the form, which reads its accounts itself: the bank may have asked for more proof before it sent them. Whoever
   * comes back from the branches finds them as they were.
   */
  enterComplaint(reply: EngineReply): void {
    if (this.accountType === 'OPR') {
      const { accountList } = firstOf(reply, complaintAccounts)
      this.crmAccountList = accountList.map(one => withKnown(one, { accountNumber: one.accountNumberValue }))
      this.accountType = 'OWN'
    }
    this.searchBranch = ''
    this.crmPinCodeDetails(reply)
    this.leaveWithoutAccounts(this.crmAccountList, 'onServiceReqCloseClick')
  }

  crmPinCodeDetails(reply: EngineReply): void {
    this.crmPincode = firstOf(reply, pinCode).zipCode || this.crmPincode
  }

  searchBranchDetails(reply: EngineReply): void {
    if (reply.responsesList) this.crmBranchList = firstOf(reply, branchList).crmBranchDetailsList
  }

  /** Takes a branch of the list, and asks for its PIN code. */
  chooseBranch({ branchId, branchName, branchAddress, district, state }: ComplaintBranch): void {
    Object.assign(this, noBranch(), { crmSolId: branchId, branchName, branchAddress, district, state })
    this.context.page.setEvent('fetchCrmPincode')
  }

  /** Forgets the branch: another state has others. */
  changeComplaintState(): Promise<void> {
    Object.assign(this, noBranch(), { crmSolId: '' })
    return this.mainCrmModuleCalls(4)
  }

  loadCRMTxnHistoryList(reply: EngineReply): void {
    this.crmHistoryList = reply
  }

  /** @forBanks */
  setCommonDefaultDate(): void {
    this.complaintHistoryFromDate = this.complaintHistoryToDate = this.context.root.businessDay()
  }

  private askForForm(): void {
    this.askForAccounts('NDP')
    this.context.page.setEvent('onRaiseComplaintClick')
  }

  /**
   * Asks what can be chosen next. What was chosen there no longer fits. A choice whose list doesn't come is taken back,
   * and can be made again.
   */
  private askForList(step: ListStep): Promise<void> {
    const [list, sent] = LISTS[step]
    const choice = CHOICES[(step - 1) as 0 | 1 | 2]
    for (const below of CHOICES.slice(step)) this[below] = ''
    return askAbout(
      listEvent(step),
      this.context,
      () => this[choice],
      reply => {
        const found = firstOf(reply, maybe(codeLists))
        const codes = this.filled(found, found?.[sent])
        if (codes) this[list] = codes
        else this[choice] = ''
      },
    )
  }

  private askForStates(): Promise<void> {
    return askAbout(
      'fetchCrmStateList',
      this.context,
      () => this.crmSelectedCategorySubType,
      reply => {
        const found = firstOf(reply, maybe(states))
        this.crmStateList = this.filled(found, found?.statesList) ?? this.crmStateList
        if (!this.crmStateList.length) this.crmSelectedCategorySubType = ''
      },
    )
  }

  /** Waits for a complete ID. What was known of another branch goes with the first digit that changes. */
  private async askForPinCode(): Promise<void> {
    Object.assign(this, noBranch())
    if (this.crmSolId.length !== BRANCH_ID_LENGTH) return
    await askAbout(
      'fetchCrmPincode',
      this.context,
      () => this.crmSolId,
      reply => this.crmPinCodeDetails(reply ?? {}),
    )
  }

  /** The rows of a list that has come. The engine tells of a failure, and this of a reply without any. */
  private filled<Row>(record: object | undefined, rows: Row[] | undefined): Row[] | undefined {
    if (rows?.length) return rows
    if (record) this.context.root.refuseWithout('')
    return undefined
  }
}
