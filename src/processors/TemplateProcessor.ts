import { markRaw } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'
import { phoneStorage } from '@/utils/store/phoneStorage'
import type {
  AppConfiguration,
  ExternalServer,
  ExternalServersDocument,
  LocaleRecord,
  WorkflowDocument,
} from './workflow'

type Holders = Pick<RootScope, 'devMode' | 'appVersionDetails' | 'mobileAppConfig'>
type Loaders = Uses<
  | 'Logger'
  | 'FeatureProcessor'
  | 'PageProcessor'
  | 'ValidationProcessor'
  | 'ServerConfigProcessor'
  | 'LocaleProcessor'
>

/** What a bank may leave out of its configuration. */
export const MAY_LACK = { currency: 'INR', ownBank: {}, aadhaarAuthentication: {}, addresses: {} }

/** The configuration facade: loads the documents and answers the engine from them. */
export class TemplateProcessor {
  private readonly root: Holders
  private readonly services: Loaders
  private configuration: AppConfiguration | undefined

  constructor(root: Holders, services: Loaders) {
    this.root = root
    this.services = services
  }

  /** Reads what the first page needs. */
  async init(): Promise<void> {
    const { Logger, FeatureProcessor, PageProcessor } = this.services

    const document = { ...MAY_LACK, ...(await readDocument<AppConfiguration>('mobileAppConfig.json')) }
    const configuration = markRaw(this.root.devMode ? withChosenBuildType(document) : document)
    this.configuration = configuration
    this.root.appVersionDetails = configuration
    this.root.mobileAppConfig.loadMobileAppConfigData(configuration)

    try {
      await FeatureProcessor.init(configuration.subFeatureStart)
    } catch (failure) {
      Logger.fatal(`Error processing all template features at ${JSON.stringify(failure)}`)
      throw failure
    }
    Logger.debug('Feature processing from templates completed successfully')

    try {
      await PageProcessor.init()
    } catch (failure) {
      Logger.fatal(`Error processing pages configuration at :${JSON.stringify(failure)}`)
      throw failure
    }
    Logger.debug('Processed pages configuration successfully')
  }

  /** Reads what events need. Resolves with the external servers, or with the failure when only they can't be read. */
  async readChecksAndServers(): Promise<unknown> {
    const { Logger, ValidationProcessor, ServerConfigProcessor } = this.services
    try {
      await ValidationProcessor.init()
    } catch (failure) {
      Logger.fatal('Error in loading validations config')
      throw failure
    }
    Logger.debug('Validation config loaded successfully')

    try {
      const servers = await ServerConfigProcessor.init()
      Logger.debug('External server configuration processed successfully')
      return servers
    } catch (failure) {
      // The app does without: only the events that need such a server stop.
      Logger.debug('Error processing external server configs')
      return failure
    }
  }

  getFeatureStart(): string {
    return this.configuration?.subFeatureStart ?? ''
  }

  getStartPageForSubFeature(name: string): string {
    return this.services.FeatureProcessor.getStartPageForSubFeature(name)
  }

  /** The page's route; also sets the header flags and the back key for that page. */
  getUrlForPage(pageName: string): string {
    return this.services.PageProcessor.getLocationUrlForPage(pageName)
  }

  getHelpPageTemplate(pageName: string): string {
    return this.services.PageProcessor.getHelpPageTemplate(pageName)
  }

  /** The whole document, or the empty text when no document carries the name. Never write into it. */
  getWorkflowForSubFeature(name: string): WorkflowDocument | '' {
    return this.services.FeatureProcessor.getWorkflowForSubFeature(name)
  }

  /** @forBanks */
  setLocalizedLiteralsForLanguage(language: string): void {
    this.services.LocaleProcessor.setLocaleForLanguage(language)
  }

  getLocalizedLiterals(): { literals: object; direction: string } {
    return this.services.LocaleProcessor.getLocalizedLiterals()
  }

  setLocalizedLiteralsForLocale(locale: LocaleRecord): Promise<object> {
    return this.services.LocaleProcessor.setLocaleForUser(locale)
  }

  getServerConfigForServiceName(name: string): ExternalServer | undefined {
    return this.services.ServerConfigProcessor.getServerConfigForServiceName(name)
  }

  /** @forBanks */
  getAllServerConfig(): ExternalServersDocument {
    return this.services.ServerConfigProcessor.getAllServerConfig()
  }
}

const BUILD_TYPES: Record<string, [{ BUILD_TYPE: string }, { BUILDTYPE: string }]> = {
  PWD: [{ BUILD_TYPE: 'PWD' }, { BUILDTYPE: 'PWD' }],
  MPIN: [{ BUILD_TYPE: 'OTP' }, { BUILDTYPE: 'MPIN' }],
}

/** A developer's choice on this phone stands in for the build's own kind of sign-in. */
function withChosenBuildType(configuration: AppConfiguration): AppConfiguration {
  const chosen = BUILD_TYPES[phoneStorage.get('buildType') ?? '']
  if (!chosen) return configuration
  const [, , ...others] = configuration.appConfigParams
  return { ...configuration, appConfigParams: [...chosen, ...others] }
}
