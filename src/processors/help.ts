/** What explains a page: a document of markup, or a page of the app that holds nothing but texts. Each is a path. */
export type Help = { document: string } | { page: string }

export const helpDocument = (locale: string, helpTemplate: string) =>
  `navigation/help/${locale}/${helpTemplate}`
