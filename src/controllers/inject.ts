import { inject, type App, type InjectionKey } from 'vue'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import type { PageEvents } from './PageEvents'
import type { RootScope } from './RootScope'
import type { Services } from './Services'

const rootKey: InjectionKey<RootScope> = Symbol('root')
const servicesKey: InjectionKey<Services> = Symbol('services')
export const pageKey: InjectionKey<PageEvents> = Symbol('page')

/** Templates then name the root scope's members, also those that a feature puts there later. */
export function provideContext(app: App, { root, services, page }: ViewModelContext): void {
  app.provide(rootKey, root).provide(servicesKey, services).provide(pageKey, page)
  app.config.globalProperties = root as typeof app.config.globalProperties
}

function provided<T>(key: InjectionKey<T>): T {
  const value = inject(key)
  if (value === undefined) throw new Error(`Nothing provides ${key.description}`)
  return value
}

/** For scripts of components. Templates read the root scope's members by their plain names. */
export const useRoot = (): RootScope => provided(rootKey)
export const useServices = (): Services => provided(servicesKey)
/** The controller of the page that the component stands on: it raises the page's events. */
export const usePage = (): PageEvents => provided(pageKey)
