import { execFile } from 'node:child_process'
import { cpSync, readdirSync, symlinkSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'

const LEFT_BEHIND = /^(\.git|\.bench|node_modules|dist.*)$/

/** Does what a bank does: takes a copy of the product, lays its own folder over it, and builds. */
export async function buildWithExtensions(bank: string, copy: string): Promise<void> {
  for (const name of readdirSync('.')) {
    if (!LEFT_BEHIND.test(name)) cpSync(name, join(copy, name), { recursive: true })
  }
  symlinkSync(resolve('node_modules'), join(copy, 'node_modules'), 'junction')
  cpSync(join(bank, 'public'), join(copy, 'public'), { recursive: true })
  // Code is only added: nothing of the product's is replaced in its place.
  for (const code of ['src', 'simulator'])
    cpSync(join(bank, code), join(copy, code), { recursive: true, force: false, errorOnExist: true })
  await promisify(execFile)(process.execPath, ['node_modules/vite/bin/vite.js', 'build'], {
    cwd: copy,
    env: { ...process.env, NODE_ENV: 'production' },
  })
}
