/*
 * Takes the name and mobile number of a friend out of one line of text and files a request to call
 * them. While that request is pending, the same name and number lead back to it, so its
 * description serves as the key.
 */
import { Refusal, type Call } from '../adapter'
import { readText } from '../answers'
import type { Feature } from '../Feature'
import { fileRequest, requestsOf } from '../requests/requests'

/**
 * The name may hold hyphens and line breaks: it reaches to the last '-Mbnumber-'.
 */
const REFERRAL = /^RefferingAFriend-(.*)-Mbnumber-(.*)$/s
const MOBILE = /^[6-9]\d{9}$/

/** Who names the same friend again before they are called has lost the reply, and gets the same number. */
function refer({ bank, session, fields }: Call) {
  const [, name, mobile = ''] = REFERRAL.exec(fields.message ?? '') ?? []
  const friend = readText(name, "your friend's name")
  if (!MOBILE.test(mobile)) throw new Refusal("Please check your friend's mobile number.")

  const { customer } = session
  const description = `Call to ${friend}, ${mobile}`
  let request = requestsOf(customer).find(one => one.status === 'Pending' && one.description === description)
  if (!request) {
    // The callback gives the answer later, when filed is already assigned.
    const filed = fileRequest(bank, customer, description, () => {
      filed.answer = `We have called ${friend}. Thank you for telling us.`
    })
    request = filed
  }
  return [
    {
      successMsg: `Thank you. We will call ${friend} within a working day. Your reference number is ${request.reference}.`,
    },
  ]
}

export const referrals = {
  adapters: { ReferFriendService: refer },
  stubs({ ask }) {
    ask('ReferFriendService', { message: 'RefferingAFriend-Anil Kumar-Mbnumber-9847012345' })
  },
} satisfies Feature
