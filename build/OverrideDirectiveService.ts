import { existsSync, readdirSync, statSync } from 'node:fs'
import { dirname, join, parse, resolve } from 'node:path'
import { normalizePath, type CSSOptions, type Plugin } from 'vite'

const OVERRIDES = 'extensions/overrides'

const withoutQuery = (id: string) => id.replace(/[?#].*/s, '')

/** The paths of a bank's overrides. Its tests may lie beside them, and an editor's hidden files. */
function overridesIn(src: string): string[] {
  const folder = join(src, OVERRIDES)
  if (!existsSync(folder)) return []
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter(entry => !entry.isDirectory() && !/^\.|\.test\.ts$/.test(entry.name))
    .map(entry => normalizePath(join(entry.parentPath, entry.name)).slice(normalizePath(folder).length + 1))
}

/** Where in `src/` the bank's file lies that takes the place of this one. Without any it is this one. */
export const fileInPlace = (src: string, path: string): string =>
  existsSync(join(src, OVERRIDES, path)) ? `${OVERRIDES}/${path}` : path

/**
 * A file in `src/extensions/overrides/` takes the place of the one with the same path in `src/`, for everyone who
 * imports that. Only the override itself still gets the product's, to build on. The phone pays nothing for this.
 */
export function OverrideDirectiveService(src: string): Plugin {
  const paths = overridesIn(src)
  for (const path of paths) {
    if (path.startsWith('locale/'))
      throw new Error(`${OVERRIDES}/${path}: a bank's texts lie in public/locale/.`)
    if (path.endsWith('.d.ts'))
      throw new Error(`${OVERRIDES}/${path}: types alone change nothing in the app.`)
    // A slip of the pen, or a file that the product has moved since, must not bring the product's back unnoticed.
    if (!statSync(join(src, path), { throwIfNoEntry: false })?.isFile())
      throw new Error(
        `${OVERRIDES}/${path} overrides nothing: there is no file src/${path}. Files that are only yours lie beside the folder.`,
      )
  }
  /** The product's file → the bank's. */
  const overrides = new Map(
    paths.map(path => [normalizePath(join(src, path)), normalizePath(join(src, OVERRIDES, path))]),
  )
  const names = new Set(paths.map(path => parse(path).name))

  /** Answers nothing where the product's file is the right one. */
  function overrideOf(id: string, importer = ''): string | undefined {
    const file = withoutQuery(id)
    const override = overrides.get(file)
    const query = id.slice(file.length)
    // A component imports its own parts.
    if (!override || override === withoutQuery(importer) || query.startsWith('?vue&')) return undefined
    return override + query
  }

  /** For files that are named by a path which no plug-in is asked about. */
  function pathInPlace(path: string, importer: string): string {
    const product = path.startsWith('@/') ? join(src, path.slice(2)) : resolve(dirname(importer), path)
    return overrideOf(normalizePath(product), normalizePath(importer)) ?? path
  }

  const pictures: CSSOptions['postcss'] = {
    plugins: [
      {
        postcssPlugin: 'override-pictures',
        Once(sheet) {
          sheet.walkDecls(rule => {
            const sheetPath = rule.source!.input.file!
            rule.value = rule.value.replace(/(?<=url\(['"]?)(\.|@\/)[^'")]+/g, path =>
              pathInPlace(path, sheetPath),
            )
          })
        },
      },
    ],
  }

  return {
    name: 'override-directive-service',
    enforce: 'pre',
    config: () => (paths.length ? { css: { postcss: pictures } } : undefined),
    configResolved(config) {
      // By this Vite finds the style sheets that others import.
      const createResolver = config.createResolver.bind(config)
      const withOverrides: typeof createResolver = options => {
        const find = createResolver(options)
        return async (id, importer, ...others) => {
          const found = await find(id, importer, ...others)
          return found && (overrideOf(found, importer) ?? found)
        }
      }
      Object.assign(config, { createResolver: withOverrides })
    },
    async resolveId(source, importer, options) {
      if (!names.has(parse(withoutQuery(source)).name)) return null
      const product = await this.resolve(source, importer, options)
      return (product && overrideOf(product.id, importer)) ?? product
    },
    transform(code, id) {
      if (!paths.length || !code.includes('import.meta.url')) return
      return code.replace(/(?<=new URL\(\s*['"])\.[^'"]+(?=['"]\s*,\s*import\.meta\.url)/g, path =>
        pathInPlace(path, id),
      )
    },
  }
}
