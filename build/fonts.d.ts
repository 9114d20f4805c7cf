declare module 'fontverter' {
  export function convert(font: Uint8Array, to: 'truetype' | 'woff2'): Promise<Buffer>
}

declare module 'subset-font' {
  /** Keeps the characters of `text`. Without the layout closure only the ligatures whose glyph is kept stay. */
  export default function subsetFont(
    font: Uint8Array,
    text: string,
    options: { targetFormat: 'woff2'; noLayoutClosure: boolean; noHinting: boolean; dropTables?: string[] },
  ): Promise<Buffer>
}
