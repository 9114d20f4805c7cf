import type { Plugin, Rolldown } from 'vite'

/**
 * Two style sheets: that of the first script, and one for all that comes later, which `loadStyles` adds. A sheet for
 * every page would cost each a request, and the page on screen its styles anew.
 */
export function laterStyles(): Plugin {
  let base = ''
  let sheet = ''
  return {
    name: 'later-styles',
    apply: 'build',
    config: () => ({ build: { cssCodeSplit: true } }),
    configResolved: config => void (base = config.base),
    generateBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
      const first = new Set(chunks.filter(chunk => chunk.isEntry))
      for (const { imports } of first)
        for (const name of imports) first.add(bundle[name] as Rolldown.OutputChunk)

      // A page comes after the components that it is made of, as its rules do.
      const rules: string[] = []
      const seen = new Set(first)
      const take = (chunk: Rolldown.OutputChunk): void => {
        if (seen.has(chunk)) return
        seen.add(chunk)
        for (const name of chunk.imports) take(bundle[name] as Rolldown.OutputChunk)
        for (const name of chunk.viteMetadata!.importedCss) {
          rules.push(String((bundle[name] as Rolldown.OutputAsset).source))
          delete bundle[name]
        }
        chunk.viteMetadata!.importedCss.clear()
      }
      chunks.forEach(take)
      sheet = this.getFileName(this.emitFile({ type: 'asset', name: 'later.css', source: rules.join('') }))
    },
    transformIndexHtml: {
      order: 'post',
      handler: () => [
        { tag: 'meta', attrs: { name: 'later-styles', content: base + sheet }, injectTo: 'head' },
      ],
    },
  }
}
