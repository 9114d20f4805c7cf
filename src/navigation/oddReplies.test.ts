import { afterEach, expect, it, vi } from 'vitest'
import type { RootScope } from '@/controllers/RootScope'
import { readDocuments } from '@tests/configuration/documents'
import type { EventEntry } from '@/processors/workflow'
import type { ResponseRecord } from '@/utils/connection/messages'
import { recordBank } from '../../simulator/stubs/recording'
import { arrivalAt } from '@tests/fixtures/arrivals'
import { openPage, startedContext } from '@tests/fixtures/context'

const { workflows, pages } = readDocuments()
const recorded = recordBank()

const isHolder = (value: unknown): value is object => typeof value === 'object' && value !== null

/** Everything that a document or a reply holds, with its path. The rows of a list have one path. */
const within = (holder: object, at = ''): [path: string, value: unknown][] =>
  Object.entries(holder).flatMap(([name, value]) => {
    const path = pathOf(holder, at, name)
    return [[path, value], ...(isHolder(value) ? within(value, path) : [])] as [string, unknown][]
  })

const pathOf = (holder: object, at: string, name: string) =>
  at && Array.isArray(holder) ? `${at}[]` : `${at}.${name}`

type Fault = (path: string, value: unknown) => boolean

function spoil<Holder extends object>(
  holder: Holder,
  isHit: Fault,
  odd: (value: unknown) => unknown,
  at = '',
): Holder {
  const members = Object.entries(holder).map(([name, value]) => {
    const path = pathOf(holder, at, name)
    if (at && isHit(path, value)) return [name, odd(value)]
    return [name, isHolder(value) ? spoil(value, isHit, odd, path) : value]
  })
  return (Array.isArray(holder) ? members.map(([, value]) => value) : Object.fromEntries(members)) as Holder
}

const ODDITIES = {
  missing: () => undefined,
  'of another kind': (value: unknown) => (isHolder(value) ? 'x' : {}),
}

/** Each list and record in turn, and all texts at once: also while the identifiers stay, which keep their rows. */
function faultsOf(records: ResponseRecord[]): Record<string, Fault> {
  const holders = within(records).filter(([path, value]) => isHolder(value) && !/^\.\d+$/.test(path))
  return {
    ...Object.fromEntries(holders.map(([path]): [string, Fault] => [path, other => other === path])),
    'every text': (_, value) => !isHolder(value),
    'every text but identifiers': (path, value) => !isHolder(value) && !/(Index|Code|Id|Value)$/.test(path),
  }
}

/** Every page that an adapter leads to, with each form of reply that the simulated bank has for it. */
const cases = new Map<string, { pageName: string; adapter: string; records: ResponseRecord[] }>()
for (const [, value] of within(workflows)) {
  const { action, successPage } = (value ?? {}) as Partial<EventEntry>
  for (const { adapter, reply } of recorded.filter(one => one.adapter === action)) {
    const records = reply.responsesList
    // A challenge leads to a page of its own, and the sign-in page reads no reply.
    if (records[0].action || adapter === 'LogoutService') continue
    const form = [...new Set(within(records).map(([path]) => path))].sort()
    for (const { pageName = '' } of [successPage ?? []].flat()) {
      if (pages[pageName]) cases.set(`${pageName} ${form}`, { pageName, adapter, records })
    }
  }
}

const firstReply = (name: string) => structuredClone(recorded.find(one => one.adapter === name)!.reply)

// They would draw a map, and fetch it ahead.
vi.mock('./common/locator/CorMap.vue', () => ({ default: () => null }))
vi.mock('@/components/whenIdle', () => ({ whenIdle() {} }))
// An app listens as long as its document lives: each of thousands would stay in memory.
document.addEventListener = () => {}
const { FeatureLoader } = (await startedContext()).services
afterEach(() => localStorage.clear())

it.each([...cases.values()])(
  '$pageName opens on an odd reply of $adapter',
  { timeout: 0 },
  async ({ pageName, adapter, records }) => {
    const { templateUrl } = pages[pageName]!
    const feature = FeatureLoader.featureOf(templateUrl)
    const page = await FeatureLoader.loadPage(templateUrl)
    for (const [fault, isHit] of Object.entries(faultsOf(records))) {
      for (const [oddity, odd] of Object.entries(ODDITIES)) {
        const responsesList = spoil(records, isHit, odd)
        document.body.replaceChildren()
        const prepare = (root: RootScope) => arrivalAt(feature)?.(root, adapter, firstReply)
        const reply = { responsesList, invocationResult: responsesList[0] }
        const { close } = await openPage(page, prepare, reply, [feature])
        const text = document.body.textContent
        expect(document.querySelectorAll('h1'), `${fault}: ${oddity}`).toHaveLength(1)
        expect(text.trim(), `${fault}: ${oddity}`).not.toBe('')
        expect(text, `${fault}: ${oddity}`).not.toMatch(
          /undefined|null|NaN|\[object|\{\}|Invalid Date|(?<!INR) 0\.00/,
        )
        close()
      }
    }
  },
)
