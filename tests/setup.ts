import type { LaunchOptions } from 'playwright-core'
import type { TestProject } from 'vitest/node'
import { findChromium } from './chromium'

declare module 'vitest' {
  interface ProvidedContext {
    chromium: LaunchOptions
  }
}

/** Finds the browser once for all journeys. */
export default async function setup(project: TestProject): Promise<void> {
  project.provide('chromium', await findChromium())
}
