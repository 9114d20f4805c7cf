import { once } from './once'

const sheets = new Map<Element, Promise<unknown>>()

/** The styles of everything but the first page. A build names them in the host page; without one there is nothing to do. */
export async function loadStyles(): Promise<void> {
  const named = document.querySelector<HTMLMetaElement>('meta[name=later-styles]')
  if (!named) return
  await once(sheets, named, () => {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: named.content })
    // In its place, and so before the styles of a language or a brand.
    named.after(link)
    return new Promise((resolve, reject) => {
      link.onload = resolve
      link.onerror = () => {
        link.remove()
        reject(new Error(`${named.content} can't be read`))
      }
    })
  })
}
