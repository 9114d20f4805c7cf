import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceFacts } from '@/plugins/device'
import { encryptParam, encryptURL } from '@/plugins/native'
import type { EngineReply } from '@/utils/connection/messages'
import { evaluate } from '@/utils/expressions/expressions'
import type { EventEntry } from '../workflow'

type Envelope = Record<string, unknown>

/** The request field that stands for numbered ones, made from the elements of lists. */
const DYNAMIC_VARS = 'DYNAMIC_VARS'

/** Builds the one parameter of every request, and keeps the rolling request token of every reply. */
export class RequestParameters {
  constructor(
    private readonly root: RootScope,
    private readonly services: Uses<'MBaaS' | 'EncryptDecryptService'>,
  ) {}

  /**
   * One JSON text, sealed on phones; for a server outside the bank the record itself.
   * `encrypt`: the event's sensitive fields go out encrypted one by one.
   */
  async getModelParameters(entry: EventEntry, encrypt: boolean): Promise<unknown[]> {
    const envelope = await this.entryFields(entry, encrypt)
    if (envelope.mbparam) envelope.mbparam = this.root.fields.corvaneMbParam
    Object.assign(envelope, ...this.root.appVersionDetails.appConfigParams, this.appFields())

    const text = JSON.stringify(envelope)
    // Other servers can't open what the phone seals for the bank. They get a copy that is no longer live.
    if (entry.actionType === 'serviceExternal') return [JSON.parse(text)]
    return [this.services.MBaaS.isMobileWEBEnv() ? text : await this.seal(text)]
  }

  /** Call it first with every reply: it also lets all readers take the reply's members from `invocationResult`. */
  setMbParam(reply: EngineReply): void {
    if (!reply.invocationResult) {
      // Not enumerable: a reply that held itself could not be written as JSON.
      Object.defineProperty(reply, 'invocationResult', { value: reply, writable: true, configurable: true })
    }
    const result = reply.invocationResult as EngineReply
    this.root.fields.corvaneMbParam = result.response ? reply.mbParam : result.mbParam
  }

  private async entryFields(entry: EventEntry, encrypt: boolean): Promise<Envelope> {
    const { parameters = {}, sensitiveFields = [] } = entry
    const envelope: Envelope = {}
    const encrypted: Promise<void>[] = []
    if (encrypt) await this.services.EncryptDecryptService.load()
    for (const [name, expression] of Object.entries(parameters)) {
      if (name === DYNAMIC_VARS) {
        for (const list of expression) Object.assign(envelope, this.dynamicKeyValueCreator(list, encrypt))
        continue
      }
      const value = evaluate(this.root, expression)
      if (encrypt && isSet(value) && sensitiveFields.includes(String(expression))) {
        encrypted.push(
          this.encryptDecrypt(value).then(text => {
            envelope[name] = text
          }),
        )
      } else envelope[name] = value
    }
    await Promise.all(encrypted)
    return envelope
  }

  /** "payees,accountNo,ACCT" gives ACCT1, ACCT2 … with the `accountNo` of each payee. */
  private dynamicKeyValueCreator(list: string, encrypt: boolean): Envelope {
    const [expression, key = '', stem = ''] = list.split(',')
    const elements = (evaluate(this.root, expression) ?? []) as Record<string, unknown>[]
    const values = elements.map(element => {
      const value = element[key]
      return encrypt && isSet(value) ? this.services.EncryptDecryptService.encryption(asText(value)) : value
    })
    return Object.fromEntries(values.map((value, index) => [`${stem}${index + 1}`, value]))
  }

  private async encryptDecrypt(value: unknown): Promise<string> {
    const { MBaaS, EncryptDecryptService } = this.services
    if (MBaaS.isAndroidEnv() || MBaaS.isIPhoneEnv() || MBaaS.isIPadEnv()) {
      return new Promise((resolve, reject) => encryptParam(resolve, reject, [asText(value)]))
    }
    return EncryptDecryptService.encryption(asText(value))
  }

  /** What the app, the customer's settings and the phone add to every request. */
  private appFields(): Envelope {
    const { root } = this
    const { appDetails, multiEntity } = root.appVersionDetails
    root.machineFingerPrint = this.machineFingerPrint()
    return {
      USER_REQUEST_ID: root.userRequestId,
      BANK_ID: (root.devMode && root.setBankId) || multiEntity.bankid,
      MBLocale: root.MBLocale,
      secureSHA: this.hasSecureSHA() ? '1' : '0',
      machineFingerPrint: root.machineFingerPrint,
      IPADDRESS: root.IPADDRESS,
      deviceID: root.analytics.deviceProfile.deviceID,
      APP_VERSION: appDetails.appVersion,
    }
  }

  private hasSecureSHA(): boolean {
    const { MBaaS } = this.services
    if (MBaaS.isAndroidEnv()) return parseFloat(deviceFacts()?.version ?? '') >= 8
    return MBaaS.isIPhoneEnv() || MBaaS.isIPadEnv()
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

function isSet(value: unknown): boolean {
  return value !== undefined && value !== null
}

function asText(value: unknown): string {
  return typeof value === 'string' ? value : JSON.stringify(value)
}
