import dayjs from 'dayjs'
import type { ResponseRecord, ServerReply } from '../../src/utils/connection/messages'
import { tellsOfError } from '../../src/utils/connection/records'
import { ONE_TIME_PASSWORD } from '../activations'
import type { AdapterName } from '../bank/adapters'
import { Bank } from '../bank/Bank'
import { OTHER_BANKS } from '../bank/branches'
import type { RawReply } from '../bank/failures'
import { locations } from '../bank/locator/locations'
import { TOKEN_CODE, TRANSACTION_PASSWORD } from '../bank/proofs'
import { formOf } from '../bank/wire'

/** One request and what the bank has answered. */
export interface Recorded {
  adapter: AdapterName
  fields: object
  reply: ServerReply & { responsesList: [ResponseRecord, ...ResponseRecord[]] }
}

type Step = [adapter: AdapterName, fields?: object]

const customerOf = (bank: Bank, userId: string) => bank.customers.find(one => one.userId === userId)!

const signIn = (bank: Bank, userId: string): Step => [
  'AuthenticationService',
  { userId, password: customerOf(bank, userId).password },
]

function transfers(bank: Bank): Step[] {
  const payee = customerOf(bank, 'retail').payees[1]!
  const day = dayjs().add(1, 'week').day(3)
  const now = { fromIndex: 0, amount: '500', currency: 'INR' }
  const once = { ...now, date: day.date(), month: day.month() + 1, year: day.year() }
  const repeating = { ...once, frequencyType: 'M', installments: 6 }
  const toOwn = { toIndex: 1 }
  const toPayee = { toIndex: payee.index, networkId: payee.network }
  const toNeighbour = {
    beneficiaryName: 'Farida Khan',
    accountNo: customerOf(bank, 'stepup').accounts[0]!.number,
  }
  const toOtherBank = { ...toNeighbour, routingNum: OTHER_BANKS[0]!.bankValue, networkId: 'NFT' }
  const proof = { Mode: TRANSACTION_PASSWORD }
  return [
    ['SelfFundsTransferPreviewService', { ...now, ...toOwn }],
    ['SelfFundsTransferSubmitService', proof],
    ['SelfFundsScheduledTransferPreviewService', { ...once, ...toOwn }],
    ['SelfFundsScheduledTransferSubmitService', proof],
    ['SelfFundsRecurringTransferPreviewService', { ...repeating, ...toOwn }],
    ['SelfFundsRecurringTransferSubmitService', proof],
    ['BeneficiaryTransferPreviewService', { ...now, ...toPayee }],
    ['FundsTransferSubmitService', proof],
    ['BeneficiaryRecurringTransferPreviewService', { ...repeating, ...toPayee }],
    ['ScheduledTransferSubmitService', proof],
    ['BeneficiaryScheduledTransferPreviewService', { ...once, ...toPayee }],
    ['ScheduledTransferSubmitService', proof],
    ['AdhocTransferPreviewService', { ...now, ...toNeighbour }],
    ['FundsTransferSubmitService', { Mode: ONE_TIME_PASSWORD }],
    ['AdhocScheduledTransferPreviewService', { ...once, ...toNeighbour }],
    ['ScheduledTransferSubmitService', { Mode: ONE_TIME_PASSWORD }],
    ['RegenerateSMSOTP'],
    ['FundsTransferDoneService'],
    ['MoveMoneyLandingService'],
    ['FundsTransferInitService'],
    ['BeneficiaryBillerListService'],
    ['BeneficiaryTransferInitService', toPayee],
    ['SelfAccountsListService'],
    ['SelfFundsTransferInitService'],
    ['AdhocTransferInitService', { otherBank: true }],
    ['AdhocHomeBankContinueService', toNeighbour],
    ['AdhocOtherBankContinueService', toOtherBank],
    ['HomeBankIFSCSearchService'],
    ['OtherBankIFSCSearchService'],
    ['AccountNameEnquiryService', { to_acc: payee.accountNumber, to_acc_ifscCode: payee.ifsc }],
  ]
}

function accounts(bank: Bank): Step[] {
  const first = { accountIndex: 0 }
  const line = { ...first, accountType: 'OPR', transactionId: 0 }
  const mmid = { accountValue: customerOf(bank, 'retail').accounts[0]!.number }
  return [
    ['SwitchAccountDetailsService'],
    ['RefreshAccountDetailsService'],
    ['OperativeAccountService', first],
    ['DepositAccountService', first],
    ['LoanAccountService', first],
    ['MiniStatementDetailsService', line],
    ['OperativeAccountSearchService', first],
    ['DepositAccountSearchService', first],
    ['LoanAccountSearchService', first],
    ['TransactionDetailsService', line],
    ['GenerateMMIDService', mmid],
    ['ViewMMIDService', mmid],
    ['ShareMMIDService', mmid],
    ['CancelMMIDService', mmid],
  ]
}

