import { CURRENT_PAGE, type EventEntry, type WorkflowDocument } from '../workflow'

/** Every "Log out" of the app raises it. */
export const LOG_OUT = 'onLogoutClickOK'
export const SIGN_OUT = 'LogoutService'

/** The events of a page, or nothing when the workflow has no such page. */
export function pageEvents(workflow: WorkflowDocument | '', pageName: string): EventEntry[] | undefined {
  return workflow
    ? workflow.pageNavigation.find(page => Object.keys(page).includes(pageName))?.[pageName]
    : undefined
}

/** Global events stand under the start page of their workflow. Of several with one name the last counts. */
export function globalEvent(workflow: WorkflowDocument | '', eventName: string): EventEntry | undefined {
  return globalEvents(workflow).findLast(entry => entry.eventName === eventName)
}

/** The request with which a customer signs out at the bank: a bank's own workflow may name it otherwise, or have none. */
export function signOutEvent(workflow: WorkflowDocument | ''): EventEntry | undefined {
  const own = globalEvent(workflow, LOG_OUT)
  return own && callsAdapter(own) ? own : globalEvents(workflow).findLast(({ action }) => action === SIGN_OUT)
}

/** Whether a global event that may ask the bank for something does so. */
export const callsAdapter = ({ action = '' }: EventEntry) =>
  action.includes('Service') || action === 'RegenerateSMSOTP'

const globalEvents = (workflow: WorkflowDocument | '') =>
  workflow ? workflow.pageNavigation.flatMap(page => page[workflow.startPage] ?? []) : []

/** The pages that events can lead to. */
export function pagesAfter(entries: EventEntry[]): string[] {
  const names = entries.flatMap(entry => entry.successPage ?? []).map(target => target.pageName)
  return [...new Set(names)].filter(name => name !== CURRENT_PAGE)
}
