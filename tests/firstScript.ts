import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { gzipSync } from 'node:zlib'

export const SCRIPT_LIMIT = 80_000

/** The gzipped size of the script that a build's host page names, with all that it can't run without. */
export function firstScriptBytes(folder: string): number {
  const named = (file: string, pattern: RegExp) =>
    [...readFileSync(file, 'utf8').matchAll(pattern)].map(([, path]) => join(dirname(file), path!))
  const scripts = new Set(named(join(folder, 'index.html'), /type="module"[^>]* src="([^"]+)"/g))
  for (const script of scripts) {
    for (const imported of named(script, /\b(?:from|import)"(\.\/[^"]+)"/g)) scripts.add(imported)
  }
  return [...scripts].reduce((sum, script) => sum + gzipSync(readFileSync(script)).length, 0)
}
