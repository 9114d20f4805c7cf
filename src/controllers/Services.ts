import type { AuthenticationEventHandler } from '@/authenticators/AuthenticationEventHandler'
import type { SingleStepAuthRealmChallengeHandler } from '@/authenticators/SingleStepAuthRealmChallengeHandler'
import type { CorvaneChart } from '@/charts/CorvaneChart'
import type { CorvaneSvgCharts } from '@/charts/CorvaneSvgCharts'
import type { UIStubsService } from '@/developer/UIStubsService'
import type { StepupAuthenticator } from '@/framework/StepupAuthentication/authenticators'
import type { StepupAuthenticateProcessor } from '@/framework/StepupAuthentication/StepupAuthenticateProcessor'
import type { ClientHooks } from '@/mobilefirstbuild/ClientHooks'
import type { EncryptedCacheService } from '@/mobilefirstbuild/EncryptedCacheService'
import type { PushSubscription } from '@/mobilefirstbuild/PushSubscription'
import type { ActionProcessor } from '@/processors/ActionProcessor'
import type { BrandConfigProcessor } from '@/processors/BrandConfigProcessor'
import type { CampaignProcessor } from '@/processors/CampaignProcessor'
import type { CurrencyConfigProcessor } from '@/processors/CurrencyConfigProcessor'
import type { FeatureProcessor } from '@/processors/FeatureProcessor'
import type { LocaleProcessor } from '@/processors/LocaleProcessor'
import type { MenuProfileConfigProcessor, MenuUIAccessProcessor } from '@/processors/menuProcessors'
import type { PageProcessor } from '@/processors/PageProcessor'
import type { PhoneFormatConfigProcessor } from '@/processors/PhoneFormatConfigProcessor'
import type { QRCodeModelConfigProcessor } from '@/processors/QRCodeModelConfigProcessor'
import type { ServerConfigProcessor } from '@/processors/ServerConfigProcessor'
import type { TemplateProcessor } from '@/processors/TemplateProcessor'
import type { ValidationProcessor } from '@/processors/ValidationProcessor'
import type { HTTPConnector, HTTPConnectorOperations } from '@/utils/connection/HTTPConnector'
import type { MBaaS, MBaaSOperations } from '@/utils/connection/MBaaS'
import type { EncryptDecryptService } from '@/utils/encryption/EncryptDecryptService'
import type { Logger, LoggerOperations } from '@/utils/logging/Logger'
import type { UIControlsService } from '@/utils/messages/UIControlsService'
import type { BaseValidationService } from '@/utils/validation/BaseValidationService'
import type { ValidationService } from '@/utils/validation/ValidationService'
import type { FeatureLoader } from './FeatureLoader'
import type { PageRoute } from './PageRoute'

/**
 * Every service under the name by which documents, extension scripts and the other services know it.
 * A service is given this registry and names in its constructor's type what it uses of it, so that an
 * operation or a whole service that an extension replaces is replaced for everyone.
 */
export interface Services {
  PageRoute: PageRoute
  FeatureLoader: FeatureLoader

  Logger: Logger
  MBaaS: MBaaS
  HTTPConnector: HTTPConnector
  QTBLoggerImpl: LoggerOperations
  QTBMBaaSImpl: MBaaSOperations
  HTTPMiddlewareImpl: HTTPConnectorOperations

  ActionProcessor: ActionProcessor
  TemplateProcessor: TemplateProcessor
  FeatureProcessor: FeatureProcessor
  PageProcessor: PageProcessor
  ServerConfigProcessor: ServerConfigProcessor
  LocaleProcessor: LocaleProcessor
  MenuUIAccessProcessor: MenuUIAccessProcessor
  MenuProfileConfigProcessor: MenuProfileConfigProcessor
  CurrencyConfigProcessor: CurrencyConfigProcessor
  PhoneFormatConfigProcessor: PhoneFormatConfigProcessor
  QRCodeModelConfigProcessor: QRCodeModelConfigProcessor
  CampaignProcessor: CampaignProcessor
  BrandConfigProcessor: BrandConfigProcessor
  ExtMultiBrandingService: BrandConfigProcessor

  ValidationProcessor: ValidationProcessor
  ValidationService: ValidationService
  BaseValidationService: BaseValidationService
  ExtValidationService: BaseValidationService

  StepupAuthenticateProcessor: StepupAuthenticateProcessor
  PasswordChallengeStepupAuthenticator: StepupAuthenticator
  RSATokenStepupAuthenticator: StepupAuthenticator
  SMSOTPStepupAuthenticator: StepupAuthenticator
  SecurityQuestionsStepupAuthenticator: StepupAuthenticator
  SetSecurityQuestionsStepupAuthenticator: StepupAuthenticator
  TermsConditionsStepupAuthenticator: StepupAuthenticator

  singleStepAuthRealmChallengeHandler: SingleStepAuthRealmChallengeHandler
  AuthenticationEventHandler: AuthenticationEventHandler
  EncryptDecryptService: EncryptDecryptService
  UIControlsService: UIControlsService

  /** There in the build that has push messages. */
  PushSubscription?: PushSubscription
  /** There in the MobileFirst build. */
  ClientHooks?: ClientHooks
  EncryptedCacheService?: EncryptedCacheService

  /** There in a developer's build. */
  UIStubsService?: UIStubsService

  /** There once a page has asked for them with `chartServices`. */
  CorvaneChart?: CorvaneChart
  CorvaneSvgCharts?: CorvaneSvgCharts
}

/** The part of the registry that a service uses. */
export type Uses<Name extends keyof Services> = Pick<Services, Name>

/** Stands in for a service whose code comes later. An extension can set operations on it already. */
export const emptyService = <Service extends object>() => Object.create(null) as Service

/** Gives a stand-in the operations of its service. One that an extension has put in its place stays as it is. */
export function fillService<Service extends object>(standIn: Service, service: Service): void {
  if (!Object.getPrototypeOf(standIn)) Object.setPrototypeOf(standIn, service)
}
