import type { Feature } from '../Feature'
import { workOffRequests } from './requests'

export const requests = {
  adapters: {},
  accessCodes: ['SERVICES'],
  catchUp: workOffRequests,
} satisfies Feature