function payees(bank: Bank): Step[] {
  const { payees, billers } = customerOf(bank, 'retail')
  const { index, nickName, email, mobile } = payees[1]!
  const neighbour = customerOf(bank, 'stepup')
  const added = { name: neighbour.name, accountNumber: neighbour.accounts[0]!.number }
  const otherBank = { accountType: 'SBA', ifsc: OTHER_BANKS[0]!.bankValue, networkType: 'NFT' }
  const proof = { Mode: ONE_TIME_PASSWORD }
  return [
    ['GetPayeeListService'],
    ['PayeeViewBeneficiaryDetailsService', { beneficiaryIndex: index }],
    ['PayeeViewBillerDetailsService', { billerIndex: billers![0]!.billerIndex }],
    ['PayeeViewSelfHoldingAccountsService'],
    ['PayeeBillerCategoriesService'],
    ['PayeeBeneficiaryInitService'],
    ['PayeeSearchIFSCService'],
    ['PayeeHomeBankBeneficiaryContinueService', { ...added, nickName: 'Farida' }],
    ['PayeeHomeBankBeneficiarySubmitService', proof],
    ['PayeeOtherBankBeneficiaryContinueService', { ...added, ...otherBank, nickName: 'Tailor' }],
    ['PayeeOtherBankBeneficiarySubmitService', proof],
    ['PayeeModifyBeneficiaryInitService', { beneficiaryId: index }],
    ['PayeeModifyBeneficiaryContinueService', { beneficiaryId: index, nickName, email, mobile }],
    ['PayeeModifyBeneficiarySubmitService', proof],
    ['PayeeDeleteBeneficiaryContinueService', { beneficiaryId: index }],
    ['PayeeDeleteBeneficiarySubmitService', proof],
  ]
}

function locator(): Step[] {
  const { latitude, longitude, branch_code: branchCode } = locations.find(({ type }) => type === 'BRANCH')!
  const bankid = 'DRB'
  return [
    [
      'JSONLocationService',
      { bankid, method: 'getLocationsAroundGeoCodes', latitude, longitude, radius: 25 },
    ],
    ['JSONLocationService', { bankid, method: 'getLocationsByBankID', searchString: 'Thrissur' }],
    ['JSONLocationService', { bankid, method: 'getBranchDetails', branchCode }],
  ]
}

function challenges(bank: Bank): Step[] {
  const answers = '100,Rex|103,Park'
  const [, again] = signIn(bank, 'again')
  return [
    signIn(bank, 'terms'),
    ['TermsConditionsStepupAuthenticatorService', { acceptTerms: 'Y' }],
    signIn(bank, 'stepup'),
    ['SMSOTPStepupAuthenticatorService', { smsOTP: ONE_TIME_PASSWORD }],
    signIn(bank, 'questions'),
    ['SecurityQuestionsStepupAuthenticatorService', { answers }],
    signIn(bank, 'token'),
    ['RSATokenStepupAuthenticatorService', { tokenCode: TOKEN_CODE }],
    signIn(bank, 'again'),
    ['PasswordChallengeStepupAuthenticatorService', again],
    signIn(bank, 'newcomer'),
    ['SetSecurityQuestionsStepupAuthenticatorService', { answers }],
  ]
}

/** Asks a simulated bank for everything that it does, and gives its replies in order. Fails when it refuses one. */
export async function recordBank(): Promise<Recorded[]> {
  const bank = new Bank()
  customerOf(bank, 'retail').linkedProfiles = ['company']
  const steps: Step[] = [
    signIn(bank, 'retail'),
    // Money moves first, so that all balances and lists agree.
    ...transfers(bank),
    ...accounts(bank),
    ...payees(bank),
    ...locator(),
    ['SwitchLinkedAccountDetailsService', { relationshipId: 'company' }],
    ['ApprovalRuleService', { ruleId: 'DIRECTOR' }],
    ...challenges(bank),
    ['LogoutService'],
  ]

  const recorded: Recorded[] = []
  let sessKey = ''
  for (const [adapter, fields = {}] of steps) {
    const request = formOf({ adapter, parameters: [JSON.stringify(fields)] })
    const { body } = (await bank.answer(request, sessKey)) as RawReply
    const reply = JSON.parse(body) as Recorded['reply']
    const [first] = reply.responsesList
    if (tellsOfError(first) || first.errorCode) throw new Error(`The bank has refused ${adapter}: ${body}`)
    sessKey = first.sessKey ?? ''
    recorded.push({ adapter, fields, reply })
  }
  return recorded
}
