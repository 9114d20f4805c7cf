/*
 * Connects the complaint form and its history to the services that the app calls. The three topic
 * services share readTopic and differ only in how many choices they pass on: none for categories,
 * one for their types, two for the subtypes. The submit service then checks all three again,
 * together with the branch and the account. The stubs walk the same path, each step feeding its
 * first choice to the next.
 */
import type {
  BranchList,
  CodeLists,
  ComplaintAccounts,
  States,
} from '../../../src/viewModels/serviceRequests/complaintReplies'
import type { Call } from '../adapter'
import type { Feature } from '../Feature'
import { accountsOf } from '../ledger'
import type { Sent } from '../sparse'
import { branches, branchWith, states } from './branches'
import { listComplaints, raiseComplaint } from './complaints'
import { readTopic } from './topics'

const listAccounts = ({ session }: Call): Sent<ComplaintAccounts>[] => [
  {
    accountList: accountsOf(session.customer, 'OPR').map(account => ({
      accountNumber: account.number,
      accountNumberValue: account.number,
      accountNickName: account.nickname,
    })),
  },
]

export const complaints = {
  adapters: {
    ComplaintAccountsService: listAccounts,
    // With no field to follow, readTopic stays at the top and offers the categories of the request
    // type.
    ComplaintCategoriesService: ({ fields }): Sent<CodeLists>[] => [
      { categoryList: readTopic(fields).choices },
    ],
    ComplaintCategoryTypesService: ({ fields }): Sent<CodeLists>[] => [
      { categoryTypeList: readTopic(fields, 'category').choices },
    ],
    // Both fields are followed in this order, since the types depend on the category chosen
    // before.
    ComplaintSubTypesService: ({ fields }): Sent<CodeLists>[] => [
      { categorySubTypeList: readTopic(fields, 'category', 'categoryType').choices },
    ],
    ComplaintStatesService: (): Sent<States>[] => [{ statesList: states.map(Value => ({ Value })) }],
    ComplaintBranchesService: ({ fields }): Sent<BranchList>[] => [
      { crmBranchDetailsList: branches.filter(({ state }) => state === fields.state) },
    ],
    BranchPinCodeService: ({ fields }) => [{ zipCode: branchWith(fields.branchId).zipCode }],
    ComplaintSubmitService: raiseComplaint,
    ComplaintHistoryService: listComplaints,
  },
  optionalMembers: [
    'status',
    'answer',
    'requestType',
    'category',
    'categoryType',
    'categorySubType',
    'mobileNumber',
    'email',
    'branch',
    'remarks',
  ],
  stubs({ ask }) {
    // Picks the first choice of a list and joins it as readTopic expects it back, for example
    // "C1|Cards and ATMs".
    const first = (adapter: Parameters<typeof ask>[0], list: string, fields: object) => {
      const [record] = ask(adapter, fields)
      const [{ Content, Value }] = record![list] as [{ Content: string; Value: string }]
      return `${Content}|${Value}`
    }
    const requestType = 'Complaint'
    const category = first('ComplaintCategoriesService', 'categoryList', { requestType })
    const chosen = { requestType, category }
    const categoryType = first('ComplaintCategoryTypesService', 'categoryTypeList', chosen)
    const closer = { ...chosen, categoryType }
    const categorySubType = first('ComplaintSubTypesService', 'categorySubTypeList', closer)
    // State, branch and PIN code come from one and the same branch, as the submit service refuses
    // a branch that lies in another state.
    const [{ branchId, state, zipCode }] = branches as [(typeof branches)[0]]
    ask('ComplaintBranchesService', { state })
    ask('BranchPinCodeService', { branchId })
    // No country code is sent, so the mobile number is read as an Indian one.
    ask('ComplaintSubmitService', {
      ...closer,
      categorySubType,
      sendAccount: 'O',
      accountNumber: '501004471926',
      mobileNumber: '9447004231',
      state,
      branchId,
      pinCode: zipCode,
      remarks: 'At the bus stand, on Monday',
    })
    ask('ComplaintHistoryService')
  },
} satisfies Feature
