import { fileURLToPath } from 'node:url'

const pathOf = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

let script: Promise<string> | undefined

/** The simulated phone as the one script that its pages load, built when the first of them asks. */
export function phoneScript(): Promise<string> {
  return (script ??= buildScript())
}

async function buildScript(): Promise<string> {
  const { build } = await import('vite')
  const result = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    resolve: { alias: { '@': pathOf('../../src') } },
    build: { write: false, lib: { entry: pathOf('phone.ts'), formats: ['iife'], name: 'simulatedPhone' } },
  })
  const [bundle] = result as { output: { code: string }[] }[]
  return bundle!.output[0]!.code
}
