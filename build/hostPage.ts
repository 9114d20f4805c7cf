/*
 * Fills a marked place in a host page with a title, an icon link and a bank's optional extra
 * lines, before Vite handles the HTML. The name comes from the texts of the default locale, which
 * the public configuration sets, and without it there is no page. All files are read anew for each
 * page.
 */
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import own from '../src/locale/English.json' with { type: 'json' }
import type { AppConfiguration } from '../src/processors/workflow'
import { fileInPlace } from './OverrideDirectiveService.ts'

/** In its place a host page has the bank's name and icon, and the lines of `src/extensions/head.html`. */
const PLACE = "<!-- The build puts the bank's name and icon here. -->"

/** Where the bank's logo stands. */
const LOGOS = { 'styles/logo.svg': 'on screen', 'styles/logo.jpg': "on customers' documents" }

/**
 * The ampersand goes first: the other way round `<` would end as `&amp;lt;`.
 */
const escaped = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** Everything that a host page shows before any script is the bank's own. */
export function hostPage(src: string): Plugin {
  const read = <T>(path: string): T => JSON.parse(readFileSync(join(src, '../public', path), 'utf8')) as T
  return {
    name: 'host-page',
    transformIndexHtml: {
      order: 'pre',
      handler(html, { server }) {
        // A page without the mark stays as it is.
        if (!html.includes(PLACE)) return
        const { locale } = read<AppConfiguration>('mobileAppConfig.json').defaultLocale
        const name = read<Partial<typeof own>>(`locale/Literals_${locale}.json`).APP?.INDEX_TITLE
        if (!name)
          throw new Error(`public/locale/Literals_${locale}.json lacks the bank's name: APP.INDEX_TITLE`)
        for (const [path, place] of Object.entries(LOGOS)) {
          const isOurs = fileInPlace(src, path) === path
          // Warns only in a build, and only when the name differs from the product's own while the
          // logo does not.
          if (isOurs && name !== own.APP.INDEX_TITLE && !server)
            this.warn(`${place}, ${name} has the logo of ${own.APP.INDEX_TITLE}: add overrides/${path}`)
        }
        const head = join(src, 'extensions/head.html')
        // A function, because in a plain string `replace` would read `$&` and the like as
        // patterns. The lines of `head.html` go in unescaped, as they are markup.
        return html.replace(PLACE, () =>
          [
            `<title>${escaped(name)}</title>`,
            `<link rel="icon" href="/src/${fileInPlace(src, 'styles/logo.svg')}" />`,
            ...(existsSync(head) ? [readFileSync(head, 'utf8')] : []),
          ].join('\n    '),
        )
      },
    },
  }
}
