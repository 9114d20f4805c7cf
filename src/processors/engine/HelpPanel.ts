import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { readText } from '@/utils/documents/readDocument'
import type { PageTarget } from '../workflow'
import { NotConfigured } from './events'

/** The panel that lies beside a page and explains it. */
export class HelpPanel {
  constructor(
    private readonly root: Pick<RootScope, 'showHelpIcon' | 'toggleHelp' | 'helpContent' | 'appLiterals'>,
    private readonly services: Uses<'PageProcessor'>,
  ) {}

  /** The page itself stays, with its header and its back key. */
  async toggle(help: PageTarget | undefined): Promise<undefined> {
    const path = help && this.services.PageProcessor.getPage(help.pageName)?.templateUrl
    if (!path) throw new NotConfigured(`There is no help page ${help?.pageName}`)
    this.root.showHelpIcon = true
    this.root.toggleHelp = !this.root.toggleHelp
    if (!this.root.toggleHelp) return
    this.root.helpContent = ''
    this.root.helpContent = await readText(`${path.slice(1)}.html`).catch(
      () => this.root.appLiterals.APP.CREDIT_CARD.HELP.NO_HELP,
    )
  }
}
