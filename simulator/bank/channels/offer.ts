/*
 * Describes the channels a customer could have, marking those in use now, together with the rules
 * for the passwords that go with them.
 */
import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { Customer } from '../customers'
import { PASSWORD_RULES, SMS_RULES, STRENGTH, USSD_RULES } from '../identity/rules'
import { CHANNELS, channelsOf } from './channels'

/** What the page is told on which a customer chooses the ways to bank. */
export function channelOffer(customer: Customer): ResponseRecord {
  // Typed as plain strings because Object.entries yields its keys as such, and includes on a list
  // of ChannelCode would not accept them.
  const registered: string[] = channelsOf(customer)
  const channelList = Object.entries(CHANNELS).map(([channelCode, channelName]) => ({
    channelCode,
    channalCode: channelCode,
    channelName,
    selectionStatus: registered.includes(channelCode) ? '1' : '0',
  }))
  return {
    userId: customer.userId || customer.id,
    channelList,
    smsRules: [SMS_RULES],
    ussdRules: [USSD_RULES],
    loginPasswordRules: [PASSWORD_RULES],
    rules: [STRENGTH],
  }
}
