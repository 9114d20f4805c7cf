import { markRaw } from 'vue'
import type { AppLiterals, RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { readPhoneFile } from '@/plugins/phoneFiles'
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
>

/** Chooses the language of the app, and reads its texts. */
export class LocaleProcessor {
  private readonly root: LocaleValues
  private readonly services: Uses<'Logger' | 'MBaaS'>
  private literals: object = {}
  private direction = ''
  /** The language that was chosen last. */
  private latest: LocaleRecord | undefined
  /** The language whose texts are here. */
  private loaded: LocaleRecord | undefined
  private sentences: Texts = {}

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
    } catch (failure) {
      if (locale === this.latest && this.loaded) this.turnTo(this.loaded)
      throw failure
    }
    // Another language was chosen meanwhile: these texts would stand under its direction.
    if (locale !== this.latest) return literals

    addMissing(literals, this.sentences)
    this.literals = literals
    this.loaded = locale
    this.root.appLiterals = literals
    this.root.appLiteralsLocale = locale.locale
    Object.assign(this.root, calendarNames(literals))
    this.root.localeCSS = locale.css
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

  /**
   * A bank's own texts can be older than the app. A page doesn't open without a text that it fills in, so these stand in
   * for the ones that are missing, in every language. The first page fills in none.
   */
  standIn(sentences: Texts): void {
    this.sentences = sentences
    addMissing(this.literals, sentences)
  }

  getLocalizedLiterals(): { literals: object; direction: string } {
    return { literals: this.literals, direction: this.direction }
  }

  private turnTo(locale: LocaleRecord): void {
    this.latest = locale
    this.direction = locale.isRTL ? 'rtl' : 'ltr'
    Object.assign(this.root, {
      MBLocale: locale.locale,
      direction: locale.isRTL,
      appLiteralDirection: this.direction,
    })
  }
}

type Texts = { [name: string]: Texts | string }

function addMissing(texts: object, from: Texts): void {
  const held = texts as Texts
  for (const [name, text] of Object.entries(from)) {
    if (typeof text === 'string') held[name] ??= text
    else if (held[name]) addMissing(held[name] as Texts, text)
  }
}

function calendarNames(literals: AppLiterals): Pick<RootScope, 'monthList' | 'days'> {
  const names: { MONTHS?: string; DAYS?: string } = literals.APP.CONSTANTS ?? {}
  return { monthList: names.MONTHS?.split(',') ?? [], days: names.DAYS?.split(',') ?? [] }
}

/** What the customer chose on this phone. A text that is no locale record counts as no choice. */
export function chosenLocale(): LocaleRecord | undefined {
  try {
    const stored = JSON.parse(phoneStorage.get('MBLocale') ?? 'null') as LocaleRecord | null
    return stored?.locale ? stored : undefined
  } catch {
    return undefined
  }
}
