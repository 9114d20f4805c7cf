/** What can be the matter with the services that show no sheet. The address says so: `&trouble=keychain`. */
export const TROUBLES = {
  keychain: 'The keychain can be neither read nor written',
  sensor: 'There is no fingerprint sensor',
  finger: 'No finger is enrolled',
  authenticator: 'The MPIN authenticator fails',
  unconfirmed: 'The bank has to confirm a new MPIN',
}
export type Trouble = keyof typeof TROUBLES

export const hasTrouble = (trouble: Trouble) =>
  new URLSearchParams(location.search).getAll('trouble').includes(trouble)

export function failOn(trouble: Trouble): void {
  if (hasTrouble(trouble)) throw new Error(TROUBLES[trouble])
}

/** Begins or ends a trouble while the app runs. */
export function setTrouble(trouble: Trouble, isThere: boolean): void {
  const address = new URL(location.href)
  if (isThere) address.searchParams.append('trouble', trouble)
  else address.searchParams.delete('trouble', trouble)
  history.replaceState(null, '', address)
}
