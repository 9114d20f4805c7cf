import { fileURLToPath } from 'node:url'
import type { Tools } from './phone/loadTool'

const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

/** What a container puts into the page before the app, each as one script. It is built when the first page asks. */
export const phoneScript = onDemand('phone/phone.ts')
export const clientScript = onDemand('mobilefirst/client/main.ts')

/** What the phone fetches when a service needs it, by its address. */
export const toolScripts = new Map(
  (['readCode', 'readPdf', 'writePdf'] satisfies (keyof Tools)[]).map(name => [
    `/phone/${name}.js`,
    onDemand(`phone/tools/${name}.ts`, 'es'),
  ]),
)

type Format = 'iife' | 'es'

function onDemand(entry: string, format: Format = 'iife'): () => Promise<string> {
  let script: Promise<string> | undefined
  return () => (script ??= buildScript(entry, format))
}

async function buildScript(entry: string, format: Format): Promise<string> {
  const { build } = await import('vite')
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    resolve: { alias: { '@': pathOf('../src') } },
    build: {
      write: false,
      lib: { entry: pathOf(entry), formats: [format], name: 'simulated' },
      rolldownOptions: { output: { codeSplitting: false } },
    },
  })
  const [bundle] = result as { output: { code: string }[] }[]
  return bundle!.output[0]!.code
}
