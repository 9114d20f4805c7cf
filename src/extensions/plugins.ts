import type { Extension, ViewModelRegistry } from '@/controllers/extensions'
import type { RootScope } from '@/controllers/RootScope'
import { when } from '@/controllers/when'
import type { Logger } from '@/utils/logging/Logger'

/** Attaches the extension objects to the view models, at every start-up. */
class Plugins {
  constructor(
    private readonly root: RootScope,
    private readonly viewModels: ViewModelRegistry,
    private readonly logger: Logger,
  ) {}

  initPlugins(): void {
    when(
      () => Boolean(this.root.payee),
      () => this.extendPayee(),
    )
  }

  private extendPayee(): void {
    const { payee, extensions } = this.viewModels
    if (payee && extensions.payee) payee.prototype.x = new extensions.payee(this.root.payee, this.logger)
  }
}

export default (({ viewModels }) => {
  viewModels.extensions.plugins = Plugins
}) satisfies Extension
