/*
 * Changes the user ID with which a customer signs in to this app (G) or to internet banking (I).
 * The offer lists the customer's channels and keeps their codes in the session; the preview finds
 * the channel by its place in that list, checks the new ID and hands over a request to be
 * authorised. The submit then carries that request out, with the same checks made again.
 */
import { Refusal, type Call } from '../adapter'
import { askToAuthorise, authorises, type Request } from '../authorisation'
import type { Bank } from '../Bank'
import { CHANNELS, channelsOf, type ChannelCode } from '../channels/channels'
import type { Customer } from '../customers'
import type { Feature } from '../Feature'
import { shortMobileOf } from '../identity/people'
import { isTaken, masterIdOf, userIdsOf } from '../identity/userIds'
import { perSession } from '../state'

/** The ways to bank as the customer was last shown them: the request names one by its place there. */
const offered = perSession<{ codes: ChannelCode[] }>(() => ({ codes: [] }))

/** SMS and USSD banking know their customers by the phone. */
function userIdOf(customer: Customer, code: ChannelCode): string {
  if (code === 'G') return customer.userId
  return code === 'I' ? userIdsOf(customer).internet : shortMobileOf(customer)
}

function offer({ session }: Call) {
  const { user } = session
  const codes = (offered(session).codes = channelsOf(user))
  // Without both sign-in channels there is nothing to share, hence the test for two entries below.
  const signIns = codes.filter(code => code === 'G' || code === 'I').map(code => userIdOf(user, code))
  const isShared = signIns.length === 2 && signIns[0] === signIns[1]
  return {
    masterId: masterIdOf(user),
    channelList: codes.map(code => ({
      channelId: code,
      channelName: CHANNELS[code],
      userId: userIdOf(user, code),
    })),
    isUserIdshared: isShared ? 'Y' : 'N',
    warningMessage: isShared
      ? 'You use one user ID for this app and for internet banking.'
      : 'You can then no longer log in with your old user ID.',
  }
}

function refuseUnfit(bank: Bank, customer: Customer, code: ChannelCode, userId: string): void {
  // The ID arrives in lower case, so a-z is enough for the second test. It turns down IDs of
  // digits alone, such as 100042317.
  if (!/^[\w.@-]{4,32}$/.test(userId) || !/[a-z]/.test(userId)) {
    throw new Refusal(
      'Please use 4 to 32 letters, digits and . _ - @ for your user ID, and at least one letter.',
    )
  }
  if (userId === userIdOf(customer, code)) throw new Refusal('You have this user ID already.')
  // The customer is passed along so that an ID of their own, such as their first one, can be taken
  // up again.
  if (isTaken(bank, userId, customer)) {
    throw new Refusal(`The user ID ${userId} is taken. Please choose another one.`)
  }
}

function askToChange(call: Call) {
  const { bank, session, fields } = call
  const { user } = session
  // Places are compared as text, so an empty or missing index matches none. Before an offer the
  // list is empty and nothing can be chosen.
  const code = offered(session).codes.find((_, at) => String(at) === fields.channelIndex)
  if (code !== 'G' && code !== 'I') throw new Refusal('Please choose where you want to use a new user ID.')
  const userId = (fields.userId ?? '').trim().toLowerCase()
  refuseUnfit(bank, user, code, userId)
  const request: Request = {
    kind: 'changeUserId',
    auth: 'Transaction Password',
    // It is the customer's own, also in a company.
    matter: `New user ID: ${userId}`,
    carryOut() {
      // Somebody else may have taken the ID since the preview. This throws before anything is
      // changed.
      refuseUnfit(bank, user, code, userId)
      // Read before it changes: the first one is the master ID.
      const others = userIdsOf(user)
      if (code === 'G') user.userId = userId
      else others.internet = userId
      return `Your user ID for ${code === 'G' ? 'this app' : 'internet banking'} is now ${userId}.`
    },
    answer: successMessage => [{ successMessage, CHANNEL_ID: code, USER_ID: userId }],
  }
  // The preview shows the chosen channel alone, already with the new ID.
  return askToAuthorise(call, request, {
    masterId: masterIdOf(user),
    channelList: [{ channelId: code, channelName: CHANNELS[code], userId }],
  })
}

/** The user IDs with which customers sign in to this app and to internet banking. */
export const userIds = {
  adapters: {
    UserIdOfferService: call => [offer(call)],
    UserIdPreviewService: askToChange,
    UserIdSubmitService: authorises('changeUserId'),
  },
  optionalMembers: ['masterId', 'warningMessage', 'isUserIdshared', 'successMessage'],

  stubs({ ask }) {
    ask('UserIdOfferService')
    // Place 0 is found only because the offer before it has filled the session's list.
    ask('UserIdPreviewService', { channelIndex: 0, userId: 'meera.pillai' })
  },
} satisfies Feature
