/** Whether a bank has one of these, named as `readBegun` says. */
export type Has = (...names: string[]) => boolean

/** What lets customers come to something: one of the names that `Has` knows, or more than one. */
export type Way = boolean | string | ((has: Has) => boolean)

/**
 * Page → events that customers raise there, and what begins the way on which they do: `true` where they always can, `false`
 * where its control stays away without the event. Here stand those that the page's own files don't name, since a view model or a
 * dialog raises them, and those that belong to one of several ways: what customers have done on earlier pages decides in the app,
 * and nothing there says so in a form that could be read.
 */
export type Needs = Record<string, Record<string, Way>>

/** Events that a bank's own pages raise, or an operation that only its documents call. */
export const forBanks = (...events: string[]): Record<string, false> =>
  Object.fromEntries(events.map(event => [event, false]))
