import type { ExternalServiceRequest, ExternalServiceResponse } from './messages'

/** Calls of servers that are not the bank's. */
export interface HTTPConnectorOperations {
  setupHTTPConnectivity(): Promise<unknown>
  invokeService(request: ExternalServiceRequest): Promise<ExternalServiceResponse>
  disconnect(): void
}

export declare class HTTPConnector implements HTTPConnectorOperations {
  init(implementation: HTTPConnectorOperations): void
  setupHTTPConnectivity(): Promise<unknown>
  invokeService(request: ExternalServiceRequest): Promise<ExternalServiceResponse>
  disconnect(): void
}
