import type { Feature } from '../Feature'
import { chooseRule } from './approvals'

export const approvals = {
  adapters: { ApprovalRuleService: chooseRule },

  stubs({ ask, signIn }) {
    signIn('company')
    ask('ApprovalRuleService', { ruleId: 'DIRECTOR' })
  },
} satisfies Feature
