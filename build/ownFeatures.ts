import { existsSync, readdirSync } from 'node:fs'
import { join, parse } from 'node:path'

const OWN = 'extensions/navigation'
const OVERRIDES = 'src/extensions/overrides'

const entriesIn = (folder: string) => (existsSync(folder) ? readdirSync(folder, { withFileTypes: true }) : [])

const featuresIn = (folder: string) =>
  entriesIn(folder).flatMap(entry => (entry.isDirectory() ? entry.name : []))

const pagesOf = (feature: string) =>
  entriesIn(join(feature, 'resources')).flatMap(({ name }) => (name.endsWith('.vue') ? parse(name).name : []))

/**
 * A bank's own features, in `src/extensions/navigation/`, stand beside the app's. Features and pages are known by their
 * names, so one that took the name of another would hide it, or never be seen itself: that stops the build.
 */
export function checkOwnFeatures(src: string): void {
  const pages = new Map(
    featuresIn(join(src, 'navigation')).flatMap(feature =>
      pagesOf(join(src, 'navigation', feature)).map(page => [page, `navigation/${feature}`]),
    ),
  )
  for (const feature of featuresIn(join(src, OWN))) {
    const place = `src/${OWN}/${feature}`
    if (existsSync(join(src, 'navigation', feature, 'feature.ts')))
      throw new Error(
        `${place}: the app has a feature of this name. What changes that lies in ${OVERRIDES}/navigation/${feature}.`,
      )
    if (!existsSync(join(src, OWN, feature, 'feature.ts')))
      throw new Error(`${place} has no feature.ts, so nothing of it is in the app.`)
    for (const page of pagesOf(join(src, OWN, feature))) {
      const other = pages.get(page)
      if (other)
        throw new Error(
          `${place}/resources/${page}.vue: there is a page of this name in src/${other}. One in its place lies in ${OVERRIDES}.`,
        )
      pages.set(page, `${OWN}/${feature}`)
    }
  }
}
