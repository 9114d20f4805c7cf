import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { userAppPreferences } from '@/viewModels/dashboard/customerInfo'
import { BackgroundDocument } from './BackgroundDocument'

/** Locale → the name of a style sheet in `styles/`. */
type Brand = Partial<Record<string, string>>
type Look = Pick<RootScope, 'brandCSSPath' | 'selectedLocale' | 'appVersionDetails'>

const segmentOf = (record: ResponseRecord) =>
  read(userAppPreferences, record.UserAppPrefrences).Formatting.otherAppParameters.segment

/** Dresses the app for a customer's segment. The app reaches it as `ExtMultiBrandingService` only. */
export class BrandConfigProcessor {
  private readonly root: Look
  private readonly services: Uses<'Logger'>
  private readonly brands: BackgroundDocument<Brand>

  constructor(root: Look, services: Uses<'Logger'>) {
    this.root = root
    this.services = services
    this.brands = new BackgroundDocument(services, 'js/utils/BrandCSSConfig.json', 'brand css')
  }

  init(): Promise<Record<string, Brand>> {
    this.services.Logger.debug('Initializing brand css configuration')
    return this.brands.load()
  }

  /** Empty for a key without a brand. */
  getBrandCSSPath(key: string): string | undefined {
    const { selectedLocale, appVersionDetails } = this.root
    this.services.Logger.debug(`getBrandCSSPath:: segmentName:: ${key}`)
    const brand = this.brands.get(key)
    if (!brand) return ''
    return brand[selectedLocale.locale ?? ''] || brand[appVersionDetails.defaultLocale.locale]
  }

  /** The first brand stays for the whole run, whoever signs in later. */
  setBrandForUser(record: ResponseRecord): void {
    if (this.root.brandCSSPath || !segmentOf(record)) return
    this.root.brandCSSPath = this.getBrandCSSPath(this.getKeyForBranding(record)) ?? ''
  }

  /** A bank that brands by something else than the segment replaces this. */
  getKeyForBranding(record: ResponseRecord): string {
    return segmentOf(record)
  }
}
