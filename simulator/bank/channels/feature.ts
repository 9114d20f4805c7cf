/*
 * Changes the ways in which a customer can bank, for somebody signed in as well as for somebody
 * still registering. Both paths keep the choice in the session through beginChange, pick it up
 * again with continueChange, and alter the customer's channels only in carryOut. A signed-in
 * customer goes from change to preview to submit, and the preview hands the work to the
 * authorisation. A registration has no such step: its last request, to the accounts or the finish
 * service, carries the choice out directly.
 */
import { ONE_TIME_PASSWORD } from '../../activations'
import { Refusal, type OpenCall } from '../adapter'
import { askToAuthorise, authorises, type Request } from '../authorisation'
import type { Feature } from '../Feature'
import { HOW_TO_ACTIVATE } from '../identity/devices'
import { prospectsOf } from '../identity/people'
import { STRENGTH } from '../identity/rules'
import { accountChoice } from '../registration/accountChoice'
import { continueRegistration } from '../registration/registrations'
import { formOf } from '../registration/stubs'
import { beginChange, carryOut, continueChange, refuseUnfinished, withSecrets } from './changes'
import { CHANNELS, type ChannelCode } from './channels'
import { channelOffer } from './offer'

const named = (codes: ChannelCode[]) => codes.map(code => ({ channelName: CHANNELS[code] }))
const told = (message: string, codes: ChannelCode[]) => named(codes).map(one => ({ message, ...one }))

/** The last step of a choice that somebody makes while registering: it brings the choice itself, or the last password. */
function register(call: OpenCall): void {
  const { customer } = continueRegistration(call)
  const { selectedChannels, isFinalChannel } = call.fields
  // Being there is what counts: an empty selectedChannels is a choice too, and replaces any
  // earlier one. Without the field, the request has to say that it brings the last password.
  if (selectedChannels !== undefined) beginChange(call, customer)
  else if (isFinalChannel !== 'true') throw new Refusal('Please choose your other passwords first.')
  // continueChange reads the passwords from this same request, and carryOut refuses if one is
  // lacking for an added channel.
  carryOut(continueChange(call))
}

/** The ways in which a customer can bank: the app, internet banking, SMS and USSD. */
export const channels = {
  adapters: {
    ChannelOfferService: ({ session }) => [channelOffer(session.user)],
    ChannelChangeService(call) {
      const { added, dropped } = beginChange(call, call.session.user)
      // beginChange has already dropped what alters nothing, such as adding a channel that is in
      // use, so both lists can be empty although the request named channels.
      if (!added.length && !dropped.length) throw new Refusal('You have not changed anything yet.')
      return [{ enabledChannelList: named(added), disabledChannelList: named(dropped), rules: [STRENGTH] }]
    },
    // The result is thrown away on purpose. This step checks the form of the passwords without
    // storing them, so the preview has to bring them again.
    ChannelPasswordService(call) {
      continueChange(call)
      return [{ rules: [STRENGTH] }]
    },
    ChannelPreviewService(call) {
      const change = continueChange(call)
      // Refused here already, so that nobody is asked to authorise a change that carryOut would
      // turn down for a missing password.
      refuseUnfinished(change)
      const { added, dropped } = change
      const names = (codes: ChannelCode[]) => codes.map(code => CHANNELS[code]).join(', ')
      const request: Request = {
        kind: 'changeChannels',
        auth: 'Transaction Password',
        matter: {
          type: 'SR',
          title: 'Ways to bank',
          rows: {
            ...(added.length && { Add: names(added) }),
            ...(dropped.length && { Remove: names(dropped) }),
          },
        },
        carryOut(last) {
          // This calls the imported carryOut, not the method around it. Passwords in the
          // authorising request take precedence over those from the preview, and they are checked
          // again.
          carryOut(withSecrets(change, last))
          return 'Your ways to bank are changed.'
        },
        // The list of changed channels is added only once the change is done; other answers carry
        // the message alone.
        answer: (message, isDone) => [
          { message, ...(isDone && { channelList: [...told('Added', added), ...told('Removed', dropped)] }) },
        ],
      }
      return askToAuthorise(call, request, {
        enabledChannelList: named(added),
        disabledChannelList: named(dropped),
      })
    },
    ChannelSubmitService: authorises('changeChannels'),

    RegisterChannelChoiceService: {
      open(call) {
        beginChange(call, continueRegistration(call).customer)
        return [{ rules: [STRENGTH] }]
      },
    },
    RegisterChannelPasswordService: {
      open(call) {
        continueRegistration(call)
        continueChange(call)
        return [{ rules: [STRENGTH] }]
      },
    },
    RegisterChannelAccountsService: {
      // The choice is carried out before the accounts are offered, so a refusal in register keeps
      // the registration from going on to them.
      open(call) {
        register(call)
        return [accountChoice(continueRegistration(call).customer)]
      },
    },
    RegisterChannelFinishService: {
      open(call) {
        register(call)
        const next =
          call.fields.BUILDTYPE === 'MPIN'
            ? `This phone is not activated yet. ${HOW_TO_ACTIVATE}`
            : 'Please log in with your user ID.'
        return [{ message: `You can use this app now. ${next}` }]
      },
    },
  },
  accessCodes: ['CHANNELS'],
  optionalMembers: ['channalCode', 'rules'],

  stubs({ bank, ask }) {
    const choice = { selectedChannels: 'S,U', deselectedChannels: 'I' }
    const passwords = { smsPassword: '2580', ussdPin: '1470' }
    // The order matters: the password and preview requests are refused unless a choice has been
    // stored first.
    ask('ChannelChangeService', choice)
    ask('ChannelPasswordService', passwords)
    ask('ChannelPreviewService', passwords)

    ask('RegistrationIdentityService', formOf(prospectsOf(bank)[2]!))
    ask('RegistrationCodeService', { otp: ONE_TIME_PASSWORD })
    ask('RegisterChannelChoiceService', choice)
    ask('RegisterChannelPasswordService', passwords)
    // Both closing services run on the same stored choice. That works because carrying it out
    // leaves it in the session, and a repeat adds no channel twice.
    ask('RegisterChannelFinishService', { ...passwords, isFinalChannel: 'true' })
    ask('RegisterChannelAccountsService', { ...passwords, isFinalChannel: 'true' })
  },
} satisfies Feature
