import { openQRCodeScanner } from '@/plugins/native'
import { readCode } from '@/viewModels/myProfile/merchant/scannedCode'
import type { ViewModelContext } from '@/viewModels/ViewModel'

export function scanMerchant({ root, services, page }: ViewModelContext) {
  const { current } = services.PageRoute

  /** The page may be torn down while the scanner lies over the app: it is drawn anew, once, if the customer is still there. */
  function reloadOnReturn(): void {
    const isHere = services.PageRoute.stays()
    const reload = () => isHere() && !root.isBusy() && root.reloadCurrentPage()
    document.addEventListener('resume', reload, { once: true })
  }

  return {
    /** Scans a merchant's code, and goes on to the payment if the merchant can be paid. */
    payToMerchant(): void {
      const begunOn = current.page
      reloadOnReturn()
      openQRCodeScanner(
        ({ text = '', cancelled }) => {
          // The customer may have been signed out meanwhile.
          if (cancelled || current.page !== begunOn) return
          const scanned = readCode(text)
          if (!scanned) return root.showQRError(root.appLiterals.APP.QRCODE.FAULTS.NO_MERCHANT)
          root.scannedQR = scanned
          root.rcvQRStringQR = text
          if (root.myProfile.initQRData(scanned, text)) page.setGlobalEvent('onclickPayToMerchant')
        },
        reason => services.Logger.debug(`fail:${String(reason)}`),
        [],
      )
    },
  }
}
