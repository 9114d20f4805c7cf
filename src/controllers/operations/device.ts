import { whenDeviceReady } from '@/plugins/device'
import { isApple } from '@/plugins/native'
import type { RootScope } from '../RootScope'
import type { Uses } from '../Services'

const cancel = (event: Event) => event.preventDefault()

export function deviceOperations(root: RootScope, services: Uses<'MBaaS'>) {
  return {
    /** Names the kind of phone for the style sheets. Its back key no longer leaves the app: pages say what it does. */
    checkPhoneEnvironmet(): void {
      const { MBaaS } = services
      root.forDevice_class = ''
      whenDeviceReady(() => {
        if (isApple(MBaaS)) root.forDevice_class = 'IosDeviceClass'
        else root.forDevice_class = MBaaS.isAndroidEnv() ? 'AndroidDeviceClass' : 'otherDevicesClass'
        document.addEventListener('backbutton', cancel)
      })
    },
  }
}
