import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { inTime, SIGN_OUT_LIMIT } from '@/utils/connection/inTime'
import { saysYes } from '@/utils/documents/saysYes'
import { signOutEvent } from './findEvent'
import { COMMON } from './GlobalEventHandler'
import { renewRequestId, type RequestParameters } from './RequestParameters'

interface Farewell {
  answer: Promise<unknown>
  isDropped?: boolean
}

/** The customer's session at the bank, where it ends on the phone in another way than by a request of the customer. */
export class BankSession {
  private readonly changes = new Set<Promise<unknown>>()
  private last: Farewell | undefined

  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'MBaaS' | 'TemplateProcessor' | 'UIControlsService'>,
    private readonly parameters: RequestParameters,
  ) {}

  /** The bank may be moving money: it hears of no sign-out before it has answered. */
  keepFor(change: Promise<unknown>): void {
    const forget = () => this.changes.delete(change)
    this.changes.add(change)
    change.then(forget, forget)
  }

  /**
   * Tells the bank, once, that the customer is gone. Nobody waits for its answer or hears of it. What the request needs
   * is taken at once: the phone forgets it next. Settles when the bank has heard of it, or can't be told.
   */
  end(): Promise<unknown> {
    const farewell: Farewell = { answer: Promise.resolve() }
    farewell.answer = this.tell(farewell).catch(() => undefined)
    return (this.last = farewell).answer
  }

  /**
   * Where no address names the session, the bank would end the next customer's in place of the last one's: who signs in
   * lets it end first.
   */
  async whenEnded(): Promise<void> {
    const { last } = this
    if (!last || saysYes(this.root.appVersionDetails.enableURLEncrypt)) return
    await inTime(last.answer, SIGN_OUT_LIMIT).catch(() => (last.isDropped = true))
  }

  private async tell(farewell: Farewell): Promise<void> {
    const { root, services } = this
    const { MBaaS, TemplateProcessor, UIControlsService } = services
    const { fields } = root
    const entry = signOutEvent(TemplateProcessor.getWorkflowForSubFeature(COMMON))
    if (!entry?.action || !(root.isUserLoggedIn || fields.corvaneUserSessionId)) return
    renewRequestId(root)
    const encrypt = Boolean(entry.encryptionEnabled && MBaaS.enableEncryption())
    const [parameters] = await Promise.all([
      this.parameters.getModelParameters(entry, encrypt),
      new Promise<void>((onSuccess, onFailure) =>
        MBaaS.platformInit({ onSuccess, onFailure, timeout: SIGN_OUT_LIMIT }, UIControlsService, root),
      ),
      Promise.allSettled(this.changes),
    ])
    if (farewell.isDropped) return
    await MBaaS.invokeService({ adapter: entry.action, procedure: 'processRequest', parameters }, fields)
  }
}
