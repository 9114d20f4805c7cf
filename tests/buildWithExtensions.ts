import { execFile } from 'node:child_process'
import { cpSync, readdirSync, symlinkSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { promisify } from 'node:util'

const LEFT_BEHIND = /^(\.git|\.bench|node_modules|dist.*)$/

/** Does what a bank does: takes a copy of the product, adds its files to `src/extensions/`, and builds. */
export async function buildWithExtensions(extensions: string, copy: string): Promise<void> {
  for (const name of readdirSync('.')) {
    if (!LEFT_BEHIND.test(name)) cpSync(name, join(copy, name), { recursive: true })
  }
  symlinkSync(resolve('node_modules'), join(copy, 'node_modules'), 'junction')
  cpSync(extensions, join(copy, 'src/extensions'), { recursive: true, force: false, errorOnExist: true })
  await promisify(execFile)(process.execPath, ['node_modules/vite/bin/vite.js', 'build'], {
    cwd: copy,
    env: { ...process.env, NODE_ENV: 'production' },
  })
}
