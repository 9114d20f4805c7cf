import { existsSync, readdirSync } from 'node:fs'
import { join, parse } from 'node:path'
import type { Plugin } from 'vite'

const OWN = 'extensions/navigation'
const OVERRIDES = 'src/extensions/overrides'

const foldersIn = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder, { withFileTypes: true }).flatMap(entry => (entry.isDirectory() ? entry.name : []))
    : []

const pagesIn = (folder: string) =>
  existsSync(folder)
    ? readdirSync(folder).flatMap(file => (file.endsWith('.vue') ? parse(file).name : []))
    : []

/**
 * A bank's own features, in `src/extensions/navigation/`, stand beside the app's. Features and pages are known by their
 * names, so one that took the name of another would hide it, or never be seen itself.
 */
export function ownFeatures(src: string): Plugin {
  const pages = new Map(
    foldersIn(join(src, 'navigation')).flatMap(feature =>
      pagesIn(join(src, 'navigation', feature, 'resources')).map(page => [page, `navigation/${feature}`]),
    ),
  )
  for (const feature of foldersIn(join(src, OWN))) {
    const place = `src/${OWN}/${feature}`
    if (existsSync(join(src, 'navigation', feature, 'feature.ts')))
      throw new Error(
        `${place}: the app has a feature of this name. What changes that lies in ${OVERRIDES}/navigation/${feature}.`,
      )
    if (!existsSync(join(src, OWN, feature, 'feature.ts')))
      throw new Error(`${place} has no feature.ts, so nothing of it is in the app.`)
    for (const page of pagesIn(join(src, OWN, feature, 'resources'))) {
      const other = pages.get(page)
      if (other)
        throw new Error(
          `${place}/resources/${page}.vue: there is a page of this name in src/${other}. One in its place lies in ${OVERRIDES}.`,
        )
      pages.set(page, `${OWN}/${feature}`)
    }
  }
  return { name: 'own-features' }
}
