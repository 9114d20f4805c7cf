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

const source = readFileSync(
  createRequire(import.meta.url).resolve('beercss/src/cdn/fonts/material-symbols-rounded.woff2'),
)
export const allIcons = await readIcons(source)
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

/** What is in quotes, apart from the words of comparisons, input fields, watchers and scrolling. */
const QUOTED = /(?<!=== |\btype="[^"]*|\bflush: |\bblock: [^,}]*)'([a-z\d_]+)'/g

const TAG = /<i(?:\s(?:"[^"]*"|[^">])*)?>\s*/.source
const CHOICE = new RegExp(`${TAG}\\{\\{|icon(?:s|Of)?\\b ?[:,=]`, 'i')
const WRITTEN = new RegExp(`${TAG}(\\w+)\\s*</i>`, 'g')

/**
 * What an `<i>`, `icon="…"` or `icon: '…'` names, and whatever else in quotes is the name of an icon. Since many names
 * are everyday words, that counts only in a file that chooses icons, or names one of several words (`water_drop`).
 */
function namedInCode(text: string): string[] {
  const quoted = matches(text, QUOTED).filter(allIcons.characterOf)
  return [
    ...matches(text, WRITTEN),
    ...matches(text, /(?<!:)\bicon(?:: '|=")(\w+)['"]/g),
    ...(CHOICE.test(text) || quoted.some(name => name.includes('_')) ? quoted : []),
  ]
}

export function usedIcons(): string[] {
  const code = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(file => /(?<!\.test)\.(vue|ts)$/.test(file))
    .flatMap(file => namedInCode(readFileSync(join('src', file), 'utf8')))
  const menu = readFileSync('public/navigation/menuUIAccessConfig.json', 'utf8')
  return [...new Set([...STYLED, ...code, ...matches(menu, /\bicon-(\w+)/g)])].sort()
}

/** The icons of a font: each has a character from U+E000 on, for which its name stands. */
export async function readIcons(woff2: Uint8Array) {
  const font = new Font(new Face(new Blob(await convert(woff2, 'truetype'))))
  const characters = [...font.face.collectUnicodes()].filter(character => character >= 0xe000)
  return {
    characters,
    nameOf: (character: number) => font.glyphName(font.nominalGlyph(character)!),
    characterOf(name: string): number | undefined {
      const buffer = new Buffer()
      buffer.addText(name)
      buffer.guessSegmentProperties()
      shape(font, buffer)
      const [glyph, ...others] = buffer.getGlyphInfos()
      if (others.length) return undefined
      return characters.find(character => font.nominalGlyph(character) === glyph?.codepoint)
    },
  }
}

async function make(target: string): Promise<void> {
  const names = usedIcons()
  const characters = names.map(name => {
    const character = allIcons.characterOf(name)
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
