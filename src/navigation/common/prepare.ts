import { addRichControls } from '@/components/fields/richControls'
import { fillService } from '@/controllers/Services'
import type { LocaleProcessor } from '@/processors/LocaleProcessor'
import { BaseValidationService } from '@/utils/validation/BaseValidationService'
import { ValidationService } from '@/utils/validation/ValidationService'
import type { ViewModelContext } from '@/viewModels/ViewModel'

/** The app's English texts with places, which the build puts in here. */
declare const SENTENCES: Parameters<LocaleProcessor['standIn']>[0]

/** What the first page does without: the checks of fields, their richer controls, the menus and the formats. */
export async function prepare({ root, services }: ViewModelContext): Promise<void> {
  addRichControls()
  services.LocaleProcessor.standIn(SENTENCES)
  fillService(services.BaseValidationService, new BaseValidationService(root))
  fillService(services.ValidationService, new ValidationService(root, services))

  const [favorites, menu] = await Promise.all([
    services.MenuProfileConfigProcessor.init(),
    services.MenuUIAccessProcessor.init(),
    services.TemplateProcessor.readChecksAndServers(),
  ])
  root.favoriteList = favorites.menuItems
  root.menuList = menu.menuItems

  // Nobody waits for these, and the app does without one that can't be read.
  void Promise.allSettled([
    services.CurrencyConfigProcessor.init(),
    services.QRCodeModelConfigProcessor.init(),
    services.PhoneFormatConfigProcessor.init(),
    services.ExtMultiBrandingService.init(),
  ])
}
