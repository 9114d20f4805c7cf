/*
 * Flattens the workflows into single events and works out on which pages and in which sub-features
 * they can end. eventsOf makes the records, targetsOf resolves one record's targets, and placesOf
 * joins both with the workflows' own pages. In a target, undefined means that the place is left
 * open, and placesOf skips such targets.
 */
import { CURRENT_PAGE, CURRENT_SUB_FEATURE, type EventEntry, type PageTarget } from '@/processors/workflow'
import type { Documents } from './documents'

/**
 * A workflow with this sub-feature name holds the global events.
 */
export const COMMON = 'CorvaneCommon'

export interface ConfiguredEvent {
  /** What a problem calls the event. */
  name: string
  subFeature: string
  page: string
  isGlobal: boolean
  entry: EventEntry
}

export function eventsOf({ workflows }: Documents): ConfiguredEvent[] {
  return workflows.flatMap(({ subFeatureName: subFeature, pageNavigation }) =>
    pageNavigation.flatMap(Object.entries<EventEntry[]>).flatMap(([page, entries]) =>
      entries.map(entry => ({
        name: `${entry.eventName} of ${subFeature}/${page}`,
        subFeature,
        page,
        isGlobal: subFeature === COMMON,
        entry,
      })),
    ),
  )
}

/** Where an event can lead. The current page, and the current sub-feature of a global event, are left open. */
export function targetsOf({ entry, subFeature, page, isGlobal }: ConfiguredEvent): Partial<PageTarget>[] {
  // For these events the markers for the current page and sub-feature are resolved below. For all
  // others they stay in the target as they are.
  const withoutReply = isGlobal || ['navigation', 'helpNavigation'].includes(entry.actionType ?? '')
  // Wrapping and flattening turns no target, one target or an array into one list. For a
  // navigation event on page "home" that names the current page, pageName becomes "home"; for a
  // global event it becomes undefined.
  const successes = [entry.successPage ?? []].flat().map(target => ({
    pageName:
      withoutReply && target.pageName === CURRENT_PAGE ? (isGlobal ? undefined : page) : target.pageName,
    subFeature: withoutReply && target.subFeature === CURRENT_SUB_FEATURE ? undefined : target.subFeature,
  }))
  const stays = isGlobal && entry.errorPage?.pageName === CURRENT_PAGE
  // A target without a sub-feature falls back to the event's own, which a global event doesn't
  // have.
  return [...successes, ...(entry.errorPage && !stays ? [entry.errorPage] : [])].map(target => ({
    pageName: target.pageName,
    subFeature: target.subFeature ?? (isGlobal ? undefined : subFeature),
  }))
}

/** Page name → the sub-features in which it can be on screen. */
export function placesOf(documents: Documents): Map<string, Set<string>> {
  const places = new Map<string, Set<string>>()
  const add = (page?: string, subFeature?: string) => {
    // Set.add returns the set itself, so a new and an existing set are stored by the same
    // expression.
    if (page && subFeature) places.set(page, (places.get(page) ?? new Set()).add(subFeature))
  }
  for (const { subFeatureName, pageNavigation } of documents.workflows) {
    // Its pages aren't places of their own, but its events still count in the next loop.
    if (subFeatureName === COMMON) continue
    for (const page of pageNavigation.flatMap(Object.keys)) add(page, subFeatureName)
  }
  // Adds pages that are reached from another workflow, so a page can gain sub-features beyond the
  // one that configures it.
  for (const event of eventsOf(documents)) {
    for (const { pageName, subFeature } of targetsOf(event)) add(pageName, subFeature)
  }
  return places
}
