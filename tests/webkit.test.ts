/*
 * Types into the gallery page of the simulator in WebKit and checks what the boxes hold after
 * corrections. All runs share one simulator, while the phone is opened and closed within the test,
 * even when a check fails.
 */
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startServer, type Simulator } from '../simulator/server'
import { BACKSPACE, LEFT, openInWebKit } from './webkit'

let simulator: Simulator
// Port 0 lets the system pick a free one, so the address is read from the simulator.
beforeAll(async () => (simulator = await startServer({ port: 0 })))
afterAll(() => simulator.close())

// The driver now and then loses a call.
it('corrects filled boxes, dates and amounts on an iPhone as elsewhere', { retry: 3 }, async ({ skip }) => {
  const phone = await openInWebKit(`${simulator.url}/gallery`)
  if (!phone) return skip('WebKit is not installed, or does not start.')
  try {
    // The order counts, as later keys correct earlier ones: "1234" fills four boxes, then "98"
    // from the second on leaves 1, 9, 8, 4.
    for (const [name, keys] of [
      ['card[0]', '4111222233334444'],
      ['card[1]', '5555'],
      ['mpin[0]', '1234'],
      ['mpin[1]', '98'],
      ['amount', '5000'],
      ['from', '15082019'],
      ['amount', '20'],
      ['from', '06012027'],
      // "98470 1|2345": the second time it stands behind the blank.
      ['phone', `9847012345${LEFT.repeat(4)}${BACKSPACE.repeat(2)}`],
    ] as const) {
      await phone.type(`payment.${name}`, keys)
    }
    expect(JSON.parse(await phone.read('document.getElementById("model").innerText'))).toMatchObject({
      card: ['4111', '5555', '3333', '4444'],
      mpin: ['1', '9', '8', '4'],
      phone: '09198472345',
    })
    const shown = (name: string) => phone.read(`document.getElementById("payment.${name}").value`)
    expect([await shown('amount'), await shown('from')]).toEqual(['20.00', '06-01-2027'])
  } finally {
    phone.close()
  }
})
