/*
 * Forwards calls to the implementation that `init` bound last.
 */
import { facadeOf, nothing } from './facade'
import type { ExternalServiceRequest, ExternalServiceResponse } from './messages'

/** Calls of servers that are not the bank's. */
export interface HTTPConnectorOperations {
  /** @forBanks */
  setupHTTPConnectivity(): Promise<unknown>
  invokeService(request: ExternalServiceRequest): Promise<ExternalServiceResponse>
  /** @forBanks */
  disconnect(): void
}

/**
 * The facade makes its methods from these keys. Until `init`, `invokeService` answers undefined,
 * not a promise.
 */
export class HTTPConnector extends facadeOf<HTTPConnectorOperations>({
  setupHTTPConnectivity: nothing,
  invokeService: nothing,
  disconnect: nothing,
}) {}
