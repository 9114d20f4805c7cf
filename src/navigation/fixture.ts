/*
 * Builds the app's real context for tests and mounts a single page in it. `startedContext` fills
 * the root scope from the documents in `public`, and `openPage` then records events instead of
 * running them, silences dialogs, lets the test prepare the root and mounts. The `tap` and `type`
 * that it returns wait for Vue, so a test can look at the screen at once. Nothing is unmounted:
 * the caller empties the body between pages.
 */
import { readFileSync } from 'node:fs'
import { createApp, nextTick, type Component } from 'vue'
import { vi } from 'vitest'
import { pageKey, rootKey, servicesKey } from '@/controllers/inject'
import type { RootScope } from '@/controllers/RootScope'
import { createContext } from '@/createContext'
import { makeViewModels } from '@/viewModels/lifecycle'
import configuration from '../../public/mobileAppConfig.json'
import appLiterals from '../../public/locale/Literals_en.json'

/** Has services read their documents: the app's own, or one that is given. */
export async function readDocuments(loaders: { init(): Promise<unknown> }[], given?: object): Promise<void> {
  // Makes a new `Response` for each call, since a body can be read only once. A given document
  // answers whatever path is asked for.
  const fetch = vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      async path => new Response(given ? JSON.stringify(given) : readFileSync(`public/${path}`, 'utf8')),
    )
  // All must have finished before the real `fetch` comes back.
  await Promise.all(loaders.map(loader => loader.init()))
  fetch.mockRestore()
}

/** The real root scope, services and view models, as they are when the first page has settled. */
export async function startedContext() {
  const context = createContext()
  const { root, services } = context
  // The configuration is cloned so that a test may change it, as by setting another build type,
  // without changing the next test's.
  Object.assign(root, { appLiterals, appVersionDetails: structuredClone(configuration) })
  makeViewModels(context)
  root.mobileAppConfig.loadMobileAppConfigData(root.appVersionDetails)
  await readDocuments([services.CurrencyConfigProcessor, services.PhoneFormatConfigProcessor])
  return context
}

/** A page on screen, with the real root scope and view models. Its events end in `events`. */
export async function openPage(page: Component, prepare?: (root: RootScope) => void, reply = {}) {
  const { root, services, page: controller } = await startedContext()
  const events: string[] = []
  // Replaced before mounting, because a page may raise events as it loads.
  controller.setEvent = event => void events.push(event)
  controller.setGlobalEvent = event => void events.push(event)
  controller.successResponse = reply
  const message = vi.spyOn(services.UIControlsService, 'showDialogBox').mockReturnValue()
  // Last before mounting, so the first render already sees what the test has set.
  prepare?.(root)

  const screen = document.body.appendChild(document.createElement('div'))
  const app = createApp(page)
  app.provide(rootKey, root).provide(servicesKey, services).provide(pageKey, controller)
  // Getters rather than copies, so templates see a value that is replaced on `root` later. The
  // names are taken once, after `prepare`.
  Object.defineProperties(
    app.config.globalProperties,
    Object.fromEntries(
      Object.keys(root).map(name => [name, { enumerable: true, get: () => root[name as keyof RootScope] }]),
    ),
  )
  app.mount(screen)
  await nextTick()
  const find = <T extends HTMLElement>(selector: string) => screen.querySelector<T>(selector)
  return {
    root,
    services,
    events,
    message,
    find,
    async tap(text: string): Promise<void> {
      // The first button or link in document order wins, and part of its text is enough.
      const controls = [...screen.querySelectorAll<HTMLElement>('button, a')]
      const control = controls.find(one => one.textContent?.includes(text))
      if (!control) throw new Error(`Nothing to tap says "${text}"`)
      control.click()
      await nextTick()
    },
    async type(model: string, text: string): Promise<string> {
      // These ids contain dots, which a `#` selector would read as classes.
      const input = find<HTMLInputElement>(`[id="${model}"]`)!
      input.value = text
      input.dispatchEvent(new Event('input', { bubbles: true }))
      await nextTick()
      // Read after rendering, so it shows any formatting that the page has applied.
      return input.value
    },
  }
}
