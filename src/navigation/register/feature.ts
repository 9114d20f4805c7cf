import { Enquiry } from '@/viewModels/register/Enquiry'
import { ExistingUser } from '@/viewModels/register/ExistingUser'
import { Journey } from '@/viewModels/register/Journey'
import { NewUser } from '@/viewModels/register/NewUser'
import { PasswordPairs } from '@/viewModels/register/PasswordPairs'
import { Rules } from '@/viewModels/register/Rules'
import type { Feature } from '../Feature'

export default {
  uses: ['myProfile', 'appActivation'],
  subjects: { register: [Rules, Journey, NewUser, PasswordPairs, ExistingUser, Enquiry] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
