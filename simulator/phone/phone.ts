/*
 * Sets up the globals that the app expects from a phone's container: bridge, document store,
 * device facts and, on Android, the back key. The platform comes from the page's address, and
 * anything but `ios` counts as Android.
 */
import type { DeviceFacts } from '../../src/plugins/bridge'
import { BrowserDocumentStore } from '../../src/utils/store/BrowserDocumentStore'
import { installBackKey } from './backKey'
import { createBridge } from './bridge'
import { installPush } from './push'
import { SERVICES } from './services'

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

const phone = new URLSearchParams(location.search).get('phone') === 'ios' ? 'ios' : 'android'

window.cordova = createBridge(SERVICES[phone])
window.documentStore = new BrowserDocumentStore()
if (phone === 'android') {
  navigator.app = { exitApp: () => location.replace('about:blank') }
  installBackKey()
}
// Push may append its tab to `document.body`, which has to exist by then. The device facts are set
// before `deviceready`, so its listeners can read them.
document.addEventListener('DOMContentLoaded', () => {
  window.device = FACTS[phone]
  installPush()
  document.dispatchEvent(new Event('deviceready'))
})
