/** What goes to the bank's middleware and what comes back. */

export interface AdapterRequest {
  adapter: string
  procedure: 'processRequest'
  /** One element: the JSON text of the request's fields, sealed on phones. */
  parameters: unknown[]
}

/** One record of a reply. Beside these members it holds the adapter's own data. */
export interface ResponseRecord {
  errors?: unknown
  errorMessage?: string
  genericErrorMsg?: string
  errorCode?: string | number
  /** "Y": the answer to a challenge was right, and the error is about the request that had waited for it. */
  isAnswerAccepted?: string
  forceLoginPassword?: string
  forceTxnPassword?: string
  sessKey?: string
  action?: string
  actionDetails?: { params: Record<string, unknown> }[]
  authorization_action?: string
  [member: string]: unknown
}

/** A reply as it comes over the wire. */
export interface ServerReply {
  isSuccessful?: string | boolean
  error?: unknown
  errorMsg?: string
  mbParam?: string
  responsesList?: ResponseRecord[]
  [member: string]: unknown
}

/** The one form in which the engine reads every reply. */
export interface InvocationResponse {
  status: 200
  invocationContext: null
  invocationResult: InvocationResult
}

/**
 * `response` is a JSON text for an error reply, a record otherwise; a reply that demands a step-up
 * has none: there the members of its first record stand here.
 */
export interface InvocationResult extends ResponseRecord {
  isSuccessful?: boolean
  statusCode?: number
  statusReason?: string
  response?: string | EngineReply
}

/**
 * The reply that the engine keeps and hands to callbacks and pages: the reply's body or its first record.
 * `invocationResult` stands for the reply itself where it had none of its own.
 */
export interface EngineReply extends ResponseRecord {
  responsesList?: ResponseRecord[]
  mbParam?: string
  invocationResult?: EngineReply
}

/** The status with which a web server turns away a form that is longer than it takes: nothing has reached the bank. */
export const TOO_LARGE = 413

/** Why a request failed on the way. */
export interface FailureRecord {
  errorMsg?: string
  errorCode?: string
  responsesList?: ResponseRecord[]
  [member: string]: unknown
}

/** A call of a server that is not the bank's. */
export interface ExternalServiceRequest {
  service: { protocol: string; host: string; port: number | string; apiEndpoint: string }
  method: string
  data: unknown
}

export interface ExternalServiceResponse {
  status: number
  data: unknown
}
