import type { ViewModelName, ViewModels } from '@/navigation/Feature'
import type { Logger } from '@/utils/logging/Logger'
import type { ViewModelClass, ViewModelContext } from '@/viewModels/ViewModel'
import type { RootScope } from './RootScope'

interface Plugins {
  initPlugins(): void
}

/** What extensions register beside the product's view models. An extension declares its own member here. */
export interface ViewModelExtensions {
  plugins?: new (root: RootScope, viewModels: ViewModelRegistry, logger: Logger) => Plugins
}

type ClassOf<Name extends ViewModelName> = ViewModelClass<ViewModels[Name]>

/** The class of each view model is here when its feature is. */
export type ViewModelRegistry = { readonly [Name in ViewModelName]?: ClassOf<Name> } & {
  extensions: ViewModelExtensions
  plugins?: Plugins
  /** Has a view model made from a class of the bank's. `subclass` is called when the feature comes, and fetches nothing. */
  extend<Name extends ViewModelName>(name: Name, subclass: (Product: ClassOf<Name>) => ClassOf<Name>): void
}

/** What extensions reach: the constructors of the view models, the root scope and every service. */
export interface AppGlobal {
  viewModels: ViewModelRegistry
  root: RootScope
  services: ViewModelContext['services']
}

/** The default export of a script in `src/extensions/`. It runs once, before the app starts. */
export type Extension = (app: AppGlobal) => void

const subclasses: [name: string, subclass: (Product: never) => ViewModelClass][] = []

export const viewModels: ViewModelRegistry = {
  extensions: {},
  extend: (name, subclass) => void subclasses.push([name, subclass]),
}

/** The class of a view model as the extensions have it. */
export function extended(name: string, Product: ViewModelClass): ViewModelClass {
  return subclasses.reduce((Base, [of, subclass]) => (of === name ? subclass(Base as never) : Base), Product)
}

/** At every start-up. A plug-in that wants a view model waits for it with `when`. */
export function initPlugins({ root, services }: ViewModelContext): void {
  const { plugins } = viewModels.extensions
  viewModels.plugins ??= plugins && new plugins(root, viewModels, services.Logger)
  viewModels.plugins?.initPlugins()
}
