import { createApp as createVueApp, watch, type App as VueApp, type Component } from 'vue'
import { viewModels, type AppGlobal, type Extension } from './controllers/extensions'
import { provideContext } from './controllers/inject'
import { createContext } from './createContext'
import type { ViewModelContext } from './viewModels/ViewModel'

declare global {
  interface Window {
    App: AppGlobal
  }
}

/** A bank's scripts, in the order of their names. */
const extensions = import.meta.glob<Extension>(['./extensions/*.ts', '!**/*.{test,d}.ts'], {
  eager: true,
  import: 'default',
})

/** Resolves when the code of the first page is here, or can't be had: the page area then says so. */
function loadFirstPage({ PageRoute, FeatureLoader }: ViewModelContext['services']): Promise<unknown> {
  return new Promise(resolve => {
    watch(
      () => PageRoute.current.page,
      page => FeatureLoader.loadPage(page).then(resolve, resolve),
      { once: true, flush: 'sync' },
    )
  })
}

/** What a host page chooses. Everything else is the same in every build. */
export interface Build {
  /** What stands around the pages. */
  frame: Component
  /** Gives the services their `QTBMBaaSImpl` and `QTBLoggerImpl`. */
  connect(context: ViewModelContext): void
}

/** Starts the app. It is not on screen before it is mounted. */
export function createApp({ frame, connect }: Build): { app: VueApp; firstPage: Promise<unknown> } {
  const context = createContext()
  const { root, services, page } = context
  connect(context)
  window.App = { viewModels, root, services }
  for (const extend of Object.values(extensions)) extend(window.App)

  const firstPage = loadFirstPage(services)
  page.initializeApp()
  const app = createVueApp(frame)
  provideContext(app, context)
  return { app, firstPage }
}

const LONGEST_WAIT = 300

/** Starts the app on its host page. The frame and the first page are drawn in one go, unless the page takes long. */
export function launch(build: Build): void {
  const { app, firstPage } = createApp(build)
  const wait = new Promise(resolve => setTimeout(resolve, LONGEST_WAIT))
  void Promise.race([firstPage, wait]).then(() => app.mount('#app'))
}
