/*
 * Supplies the four view models of fund transfers and their lazily imported pages. The events of
 * `FundTransferInitiate` are built from `TABS`: what a tab submits is marked as sent by what it
 * confirms.
 */
import { FundTransfer } from '@/viewModels/fundTransfer'
import { OtherBankTransfer, WithinBankTransfer } from '@/viewModels/fundTransfer/PayeeTransfer'
import { SelfFundTransfer } from '@/viewModels/fundTransfer/SelfFundTransfer'
import { TABS } from '@/viewModels/fundTransfer/tabs'
import type { Feature } from '../Feature'

export default {
  ofJourney: {
    fundTransfer: FundTransfer,
    selfFundTransfer: SelfFundTransfer,
    withinBankTransfer: WithinBankTransfer,
    otherBankTransfer: OtherBankTransfer,
  },
  events: {
    FundTransferInitiate: Object.fromEntries(TABS.map(tab => [tab.submits, { sentBy: tab.confirms }])),
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
