import { existsSync, readdirSync } from 'node:fs'
import { join, parse } from 'node:path'
import { normalizePath, type Plugin } from 'vite'

const OVERRIDES = 'extensions/overrides'

/** The product's file → the bank's. */
function readOverrides(src: string): Map<string, string> {
  const folder = join(src, OVERRIDES)
  const files = existsSync(folder) ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : []
  return new Map(
    files
      .filter(file => /(?<!\.test)\.(vue|ts)$/.test(file))
      .map(file => {
        // A slip of the pen, or a file that the product has moved since, must not bring the product's back unnoticed.
        if (!existsSync(join(src, file))) throw new Error(`${OVERRIDES}/${file} overrides nothing`)
        return [normalizePath(join(src, file)), normalizePath(join(folder, file))]
      }),
  )
}

/**
 * A file in `src/extensions/overrides/` takes the place of the one with the same path in `src/`, for everyone who
 * imports that. Only the override itself still gets the product's, to build on. The phone pays nothing for this.
 */
export function OverrideDirectiveService(src: string): Plugin {
  const overrides = readOverrides(src)
  const names = new Set([...overrides.keys()].map(file => parse(file).name))
  return {
    name: 'override-directive-service',
    enforce: 'pre',
    async resolveId(source, importer, options) {
      if (!names.has(parse(source).name)) return null
      const product = await this.resolve(source, importer, options)
      const override = product && overrides.get(product.id)
      return override && override !== importer?.split('?')[0] ? override : product
    },
  }
}
