import { onMounted, watchEffect } from 'vue'
import { useRoot, useServices } from '@/controllers/inject'
import { whenDeviceReady } from '@/plugins/device'
import { isApple } from '@/plugins/native'

/** Keeps the host page's own element and title as the root scope says. */
export function useHostDocument(): void {
  const root = useRoot()
  const { MBaaS } = useServices()

  watchEffect(() => {
    const page = document.documentElement
    page.lang = root.MBLocale || page.lang
    page.dir = root.appLiteralDirection
    page.className = root.forDevice_class
    document.title = root.appLiterals.APP?.INDEX_TITLE ?? document.title
  })

  function nameDevice(): void {
    if (isApple(MBaaS)) root.forDevice_class = 'IosDeviceClass'
    else if (MBaaS.isAndroidEnv()) root.forDevice_class = 'AndroidDeviceClass'
    else root.forDevice_class = 'otherDevicesClass'
  }
  onMounted(() => whenDeviceReady(nameDevice))
}
