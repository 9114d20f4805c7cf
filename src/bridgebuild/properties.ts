import { readDocument } from '@/utils/documents/readDocument'

export interface ConnectionProperties {
  CONTEXT_URL: string
  /** "Y": requests go through the phone's own HTTP service, which trusts only the bank's certificate. */
  certPinning?: string
}

export const readConnectionProperties = () =>
  readDocument<ConnectionProperties>('bridgebuild/bridgeProps.json')
