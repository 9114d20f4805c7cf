import type { LocaleRecord } from '@/processors/workflow'
import { phoneStorage } from '@/utils/store/phoneStorage'
import { later, subject } from '../subjects'

const values = () => ({
  /** The language that is ticked in the list. The app keeps its own until the customer proceeds. */
  tickedLocale: later<LocaleRecord>(),
})

export class Language extends subject({ values }) {
  openLanguages(): void {
    this.tickedLocale = this.currentLocale()
  }

  /** @forBanks */
  updateLiterals(locale: LocaleRecord): void {
    this.tickedLocale = locale
  }

  /** The app goes on in the ticked language, also after its next start. Without the texts it stays as it is, and this fails. */
  async takeTickedLocale(): Promise<void> {
    const locale = this.tickedLocale
    if (!locale) return
    await this.turnTo(locale)
    this.context.root.selectedLocale = locale
    this.addLocaleinLocalStorage(locale)
  }

  /** The next start reads it. */
  addLocaleinLocalStorage(locale: LocaleRecord): void {
    phoneStorage.set('MBLocale', JSON.stringify(locale))
  }

  /** @forBanks */
  addLocaleinjsonstore(locale: string): void {
    this.context.root.jsonStore.addLocale(locale, () => {})
  }

  /** Brings texts and menu back to the language that was chosen last. @forBanks */
  async resettouserLocale(): Promise<void> {
    const locale = this.currentLocale()
    if (locale) await this.turnTo(locale)
  }

  private currentLocale(): LocaleRecord | undefined {
    const { mobileAppConfig, selectedLocale } = this.context.root
    return mobileAppConfig.appConfigData.testLocale?.find(({ locale }) => locale === selectedLocale.locale)
  }

  private async turnTo(locale: LocaleRecord): Promise<void> {
    const { root } = this.context
    await root.setLocalizedLiteralsForLocale(locale)
    root.menuProfile.menulistnotInitialized = true
  }
}
