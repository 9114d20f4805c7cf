import { importAnew } from '../../src/utils/documents/importAnew'

/** What needs a large library. The simulator's server builds each when a phone first asks for it. */
export interface Tools {
  readCode: typeof import('./tools/readCode')
  readPdf: typeof import('./tools/readPdf')
  writePdf: typeof import('./tools/writePdf')
}

export function loadTool<Name extends keyof Tools>(name: Name): Promise<Tools[Name]> {
  return importAnew(() => import(/* @vite-ignore */ `${location.origin}/phone/${name}.js`))
}
