import { markRaw, shallowReactive } from 'vue'
import { renewRequestId } from '@/processors/engine/RequestParameters'
import type { EngineReply } from '@/utils/connection/messages'
import { openResult } from '@/utils/connection/records'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import type { PageEvents } from './PageEvents'
import { LOADER_PAGE } from './PageRoute'
import { refreshDeviceFacts, startUp } from './startUp'

interface Entry {
  name: string
  callback: string
}

/**
 * The events of one event text. An entry without a callback takes that of the nearest earlier entry that had one.
 */
function entriesOf(events: string): Entry[] {
  let callback = ''
  return events.split(',').map(entry => {
    const [name = '', ownCallback] = entry.split('|')
    callback = ownCallback ?? callback
    return { name, callback }
  })
}

/** The root controller: one instance for the host page's frame and one for every page that opens. */
export class AppController implements PageEvents {
  successResponse: EngineReply
  errorResponse: unknown
  private readonly context: ViewModelContext

  constructor(context: ViewModelContext) {
    const { ActionProcessor } = context.services
    this.context = markRaw(context)
    this.successResponse = ActionProcessor.getSuccessResponse()
    this.errorResponse = ActionProcessor.getErrorResponse()
    context.root.checkLoginPageNetworkDown = false
    context.root.addClassNameForMenuChange = ''
    return shallowReactive(this)
  }

  /** Starts the app unless it runs. Answers whether it does: a start opens the first page itself. */
  initializeApp(): boolean {
    const { ActionProcessor, Logger } = this.context.services
    Logger.fatal('Success and error callback registered !')
    const isRunning = ActionProcessor.isAppInitialized()
    if (isRunning) refreshDeviceFacts(this.context)
    else void startUp(this.context)
    return isRunning
  }

  setEvent(events: string, quiet?: unknown, refresh = true): void {
    if (!events) return
    const { Logger, ActionProcessor, PageRoute } = this.context.services
    const { visit } = PageRoute.current
    const entries = this.begin(events)
    const list = { length: entries.length, replies: 0 }
    if (refresh) this.errorResponse = {}
    for (const { name, callback } of entries) {
      ActionProcessor.setEvent(name, quiet, callback, entries.length, list).then(
        reply => {
          // A form that waits while a challenge is answered keeps its own.
          if (refresh && !PageRoute.isForm(visit)) this.keep(reply, quiet === undefined)
        },
        (error: unknown) => {
          this.errorResponse = error
          Logger.fatal('Error running the state machine')
        },
      )
    }
  }

  setGlobalEvent(events: string, delay?: number, options?: unknown): void {
    const { Logger, ActionProcessor, PageRoute } = this.context.services
    const entries = this.begin(events)
    const completed = () => Logger.fatal('Global State machine completed successfully')
    const failed = () => Logger.fatal('Error running the state machine')

    if (events === 'onErrorPageOKClick') {
      void ActionProcessor.setGlobalEvent(events, delay, options)
      Logger.fatal('Global State machine completed successfully with onErrorPageOKClick')
    } else if (delay) {
      const stays = PageRoute.stays()
      PageRoute.go(LOADER_PAGE)
      const raise = () => ActionProcessor.setGlobalEvent(events, delay, options).then(completed, failed)
      setTimeout(() => stays() && raise(), delay)
    } else {
      const list = { length: entries.length, replies: 0 }
      for (const { name, callback } of entries) {
        ActionProcessor.setGlobalEvent(name, delay, options, entries.length, callback, list).then(
          completed,
          failed,
        )
      }
    }
  }

  genUserReqId(): void {
    renewRequestId(this.context.root)
  }

  private begin(events: string): Entry[] {
    const { root, services } = this.context
    this.genUserReqId()
    root.currentResponseCount = 0
    const entries = entriesOf(events)
    for (const { name, callback } of entries) {
      if (callback) services.Logger.info(` Event ${name} called with call back  ${callback}`)
    }
    return entries
  }

  /** Makes the reply the page's record. A page that comes back after a failed request keeps the one it shows. */
  private keep(reply: EngineReply | undefined, left: boolean): void {
    const { Logger, ActionProcessor } = this.context.services
    if (!reply) {
      Logger.fatal('Payload is empty this cannot happen. Check page load event for the respective pages')
      return
    }
    if (left && reply === ActionProcessor.getErrorResponse()) {
      this.errorResponse = reply
      return
    }
    Logger.fatal('State machine completed successfully')
    // Pages read a reply's members there, also those of a failure that never was a reply of the bank.
    openResult(reply)
    this.successResponse = openReply(reply)
  }
}

/** A reply that carries its body as JSON text is read from that text. */
function openReply(reply: EngineReply): EngineReply {
  const body = reply.invocationResult?.response
  if (typeof body !== 'string') return reply
  try {
    return JSON.parse(body) as EngineReply
  } catch {
    return reply
  }
}
