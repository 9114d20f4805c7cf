/** Whether a bank has one of these, named as `raisedReader` says. */
export type Has = (...names: string[]) => boolean

/**
 * Page → events that customers raise there, and what begins the way on which they do: `true` where they always can, `false`
 * where its control stays away without the event. Here stand those that the page's own files don't name, since a view model or a
 * dialog raises them, and those that belong to one of several ways: what customers have done on earlier pages decides in the app,
 * and nothing there says so in a form that could be read.
 */
export type Needs = Record<string, Record<string, boolean | string | ((has: Has) => boolean)>>
