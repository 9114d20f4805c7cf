/*
 * Adds the subjects for operative accounts, car loans and credit card applications to `services`,
 * and names the two features it builds on.
 */
import { CarLoans } from '@/viewModels/serviceRequests/CarLoans'
import { CreditCardApplications } from '@/viewModels/serviceRequests/CreditCardApplications'
import { OperativeAccounts } from '@/viewModels/serviceRequests/OperativeAccounts'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'depositChanges'],
  subjects: { services: [OperativeAccounts, CarLoans, CreditCardApplications] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
