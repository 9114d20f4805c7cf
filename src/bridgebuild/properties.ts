import { readDocument } from '@/utils/documents/readDocument'
import { saysYes } from '@/utils/documents/saysYes'

export interface ConnectionProperties {
  CONTEXT_URL: string
  /** "Y": requests go through the phone's own HTTP service, which trusts only the bank's certificate. */
  certPinning?: string
}

export const readConnectionProperties = () =>
  readDocument<ConnectionProperties>('bridgebuild/bridgeProps.json')

/** An error where a bank has written neither yes nor no: its customers may rely on the certificate. */
export function pinsCertificate({ certPinning }: ConnectionProperties): boolean {
  const isPinned = saysYes(certPinning)
  if (isPinned === undefined) throw new Error('certPinning')
  return isPinned
}
