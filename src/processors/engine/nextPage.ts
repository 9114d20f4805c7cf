import type { EngineReply } from '@/utils/connection/messages'
import { CURRENT_PAGE, CURRENT_SUB_FEATURE, type EventEntry, type PageTarget } from '../workflow'
import type { EngineState } from './EngineState'

type SuccessPage = EventEntry['successPage']

/** The page after an event whose way does not depend on a reply. */
export function getNextActionSequenceObject(
  successPage: SuccessPage,
  { currentPage, currentSubFeature }: Pick<EngineState, 'currentPage' | 'currentSubFeature'>,
): PageTarget | undefined {
  if (!successPage || Array.isArray(successPage)) return undefined
  const { pageName, subFeature = CURRENT_SUB_FEATURE } = successPage
  return {
    pageName: pageName === CURRENT_PAGE ? currentPage : pageName,
    subFeature: subFeature === CURRENT_SUB_FEATURE ? currentSubFeature : subFeature,
  }
}

/** The page after a reply. Of several targets whose condition holds, the last decides. One without always holds. */
export function getNextActionSequenceObjectForServiceCall(
  successPage: SuccessPage,
  reply: EngineReply,
): PageTarget | undefined {
  if (!Array.isArray(successPage)) return successPage
  return successPage
    .filter(({ condition }) => !condition || holds(reply.invocationResult?.[condition]))
    .at(-1)
}

/** A text is read as the literal that it spells: "false" and "0" don't hold, nor does a word that is no literal. */
function holds(value: unknown): boolean {
  if (typeof value !== 'string') return Boolean(value)
  try {
    return Boolean(JSON.parse(value))
  } catch {
    return false
  }
}
