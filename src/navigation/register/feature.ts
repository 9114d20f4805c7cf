import { Journey } from '@/viewModels/register/Journey'
import { Rules } from '@/viewModels/register/Rules'
import type { Feature } from '../Feature'

export default {
  uses: ['myProfile', 'appActivation'],
  subjects: { register: [Rules, Journey] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
