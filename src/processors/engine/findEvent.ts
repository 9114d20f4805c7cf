import { CURRENT_PAGE, type EventEntry, type WorkflowDocument } from '../workflow'

/** The events of a page, or nothing when the workflow has no such page. */
export function pageEvents(workflow: WorkflowDocument | '', pageName: string): EventEntry[] | undefined {
  return workflow
    ? workflow.pageNavigation.find(page => Object.keys(page).includes(pageName))?.[pageName]
    : undefined
}

/** Global events stand under the start page of their workflow. Of several with one name the last counts. */
export function globalEvent(workflow: WorkflowDocument | '', eventName: string): EventEntry | undefined {
  if (!workflow) return undefined
  return workflow.pageNavigation
    .flatMap(page => page[workflow.startPage] ?? [])
    .filter(entry => entry.eventName === eventName)
    .at(-1)
}

/** The pages that events can lead to. */
export function pagesAfter(entries: EventEntry[]): string[] {
  const names = entries.flatMap(entry => entry.successPage ?? []).map(target => target.pageName)
  return [...new Set(names)].filter(name => name !== CURRENT_PAGE)
}
