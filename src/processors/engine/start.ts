import type { RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { getJSONCreds, isPhone } from '@/plugins/native'
import type { EngineState } from './EngineState'
import type { Navigator } from './Navigator'

type Used = Uses<'Logger' | 'MBaaS' | 'TemplateProcessor' | 'LocaleProcessor'>

/**
 * Reads the first page's documents one after another and opens the start page. Resolves with the failure, and
 * leaves the engine uninitialised, when texts can't be read; rejected when the workflows or pages can't.
 */
export async function startEngine(
  root: RootScope,
  services: Used,
  state: EngineState,
  navigator: Navigator,
): Promise<unknown> {
  const { Logger, TemplateProcessor } = services
  readStoreCredentials(root, services)

  try {
    await TemplateProcessor.init()
  } catch (failure) {
    Logger.fatal('Error processing templates')
    throw failure
  }

  const literals = await services.LocaleProcessor.init(root.appVersionDetails)
  if (literals instanceof Error) {
    Logger.debug('Error processing locale configs')
    return literals
  }

  const subFeature = TemplateProcessor.getFeatureStart()
  const pageName = TemplateProcessor.getStartPageForSubFeature(subFeature)
  const start = navigator.require({ pageName, subFeature })
  Logger.info(`The start page is ${pageName}`)
  state.appInitialized = true
  navigator.open(start)
}

/** The phone keeps the credentials of its document store. Nobody waits for them. */
function readStoreCredentials(root: RootScope, { Logger, MBaaS }: Used): void {
  if (!isPhone(MBaaS)) return
  getJSONCreds(
    answer => {
      const [username = '', ...password] = answer.split(':')
      root.jsonUser = username
      root.jsonpswd = password.join(':')
    },
    () => Logger.info('The phone gives no credentials for the document store'),
  )
}
