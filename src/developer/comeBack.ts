import { nextTick } from 'vue'
import { when } from '@/controllers/when'
import type { EngineState } from '@/processors/engine/EngineState'
import { isRecord } from '@/utils/connection/records'
import { ViewModel, type ViewModelContext } from '@/viewModels/ViewModel'

/** Where the app lies while an edit of a script loads it anew. */
const KEY = 'beforeReload'

type App = Pick<ViewModelContext, 'root' | 'services'>

interface Kept {
  page: string
  state: EngineState
  root: object
}

/** Who would answer a dialog's buttons has gone. */
const LEFT_OUT = ['context', 'dialogBox', 'confirmationDialog']

/** Writes each view model once, as they know each other. */
function write(kept: Kept): string {
  const written = new Set<unknown>()
  return JSON.stringify(kept, (name, value: unknown) => {
    if (LEFT_OUT.includes(name) || written.has(value)) return undefined
    if (value instanceof ViewModel) written.add(value)
    return value
  })
}

const DATE = /^\d{4}-\d\d-\d\dT[\d:.]+Z$/

const read = (text: string) =>
  JSON.parse(text, (_name, value: unknown) =>
    typeof value === 'string' && DATE.test(value) ? new Date(value) : value,
  ) as Kept

/** Texts and configuration, which have just been read anew. Nothing else is marked as raw so early. */
const isDocument = (held: unknown) => typeof held === 'object' && held !== null && '__v_skip' in held

/** What has operations keeps them, and gets its values back. */
const hasOperations = (held: unknown): held is object =>
  isRecord(held) &&
  !(held instanceof Date) &&
  (Object.getPrototypeOf(held) !== Object.prototype ||
    Object.values(held).some(member => typeof member === 'function'))

function restore(target: object, kept: object): void {
  for (const [name, value] of Object.entries(kept)) {
    const held: unknown = Reflect.get(target, name)
    if (isDocument(held)) continue
    if (hasOperations(held)) restore(held, value as object)
    else Reflect.set(target, name, value)
  }
}

// Async: where this fails, the app is loaded anew all the same, and begins with the sign-in page.
import.meta.hot?.on('vite:beforeFullReload', async () => {
  const { root, services } = window.App
  if (!root.isStubbedVersion) return
  const { ActionProcessor, PageRoute } = services
  sessionStorage.setItem(KEY, write({ page: PageRoute.current.page, state: ActionProcessor['state'], root }))
})

/** On the stubs, an edit leads back to the page that was open, with what the app held. */
export async function comeBack({ root, services }: App): Promise<void> {
  const text = sessionStorage.getItem(KEY)
  sessionStorage.removeItem(KEY)
  if (!text || !root.isStubbedVersion) return
  const { page, state, root: values } = read(text)
  const { ActionProcessor, FeatureLoader, PageRoute } = services
  await FeatureLoader.loadAll()
  restore(root, values)
  Object.assign(ActionProcessor['state'], state).openWith(state.openingResponse)
  PageRoute.go(page)
  // A page that opens begins its form anew.
  when(
    () => !PageRoute.current.isOpening,
    () => void nextTick(() => restore(root, read(text).root)),
  )
}
