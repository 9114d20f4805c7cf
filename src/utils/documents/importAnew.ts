const fetchedAnew = new Map<string, Promise<unknown>>()
let tries = 0

/**
 * Runs an `import()`. A browser remembers a module that it once couldn't fetch and never asks for it again, also when
 * the network is back: such a module is asked for under another address.
 */
export async function importAnew<Module>(load: () => Promise<Module>): Promise<Module> {
  try {
    return await load()
  } catch (error) {
    const address = /dynamically imported module: (\S+)$/.exec(String(error))?.[1]
    if (!address) throw error
    const module = fetchedAnew.get(address) ?? import(/* @vite-ignore */ `${address}?try=${++tries}`)
    fetchedAnew.set(address, module)
    module.catch(() => fetchedAnew.delete(address))
    return module as Promise<Module>
  }
}
