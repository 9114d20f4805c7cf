import { deviceIsStarting, whenDeviceReady } from '@/plugins/device'
import { Html2pdf, isApple } from '@/plugins/native'
import { moneyText } from '@/utils/format/amounts'
import { joined } from '@/utils/format/names'
import { eCertificatePdf } from '@/utils/pdf/eCertificatePdf'
import type { Element } from '@/utils/pdf/markup'
import { subject } from '../subjects'

/** Certificates and receipts, which the phone keeps as PDF. */
export class ECertificates extends subject() {
  setFormattedDateForPDF(date: Date | string | number): string {
    return this.context.root.displayDate(new Date(date))
  }

  /** Empty where there is no amount. */
  protected moneyForPDF(amount: string, currency = this.context.root.appVersionDetails.currency): string {
    return amount && moneyText(this.context.root.parseMoney(amount, currency))
  }

  /** The name of a certificate begins with the bank's. */
  protected saveCertificate(kind: string, parts: () => Element[]): void {
    const { shortName } = this.context.root.appVersionDetails.ownBank
    this.savePdf(joined('_', shortName, 'mBanking', `${kind}ECert_`), parts)
  }

  /** Writes a document of these parts. The phone shows where it is, and the app says when it could not be written. */
  protected savePdf(prefix: string, parts: () => Element[]): void {
    const { root, services } = this.context
    const fail = () => root.showAlertReturnSamePage(root.appLiterals.APP.SERVICES.E_CERT.NOT_SAVED)
    const write = () => {
      const { printHtml, savePath } = eCertificatePdf(prefix, parts(), isApple(services.MBaaS))
      Html2pdf(printHtml, savePath, () => {}, fail)
    }
    // A browser without a phone's services is never ready: there it fails at once.
    if (deviceIsStarting()) whenDeviceReady(write)
    else write()
  }
}
