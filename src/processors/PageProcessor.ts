import { markRaw } from 'vue'
import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { readDocument } from '@/utils/documents/readDocument'
import type { PageConfiguration, PagesDocument } from './workflow'

type HeaderFlags = Pick<RootScope, 'showHelpIcon' | 'removeMenuBarFlag' | 'isUserLoggedIn'>

/** The id of the control that leads away from what stands in a page's place: a notice that it failed, a question. */
export const WAY_HOME = 'wayHome'

/** What a route calls its page: "/pages/LimitsPage.html" leads to "LimitsPage". */
export const pageNameIn = (path: string): string => path.replace(/^.*\/|\.\w+$/g, '')

/** Knows every page's route, and what the header and the hardware back key do on it. */
export class PageProcessor {
  private readonly root: HeaderFlags
  private readonly services: Uses<'Logger' | 'MBaaS'>
  private pages: PagesDocument = {}

  constructor(root: HeaderFlags, services: Uses<'Logger' | 'MBaaS'>) {
    this.root = root
    this.services = services
  }

  async init(): Promise<PagesDocument> {
    this.pages = markRaw(await readDocument<PagesDocument>('navigation/PagesConfig.json'))
    this.services.Logger.debug('Finished processing pages configuration')
    return this.pages
  }

  /** The page's configuration, without any effect. */
  getPage(pageName: string): PageConfiguration | undefined {
    return this.pages[pageName]
  }

  /** The name of the page that has this route. A bank's document may have moved it to another folder. */
  getPageAt(path: string): string | undefined {
    const names = Object.keys(this.pages)
    const routeOf = (name: string) => this.pages[name]!.templateUrl
    return (
      names.find(name => routeOf(name) === path) ??
      names.find(name => [name, pageNameIn(routeOf(name))].includes(pageNameIn(path)))
    )
  }

  /** The names by which a route's page may be known: the route's own, and the one that the document gives it. */
  getNamesAt(path: string): string[] {
    return [pageNameIn(path), this.getPageAt(path) ?? []].flat()
  }

  /** The page's route. Sets the header and the back key for that page. */
  getLocationUrlForPage(pageName: string): string {
    const page = this.getPage(pageName)
    if (!page) {
      this.services.Logger.fatal(`No configuration for the page ${pageName}`)
      return ''
    }
    this.root.showHelpIcon = page.showHelp ?? false
    // A customer who has signed in always has the menu.
    this.root.removeMenuBarFlag = this.root.isUserLoggedIn !== true && (page.removeMenu ?? false)
    this.services.MBaaS.overrideBackButton(() => pressBack(page.enableBack))
    return page.templateUrl
  }

  getHelpPageTemplate(pageName: string): string {
    this.root.showHelpIcon = false
    const page = this.getPage(pageName)
    return page?.showHelp === undefined ? '' : (page.helpTemplate ?? '')
  }
}

/** The back key reaches what a finger reaches: nothing on a page that waits for an answer or lies under a dialog. */
function pressBack(id: string | undefined): void {
  const control = document.getElementById(WAY_HOME) ?? document.getElementById(id ?? '')
  const covered = document.querySelector('dialog[open]')
  if (control && !covered && !control.closest('[inert]')) control.click()
}
