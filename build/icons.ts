/**
 * Makes `src/styles/icons.woff2`: the icons that the app uses, out of the thousands of the whole font. They keep their
 * names as ligatures, so that a template writes `<i>home</i>`. Run `npm run icons` after naming a new one. Another bank
 * names a font of its own once: `npm run icons -- src/extensions/overrides/styles/icons.woff2`.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { dirname, join } from 'node:path'
import { convert } from 'fontverter'
import { Blob, Buffer, Face, Font, shape } from 'harfbuzzjs'
import subsetFont from 'subset-font'
import { fileInPlace } from './OverrideDirectiveService'

const SOURCE = createRequire(import.meta.url).resolve('beercss/src/cdn/fonts/material-symbols-rounded.woff2')
export const ICON_FONT = join('src', fileInPlace('src', 'styles/icons.woff2'))

/** Named by the style sheets of Beer CSS, for check boxes and radio buttons. */
const STYLED = [
  'check',
  'check_box',
  'check_box_outline_blank',
  'indeterminate_check_box',
  'radio_button_checked',
  'radio_button_unchecked',
]

const matches = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, name = '']) => name)

/**
 * What stands in an `<i>`: a name, or an expression with the names as texts. A table names its icons `icon: '…'`, and a
 * component is given one as `icon="…"`.
 */
function namedInCode(text: string): string[] {
  const inElements = matches(text, /<i(?:\s[^>]*)?>([^<]*)<\/i>/g).flatMap(content =>
    content.includes('{{') ? matches(content, /'(\w+)'/g) : [content.trim()],
  )
  return [...inElements, ...matches(text, /\bicon(?:: '|=")(\w+)['"]/g)]
}

export function usedIcons(): string[] {
  const code = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.(vue|ts)$/.test(file))
    .flatMap(file => namedInCode(readFileSync(join('src', file), 'utf8')))
  const menu = readFileSync('public/navigation/menuUIAccessConfig.json', 'utf8')
  return [...new Set([...STYLED, ...code, ...matches(menu, /\bicon-(\w+)/g)])].sort()
}

/** Answers how a name is drawn in a font: by one glyph, or not as an icon at all. */
export async function readIcons(woff2: Uint8Array) {
  const font = new Font(new Face(new Blob(await convert(woff2, 'truetype'))))
  return {
    glyphOf(name: string): number | undefined {
      const buffer = new Buffer()
      buffer.addText(name)
      buffer.guessSegmentProperties()
      shape(font, buffer)
      const [glyph, ...others] = buffer.getGlyphInfos()
      return others.length ? undefined : glyph?.codepoint
    },
    characterOf: (glyph: number) =>
      [...font.face.collectUnicodes()].find(character => font.nominalGlyph(character) === glyph),
  }
}

async function make(target: string): Promise<void> {
  const source = readFileSync(SOURCE)
  const icons = await readIcons(source)
  const names = usedIcons()
  const characters = names.map(name => {
    const glyph = icons.glyphOf(name)
    const character = glyph && icons.characterOf(glyph)
    if (!character) throw new Error(`No icon is called ${name}`)
    return String.fromCodePoint(character)
  })
  const font = await subsetFont(source, [...names, ...characters].join(''), {
    targetFormat: 'woff2',
    noLayoutClosure: true,
    noHinting: true,
  })
  mkdirSync(dirname(target), { recursive: true })
  writeFileSync(target, font)
  console.log(`${names.length} icons, ${font.length} bytes`)
}

if (process.argv[1] === import.meta.filename) await make(process.argv[2] ?? ICON_FONT)
