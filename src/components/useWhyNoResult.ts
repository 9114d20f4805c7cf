import { computed, type ComputedRef } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { results } from '@/processors/engine/results'
import { toldProof } from '@/utils/connection/records'
import { asksToAuthorise } from '@/viewModels/corpInit'

/**
 * Why a page can't say that the bank has done something. A workflow may lead there after a failure, and also with a reply
 * that is no result: then only the bank's own `words` may call it one.
 */
export function useWhyNoResult(words: () => string | undefined): ComputedRef<string> {
  const root = useRoot()
  const { ActionProcessor, PageRoute } = useServices()
  const { whyFailed } = PageRoute.current
  const reply = ActionProcessor.getOpeningResponse()
  // One that speaks of proofs comes before them, also where it needs none.
  const isPreview = asksToAuthorise(reply) || toldProof(reply.responsesList) !== undefined
  const isResult = results.has(reply) && !isPreview
  return computed(
    () => whyFailed || (words() || isResult ? '' : root.appLiterals.APP.ERROR_MESSAGE.NO_RESULT),
  )
}
