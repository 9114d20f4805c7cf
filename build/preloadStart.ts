import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'
import type { AppConfiguration, FeaturesDocument } from '../src/processors/workflow'

const DOCUMENTS = ['mobileAppConfig.json', 'navigation/featuresConfig.json', 'navigation/PagesConfig.json']

/**
 * The app reads its start documents one after the other. The host page names them, so that the phone fetches them
 * together with the scripts. `ofConnection` are those that the build's connection reads before them.
 */
export function preloadStart(ofConnection: string[], publicFolder = 'public'): Plugin {
  const read = <T>(path: string): T => JSON.parse(readFileSync(join(publicFolder, path), 'utf8')) as T
  return {
    name: 'preload-start',
    apply: 'build',
    transformIndexHtml() {
      const { defaultLocale, subFeatureStart } = read<AppConfiguration>('mobileAppConfig.json')
      const workflows = Object.values(read<FeaturesDocument>('navigation/featuresConfig.json'))
        .flatMap(feature => feature.subFeatures ?? [])
        .filter(feature => feature.name === subFeatureStart)
        .map(feature => feature.workflowTemplateFile)
      return [...ofConnection, ...DOCUMENTS, ...workflows, `locale/Literals_${defaultLocale.locale}.json`]
        .filter(path => existsSync(join(publicFolder, path)))
        .map(href => ({
          tag: 'link',
          attrs: { rel: 'preload', as: 'fetch', crossorigin: true, href },
          injectTo: 'head',
        }))
    },
  }
}
