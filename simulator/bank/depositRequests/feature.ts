/*
 * Registers the list of deposit requests with its samples, and asks for it once with mode 1 and
 * once with mode 2.
 */
import type { Feature } from '../Feature'
import { listDepositRequests } from './list'
import { sampleDepositRequests } from './samples'

export const depositRequests = {
  adapters: { DepositRequestListService: listDepositRequests },
  optionalMembers: ['maturityValue', 'InterestRate', 'fdDurationDay'],
  samples: sampleDepositRequests,
  stubs({ ask }) {
    for (const callModeForFdRd of ['1', '2']) ask('DepositRequestListService', { callModeForFdRd })
  },
} satisfies Feature
