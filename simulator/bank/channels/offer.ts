import type { ResponseRecord } from '../../../src/utils/connection/messages'
import type { Customer } from '../customers'

/** What the page is told on which a customer chooses the ways to bank. */
export function channelOffer(customer: Customer): ResponseRecord {
  return { userId: customer.userId || customer.id, channelList: [] }
}
