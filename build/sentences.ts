import { readFileSync } from 'node:fs'

/** The app's own texts with places, such as "{TXT_CONFIRM} {TXT_AND} {TXT_AUTH}", in their groups. */
export const sentences = (): object =>
  JSON.parse(readFileSync('public/locale/Literals_en.json', 'utf8'), (_name, value: string | object) => {
    const isWanted = typeof value === 'string' ? /\{\w+\}/.test(value) : Object.keys(value).length
    return isWanted ? value : undefined
  }) as object
