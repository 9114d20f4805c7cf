/** Opens a page outside the app, if there is one. A phone's container shows it in the phone's own browser. */
export function openOutside(address: string | undefined): void {
  if (address) window.open(address, '_system', 'noopener')
}

/** Opens a link that has come from outside, when it leads to the web: any other kind could run code in the app. */
export function openWebLink(address: string): void {
  if (!/^https?:\/\//i.test(address)) return
  window.open(address, '_blank', 'height=570,width=520,scrollbars=yes,status=yes,noopener')
}

/** Hands a number that has come from outside to the phone's dialler, when it is one. */
export function dial(number: string): void {
  const keys = number.replace(/[\s().-]/g, '')
  if (/^\+?[\d*#]+$/.test(keys)) location.assign(`tel://${keys.replaceAll('#', '%23')}`)
}
