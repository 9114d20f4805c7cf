import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { AppConfiguration, LocaleRecord } from './workflow'

export declare class LocaleProcessor {
  constructor(root: RootScope, services: Services)
  /** Resolves with the literal tree, or with the failure when it can't be read. */
  init(configuration: AppConfiguration): Promise<object>
  setLocaleForLanguage(language: string): void
  setLocaleForUser(locale: LocaleRecord): Promise<object>
  getStubdata(): void
  getLocalizedLiterals(): { literals: object; direction: string }
}
