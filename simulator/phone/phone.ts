import type { DeviceFacts } from '../../src/plugins/bridge'
import { encryptField } from '../../src/utils/encryption/fieldCipher'
import { BrowserDocumentStore } from '../../src/utils/store/BrowserDocumentStore'
import { seal } from '../seal'
import { authenticator } from './authenticator'
import { installBackKey } from './backKey'
import { createBridge, type Actions } from './bridge'
import { gps } from './gps'

/** The host page of a phone loads this before the app, in the place where the phone's container has its own. */

const FACTS = {
  android: {
    platform: 'Android',
    version: '13',
    model: 'Simulated A1',
    manufacturer: 'Dravelin',
    uuid: '5e1f0c7ab2d94836',
    ipAddress: '192.168.1.24',
  },
  ios: {
    platform: 'iOS',
    version: '17.4',
    model: 'Simulated i1',
    manufacturer: 'Dravelin',
    uuid: '8B7C2D10-4F6E-4A93-9E21-60D5C3A7F418',
    ipAddress: '192.168.1.25',
  },
} satisfies Record<string, DeviceFacts>

async function sealRequest(text: string): Promise<string> {
  const { cdata, hdata } = await seal(text)
  return `${cdata}:${hdata}`
}

const encrypt = (value: string) => encryptField(value, 'of the phone', import.meta.env.VITE_ENCRYPTION_MARKER)

const credentials: Actions = { getCreds: () => 'phone:kept:by-the-phone' }

const SERVICES: Record<keyof typeof FACTS, Record<string, Actions>> = {
  android: {
    JSONCredInitializer: credentials,
    CorvaneParamSensitizer: { urlEncrypt: sealRequest, encrypt },
    Utils: { isGpsEnabled: async () => (await gps()) ?? 'false' },
    VAzor: authenticator,
  },
  ios: {
    JSONCredInitializer: credentials,
    CorvaneParamSensitizer: { encrypt },
    URLEncryptor: { encryptionURL: sealRequest },
    Utils: { isGpsEnabled: async () => JSON.stringify((await gps()) ?? false) },
    VAzor: asText(authenticator),
  },
}

/** iPhones answer with the text of a record. */
function asText(actions: Actions): Actions {
  return Object.fromEntries(
    Object.entries(actions).map(([name, run]) => [name, argument => JSON.stringify(run(argument))]),
  )
}

const phone = new URLSearchParams(location.search).get('phone') === 'ios' ? 'ios' : 'android'

window.cordova = createBridge(SERVICES[phone])
window.documentStore = new BrowserDocumentStore()
if (phone === 'android') {
  navigator.app = { exitApp: () => location.replace('about:blank') }
  installBackKey()
}
document.addEventListener('DOMContentLoaded', () => {
  window.device = FACTS[phone]
  document.dispatchEvent(new Event('deviceready'))
})
