/*
 * Runs one test in stages, each of which ends it by throwing if it has faults to report. The
 * documents must be readable and of the right kinds before the extensions are applied, the app
 * started and the findings gathered. One context goes through all the later stages, so the
 * findings see the app as the extensions left it.
 */
import { readFileSync } from 'node:fs'
import { it } from 'vitest'
import type { Extension } from '@/controllers/extensions'
import { readCode } from './code'
import { readDocuments, unreadableDocuments } from './documents'
import { TYPED, wrongKinds } from './kinds'

/**
 * Each value is a function that imports its script when called, so a script that fails on loading
 * is caught in the loop below.
 */
const scripts = import.meta.glob<{ default: Extension }>(['/src/extensions/*.ts', '!**/*.{test,d}.ts'])

/** Whoever has mended these sees the others. */
const MOST = 25

/** An error that prints as its lines, without the place in this file. */
function report(title: string, faults: string[]): void {
  if (!faults.length) return
  // Of 30 faults, 25 are printed and this line counts the other 5.
  const others = faults.length > MOST ? [`And ${faults.length - MOST} more, which come after these.`] : []
  const error = new Error([title, ...faults.slice(0, MOST), ...others].join('\n\n'))
  error.stack = ''
  throw error
}

it('the documents in public/ and the files in src/extensions/ fit the app', async () => {
  const code = readCode()
  const first = 'Mend these first, since nothing else can be told without them.'
  report(first, unreadableDocuments(code))
  // readDocuments throws on unreadable files, so this has to come after the first report.
  const paths = [...TYPED, ...readDocuments().listed]
  report(first, wrongKinds(new Map(paths.map(path => [path, readFileSync(`public/${path}`, 'utf8')]))))

  // Imported here and not at the top, so that a module that fails to load can't keep the reports
  // above from being seen.
  const { viewModels } = await import('@/controllers/extensions')
  const { createContext } = await import('@/createContext')
  const { startedContext } = await import('../fixtures/context')
  const { stepupAuthenticators } = await import('@/framework/StepupAuthentication/authenticators')
  const context = createContext()
  const broken: string[] = []
  for (const [path, load] of Object.entries(scripts)) {
    try {
      const { default: extend } = await load()
      extend({ viewModels, ...context })
    } catch (failure) {
      // Collected instead of thrown, so that one run names every broken script. The slice drops
      // the leading slash of the glob's key.
      broken.push(`${path.slice(1)} breaks off: ${(failure as Error).message}`)
    }
  }
  report("The app doesn't start with these.", broken)
  await startedContext(undefined, context)
  for (const plugin of Object.values(stepupAuthenticators(context.root, context.services))) plugin.init()
  const { findings } = await import('./findings')
  // The order of the findings matters, since report cuts the list off after the first ones.
  report('The worst comes first.', findings({ documents: readDocuments(), code, root: context.root }))
})
