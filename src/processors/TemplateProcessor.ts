import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { ExternalServersDocument, LocaleRecord, WorkflowDocument } from './workflow'

/** The configuration facade: loads the documents at start-up and answers the engine from them. */
export declare class TemplateProcessor {
  constructor(root: RootScope, services: Services)
  init(): Promise<unknown>
  getFeatureStart(): string
  getStartPageForSubFeature(name: string): string
  /** The page's route; also sets the header flags and the back key for that page. */
  getUrlForPage(pageName: string): string
  getHelpPageTemplate(pageName: string): string
  /** The whole document, or the empty text when no document carries the name. Never write into it. */
  getWorkflowForSubFeature(name: string): WorkflowDocument | ''
  setLocalizedLiteralsForLanguage(language: string): void
  getLocalizedLiterals(): { literals: object; direction: string }
  setLocalizedLiteralsForLocale(locale: LocaleRecord): Promise<object>
  getServerConfigForServiceName(name: string): unknown
  getAllServerConfig(): ExternalServersDocument
}
