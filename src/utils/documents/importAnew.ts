import { once } from './once'
import { readText } from './readDocument'

const IMPORTS = /\b(from|import)\s*(\(?)["'`](\.{0,2}\/[^"'`]+)["'`]/g

const addresses = new Map<string, Promise<string>>()
const importFrom = (address: string): Promise<unknown> => import(/* @vite-ignore */ address)

/**
 * Runs an `import()`. Older web views remember a module that they once couldn't fetch and never ask for it again, also
 * when the network is back, and fail every module that imports it. Such modules are read as text, and run from a copy.
 */
export async function importAnew<Module>(load: () => Promise<Module>): Promise<Module> {
  try {
    return await load()
  } catch (error) {
    const address = /dynamically imported module: (\S+)$/.exec(String(error))?.[1]
    if (!address) throw error
    return importFrom(await usableAddress(address)) as Promise<Module>
  }
}

/** A module's own address, or that of its one copy. */
function usableAddress(address: string): Promise<string> {
  return once(addresses, address, () =>
    importFrom(address).then(
      () => address,
      () => copyOf(address),
    ),
  )
}

async function copyOf(address: string): Promise<string> {
  const code = (await readText(address)).replaceAll('import.meta.url', JSON.stringify(address))
  // A copy has no folder, so it names other modules in full. What it imports on demand is seen to then.
  const imported = await Promise.all(
    [...code.matchAll(IMPORTS)].map(([, , bracket, path]) => {
      const { href } = new URL(path!, address)
      return bracket ? href : usableAddress(href)
    }),
  )
  const copy = code.replace(IMPORTS, (_all, word, bracket) => `${word}${bracket}"${imported.shift()}"`)
  return URL.createObjectURL(new Blob([copy], { type: 'text/javascript' }))
}
