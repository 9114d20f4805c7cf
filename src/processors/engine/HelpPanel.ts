import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { when } from '@/controllers/when'
import { helpDocument } from '../help'
import type { PageTarget } from '../workflow'
import { NotConfigured } from './events'

/** The panel that lies above a page and explains it. */
export class HelpPanel {
  constructor(
    private readonly root: Pick<RootScope, 'showHelpIcon' | 'toggleHelp' | 'helpContent' | 'MBLocale'>,
    private readonly services: Uses<'PageProcessor' | 'PageRoute'>,
  ) {}

  /**
   * Shows the help document of the page that is named, or that page itself when it has none. The current page stays,
   * with its header and its back key, and takes its help with it when it goes.
   */
  async toggle(help: PageTarget | undefined): Promise<undefined> {
    const { root } = this
    const page = help && this.services.PageProcessor.getPage(help.pageName)
    if (!page) throw new NotConfigured(`There is no help page ${help?.pageName}`)
    root.showHelpIcon = true
    root.toggleHelp = !root.toggleHelp
    if (!root.toggleHelp) return
    root.helpContent = page.helpTemplate
      ? { document: helpDocument(root.MBLocale, page.helpTemplate) }
      : { page: page.templateUrl }

    const { current } = this.services.PageRoute
    const { visit } = current
    when(
      () => current.visit !== visit,
      () => (root.toggleHelp = false),
    )
  }
}
