import { Devices } from '@/viewModels/myProfile/Devices'
import { PasswordRecovery } from '@/viewModels/myProfile/PasswordRecovery'
import { Passwords } from '@/viewModels/myProfile/Passwords'
import { ResendCodes } from '@/viewModels/myProfile/ResendCodes'
import type { Feature } from '../Feature'

export default {
  uses: ['appActivation', 'register'],
  subjects: { myProfile: [Passwords, ResendCodes, PasswordRecovery, Devices] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
