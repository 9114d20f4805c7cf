import { markRaw } from 'vue'
import type { AppLiterals, RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { namesMark, type Texts } from '@/locale/namesMark'
import { readPhoneFile } from '@/plugins/phoneFiles'
import { importAnew } from '@/utils/documents/importAnew'
import { readDocument } from '@/utils/documents/readDocument'
import { phoneStorage } from '@/utils/store/phoneStorage'
import type { AppConfiguration, LocaleRecord } from './workflow'

type LocaleValues = Pick<
  RootScope,
  | 'MBLocale'
  | 'direction'
  | 'appLiteralDirection'
  | 'appLiterals'
  | 'appLiteralsLocale'
  | 'monthList'
  | 'days'
  | 'localeCSS'
  | 'stubdata'
  | 'applit'
  | 'appVersionDetails'
>

/** The mark of all texts, which the build puts in here. */
declare const ALL_TEXTS: number

/** Chooses the language of the app, and reads its texts. */
export class LocaleProcessor {
  private readonly root: LocaleValues
  private readonly services: Uses<'Logger' | 'MBaaS'>
  /** The language that was chosen last. */
  private latest: LocaleRecord | undefined
  /** The language whose texts are here. */
  private loaded: LocaleRecord | undefined

  constructor(root: LocaleValues, services: Uses<'Logger' | 'MBaaS'>) {
    this.root = root
    this.services = services
  }

  /** Resolves with the literal tree, or with the failure when it can't be read. */
  async init(configuration: AppConfiguration): Promise<object> {
    if (this.services.MBaaS.isAndroidEnv()) this.getStubdata()
    const { defaultLocale } = configuration
    try {
      const literals = await this.setLocaleForUser(chosenLocale() ?? defaultLocale)
        // The bank may have withdrawn the language that the customer chose.
        .catch(() => this.setLocaleForUser(defaultLocale))
      this.services.Logger.debug('Read the locale successfully')
      return literals
    } catch (failure) {
      this.services.Logger.fatal('Error processing locale configs')
      return failure as Error
    }
  }

  /** Does nothing unless a bank's extension replaces it. */
  setLocaleForLanguage(_language: string): void {}

  /**
   * The direction changes at once; the texts and the style sheet follow when the texts are here. When they can't be had,
   * the app goes back to the language that it has texts for.
   */
  async setLocaleForUser(locale: LocaleRecord): Promise<object> {
    this.turnTo(locale)
    let literals = locale.locale === 'en' ? this.root.applit : undefined
    if (locale.locale === this.root.appLiteralsLocale) literals ??= this.root.appLiterals
    try {
      literals ??= markRaw(await readDocument<AppLiterals>(`locale/Literals_${locale.locale}.json`))
      // A bank's texts can be older than the app, or lack whole groups.
      const texts = literals as AppLiterals & Texts
      if (namesMark(texts) !== ALL_TEXTS) {
        const { standIn } = await importAnew(() => import('@/locale/standIn'))
        await standIn(texts, locale, this.root)
      }
    } catch (failure) {
      if (locale === this.latest && this.loaded) this.turnTo(this.loaded)
      throw failure
    }
    // Another language was chosen meanwhile: these texts would stand under its direction.
    if (locale !== this.latest) return literals

    const { MONTHS, DAYS } = literals.APP.CONSTANTS
    this.loaded = locale
    Object.assign(this.root, {
      appLiterals: literals,
      appLiteralsLocale: locale.locale,
      monthList: listOf(MONTHS),
      days: listOf(DAYS),
      localeCSS: locale.css,
    })
    this.services.Logger.debug(`Successfully set the locale to ${JSON.stringify(locale)}`)
    return literals
  }

  /** Looks for a developer's table of replies on the phone: the app answers from it when it runs without a bank. */
  getStubdata(): void {
    const { Logger } = this.services
    readPhoneFile('Stubdata.json')
      .then(text => {
        Logger.info('Loading Stub data from SD Card')
        this.root.stubdata = markRaw(JSON.parse(text) as object)
      })
      .catch((failure: { code?: unknown }) => Logger.fatal(`No stub data: ${failure.code}`))
  }

  getLocalizedLiterals(): { literals: object; direction: string } {
    return { literals: this.root.appLiterals, direction: this.root.appLiteralDirection }
  }

  private turnTo(locale: LocaleRecord): void {
    this.latest = locale
    Object.assign(this.root, {
      MBLocale: locale.locale,
      direction: Boolean(locale.isRTL),
      appLiteralDirection: locale.isRTL ? 'rtl' : 'ltr',
    })
  }
}

const listOf = (names: string) => names.split(/\s*,\s*/)

/** What the customer chose on this phone. A text that is no locale record counts as no choice. */
export function chosenLocale(): LocaleRecord | undefined {
  try {
    const stored = JSON.parse(phoneStorage.get('MBLocale') ?? 'null') as LocaleRecord | null
    return stored?.locale ? stored : undefined
  } catch {
    return undefined
  }
}
