import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin, Rolldown } from 'vite'
import type {
  AppConfiguration,
  FeaturesDocument,
  PagesDocument,
  WorkflowDocument,
} from '../src/processors/workflow'

const DOCUMENTS = [
  'bridgebuild/bridgeProps.json',
  'mobileAppConfig.json',
  'navigation/featuresConfig.json',
  'navigation/PagesConfig.json',
  'navigation/validationsConfig.json',
  'navigation/externalServersConfig.json',
  'navigation/menuProfileConfig.json',
  'navigation/menuUIAccessConfig.json',
]

const isEntry = (file?: Rolldown.OutputBundle[string]) => file?.type === 'chunk' && file.isEntry

/**
 * The app reads its start documents one after the other. The host page names them, so that the phone fetches them
 * together with the scripts, and with them the code of the first page.
 */
export function preloadStart(publicFolder = 'public'): Plugin {
  const read = <T>(path: string): T => JSON.parse(readFileSync(join(publicFolder, path), 'utf8')) as T
  return {
    name: 'preload-start',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle }) {
        const app = read<AppConfiguration>('mobileAppConfig.json')
        const workflows = Object.values(read<FeaturesDocument>('navigation/featuresConfig.json'))
          .flatMap(feature => feature.subFeatures ?? [])
          .map(feature => feature.workflowTemplateFile)
        const start = workflows
          .map(path => read<WorkflowDocument>(path))
          .find(workflow => workflow.subFeatureName === app.subFeatureStart)
        const route =
          start && read<PagesDocument>('navigation/PagesConfig.json')[start.startPage]?.templateUrl
        const page = Object.values(bundle ?? {}).find(
          file => file.type === 'chunk' && route && file.facadeModuleId?.endsWith(`${route}.vue`),
        )
        // With what it imports, but for the host page's own script.
        const scripts =
          page?.type === 'chunk'
            ? [page.fileName, ...page.imports.filter(name => !isEntry(bundle?.[name]))]
            : []
        const documents = [...DOCUMENTS, ...workflows, `locale/Literals_${app.defaultLocale.locale}.json`]
        return [
          ...documents
            .filter(path => existsSync(join(publicFolder, path)))
            .map(href => ({ tag: 'link', attrs: { rel: 'preload', as: 'fetch', crossorigin: true, href } })),
          ...scripts.map(href => ({ tag: 'link', attrs: { rel: 'modulepreload', crossorigin: true, href } })),
        ]
      },
    },
  }
}
