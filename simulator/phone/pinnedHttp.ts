type Texts = Record<string, string>

/** Stands in for the bank's certificate: once told to, the phone calls only the server that it was opened from. */
let isPinned = false

export const pinnedHttp = {
  enableSSLPinning(enable: boolean): void {
    isPinned = enable
  },
  async post(address: string, form: Texts, headers: Texts): Promise<{ data: string }> {
    if (isPinned && new URL(address).origin !== location.origin) throw new Error('This is not the bank.')
    const response = await fetch(address, { method: 'POST', headers, body: new URLSearchParams(form) })
    if (!response.ok) throw { status: response.status }
    return { data: await response.text() }
  },
}
