import { ForcedChange } from '@/viewModels/myProfile/ForcedChange'
import { KeychainCopy } from '@/viewModels/myProfile/KeychainCopy'
import { PasswordRecovery } from '@/viewModels/myProfile/PasswordRecovery'
import { Passwords } from '@/viewModels/myProfile/Passwords'
import { ResendCodes } from '@/viewModels/myProfile/ResendCodes'
import type { Feature } from '../Feature'

export default {
  uses: ['appActivation', 'register'],
  subjects: { myProfile: [Passwords, ResendCodes, ForcedChange, KeychainCopy, PasswordRecovery] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
