import type { RootScope } from '@/controllers/RootScope'

/** Asks for the approvers and proofs that are missing. When none is, puts them into the form in which they are sent. */
export function readyToAuthorise(root: RootScope): boolean {
  const { corpModel } = root.corpInit
  const stepup = root.StepupAuthenticate
  if (root.refuseMissing([...corpModel.missingChoices(), ...stepup.missingProofs()])) return false
  corpModel.getSelectedRoleDetailsAsString()
  stepup.onContinueClick()
  return true
}
