import { afterPaint, whenIdle } from '@/components/whenIdle'
import { comeBack } from '@/developer/comeBack'
import { DEV_MODE } from '@/developer/devMode'
import { chooseStubMode } from '@/developer/stubMode'
import { deviceStarted } from '@/plugins/device'
import type { ViewModelContext } from '@/viewModels/ViewModel'
import { initPlugins } from './extensions'
import { rootDefaults, type RootScope, type RootValues } from './RootScope'

/** When the app starts again in the same run, these stay until they are read anew: what is on screen shows them. */
const KEPT: readonly (keyof RootValues)[] = [
  'appLiterals',
  'appLiteralsLocale',
  'appVersionDetails',
  'MBLocale',
  'direction',
  'appLiteralDirection',
  'localeCSS',
  'brandCSSPath',
  'selectedLocale',
  'dialogBox',
]

function resetRoot(root: RootScope, again: boolean): void {
  const defaults: Partial<RootValues> = rootDefaults()
  if (again) for (const name of KEPT) delete defaults[name]
  Object.assign(root, defaults)
}

/** The full start of the app, at launch and after an error that ended the session. */
export async function startUp(context: ViewModelContext): Promise<void> {
  const { root, services } = context
  const { Logger, MBaaS, HTTPConnector, ActionProcessor, FeatureLoader } = services

  resetRoot(root, Boolean(root.MBLocale))
  if (DEV_MODE) chooseStubMode(root, services)
  Logger.init(services.QTBLoggerImpl)
  MBaaS.init(services.QTBMBaaSImpl)
  FeatureLoader.init()
  initPlugins(context)
  void listenForPush(context)
  HTTPConnector.init(services.HTTPMiddlewareImpl)
  Logger.info('External HTTP Connector initialized')
  Logger.info('Finished initializing the app')
  root.checkPhoneEnvironmet()

  try {
    await MBaaS.setupMbaasConnectivity()
    Logger.info('Connectivity to MBaaS established successfully')
  } catch {
    Logger.fatal('Error setting connectivity to mbaas')
    // A developer may have set a wrong server address, and needs the app to mend it.
    root.startFailed = !DEV_MODE
    if (root.startFailed) return
  }
  try {
    await ActionProcessor.init()
  } catch {
    Logger.fatal('Error initializing app framework')
  }
  if (!ActionProcessor.isAppInitialized()) {
    root.startFailed = true
    return
  }
  Logger.info('App framework initialized successfully')
  services.AuthenticationEventHandler.init(context.page)
  root.selectedLocale = { ...root.selectedLocale, locale: root.MBLocale }
  if (DEV_MODE) void comeBack(context)
  afterPaint(() => void FeatureLoader.loadAhead())
}

/** A message that comes before the dashboard waits for it. */
export async function listenForPush({ root, services }: ViewModelContext): Promise<void> {
  await deviceStarted()
  services.MBaaS.addActionReceiver('MyActionReceiverId', received =>
    services.FeatureLoader.whenLoaded('dashboard', () => root.dashboard.actionReceiver(received)),
  )
}

/** On every page, until the phone has told its address and its position. */
export function refreshDeviceFacts({ root, services }: ViewModelContext): void {
  if (DEV_MODE) root.analytics.deviceProfile.deviceID = 'XCHWFRX-BFKE-0359-6147-ZXYHEP'
  else if (root.enableIPFetch) services.MBaaS.getIPInfo(root)
  services.FeatureLoader.whenLoaded('common', () => whenIdle(() => root.MF.getCurrentLocation()))
}
