/*
 * Adds the form and the request for billers to `payee`, the feature it builds on.
 */
import { BillerForm } from '@/viewModels/payee/BillerForm'
import { BillerRequest } from '@/viewModels/payee/BillerRequest'
import type { Feature } from '../Feature'

export default {
  uses: ['payee'],
  subjects: { payee: [BillerForm, BillerRequest] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
