import { useRoot, useServices } from '@/controllers/inject'

/**
 * Gives what sends a request with its approvers and proofs, which it puts into the form in which they are sent. When one is
 * missing, it asks for that instead. `send` raises the event at once.
 */
export function useAuthorised(): (send: () => void) => void {
  const root = useRoot()
  const { ActionProcessor } = useServices()
  return send => {
    const { corpModel } = root.corpInit
    const stepup = root.StepupAuthenticate
    if (root.refuseMissing([...corpModel.missingChoices(), ...stepup.missingProofs()])) return
    corpModel.getSelectedRoleDetailsAsString()
    stepup.onContinueClick()
    ActionProcessor.confirm(send)
  }
}
