import type { ResponseRecord } from '../../../src/utils/connection/messages'
import { Refusal, type Call, type OpenCall } from '../adapter'
import { askToAuthorise } from '../authorisation'
import type { Customer } from '../customers'
import { setPassword } from '../identity/passwords'
import { PASSWORD_RULES, SMS_RULES, STRENGTH, USSD_RULES } from '../identity/rules'
import { perSession } from '../state'
import { CHANNELS, channelsOf, choiceOf, type ChannelCode } from './channels'

/** The passwords that a channel can't do without, by the request fields that bring them. */
const PASSWORDS = {
  S: { field: 'smsPassword', called: 'SMS password', length: SMS_RULES.minLength },
  U: { field: 'ussdPin', called: 'USSD PIN', length: USSD_RULES.pinLength },
} as const

/** What somebody wants to change. Nothing of it counts before the last step. */
interface Change {
  added: ChannelCode[]
  dropped: ChannelCode[]
  passwords: { smsPassword?: string; ussdPin?: string; loginPassword?: string }
}
const changeOf = perSession<{ change?: Change }>(() => ({}))
