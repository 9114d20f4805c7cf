import { needs } from './begun'
import type { Whole } from './checks'
import { eventsOf, placesOf, targetsOf, type ConfiguredEvent } from './events'
import { filesOf, namesReader } from './names'

/** The frame opens pages over others, and the engine those that the bank asks for. */
const FRAME = /^src\/(App\.vue|components|controllers|framework|mobilefirstbuild|processors)\b/

/** No customer has these. */
const OF_STUBS = /^onStub/

interface Reached {
  /** Each as "sub-feature/page". */
  places: Set<string>
  events: Set<ConfiguredEvent>
}

/**
 * Where customers can come to, and by which events. From the first page, the menu and the frame it goes wherever an
 * event leads that is named there, or in an operation that is. A name is taken for a way, so a page that isn't found has
 * surely none.
 */
export function allReached({ documents, code }: Pick<Whole, 'documents' | 'code'>): Reached {
  const { app, menu, pages, workflows } = documents
  const namesFrom = namesReader(code)
  const events = eventsOf(documents).filter(({ entry }) => !OF_STUBS.test(entry.eventName))
  const globalEvents = events.filter(({ isGlobal }) => isGlobal)
  const eventsAt = new Map<string, ConfiguredEvent[]>()
  for (const event of events) {
    const place = `${event.subFeature}/${event.page}`
    if (!event.isGlobal) eventsAt.set(place, [...(eventsAt.get(place) ?? []), event])
  }
  const places = placesOf(documents)
  const pageNames = Object.keys(pages)
  /** It grows while it is walked. */
  const reached = new Set<string>()
  const followed = new Set<ConfiguredEvent>()

  /** Without a sub-feature the page may be opened in any that has it. */
  function reach(page?: string, subFeature?: string): void {
    if (!page) return
    for (const place of subFeature ? [subFeature] : (places.get(page) ?? ['']))
      reached.add(`${place}/${page}`)
  }
  /** Goes on from a text of the page at a place, or of something that is on all pages. */
  function follow(text: string, subFeature?: string, page?: string): void {
    const names = namesFrom(text)
    // A bank may put the names of its events together in any way.
    const isOfBank = code.pages[page ?? '']?.file.startsWith('src/extensions/')
    const ofPage = eventsAt.get(`${subFeature}/${page}`) ?? []
    const isRaised = ({ entry: { eventName }, isGlobal }: ConfiguredEvent) =>
      names.has(eventName) || (!isGlobal && (isOfBank || eventName in (needs[page!] ?? {})))
    for (const event of [...globalEvents, ...ofPage].filter(isRaised)) {
      followed.add(event)
      for (const target of targetsOf(event)) reach(target.pageName, target.subFeature ?? subFeature)
    }
    for (const name of pageNames) if (names.has(name)) reach(name, subFeature)
  }

  const start = workflows.find(({ subFeatureName }) => subFeatureName === app.subFeatureStart)
  reach(start?.startPage, app.subFeatureStart)
  for (const { event, Properties } of menu) follow(`${event.eventname} ${Properties.extraAction}`)
  for (const [path, text] of filesOf(code)) if (FRAME.test(path)) follow(text)
  // Entries that a page lists may raise events of that page.
  const listed = menu.filter(item => item.parentMenuId !== 'ROOT').map(item => item.event.eventname)
  for (const place of reached) {
    const [subFeature, page] = place.split('/') as [string, string]
    const help = pages[page]?.showHelp ? 'onHelpClick' : ''
    follow([code.pages[page]?.text, help, ...listed].join(' '), subFeature, page)
  }
  return { places: reached, events: followed }
}

/** Pages that no customer can come to. */
export function* ways(whole: Whole): Iterable<string> {
  const found = new Set(Array.from(allReached(whole).places, place => place.split('/')[1]))
  for (const page of Object.keys(whole.documents.pages)) {
    if (!found.has(page)) yield `no way leads to ${page}`
  }
}
