/*
 * Finds events of a bank's workflows that are accepted but do something else than their document
 * says. faultsOf judges an event by its own entry, with one set of rules for common events and
 * another for those of a page. calls runs it over the events and adds what takes a look at the
 * others: pages opened without their events, and entries that contradict each other under one
 * name.
 */
import { callsAdapter } from '@/processors/engine/findEvent'
import { CURRENT_PAGE, type GlobalActionType, type PageActionType } from '@/processors/workflow'
import { eventsOf } from './events'
import type { Bank, Finding, PlacedEvent } from './findings'
import { meant } from './meant'

const OF_PAGES: PageActionType[] = [
  'navigation',
  'helpNavigation',
  'service',
  'serviceNoNavigation',
  'serviceExternal',
  'challengeresponse',
]
const GLOBAL: GlobalActionType[] = [
  'show',
  'confirmCancel',
  'confirmOK',
  'service',
  'serviceNoNavigation',
  'navigation',
]
const WITHOUT_ACTION = ['navigation', 'helpNavigation']

/** Why an event does something else than its document means, or nothing. */
function* faultsOf({ entry, isGlobal, page }: PlacedEvent): Iterable<string> {
  const { action = '', actionType = '', message, parameters = {}, sensitiveFields = [] } = entry
  if (isGlobal) {
    if (!GLOBAL.some(type => type === actionType))
      yield `a tap does nothing: its actionType must be one of ${GLOBAL.join(', ')}`
    else if (/^(service|confirmOK)/.test(actionType) && action && !callsAdapter(entry))
      yield `the bank isn't asked: the name of a common event's adapter must have "Service" in it, unlike ${action}`
    if (actionType === 'show' && !message) yield 'it asks nothing: its message is missing'
  } else {
    // Whatever is unknown here works as "service", so a likeness to "service" itself does no harm
    // and isn't told. Without any likeness the next condition still asks for an action.
    const other = OF_PAGES.some(type => type === actionType) ? undefined : meant(actionType, OF_PAGES)
    if (other && other !== 'service')
      yield `the actionType "${actionType}" is taken for "service". Is "${other}" meant?`
    else if (!action && !WITHOUT_ACTION.includes(actionType))
      yield 'the bank is asked for nothing: it has no action'
  }
  const sent = Object.values(parameters).flat()
  if (actionType === 'navigation' && (action || sent.length))
    yield 'the bank isn\'t asked: "navigation" only opens a page. Is "service" meant?'
  for (const { pageName } of actionType === 'serviceNoNavigation' ? [entry.successPage ?? []].flat() : []) {
    if (pageName !== page && pageName !== CURRENT_PAGE)
      yield `${pageName} never opens: with "serviceNoNavigation" the page stays. Is "service" meant?`
  }
  // A field that is not sent is told only if something like it is sent, since then a slip has left
  // that value without protection.
  for (const field of sensitiveFields) {
    const other = sent.includes(field) ? undefined : meant(field, sent)
    if (other) yield `${other} is sent as it stands: "sensitiveFields" has ${field} instead`
  }
}

export function* calls({ events, documents }: Pick<Bank, 'events' | 'documents'>): Iterable<Finding> {
  const known = new Map<string, string>()
  const withEvents = new Set(eventsOf(documents).flatMap(({ isGlobal, page }) => (isGlobal ? [] : page)))
  for (const event of events) {
    const { document, at, entry, isGlobal, name } = event
    for (const fault of faultsOf(event)) yield [document, at, fault]
    // A page of its own workflow finds its events there.
    for (const { pageName, subFeature } of isGlobal ? [entry.successPage ?? []].flat() : []) {
      if (!subFeature && withEvents.has(pageName))
        yield [
          document,
          at,
          `nothing works on ${pageName}, which opens without its events: "subFeature" is missing`,
        ]
    }
    // Equal copies pass. The comparison is one of texts, so the same members in another order
    // count as a difference.
    const text = JSON.stringify(entry)
    if ((known.get(name) ?? text) !== text)
      yield [document, at, `it is there twice, and only the ${isGlobal ? 'last' : 'first'} one counts`]
    // Each entry is compared with the one before it: of A, B and A, both the second and the third
    // are told.
    known.set(name, text)
  }
}
