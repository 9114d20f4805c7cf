import { AccidentInsurance } from '@/viewModels/services/AccidentInsurance'
import { InsuredNominee } from '@/viewModels/services/InsuredNominee'
import { LifeInsurance } from '@/viewModels/services/LifeInsurance'
import type { Feature } from '../Feature'

export default {
  uses: ['services', 'payee'],
  subjects: { services: [InsuredNominee, LifeInsurance, AccidentInsurance] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
