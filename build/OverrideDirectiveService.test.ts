// @vitest-environment node
import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build, createServer, type InlineConfig, type Rolldown } from 'vite'
import { describe, expect, it, onTestFinished } from 'vitest'
import { OverrideDirectiveService } from './OverrideDirectiveService'

/** A small product with a bank's overrides. */
function lay(product: Record<string, string>, overrides: Record<string, string>): string {
  // Every call gets a folder of its own, so no test sees the files of another.
  const src = mkdtempSync(join(tmpdir(), 'overrides-'))
  // Registered before anything is written, so the folder also goes when a later step or the test
  // itself fails.
  onTestFinished(() => rmSync(src, { recursive: true }))
  // Packages are looked up from the root upwards, and a temporary folder has none above it. A
  // junction needs no special rights on Windows; other systems ignore that argument.
  symlinkSync(resolve('node_modules'), join(src, 'node_modules'), 'junction')
  // An override is named by the product's path: `It.vue` is written to
  // `extensions/overrides/It.vue`.
  const files = [
    ...Object.entries(product),
    ...Object.entries(overrides).map(([path, text]) => [`extensions/overrides/${path}`, text] as const),
  ]
  for (const [path, text] of files) {
    mkdirSync(dirname(join(src, path)), { recursive: true })
    writeFileSync(join(src, path), text)
  }
  return src
}

/**
 * The plug-in reads the folder as soon as it is made here, so `lay` must have written all files
 * before. Nothing is written to disk or minified, and pictures stay files of their own unless a
 * query inlines them, so that the tests can search the output for plain words. Vue stays outside,
 * which keeps its code out of that search.
 */
const settings = (src: string): InlineConfig => ({
  root: src,
  configFile: false,
  cacheDir: join(src, '.vite'),
  logLevel: 'silent',
  plugins: [vue(), OverrideDirectiveService(src)],
  resolve: { alias: { '@': src } },
  build: {
    write: false,
    assetsInlineLimit: 0,
    minify: false,
    target: 'esnext',
    rolldownOptions: { external: 'vue' },
  },
})

/**
 * Joins the code of all chunks and the source of all assets into one text: a test need not know
 * which file a word ends up in.
 */
async function built(src: string): Promise<string> {
  const { output } = (await build(settings(src))) as Rolldown.RolldownOutput
  return output.map(file => String(file.type === 'chunk' ? file.code : file.source)).join('\n')
}

const ENTRY = '<script type="module" src="/main.ts"></script>'

/** How the product uses a file, which says "product" in it. */
const WAYS: Record<string, Record<string, string>> = {
  'an entry script': { 'index.html': ENTRY, 'main.ts': 'alert("product")' },
  'a picture in a script': {
    'main.ts': "import it from './look/it.svg?inline'\nalert(it)",
    'look/it.svg': '<svg id="product"/>',
  },
  'a text in a script': { 'main.ts': "import it from '@/it.txt?raw'\nalert(it)", 'it.txt': 'product' },
  'a document': {
    'main.ts': "import it from './it.json'\nalert(it.name)",
    'it.json': '{ "name": "product" }',
  },
  'a picture by its address': {
    'main.ts': "alert(new URL('./it.svg', import.meta.url))",
    'it.svg': '<svg id="product"/>',
  },
  'a worker': {
    'main.ts': "new Worker(new URL('./it.ts', import.meta.url), { type: 'module' })",
    'it.ts': "self.postMessage('product')",
  },
  'a style sheet': { 'main.ts': "import './look/it.css'", 'look/it.css': '.product { color: red }' },
  'a style sheet of a style sheet': {
    'main.ts': "import './look/all.css'",
    'look/all.css': "@import './deep/more.css';",
    'look/deep/more.css': "@import '../it.css';",
    'look/it.css': '.product { color: red }',
  },
  'a picture in a style sheet': {
    'main.ts': "import './look/all.css'",
    'look/all.css': "@import './deep/more.css';",
    'look/deep/more.css': "a { background: url('../it.svg') }",
    'look/it.svg': '<svg id="product"/>',
  },
  "a picture in a component's styles": {
    'main.ts': "import It from '@/It.vue'\nalert(It)",
    'It.vue': "<template><p /></template><style>a { background: url('@/it.svg?inline') }</style>",
    'it.svg': '<svg id="product"/>',
  },
}

it.each(Object.entries(WAYS))(
  '%s of the bank takes the place of that of the product',
  async (_way, files) => {
    // One file of each way says "product", and just that one is overridden. For "a text in a
    // script" it is `it.txt`: the bank's copy holds "the-bank", while `main.ts` stays the
    // product's.
    const [path, text] = Object.entries(files).find(([, text]) => text.includes('product'))!
    const src = lay({ 'index.html': ENTRY, ...files }, { [path]: text.replace('product', 'the-bank') })
    const output = await built(src)
    expect(output).toContain('the-bank')
    // Without this a build that carries both files would pass.
    expect(output).not.toContain('product')
  },
)

