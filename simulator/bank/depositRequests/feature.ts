import type { Feature } from '../Feature'
import { listDepositRequests } from './list'
import { sampleDepositRequests } from './samples'

export const depositRequests = {
  adapters: { DepositRequestListService: listDepositRequests },
  optionalMembers: ['maturityValue', 'InterestRate', 'fdDurationDay'],
  stubs({ ask, bank }) {
    sampleDepositRequests(bank)
    for (const callModeForFdRd of ['1', '2']) ask('DepositRequestListService', { callModeForFdRd })
  },
} satisfies Feature
