import { FundTransfer } from '@/viewModels/fundTransfer'
import { OtherBankTransfer, WithinBankTransfer } from '@/viewModels/fundTransfer/PayeeTransfer'
import { SelfFundTransfer } from '@/viewModels/fundTransfer/SelfFundTransfer'
import type { Feature } from '../Feature'

export default {
  ofJourney: {
    fundTransfer: FundTransfer,
    selfFundTransfer: SelfFundTransfer,
    withinBankTransfer: WithinBankTransfer,
    otherBankTransfer: OtherBankTransfer,
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
