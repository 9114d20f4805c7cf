export const bytesOf = (base64: string) => Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))

const placeOf = (name: string) => `simulated phone: file ${name}`

/** A file never takes the place of an earlier one: the second "a.pdf" is "a (1).pdf". */
function takeName(wanted: string): string {
  let name = wanted
  for (let copy = 1; localStorage.getItem(placeOf(name)) !== null; copy += 1) {
    name = wanted.replace(/(\.\w+)?$/, ` (${copy})$1`)
  }
  localStorage.setItem(placeOf(name), 'saved')
  return name
}

/** The browser's downloads are the phone's storage. */
export function save(file: File): void {
  const href = URL.createObjectURL(file)
  Object.assign(document.createElement('a'), { href, download: takeName(file.name) }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
}
