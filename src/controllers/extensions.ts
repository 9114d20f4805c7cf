import type { Logger } from '@/utils/logging/Logger'
import { constructors } from '@/viewModels/registry'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import type { RootScope } from './RootScope'

interface Plugins {
  initPlugins(): void
}

/** What extensions register beside the product's view models. An extension declares its own member here. */
export interface ViewModelExtensions {
  plugins?: new (root: RootScope, viewModels: ViewModelRegistry, logger: Logger) => Plugins
}

export type ViewModelRegistry = typeof constructors & { extensions: ViewModelExtensions; plugins?: Plugins }

/** What extensions reach: the constructors of the view models, the root scope and every service. */
export interface AppGlobal {
  viewModels: ViewModelRegistry
  root: RootScope
  services: ViewModelContext['services']
}

/** The default export of a script in `src/extensions/`. It runs once, before the app starts. */
export type Extension = (app: AppGlobal) => void

export const viewModels: ViewModelRegistry = Object.assign(constructors, { extensions: {} })

/** At every start-up, when the view models are made. */
export function initPlugins({ root, services }: ViewModelContext): void {
  const { plugins } = viewModels.extensions
  viewModels.plugins ??= plugins && new plugins(root, viewModels, services.Logger)
  viewModels.plugins?.initPlugins()
}
