import type { RootScope } from '@/controllers/RootScope'
import { when } from '@/controllers/when'
import { filled } from '@/utils/format/filled'
import type { MobileFirstClient } from './MobileFirstClient'

/**
 * Tells of newer web content, which the customer can't decline. The client reports it before the app's texts are
 * here. An app that never gets that far takes the update without a word: it may be the remedy.
 */
export function offerUpdate(
  root: Pick<RootScope, 'appLiterals' | 'startFailed'>,
  client: Pick<MobileFirstClient, 'showDialog'>,
  update: { start(): void },
): void {
  const offer = () => {
    if (!root.appLiterals.APP) return update.start()
    const { INDEX_TITLE, DIRECT_UPDATE: texts } = root.appLiterals.APP
    client.showDialog(INDEX_TITLE, filled(texts.MESSAGE, { app: texts.APP_NAME }), [
      { text: texts.UPDATE, handler: () => update.start() },
    ])
  }
  when(() => Boolean(root.appLiterals.APP) || root.startFailed, offer)
}
