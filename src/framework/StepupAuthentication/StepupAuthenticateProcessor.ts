import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { ResponseRecord, ServerReply } from '@/utils/connection/messages'
import { asksForProof, isRecord, readRecord } from '@/utils/connection/records'
import { readDocument } from '@/utils/documents/readDocument'
import type { StepupAuthenticator } from './authenticators'
import type { StepupAuthentication, TemplateEntry } from './StepupAuthentication'

/** The plug-ins to start, in order. */
interface FrameworkDocument {
  plugins: string[] | Record<string, string>
}

/**
 * Recognises replies by which the bank asks for more proof of who the customer is, and knows the page for
 * each kind of challenge.
 */
export class StepupAuthenticateProcessor {
  /** From a challenge's action code to its page: filled by the authenticators. */
  readonly template: Record<string, TemplateEntry> = {}
  protected readonly root: Pick<RootScope, 'stepupAuthentication'>
  protected readonly services: Pick<Services, 'Logger'>
  private startedFor: StepupAuthentication | undefined

  constructor(root: Pick<RootScope, 'stepupAuthentication'>, services: Pick<Services, 'Logger'>) {
    this.root = root
    this.services = services
  }

  /**
   * Set and read by the engine. A new step-up record, as a new start of the app and a sign-out bring one, has no
   * input models until the authenticators are started again.
   */
  get _isInitialized(): boolean {
    return this.startedFor === this.root.stepupAuthentication
  }
  set _isInitialized(isInitialized: boolean) {
    this.startedFor = isInitialized ? this.root.stepupAuthentication : undefined
  }

  /** Starts the authenticators that the bank has chosen. */
  async init(): Promise<unknown> {
    const document = await readDocument<FrameworkDocument>('js/framework/StepupAuthentication/framework.json')
    for (const name of Object.values(document.plugins)) {
      const plugin = Reflect.get(this.services, name) as StepupAuthenticator | undefined
      if (plugin) plugin.init()
      else this.services.Logger.fatal(`No step-up authenticator of the name ${name}`)
    }
    return document
  }

  /** Only tells: the step-up record stays as it is. */
  isChallenge(reply: unknown): boolean {
    return challengeIn(resultOf(reply)) !== undefined
  }

  /** Resolves with the step-up record when the reply is a challenge, rejects with nothing when it is none. */
  processRequest(reply: unknown): Promise<StepupAuthentication> {
    const stepup = this.root.stepupAuthentication
    const record = resultOf(reply)
    const challenge = challengeIn(record)
    if (!challenge) {
      stepup.isEnabled = false
      stepup.response = null
      return Promise.reject()
    }
    this.services.Logger.info(`Received step up authentiation flow. with type : ${challenge.action}`)
    stepup.isEnabled = true
    stepup.isCompleted = false
    stepup.response = record
    stepup.format = this.template[String(challenge.action)]
    return Promise.resolve(stepup)
  }
}

function resultOf(reply: unknown): ResponseRecord {
  if (!isRecord(reply)) return {}
  return isRecord(reply.invocationResult) ? reply.invocationResult : reply
}

/** The record that names the challenge. One that asks for an authorisation on the transaction's own page is none. */
function challengeIn(record: ResponseRecord): ResponseRecord | undefined {
  if (!record.authorization_action && asksForProof(record)) return record
  // A reply may also have come as JSON text.
  const reply = typeof record.response === 'string' ? (readRecord(record.response) as ServerReply) : undefined
  const first = reply?.responsesList?.[0]
  return isRecord(first) && first.action ? first : undefined
}
