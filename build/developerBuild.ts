import { fileURLToPath } from 'node:url'
import { loadEnv, runnerImport, type Plugin } from 'vite'

const TABLE = 'virtual:stub-table'

/** Only a developer's build loads anything of the simulator. */
async function fromSimulator<Module>(path: string): Promise<Module> {
  const { module } = await runnerImport<Module>(
    fileURLToPath(new URL(`../simulator/${path}`, import.meta.url)),
    // The simulator shares some files with the app.
    { resolve: { alias: { '@': fileURLToPath(new URL('../src', import.meta.url)) } } },
  )
  return module
}

/**
 * With `VITE_DEV_MODE=true` the app gets its table of canned replies and starts on them. Every other build gets an
 * empty table, which nothing reads.
 */
export function developerBuild(): Plugin {
  let isDeveloper = false
  return {
    name: 'developer-build',
    config(_config, { mode }) {
      isDeveloper = loadEnv(mode, fileURLToPath(new URL('..', import.meta.url))).VITE_DEV_MODE === 'true'
      // Never where the customers' files are taken from.
      return isDeveloper ? { build: { outDir: 'dist-developer' } } : undefined
    },
    resolveId: id => (id === TABLE ? `\0${TABLE}` : undefined),
    async load(id) {
      if (id !== `\0${TABLE}`) return undefined
      if (!isDeveloper) return 'export default []'
      const { stubTable } = await fromSimulator<typeof import('../simulator/stubs/table')>('stubs/table.ts')
      return `export default ${JSON.stringify(stubTable())}`
    },
    transformIndexHtml: () =>
      isDeveloper ? [{ tag: 'script', children: "localStorage.isStubbed ??= 'true'" }] : [],
    async configureServer({ middlewares, watcher, ws, config }) {
      if (!isDeveloper) return
      // Texts, workflows and all else that no script imports.
      watcher.on('change', file => {
        if (file.startsWith(config.publicDir)) ws.send({ type: 'full-reload' })
      })
      const { surroundings } =
        await fromSimulator<typeof import('../simulator/stubs/surroundings')>('stubs/surroundings.ts')
      middlewares.use(surroundings)
    },
  }
}
