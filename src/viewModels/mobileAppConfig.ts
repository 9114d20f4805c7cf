/*
 * Keeps the app's configuration as one object that is replaced whole on loading; markRaw keeps Vue
 * from making it reactive, so changes inside it trigger no update.
 */
import { markRaw } from 'vue'
import type { AppConfiguration } from '@/processors/workflow'
import { ViewModel } from './ViewModel'

/** Holds the app's configuration document. */
export class MobileAppConfig extends ViewModel {
  appConfigData = {} as AppConfiguration

  loadMobileAppConfigData(data: AppConfiguration): void {
    this.appConfigData = markRaw(data)
  }

  /** @forBanks */
  getOtherTemplatesData(): unknown {
    this.context.services.Logger.info('getOtherTemplatesData')
    return this.appConfigData.otherTemplates
  }
}
