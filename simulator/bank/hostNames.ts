import type { ResponseRecord } from '../../src/utils/connection/messages'
import type { Fields } from './adapter'
import type { AdapterName } from './adapters'

const DELETED_PAYEE =
  'BNF Android_RegisteredVPAPayeeDetails DelVPAPayeeRq A_DeleteVPA_Payee Android_DeleteVPAPayeePreview_JSON.jsp'

/** What the bank's host calls a request: its type, page and event there, its id, and the page after it. */
const HOST_NAMES: Partial<Record<AdapterName, string[]>> = {
  TransactionLimitPreviewService: [
    'LCC SetLimitsFetchMode Default SETLIMITS_TXNMODE_FETCH SetLimits_FetchMode_JSON.jsp',
  ],
  PMJJBYContinueService: [
    'LCC Android_UPIProfileDeRegistration Continue Fetch_Transaction_Mode Android_UPIProfileDeRegistration_Continue_JSON.jsp',
  ],
  CloseDepositAuthService: [DELETED_PAYEE],
  AepsSubmitService: [DELETED_PAYEE],
  BillInstructionSubmitService: [
    'BBPSStandingInstruction SICreateNotification BBPS_SI_NOTIFICATION Android_BBPSCreateNotificationSI_JSON.jsp',
    'BBPSStandingInstruction SICreateAutopay BBPS_SI_AUTOPAY Android_BBPSCreateAutopaySI_JSON.jsp',
  ],
  CancelCardSubmitService: ['SubmitToHost CANCELDEBITCARD_SUBMITTOHOST'],
}

/** Why the host can't find a request by the names that came with it. */
export function strangeToHost(adapter: AdapterName, fields: Fields): ResponseRecord[] | undefined {
  const { txnType, pageName, eventExecuted, requestId, successPage } = fields
  const sent = [txnType, pageName, eventExecuted, requestId, successPage].filter(Boolean).join(' ')
  const known = HOST_NAMES[adapter] ?? [sent]
  return known.includes(sent)
    ? undefined
    : [{ errorMessage: `The bank's host knows no request "${sent}" for ${adapter}.` }]
}
