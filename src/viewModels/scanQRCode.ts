import { openQRCodeScanner } from '@/plugins/native'
import { whyNotLoaded } from '@/utils/documents/whyNotLoaded'
import { ViewModel } from './ViewModel'

/** Scans the app's own QR codes, which fill a payment. */
export class ScanQRCode extends ViewModel {
  /** Comes with the feature that links cards and scans bills. */
  declare payScannedBill?: (text: string) => void

  hasScanner(): boolean {
    return Boolean(window.cordova)
  }

  /** Who closes the scanner, or has none that works, stays where they are. */
  scanQRCodeForBillPay(): void {
    const { root, services } = this.context
    const isHere = services.PageRoute.stays()
    const pay = (text: string) => {
      // The customer may have been signed out meanwhile.
      if (isHere()) this.payScannedBill?.(text)
    }
    openQRCodeScanner(
      ({ cancelled, text }) => {
        if (cancelled) return
        services.FeatureLoader.loadFeature('qrCards').then(
          () => pay(text),
          (failure: unknown) => root.showAlertReturnSamePage(whyNotLoaded(failure, root.appLiterals)),
        )
      },
      () => services.Logger.info('No code was scanned'),
      [root.MBLocale],
    )
  }
}
