import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { OverrideDirectiveService } from './OverrideDirectiveService'

it('stops the build for an override that would override nothing', () => {
  const src = mkdtempSync(join(tmpdir(), 'overrides-'))
  onTestFinished(() => rmSync(src, { recursive: true }))
  mkdirSync(join(src, 'extensions/overrides'), { recursive: true })
  writeFileSync(join(src, 'extensions/overrides/CorBalanse.vue'), '')
  expect(() => OverrideDirectiveService(src)).toThrow('CorBalanse.vue overrides nothing')
})
