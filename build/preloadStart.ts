import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import type { AppConfiguration, FeaturesDocument } from '../src/processors/workflow'

const DOCUMENTS = ['mobileAppConfig.json', 'navigation/featuresConfig.json', 'navigation/PagesConfig.json']

/**
 * The app reads its start documents one after the other. The host page begins to read them, in the customer's language,
 * while the phone still waits for the first script. `ofConnection` are those that the build's connection reads before.
 */
export function preloadStart(ofConnection: string[], publicFolder = 'public'): Plugin {
  const read = <T>(path: string): T => JSON.parse(readFileSync(join(publicFolder, path), 'utf8')) as T
  return {
    name: 'preload-start',
    apply: 'build',
    transformIndexHtml(html) {
      const { defaultLocale, subFeatureStart } = read<AppConfiguration>('mobileAppConfig.json')
      const workflows = Object.values(read<FeaturesDocument>('navigation/featuresConfig.json'))
        .flatMap(feature => feature.subFeatures ?? [])
        .filter(feature => feature.name === subFeatureStart)
        .map(feature => feature.workflowTemplateFile)
      const paths = [...ofConnection, ...DOCUMENTS, ...workflows]
      const given = JSON.stringify([paths, defaultLocale.locale])
      // Before the style sheet, for which a script would wait.
      return html.replace('</title>', end => `${end}<script>(${readAhead})(...${given})</script>`)
    },
  }
}

/** Runs in the host page, so it can use nothing around it. What goes wrong is left to `readDocument` to find again. */
function readAhead(paths: string[], locale: string): void {
  try {
    locale = JSON.parse(localStorage.MBLocale).locale ?? locale
  } catch {
    // The customer has chosen none.
  }
  const read = (path: string) =>
    fetch(path)
      .then(response => (response.ok || response.status === 0 ? response.json() : undefined))
      .catch(() => undefined)
  window.documentsAhead = new Map(
    [...paths, `locale/Literals_${locale}.json`].map(path => [path, read(path)]),
  )
}
