/*
 * Runs checkOwnFeatures on a throwaway source tree for each row, made of the app's payee feature
 * and the bank files that the row lists, and expects an error with the row's text, or none.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { expect, it, onTestFinished } from 'vitest'
import { checkOwnFeatures } from './ownFeatures'

const OURS = ['navigation/payee/feature.ts', 'navigation/payee/resources/PayeePage.vue']

it.each([
  ['a feature of the app', ['payee/feature.ts'], 'the app has a feature of this name'],
  ['no feature.ts', ['lockers/resources/LockerPage.vue'], 'lockers has no feature.ts'],
  [
    'a page of the app',
    ['lockers/feature.ts', 'lockers/resources/PayeePage.vue'],
    'PayeePage.vue: there is a page of this name in src/navigation/payee.',
  ],
  [
    'a page of another one',
    ['a/feature.ts', 'a/resources/OwnPage.vue', 'b/feature.ts', 'b/resources/OwnPage.vue'],
    'in src/extensions/navigation/a',
  ],
  ['names of its own', ['lockers/feature.ts', 'lockers/resources/LockerPage.vue'], undefined],
])('a bank’s own feature with %s', (_case, files, problem) => {
  const src = mkdtempSync(join(tmpdir(), 'own-features-'))
  onTestFinished(() => rmSync(src, { recursive: true }))
  for (const file of [...OURS, ...files.map(file => `extensions/navigation/${file}`)]) {
    mkdirSync(dirname(join(src, file)), { recursive: true })
    // Empty files are enough, because the check goes by the names of folders and files and reads
    // no content.
    writeFileSync(join(src, file), '')
  }
  // A string given to toThrow needs to be only a part of the message, so "in
  // src/extensions/navigation/a" shows that b's OwnPage is refused for the sake of a's.
  const check = expect(() => checkOwnFeatures(src))
  if (problem) check.toThrow(problem)
  else check.not.toThrow()
})
