import { addRichControls } from '@/components/fields/richControls'
import { HTTPMiddlewareImpl } from '@/connectors/HTTPMiddlewareImpl'
import { fillService } from '@/controllers/Services'
import { BrandConfigProcessor } from '@/processors/BrandConfigProcessor'
import { CampaignProcessor } from '@/processors/CampaignProcessor'
import { CurrencyConfigProcessor } from '@/processors/CurrencyConfigProcessor'
import { MenuProfileConfigProcessor, MenuUIAccessProcessor } from '@/processors/menuProcessors'
import { PhoneFormatConfigProcessor } from '@/processors/PhoneFormatConfigProcessor'
import { QRCodeModelConfigProcessor } from '@/processors/QRCodeModelConfigProcessor'
import { ServerConfigProcessor } from '@/processors/ServerConfigProcessor'
import { ValidationProcessor } from '@/processors/ValidationProcessor'
import { BaseValidationService } from '@/utils/validation/BaseValidationService'
import type { DocumentError } from '@/utils/documents/readDocument'
import { ValidationService } from '@/utils/validation/ValidationService'
import type { ViewModelContext } from '@/viewModels/ViewModel'

/** The services that the first page does without. */
function fillServices({ root, services }: ViewModelContext): void {
  fillService(services.HTTPMiddlewareImpl, new HTTPMiddlewareImpl(services))
  fillService(services.ServerConfigProcessor, new ServerConfigProcessor(services))
  fillService(services.ValidationProcessor, new ValidationProcessor(services))
  fillService(services.BaseValidationService, new BaseValidationService(root))
  fillService(services.ValidationService, new ValidationService(root, services))
  fillService(services.MenuProfileConfigProcessor, new MenuProfileConfigProcessor(services))
  fillService(services.MenuUIAccessProcessor, new MenuUIAccessProcessor(services))
  fillService(services.CurrencyConfigProcessor, new CurrencyConfigProcessor(services))
  fillService(services.PhoneFormatConfigProcessor, new PhoneFormatConfigProcessor(root, services))
  fillService(services.QRCodeModelConfigProcessor, new QRCodeModelConfigProcessor(root, services))
  fillService(services.BrandConfigProcessor, new BrandConfigProcessor(root, services))
  fillService(services.CampaignProcessor, new CampaignProcessor(root, services))
  // On these two a bank replaces single operations.
  fillService(services.ExtValidationService, services.BaseValidationService)
  fillService(services.ExtMultiBrandingService, services.BrandConfigProcessor)
}

/** Nobody is kept out of the bank for want of favourites. A lost connection is no reason to go without them. */
function withoutFavorites(failure: DocumentError): { menuItems?: undefined } {
  if (failure.isBroken) return {}
  throw failure
}

/** What comes before any event and any other page: checks of fields, their richer controls, menus, formats. */
export async function prepare(context: ViewModelContext): Promise<void> {
  const { root, services } = context
  fillServices(context)
  addRichControls()

  const [favorites, menu] = await Promise.all([
    services.MenuProfileConfigProcessor.init().catch(withoutFavorites),
    services.MenuUIAccessProcessor.init(),
    services.TemplateProcessor.readChecksAndServers(),
  ])
  root.favoriteList = favorites.menuItems ?? []
  root.menuList = menu.menuItems ?? []

  // Nobody waits for these, and the app does without one that can't be read.
  void Promise.allSettled([
    services.CurrencyConfigProcessor.init(),
    services.QRCodeModelConfigProcessor.init(),
    services.PhoneFormatConfigProcessor.init(),
    services.ExtMultiBrandingService.init(),
  ])
}
