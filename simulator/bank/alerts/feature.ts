/*
 * Ties listing, setting and authorising alerts to the names of the app's services, and hands over
 * the samples and the catching up.
 */
import { authorises } from '../authorisation'
import type { Feature } from '../Feature'
import { sendAlerts } from './notices'
import { askToSet, listAlerts } from './requests'
import { sampleAlerts } from './samples'

/** What customers are told of without asking. */
export const alerts = {
  adapters: {
    AlertListService: listAlerts,
    AlertPreviewService: askToSet,
    AlertSubmitService: authorises('alert'),
  },
  optionalMembers: ['accountNickName'],
  samples: sampleAlerts,
  catchUp: sendAlerts,
  // The sign-in alert belongs to no account, so one channel completes its form.
  stubs({ ask }) {
    ask('AlertPreviewService', { alertId: 'SIGNIN', status: 'ON', inbox: 'Y' })
  },
} satisfies Feature
