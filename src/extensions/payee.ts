import type { Extension } from '@/controllers/extensions'
import type { Logger } from '@/utils/logging/Logger'
import type { Payee } from '@/viewModels/payee'

declare module '@/controllers/extensions' {
  interface ViewModelExtensions {
    payee?: typeof PayeeExtension
  }
}

declare module '@/viewModels/payee' {
  interface Payee {
    /** Shared by all instances. */
    x?: PayeeExtension
    /** Only on the instance that came with its feature, or with which the app started anew. */
    testOverride?(): void
  }
}

/** A sample of what a bank adds to a view model. */
export class PayeeExtension {
  extensionData = {}

  constructor(
    payee: Payee,
    private readonly logger: Logger,
  ) {
    payee.testOverride = () => logger.info('Override from customization code')
  }

  extensionTest(): { data: string } {
    this.logger.info('Extension Working')
    return { data: 'Extension works' }
  }

  functionToOverride(): void {
    this.logger.info('functionToOverride - Customization code invoked.')
  }
}

export default (({ viewModels }) => {
  viewModels.extensions.payee = PayeeExtension
}) satisfies Extension
