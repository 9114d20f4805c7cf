import { CarLoans } from '@/viewModels/services/CarLoans'
import { CreditCardApplications } from '@/viewModels/services/CreditCardApplications'
import { OperativeAccounts } from '@/viewModels/services/OperativeAccounts'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'depositChanges'],
  subjects: { services: [OperativeAccounts, CarLoans, CreditCardApplications] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
