import type { StubEntry } from '../../src/developer/UIStubsService'
import type { AdapterName } from '../bank/adapters'
import { recordBank, type Recorded } from './recording'

type Reply = Recorded['reply']

const delivered = (invocationResult: object, beside?: object) => ({
  status: 200,
  invocationContext: null,
  invocationResult,
  ...beside,
})

/** The engine takes a reply in this form for a result. */
const asRecord = (response: object) => delivered({ isSuccessful: true, response })

/** In a reply in this form the engine also looks for a challenge. */
const asText = (reply: Reply) => delivered({ isSuccessful: true, response: JSON.stringify(reply) })

const asSignIn = ({ responsesList: [invocationResult], ...others }: Reply) =>
  asRecord({ ...others, invocationResult })

const asChallenge = ({ responsesList: [first] }: Reply) => delivered({ ...first, isSuccessful: 'true' })

const asBareList = ({ responsesList }: Reply) => ({ invocationResult: { isSuccessful: true }, responsesList })

/** Whoever answers a challenge may get the next one, or the reply that was held back. */
function asAnswer(reply: Reply): object {
  const [first] = reply.responsesList
  return first.action ? asChallenge(reply) : asRecord({ ...reply, ...first })
}

const entry = (adapter: string, RESPONSE: object): StubEntry => ({ REQUEST: { adapter }, RESPONSE })

/** One entry answers all requests of an adapter, so its record holds what each of their pages reads. */
function together(requests: Recorded[]): Reply {
  const { reply } = requests[0]!
  const [first, ...later] = reply.responsesList
  const others = requests.map(other => other.reply.responsesList[0])
  return { ...reply, responsesList: [Object.assign({}, ...others, first), ...later] }
}

function locatorEntry(list: Recorded, branch: Recorded): StubEntry {
  const { responsesList } = together([list, branch])
  return {
    REQUEST: { adapter: list.adapter, procedure: 'processRequest', parameters: [list.fields] },
    RESPONSE: delivered({ isSuccessful: true, resultSet: responsesList[0].data }, { responsesList }),
  }
}

/** The built-in table of `UIStubsService`, from the replies of the simulated bank. */
export function stubTable(): StubEntry[] {
  const recorded = recordBank()
  const all = (adapter: AdapterName) => recorded.filter(one => one.adapter === adapter)
  const played = (adapter: AdapterName, form: (reply: Reply) => object = asRecord) =>
    entry(adapter, form(all(adapter)[0]!.reply))
  const terms = recorded.find(({ reply }) => reply.responsesList[0].action === 'TERMS_AND_CONDITIONS')!
  const [nearby, found, branch] = all('JSONLocationService') as [Recorded, Recorded, Recorded]

  // These are fixed, in order and form. Every other adapter follows by itself.
  const opening = [
    played('AuthenticationService', asSignIn),
    played('SwitchAccountDetailsService'),
    played('SwitchLinkedAccountDetailsService'),
    entry('AuthenticationServiceStepUP', asChallenge(terms.reply)),
    entry(
      'LogoutService',
      asRecord({ isSuccessful: 'true', responsesList: [{ message: 'LOGOUT SUCCESS' }] }),
    ),
    played('RefreshAccountDetailsService', asBareList),
    played('OperativeAccountService'),
    played('DepositAccountService'),
    played('LoanAccountService'),
    played('MiniStatementDetailsService'),
    played('OperativeAccountSearchService'),
    played('TransactionDetailsService'),
    played('ChequesDashboardViewService', ({ responsesList }) => delivered({ response: { responsesList } })),
    played('SelfFundsTransferInitService'),
    played('SelfFundsTransferPreviewService'),
    played('SelfFundsTransferSubmitService'),
    played('RefreshAccountDetailsService', reply => delivered({ isSuccessful: true }, reply)),
    played('ContactUsService', ({ responsesList: [table] }) => delivered(table)),
    locatorEntry(nearby, branch),
    played('GetPayeeListService'),
    played('PayeeViewBeneficiaryDetailsService', asText),
    played('PayeeBeneficiaryInitService', asText),
    played('PayeeOtherBankBeneficiaryContinueService', asText),
    played('PayeeHomeBankBeneficiaryContinueService'),
  ]
  const further = [...new Set(recorded.map(({ adapter }) => adapter))]
    .filter(adapter => !opening.some(({ REQUEST }) => REQUEST.adapter === adapter))
    .map(adapter => {
      const form = adapter.includes('StepupAuthenticator') ? asAnswer : asRecord
      return entry(adapter, form(together(all(adapter))))
    })
  return [...opening, locatorEntry(found, branch), ...further]
}