describe('an override that builds on the product', () => {
  // A function, not a value: `lay` calls `onTestFinished`, which works only while a test runs.
  const src = () =>
    lay(
      {
        'index.html': ENTRY,
        'main.ts': "import It from './It.vue'\nalert(It)",
        'It.vue': '<template><p>product</p></template><style>.product { color: red }</style>',
      },
      {
        'It.vue': `
          <script setup>import It from '@/It.vue'</script>
          <template><b>the-bank</b><It /></template><style>.the-bank { color: red }</style>`,
      },
    )
  // The text of both templates, in double quotes as the compiled code has it, and a rule from both
  // styles.
  const PARTS = ['"the-bank"', '"product"', '.the-bank {', '.product {']

  it('is built with all its parts', async () => {
    const output = await built(src())
    // Two pieces mean that the part occurs exactly once: a missing one would give one piece, a
    // doubled one three.
    for (const part of PARTS) expect(output.split(part)).toHaveLength(2)
  })

  it('is a style sheet that changes some of its rules', async () => {
    // The bank's sheet imports the path that it overrides itself. As the importer is the override,
    // it must get the product's sheet there, not itself again.
    const src = lay(
      {
        'index.html': ENTRY,
        'main.ts': "import './all.css'",
        'all.css': "@import './it.css';",
        'it.css': '.product { top: 0 }',
      },
      { 'it.css': "@import '@/it.css';\n.the-bank { top: 0 }" },
    )
    // The order counts: of two equally specific rules the later one wins, so the bank's must
    // follow the product's.
    expect(await built(src)).toMatch(/\.product \{[^}]*\}\s*\.the-bank \{/)
  })

  it('runs from the developer’s server, which the browser asks for one file after the other', async () => {
    // In middleware mode the server opens no port; the test asks it for modules directly.
    const server = await createServer({ ...settings(src()), server: { middlewareMode: true, ws: false } })
    onTestFinished(() => server.close())
    const modules = new Map<string, string>()
    async function load(url: string): Promise<void> {
      // Skips what is loaded already, which also ends circles, and all modules but the entry and
      // the component with its parts, such as Vue itself.
      if (modules.has(url) || !/main|It\.vue/.test(url)) return
      const { code } = (await server.transformRequest(url))!
      modules.set(url, code)
      // In transformed code the server has already turned imports into addresses that can be
      // requested as they stand. A component's styles are such a request too, so this finds them.
      for (const [, imported] of code.matchAll(/\b(?:from|import) "([^"]+)"/g)) await load(imported!)
    }
    await load('/main.ts')
    const output = [...modules.values()].join('')
    for (const part of PARTS) expect(output).toContain(part)
  })
})

it.each([
  ['CorBalanse.vue', 'CorBalanse.vue overrides nothing'],
  ['locale/English.json', 'lie in public/locale/'],
  ['shims.d.ts', 'types alone'],
])('stops the build for %s, which would change nothing', (path, reason) => {
  // The product has the text file and the types, so those two are refused for their kind. Only
  // `CorBalanse.vue` fails for want of a counterpart.
  const src = lay({ 'locale/English.json': '{}', 'shims.d.ts': '' }, { [path]: '' })
  // The check runs when the plug-in is made, so no build is needed.
  expect(() => OverrideDirectiveService(src)).toThrow(reason)
})

it('takes files that are linked there, and refuses a whole folder that is', async () => {
  const src = lay(
    { 'index.html': ENTRY, 'main.ts': 'alert("product")', 'look/it.css': '' },
    { 'main.ts': '' },
  )
  const override = join(src, 'extensions/overrides/main.ts')
  // `lay` wrote a plain file here, and a link cannot be made where one exists.
  rmSync(override)
  writeFileSync(join(src, 'theBanks.ts'), 'alert("the-bank")')
  symlinkSync(join(src, 'theBanks.ts'), override)
  expect(await built(src)).toContain('the-bank')
  // A link to a folder is not listed as a directory, so it counts as one override called `look`.
  // The product's `look` is a folder, not a file, and that is why it is refused.
  symlinkSync(join(src, 'look'), join(src, 'extensions/overrides/look'), 'junction')
  expect(() => OverrideDirectiveService(src)).toThrow('look overrides nothing')
})

// Neither file has a counterpart in the product, so both would stop the build if they counted as
// overrides.
it('leaves tests and hidden files alone', () => {
  const src = lay({}, { 'It.test.ts': '', '.DS_Store': '' })
  expect(() => OverrideDirectiveService(src)).not.toThrow()
})
