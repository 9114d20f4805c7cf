import type { RootScope } from '@/controllers/RootScope'
import type { Services } from '@/controllers/Services'
import type { PageConfiguration, PagesDocument } from './workflow'

export declare class PageProcessor {
  constructor(root: RootScope, services: Services)
  init(): Promise<PagesDocument>
  getLocationUrlForPage(pageName: string): string
  getHelpPageTemplate(pageName: string): string
  /** The page's configuration, without any effect. */
  getPage(pageName: string): PageConfiguration | undefined
}
