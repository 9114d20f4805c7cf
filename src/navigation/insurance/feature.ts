/*
 * Registers the insurance pages as a feature that uses `services` and `payee`. The three view
 * models for the nominee, life and accident insurance join the `services` subject, and a page's
 * code is imported when it is first asked for.
 */
import { AccidentInsurance } from '@/viewModels/serviceRequests/AccidentInsurance'
import { InsuredNominee } from '@/viewModels/serviceRequests/InsuredNominee'
import { LifeInsurance } from '@/viewModels/serviceRequests/LifeInsurance'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee'],
  subjects: { services: [InsuredNominee, LifeInsurance, AccidentInsurance] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
