import type { Uses } from '@/controllers/Services'
import { assign } from '@/utils/expressions/expressions'
import { BackgroundDocument } from './BackgroundDocument'

/** Property of a scanned code → the path on the root scope that takes its value. */
type Targets = Record<string, string>

/** Knows where the values of the app's own QR codes belong. A code brings values only: it never names a place. */
export class QRCodeModelConfigProcessor {
  private readonly root: object
  private readonly services: Uses<'Logger'>
  private readonly kinds: BackgroundDocument<Targets>

  constructor(root: object, services: Uses<'Logger'>) {
    this.root = root
    this.services = services
    this.kinds = new BackgroundDocument(services, 'js/utils/QRCodeMappingConfig.json', 'scan code model')
  }

  init(): Promise<Record<string, Targets>> {
    this.services.Logger.debug('Initiliazing scan code model configuration')
    return this.kinds.load()
  }

  /** The first key is the kind of the code. What the code lacks is emptied: nothing stays of an earlier scan. */
  QRScannedPopulateModel(scanned: Record<string, Record<string, unknown>>): void {
    const [first] = Object.entries(scanned)
    if (!first) throw new Error('The scanned code is empty')
    const [kind, values] = first
    for (const [property, path] of Object.entries(this.kinds.get(kind) ?? {})) {
      assign(this.root, path, values[property])
    }
  }
}
