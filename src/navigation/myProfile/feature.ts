import { Language } from '@/viewModels/myProfile/Language'
import { PageDialog } from '@/viewModels/myProfile/PageDialog'
import { Passwords } from '@/viewModels/myProfile/Passwords'
import { ResendCodes } from '@/viewModels/myProfile/ResendCodes'
import type { Feature } from '../Feature'

export default {
  uses: ['appActivation', 'register'],
  subjects: { myProfile: [Passwords, ResendCodes, Language, PageDialog] },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
