/*
 * Turns the reply of a listed adapter into a title and the bank's words about what was done. The
 * table pairs each such adapter with its title and, for some, the reply member to quote. A lookup
 * goes by the adapter's name first and then reads that member from the first record of the reply.
 * Nothing is stored here: the caller gets the pair, or undefined for an adapter outside the table.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { AdapterName } from '../adapters'

/**
 * What customers do without being asked to authorise it, by the adapters that do it: how their activities call it, and
 * the member of the reply that holds the bank's words.
 */
const DEEDS: Partial<Record<AdapterName, [title: string, words?: string]>> = {
  ActivateFingerprintService: ['Fingerprint login', 'message'],
  AppActivationSubmitService: ['Activation of a phone', 'message'],
  BalanceCertificateService: ['Balance certificate'],
  BillComplaintSubmitService: ['Complaint about a bill payment', 'successMessage'],
  BindPhoneService: ['Binding of a phone', 'MESSAGE_DESCRIPTION'],
  CancelMMIDService: ['Cancellation of an MMID', 'successMessage'],
  ChangeMpinSubmitService: ['New MPIN', 'message'],
  ComplaintSubmitService: ['Complaint or request', 'successMessage'],
  DeactivateDeviceService: ['Deactivation of a phone', 'message'],
  DepositCertificateService: ['Interest certificate'],
  EducationCertificateService: ['Interest certificate'],
  GenerateMMIDService: ['New MMID', 'successMessage'],
  GreenPinSubmitService: ['New PIN for a debit card', 'successMessage'],
  HousingCertificateService: ['Interest certificate'],
  MailDeleteService: ['Deletion of mail', 'deleteMsg'],
  MailSendService: ['Mail to the bank', 'successMsg'],
  PassbookFileService: ['Download of a statement', 'fileName'],
  QuietHoursUpdateService: ['Quiet hours', 'successMessage'],
  ReferFriendService: ['Referral of a friend', 'successMsg'],
  RenameDeviceService: ['New name for a phone', 'message'],
  StatementFileService: ['Download of a statement', 'fileName'],
  UPICollectSubmitService: ['UPI request for money', 'SuccessMsg'],
  UPIDisputeService: ['Complaint about a UPI payment', 'SuccessMsg'],
  UploadProfilePicService: ['New profile photo'],
}

export function deedOf(
  name: AdapterName,
  [reply]: ResponseRecord[],
): [title: string, words: string] | undefined {
  const [title, words = ''] = DEEDS[name] ?? []
  // Undefined means that the adapter isn't listed, while a listed one gives a pair even if the
  // reply is empty. ActivateFingerprintService with [{ message: 'Done' }] gives ['Fingerprint
  // login', 'Done'], and with [] it gives ['Fingerprint login', ''].
  return title === undefined ? undefined : [title, String(reply?.[words] ?? '')]
}
