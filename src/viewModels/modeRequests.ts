/** What a request says of itself when the bank is asked how it is to be authorised. */
export const noModeRequest = () => ({
  txnType: '',
  pageName: '',
  eventExecuted: '',
  requestId: '',
  successPage: '',
})

/**
 * By these texts the bank's host finds the way in which a request is authorised. They are the names of its own pages and
 * events, not of ours. It has no others: closing a deposit and the Aadhaar switch are authorised as the deletion of a payee
 * is, and name that one. Another request needs them only where the host asks for them.
 */
export const MODE_REQUESTS = {
  deletePayee: {
    txnType: 'BNF',
    pageName: 'Android_RegisteredVPAPayeeDetails',
    eventExecuted: 'DelVPAPayeeRq',
    requestId: 'A_DeleteVPA_Payee',
    successPage: 'Android_DeleteVPAPayeePreview_JSON.jsp',
  },
  transactionMode: {
    txnType: 'LCC',
    pageName: 'Android_UPIProfileDeRegistration',
    eventExecuted: 'Continue',
    requestId: 'Fetch_Transaction_Mode',
    successPage: 'Android_UPIProfileDeRegistration_Continue_JSON.jsp',
  },
  limit: {
    txnType: 'LCC',
    pageName: 'SetLimitsFetchMode',
    eventExecuted: 'Default',
    requestId: 'SETLIMITS_TXNMODE_FETCH',
    successPage: 'SetLimits_FetchMode_JSON.jsp',
  },
}
