import { nextTick } from 'vue'
import { when } from '@/controllers/when'
import type { EngineReply } from '@/utils/connection/messages'
import { ViewModel, type ViewModelContext } from '@/viewModels/ViewModel'

/** Where the app lies while an edit of a script loads it anew. */
const KEY = 'beforeReload'

type App = Pick<ViewModelContext, 'root' | 'services'>

interface Kept {
  pageName: string
  subFeature: string
  reply: EngineReply
  root: object
}

/** Who would answer a dialog's buttons has gone. */
const LEFT_OUT = ['context', 'dialogBox', 'confirmationDialog']

const isData = (value: object) =>
  Array.isArray(value) || [Object.prototype, null].includes(Object.getPrototypeOf(value) as object | null)

/** The text of all data, also of view models: each of these once, as they know each other. */
function write(kept: Kept): string {
  const written = new Set<unknown>()
  return JSON.stringify(kept, function (this: Record<string, unknown>, name, text: unknown) {
    const value = this[name]
    if (LEFT_OUT.includes(name) || written.has(value)) return undefined
    if (value instanceof Date) return { $date: value.getTime() }
    if (value instanceof ViewModel) written.add(value)
    else if (typeof value === 'object' && value && !isData(value)) return undefined
    return text
  })
}

const read = (text: string) =>
  JSON.parse(text, (_name, value: { $date?: number | null } | null) =>
    typeof value === 'object' && value && '$date' in value ? new Date(value.$date ?? NaN) : value,
  ) as Kept

/** Texts and configuration, which have just been read anew. Nothing else is marked as raw so early. */
const isDocument = (held: unknown) => typeof held === 'object' && held !== null && '__v_skip' in held

/** What has operations keeps them, and gets its values back. */
const hasOperations = (held: object) =>
  held instanceof ViewModel || Object.values(held).some(member => typeof member === 'function')

function restore(target: object, kept: object): void {
  for (const [name, value] of Object.entries(kept)) {
    const held: unknown = Reflect.get(target, name)
    if (typeof held === 'function' || isDocument(held)) continue
    if (typeof held === 'object' && held && hasOperations(held)) restore(held, value as object)
    else Reflect.set(target, name, value)
  }
}

function keep({ root, services }: App): void {
  if (!root.isStubbedVersion) return
  const {
    currentPage: pageName,
    currentSubFeature: subFeature,
    openingResponse,
  } = services.ActionProcessor['state']
  sessionStorage.setItem(KEY, write({ pageName, subFeature, reply: openingResponse, root }))
}

import.meta.hot?.on('vite:beforeFullReload', () => {
  try {
    keep(window.App)
  } catch (failure) {
    // The app is loaded anew all the same, and begins with the sign-in page.
    console.error(failure)
  }
})

/** On the stubs, an edit leads back to the page that was open, with what the app held. */
export async function comeBack({ root, services }: App): Promise<void> {
  const text = sessionStorage.getItem(KEY)
  sessionStorage.removeItem(KEY)
  if (!text || !root.isStubbedVersion) return
  const { pageName, subFeature, reply, root: values } = read(text)
  const { ActionProcessor, FeatureLoader, PageRoute } = services
  await FeatureLoader.loadAll()
  restore(root, values)
  ActionProcessor['state'].openWith(reply)
  ActionProcessor['navigator'].open({ pageName, subFeature })
  // A page that opens begins its form anew.
  when(
    () => !PageRoute.current.isOpening,
    () => void nextTick(() => restore(root, read(text).root)),
  )
}
