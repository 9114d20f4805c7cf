import { ChannelPasswords } from '@/viewModels/register/ChannelPasswords'
import { Channels } from '@/viewModels/register/Channels'
import { ChannelSteps } from '@/viewModels/register/ChannelSteps'
import { Enquiry } from '@/viewModels/register/Enquiry'
import { ExistingUser } from '@/viewModels/register/ExistingUser'
import { Journey } from '@/viewModels/register/Journey'
import { NewUser } from '@/viewModels/register/NewUser'
import { PasswordPairs } from '@/viewModels/register/PasswordPairs'
import { Rules } from '@/viewModels/register/Rules'
import type { Feature } from '../Feature'

export default {
  uses: ['myProfile', 'appActivation'],
  subjects: {
    register: [
      Rules,
      Journey,
      NewUser,
      PasswordPairs,
      ExistingUser,
      Enquiry,
      Channels,
      ChannelPasswords,
      ChannelSteps,
    ],
  },
  pages: import.meta.glob('./resources/*.vue'),
} as const satisfies Feature
