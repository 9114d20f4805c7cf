/*
 * Sends pinned HTTP calls through `bridgeExec`, so that a missing bridge reaches `failure`, and
 * offers them to the page as `window.qtbHTTPS`.
 */
import type { PinnedHttp } from './bridge'
import { bridgeExec } from './native'

const SERVICE = 'QTBSSLPlugin'

const plugin: PinnedHttp = {
  enableSSLPinning: (enable, success, failure) =>
    bridgeExec([success, failure, SERVICE, 'enableSSLPinning', [enable]]),
  post: (address, form, headers, success, failure) =>
    bridgeExec([success, failure, SERVICE, 'post', [address, form, headers]]),
}

// A phone's container may bring its own.
window.qtbHTTPS ??= plugin
