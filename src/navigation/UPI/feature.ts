import { UpiActions } from '@/viewModels/payee/upi/UpiActions'
import { UpiLists } from '@/viewModels/payee/upi/UpiLists'
import { UpiParties } from '@/viewModels/payee/upi/UpiParties'
import { UpiUser } from '@/viewModels/payee/upi/UpiUser'
import { VirtualAddresses } from '@/viewModels/payee/upi/VirtualAddresses'
import { VPAPayees } from '@/viewModels/payee/upi/VPAPayees'
import type { Feature } from '../Feature'

export default {
  uses: ['payee', 'myProfile', 'services', 'fundTransfer'],
  subjects: { payee: [UpiActions, UpiLists, UpiParties, UpiUser, VirtualAddresses, VPAPayees] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
