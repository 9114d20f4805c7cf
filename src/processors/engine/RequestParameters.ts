import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceFacts, deviceIsStarting } from '@/plugins/device'
import { encryptParam, encryptURL, isApple, isPhone } from '@/plugins/native'
import type { EngineReply } from '@/utils/connection/messages'
import { openResult } from '@/utils/connection/records'
import { evaluate } from '@/utils/expressions/expressions'
import type { EventEntry } from '../workflow'

type Envelope = Record<string, unknown>

interface Field {
  name: string
  value: unknown
  /** How the value is encrypted when the event asks for it. */
  encrypted?: (value: string) => string | Promise<string>
}

/** The request field that stands for numbered ones, made from the elements of lists. */
const DYNAMIC_VARS = 'DYNAMIC_VARS'

/**
 * A day is held as its first moment on this phone, which JSON would write by the world's clock: in India, as a moment of the
 * day before. The bank gets that day's first moment by the world's clock. Any other moment stays what it is.
 */
function keepDay(this: Envelope, name: string, written: unknown): unknown {
  const day = this[name]
  if (!(day instanceof Date) || day.getTime() !== new Date(day).setHours(0, 0, 0, 0)) return written
  return new Date(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate())).toJSON()
}

/** Builds the one parameter of every request, and keeps the rolling request token of every reply. */
export class RequestParameters {
  /** The latest request whose reply has renewed the token. */
  private renewedBy = 0

  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'MBaaS' | 'EncryptDecryptService'>,
  ) {}

  /**
   * One JSON text, sealed on phones; for a server outside the bank the record itself.
   * `encrypt`: the event's sensitive fields go out encrypted one by one. `earlier` are the values of an event that has
   * waited since.
   */
  async getModelParameters(entry: EventEntry, encrypt: boolean, earlier: Envelope = {}): Promise<unknown[]> {
    // Taken at once: the next event renews the request id.
    const appFields = this.appFields()
    const { fields } = this.root
    const envelope = await this.entryFields(entry, encrypt, earlier)
    if (envelope.mbparam) envelope.mbparam = fields.corvaneMbParam

    const text = JSON.stringify(Object.assign(envelope, appFields), keepDay)
    // Other servers can't open what the phone seals for the bank. They get a copy that is no longer live.
    if (entry.actionType === 'serviceExternal') return [JSON.parse(text)]
    if (deviceIsStarting()) throw new Error('The phone can’t seal requests yet')
    return [this.services.MBaaS.isMobileWEBEnv() ? text : await this.seal(text)]
  }

  /** Gives a check of whether the entry would send other values by then. */
  watch(entry: EventEntry): () => boolean {
    const values = () => JSON.stringify(this.valuesNow(entry))
    const sent = values()
    return () => values() !== sent
  }

  /** What the entry would send now, without the token, which rolls on by itself. */
  valuesNow(entry: Pick<EventEntry, 'parameters'>): Envelope {
    const fields = this.valuesOf(entry).filter(({ name }) => name !== 'mbparam')
    return Object.fromEntries(fields.map(({ name, value }) => [name, value]))
  }

  /**
   * Keeps the token of a reply, wherever in the `answer` it stands: its first record then has it too. `request` counts the requests: on a slow line the
   * reply to an older one comes late, and its token is an old one.
   */
  setMbParam(reply: EngineReply, request = this.renewedBy, answer = reply): void {
    const result = openResult(reply)
    const places = [result.response ? reply : result, reply, answer.invocationResult, answer]
    const token = places.map(tokenIn).find(Boolean)
    const record = reply.responsesList?.[0]
    if (record && token) record.mbParam ||= token
    if (request < this.renewedBy) return
    this.renewedBy = request
    this.root.fields.corvaneMbParam = token
  }

  private async entryFields(entry: EventEntry, encrypt: boolean, earlier: Envelope): Promise<Envelope> {
    // Taken at once: what the customer types while a value is encrypted is not part of this request.
    const fields = this.valuesOf(entry)
    for (const field of fields) if (earlier[field.name] !== undefined) field.value = earlier[field.name]
    const envelope: Envelope = Object.fromEntries(fields.map(({ name, value }) => [name, value]))
    if (!encrypt) return envelope

    await this.services.EncryptDecryptService.load()
    const encryptions = fields.map(async ({ name, value, encrypted }) => {
      if (encrypted && value !== undefined && value !== null) envelope[name] = await encrypted(asText(value))
    })
    await Promise.all(encryptions)
    return envelope
  }

  private valuesOf({ parameters = {}, sensitiveFields = [] }: Partial<EventEntry>): Field[] {
    return Object.entries(parameters).flatMap(([name, expression]) => {
      if (name === DYNAMIC_VARS) return [expression].flat().flatMap(list => this.dynamicKeyValueCreator(list))
      const isSensitive = sensitiveFields.includes(String(expression))
      const value = evaluate(this.root, expression)
      return [{ name, value, encrypted: isSensitive ? text => this.encryptDecrypt(text) : undefined }]
    })
  }

  /** "payees,accountNo,ACCT" gives ACCT1, ACCT2 … with the `accountNo` of each payee. */
  private dynamicKeyValueCreator(list: string): Field[] {
    const [expression, key = '', stem = ''] = list.split(',')
    const elements = (evaluate(this.root, expression) ?? []) as Record<string, unknown>[]
    return elements.map((element, index) => ({
      name: `${stem}${index + 1}`,
      value: element[key],
      // The app's own cipher, on phones too.
      encrypted: text => this.services.EncryptDecryptService.encryption(text),
    }))
  }

  private async encryptDecrypt(value: string): Promise<string> {
    const { MBaaS, EncryptDecryptService } = this.services
    if (isPhone(MBaaS)) {
      return new Promise((resolve, reject) => encryptParam(resolve, reject, [value]))
    }
    return EncryptDecryptService.encryption(value)
  }

  /** What the app, the customer's settings and the phone add to every request. */
  private appFields(): Envelope {
    const { root } = this
    const { appConfigParams, appDetails, multiEntity } = root.appVersionDetails
    root.machineFingerPrint = this.machineFingerPrint()
    return Object.assign({}, ...appConfigParams, {
      USER_REQUEST_ID: root.userRequestId,
      BANK_ID: (root.devMode && root.setBankId) || multiEntity.bankid,
      MBLocale: root.MBLocale,
      secureSHA: this.hasSecureSHA() ? '1' : '0',
      machineFingerPrint: root.machineFingerPrint,
      IPADDRESS: root.IPADDRESS,
      deviceID: root.analytics.deviceProfile.deviceID,
      APP_VERSION: appDetails.appVersion,
    }) as Envelope
  }

  private hasSecureSHA(): boolean {
    const { MBaaS } = this.services
    if (MBaaS.isAndroidEnv()) return parseFloat(deviceFacts()?.version ?? '') >= 8
    return isApple(MBaaS)
  }

  private machineFingerPrint(): string {
    const { root, services } = this
    const device = deviceFacts()
    const phone = services.MBaaS.isMobileWEBEnv()
      ? []
      : [device?.model, device?.manufacturer, device?.uuid, root.appBuildType, device?.version]
    return [
      navigator.userAgent,
      ...phone,
      root.appVersionDetails.appDetails.appVersion,
      services.MBaaS.getEnvironment(),
    ].join('||')
  }

  /** The phone seals the whole request. When it can't, nothing is sent. */
  private async seal(text: string): Promise<string> {
    const sealed = await new Promise<string>((resolve, reject) =>
      encryptURL(resolve, reject, [text], this.services.MBaaS),
    )
    const [cdata, ...hash] = sealed.split(':')
    return JSON.stringify({ cdata, hdata: hash.join(':') })
  }
}

/** Sixteen digits that tell one event of the customer from the next. */
export function renewRequestId(root: Pick<RootScope, 'userRequestId'>): void {
  const digits = crypto.getRandomValues(new Uint8Array(16))
  root.userRequestId = Array.from(digits, digit => digit % 10).join('')
}

/** Banks write it beside the records or into the first of them. */
export const tokenIn = (reply?: EngineReply) =>
  reply?.mbParam || (reply?.responsesList?.[0]?.mbParam as string | undefined)

function asText(value: unknown): string {
  return typeof value === 'string' ? value : JSON.stringify(value)
}
