import { read } from '@/utils/connection/blanks'
import { scannedBill } from '../moveMoney/billPayment/replies'
import { moveMoneyType } from '../moveMoney/enumerations'
import { subject } from '../subjects'

/** Bills with a QR code that fills their payment. */
export class ScannedBills extends subject() {
  payScannedBill(text: string): void {
    const { root, page, services } = this.context
    const { moveMoney, payee } = root
    const { billPayment } = moveMoney
    billPayment.billerDataFromQRCode = read(scannedBill, {})
    try {
      services.QRCodeModelConfigProcessor.QRScannedPopulateModel(JSON.parse(text))
    } catch {
      // It is told of below, as any other code that brings no bill.
    }
    billPayment.billerDataFromQRCode = read(scannedBill, billPayment.billerDataFromQRCode)
    const { billerName, billerAmount } = billPayment.billerDataFromQRCode
    // Any other text could be read as an amount that the biller doesn't mean, such as "12,5".
    if (!billerName || !/^(\d+(\.\d\d?)?)?$/.test(billerAmount)) {
      return window.alert(root.appLiterals.APP.ERROR_MESSAGE.INVALID_QR_CODE)
    }
    moveMoney.beginPayment(moveMoneyType.AdhocBillPayment)
    // Nobody else can be paid from here.
    payee.isToAccountEditable = billPayment.scanQRCode = true
    page.setGlobalEvent('onScannedBillClick')
  }
}
