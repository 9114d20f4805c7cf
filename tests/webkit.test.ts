import { afterAll, beforeAll, expect, it } from 'vitest'
import { startServer, type Simulator } from '../simulator/server'
import { hasWebKit, openInWebKit } from './webkit'

let simulator: Simulator
beforeAll(async () => (simulator = await startServer({ port: 0 })))
afterAll(() => simulator.close())

it.runIf(hasWebKit)('corrects filled boxes, dates and amounts on an iPhone as elsewhere', async () => {
  const phone = await openInWebKit(`${simulator.url}/gallery`)
  const type = async (name: string, ...keys: string[]) => {
    await phone.tap(`payment.${name}`)
    await phone.press(...keys)
  }
  try {
    await type('card[0]', '4111222233334444')
    await type('card[1]', '5555')
    await type('mpin[0]', '1234')
    await type('mpin[1]', '98')
    await type('amount', '5000')
    await type('from', '15082019')
    await type(
      'phone',
      '9847012345',
      'ArrowLeft',
      'ArrowLeft',
      'ArrowLeft',
      'ArrowLeft',
      'ArrowLeft',
      'Backspace',
    )
    await type('amount', '20')
    await type('from', '06012027')
    expect(JSON.parse(await phone.read<string>('document.getElementById("model").innerText'))).toMatchObject({
      card: ['4111', '5555', '3333', '4444'],
      mpin: ['1', '9', '8', '4'],
      phone: '091984712345',
    })
    const shown = (name: string) => phone.read(`document.getElementById("payment.${name}").value`)
    expect([await shown('amount'), await shown('from')]).toEqual(['20.00', '06-01-2027'])
  } finally {
    phone.close()
  }
})
