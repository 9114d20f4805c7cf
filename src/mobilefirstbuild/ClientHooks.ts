import { markRaw } from 'vue'
import type { AppLiterals, RootScope } from '@/controllers/RootScope'
import type { Uses } from '@/controllers/Services'
import { deviceStarted } from '@/plugins/device'
import { readPhoneFile } from '@/plugins/phoneFiles'
import type { MobileFirstClient } from './MobileFirstClient'

/** What the app does when the client has started. A bank's extension script replaces these or calls them. */
export class ClientHooks {
  /** A bank's own wording of the client's messages. */
  readonly Messages: Record<string, string> = {}

  constructor(
    private readonly root: Pick<RootScope, 'appLiterals' | 'applit'>,
    private readonly services: Uses<'Logger'>,
    private readonly client: Pick<MobileFirstClient, 'hideInBackground' | 'showDialog' | 'reloadApp'>,
  ) {}

  wlEnvInit(): void {
    this.wlCommonInit()
    this.client.hideInBackground()
  }

  /** The place for what a bank does at the start on every kind of phone. */
  wlCommonInit(): void {}

  /** @forBanks */
  connectSuccess(): void {
    this.services.Logger.info('Successfully connected to Corvane Banking Service(MBaaS)')
  }

  /** @forBanks */
  connectFailure(): void {
    const { ERROR_MESSAGE, DIALOG, COMMON } = this.root.appLiterals.APP
    this.client.showDialog(ERROR_MESSAGE.ALERT, ERROR_MESSAGE.CON_ERROR, [
      { text: DIALOG.RELOAD, handler: () => this.client.reloadApp() },
      { text: COMMON.TEXT.CLOSE, handler() {} },
    ])
  }

  /** English texts that lie on the phone stand in for the app's own from the next choice of language on. @forBanks */
  async readPhoneLiterals(): Promise<void> {
    await deviceStarted()
    try {
      const literals = JSON.parse(await readPhoneFile('Literals_en.json')) as AppLiterals
      if (literals.APP) this.root.applit = markRaw(literals)
    } catch {
      this.services.Logger.info('The phone holds no texts of its own')
    }
  }
}
