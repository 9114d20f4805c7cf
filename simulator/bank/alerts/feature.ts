import type { Feature } from '../Feature'
import { sampleAlerts } from './samples'

/** What customers are told of without asking. */
export const alerts = {
  adapters: {},
  samples: sampleAlerts,
} satisfies Feature
