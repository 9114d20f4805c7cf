import { read } from '@/utils/connection/blanks'
import { EMAIL } from '@/utils/validation/textValidators'
import { subject } from '../../subjects'
import { nobodyToTell } from '../entries'
import { subFeature } from '../enumerations'
import { notificationField, type NotificationField, type TransferOffer } from '../replies'
import { UnderWay } from './UnderWay'

const SENT_NOTIFICATIONS = 6

/** The name under which the field of an address is marked. */
export const addressModel = (at: number) =>
  `moveMoney.transfers.notificationFields[${at}].notificationAddress`

/** A field for each channel that has an address. */
export const withAddresses = (details: unknown): NotificationField[] =>
  read([notificationField], details).flatMap(({ notificationChannel, notificationAddress }) =>
    notificationAddress ? { notificationChannel, notificationAddress, told: notificationAddress } : [],
  )

const values = () => ({
  ...nobodyToTell(),
  notificationAdhocFields: [] as NotificationField[],
  ifChangeNotification: false,
})

/** Where the payee is told of the transfer. */
export class Notices extends subject({ values, uses: [UnderWay] }) {
  /** Takes the addresses at which a payee from the list is told. */
  initNotificationDetails(details?: unknown): void {
    if (!this.is('BeneficiaryTransfer') || this.moveMoney.currentSubFeature === subFeature.Payee) return
    this.isNotificationDetailsEmpty(details)
    this.notificationFields = withAddresses(details)
  }

  isNotificationDetailsEmpty(details: unknown): void {
    const fields = read([notificationField], details)
    if (fields.length) this.isNotificationEmpty = fields.every(one => !one.notificationAddress)
  }

  /** The first field with an e-mail address that can't be one. Some banks show theirs only in part, with stars for the rest. */
  get wrongAddress(): string | undefined {
    const at = this.notificationFields.findIndex(
      ({ notificationChannel, notificationAddress: address }) =>
        /mail/i.test(notificationChannel) && address && !EMAIL.test(address.replaceAll('*', 'x')),
    )
    return at < 0 ? undefined : addressModel(at)
  }

  populateNotificationDetails(): void {
    const length = Math.max(this.notificationFields.length, SENT_NOTIFICATIONS)
    this.notificationValues = Array.from({ length }, (_, at) => ({
      notificationChannel: '',
      notificationAddress: '',
      ...this.notificationFields[at],
    }))
  }

  changeNotificationList(): boolean {
    return (this.ifChangeNotification = !Object.values(this.context.root.pageErrorArr).some(Boolean))
  }

  /** True when there are none to show. @forBanks */
  showNotifications(): boolean {
    if (this.is('SFT') || this.moveMoney.initFrmLandingPage || this.isNotificationEmpty) return true
    return !this.common.fromAuthPage && !this.notificationFields.length
  }

  /** An empty field for each way in which the bank can tell somebody who is not registered. */
  protected channelsOf({ notificationDetailsList }: TransferOffer): NotificationField[] {
    const { EMAIL_ID, MOBILE_SMS, FAX } = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    const labels = new Map(Object.entries({ email: EMAIL_ID, sms: MOBILE_SMS, fax: FAX }))
    return notificationDetailsList.flatMap(({ content }) =>
      content
        ? { notificationChannel: labels.get(content.toLowerCase()) ?? content, notificationAddress: '' }
        : [],
    )
  }
}
