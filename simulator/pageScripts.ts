import { fileURLToPath } from 'node:url'

const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

/** What a container puts into the page before the app, each as one script. It is built when the first page asks. */
export const phoneScript = onDemand('phone/phone.ts')
export const clientScript = onDemand('mobilefirst/client/main.ts')

function onDemand(entry: string): () => Promise<string> {
  let script: Promise<string> | undefined
  return () => (script ??= buildScript(entry))
}

async function buildScript(entry: string): Promise<string> {
  const { build } = await import('vite')
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    resolve: { alias: { '@': pathOf('../src') } },
    build: { write: false, lib: { entry: pathOf(entry), formats: ['iife'], name: 'simulated' } },
  })
  const [bundle] = result as { output: { code: string }[] }[]
  return bundle!.output[0]!.code
}
