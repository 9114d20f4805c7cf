import { afterPaint } from '@/components/whenIdle'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import type { EngineReply } from '@/utils/connection/messages'
import type { EventEntry } from '../workflow'
import type { EngineState } from './EngineState'
import type { RaisedEvent } from './events'
import { globalEvent, pageEvents, pagesAfter } from './findEvent'
import { COMMON } from './GlobalEventHandler'
import type { Messages } from './Messages'
import type { Navigator } from './Navigator'
import { planEvent } from './planEvent'
import type { RequestParameters } from './RequestParameters'

type Reply = Promise<EngineReply | undefined>

/** Holds an event back until what it needs is on the phone. Nearly always that is so, and it goes on at once. */
export class FeatureWait {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'FeatureLoader' | 'TemplateProcessor' | 'PageRoute'>,
    private readonly state: EngineState,
    private readonly messages: Messages,
    private readonly navigator: Navigator,
    private readonly parameters: RequestParameters,
  ) {}

  whenReady(event: RaisedEvent, handle: () => Reply): Reply {
    const isReady = this.services.FeatureLoader.isLoaded('common') && !this.reachesFurther(event)
    if (!isReady) return this.wait(event, handle)
    const reply = handle()
    this.loadNextPages(event)
    return reply
  }

  private async wait(event: RaisedEvent, handle: () => Reply): Reply {
    const { FeatureLoader, PageRoute } = this.services
    const isQuiet = event.flag !== undefined
    // A form may take back at once what it has set for its request. None is there before what every page needs.
    const entry = FeatureLoader.isLoaded('common') && this.entryOf(event)
    if (entry) {
      event.values = this.parameters.valuesNow(planEvent(entry, this.root))
      event.hasProof = this.root.isAuthorizationFlow && Boolean(event.values.Mode)
    }
    if (!isQuiet) this.navigator.cover(event)
    try {
      // The first page raises an event as it opens.
      await new Promise<void>(afterPaint)
      await FeatureLoader.loadFeature('common')
      if (this.reachesFurther(event)) await FeatureLoader.loadAll()
    } catch (failure) {
      if (!isQuiet) this.messages.tellNotLoaded(failure)
      throw failure
    }
    const isLeft = event.visit !== PageRoute.current.visit || event.customer !== this.state.customer
    return isLeft ? undefined : handle()
  }

  /** A bank's edit of a document may name a workflow or a view model that the page's feature doesn't bring. */
  private reachesFurther(event: RaisedEvent): boolean {
    const { FeatureLoader, TemplateProcessor } = this.services
    if (FeatureLoader.isComplete()) return false
    if (!TemplateProcessor.getWorkflowForSubFeature(event.subFeature)) return true
    const { parameters = {}, validationParams = [] } = this.entryOf(event) ?? {}
    const expressions = [...Object.values(parameters).flat(), ...validationParams]
    return expressions.some(expression => FeatureLoader.mayBring(String(expression)))
  }

  /** Fetches the pages that an event can lead to while the bank is asked. */
  private loadNextPages(event: RaisedEvent): void {
    const entry = this.entryOf(event)
    this.services.FeatureLoader.loadPagesAhead(pagesAfter(entry ? [entry] : []))
  }

  private entryOf({ subFeature, page, eventName }: RaisedEvent): EventEntry | undefined {
    const workflow = this.services.TemplateProcessor.getWorkflowForSubFeature(subFeature)
    if (subFeature === COMMON) return globalEvent(workflow, eventName)
    return pageEvents(workflow, page)?.find(entry => entry.eventName === eventName)
  }
}
