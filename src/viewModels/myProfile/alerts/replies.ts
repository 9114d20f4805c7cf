import { maybe, nickName, type Read } from '@/utils/connection/blanks'

/** "Yes" when the customer has chosen a channel, and nothing when the bank doesn't offer it. */
const alertDeliveryChannels = { emailAlert: '', smsAlert: '', inboxAlert: '', faxAlert: '', voiceAlert: '' }

const alert = {
  alertId: '',
  alertCategoryDescription: '',
  alertDescription: '',
  alertStatus: '',
  accountAlert: '',
  accountNumber: '',
  maskedAccountNumber: '',
  accountNickName: nickName,
  amountAlert: '',
  amountValue: '',
  currencyValue: '',
  /** Not empty when the alert ends after some days. */
  alertParamName: '',
  numberOfDays: '',
  frequencyAlert: '',
  /** The days of this frequency, as `readAlertDays` reads them. */
  alertFrequency: '',
  alertDeliveryChannels,
}
export type AlertEntry = Read<typeof alert>

const category = { alertCategory: '', subAlerts: [alert] }
export type AlertCategory = Read<typeof category>

export const alertList = {
  alertList: [category],
  /** Not empty when the customer has to prove who they are before an alert changes. */
  auth: '',
}
export type AlertList = Read<typeof alertList>

const alertDay = { weekDay: maybe(0), date: maybe(0), month: maybe(0), freqSeqNumber: maybe(0) }
export type AlertDay = Read<typeof alertDay>
export const alertDays = { alertFrequencyInfoString: maybe([alertDay]) }
