import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { findRefusal } from '@/utils/connection/refusals'
import { askBank } from './forms'
import { ViewModel, type ViewModelContext } from './ViewModel'

/**
 * What the bank knows of a text, while that is typed. The page is not covered and no message comes, or the next keys would be
 * lost: the event `failsSilently`, and its field shows the `fault`.
 */
export class LookUp extends ViewModel {
  /** Why there is no answer. */
  fault = ''
  private text?: string
  private answer = Promise.resolve()

  constructor(
    context: ViewModelContext,
    private readonly asks: { event: string },
  ) {
    super(context)
  }

  /**
   * Asks about each text once, or again where no answer came. `typed` gives the text, or the empty one while that isn't
   * whole. As soon as it is another one, the last answer is to `drop`.
   */
  ask(typed: () => string, drop: () => void, take: (reply: EngineReply) => void): Promise<void> {
    const text = typed()
    if (text === this.text) return this.answer
    this.text = text
    this.fault = ''
    drop()
    this.answer = text ? this.fetch(text, typed, take) : Promise.resolve()
    return this.answer
  }

  /** Waits for an answer that is still on its way. The form must not go on without, and is covered meanwhile. */
  async settle(): Promise<void> {
    const { root } = this.context
    root.showOverlayFlag = true
    await this.answer
    root.showOverlayFlag = false
  }

  override forget(): void {
    this.text = undefined
    this.fault = ''
  }

  private async fetch(text: string, typed: () => string, take: (reply: EngineReply) => void): Promise<void> {
    const { root } = this.context
    const reply = await askBank(this.asks.event, this.context)
    if (typed() !== text) return
    if (reply && !tellsOfError(reply.responsesList?.[0])) return take(reply)
    this.text = undefined
    const { APP } = root.appLiterals
    this.fault = findRefusal([reply ?? root.lastFailure?.error], APP)?.message ?? APP.ERROR_MESSAGE.CON_ERROR
  }
}
