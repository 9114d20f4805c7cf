import { cpSync, existsSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { LaunchOptions } from 'playwright-core'
import type { TestProject } from 'vitest/node'
import { findChromium } from './chromium'

declare module 'vitest' {
  interface ProvidedContext {
    chromium: LaunchOptions
  }
}

/** Finds the browser once for all journeys, and keeps the built app for them as it is now. */
export default async function setup(project: TestProject): Promise<() => void> {
  project.provide('chromium', await findChromium())
  const copies = mkdtempSync(join(tmpdir(), 'journeys-'))
  for (const folder of ['dist', 'dist-mobilefirst']) {
    if (existsSync(folder)) cpSync(folder, join(copies, folder), { recursive: true })
  }
  process.env.BUILT_APPS = copies
  return () => rmSync(copies, { recursive: true })
}
