import { read } from '@/utils/connection/blanks'
import { scannedBill } from '../moveMoney/billPayment/replies'
import { moveMoneyType } from '../moveMoney/enumerations'
import { subject } from '../subjects'

const values = () => ({
  /** The bill whose page the bank is asked for. */
  scannedBill: read(scannedBill, {}),
})

/** Bills with a QR code that fills their payment. */
export class ScannedBills extends subject({ values }) {
  payScannedBill(text: string): void {
    const { root, page, services } = this.context
    if (!services.ActionProcessor.leadsToPage('onScannedBillClick')) return this.fillPayment(text)
    const bill = this.billIn(text)
    // Any other text could be read as an amount that the biller doesn't mean, such as "12,5".
    if (!bill.billerName || !/^(\d+(\.\d\d?)?)?$/.test(bill.billerAmount)) {
      return window.alert(root.appLiterals.APP.ERROR_MESSAGE.INVALID_QR_CODE)
    }
    this.scannedBill = bill
    page.setGlobalEvent('onScannedBillClick|root.scanQRCode.openScannedBill')
  }

  /** Opens the payment once the bank has answered: until then another may be open, which stays if the request fails. */
  openScannedBill(): void {
    const { moveMoney, payee } = this.context.root
    const { billPayment } = moveMoney
    moveMoney.beginPayment(moveMoneyType.AdhocBillPayment)
    billPayment.billerDataFromQRCode = this.scannedBill
    // Nobody else can be paid from here.
    payee.isToAccountEditable = billPayment.scanQRCode = true
  }

  /** For a bank whose codes fill the payment that the landing page of transfers leads to, whatever that is. */
  private fillPayment(text: string): void {
    const { root, services } = this.context
    try {
      services.QRCodeModelConfigProcessor.QRScannedPopulateModel(JSON.parse(text))
    } catch {
      return window.alert(root.appLiterals.APP.ERROR_MESSAGE.INVALID_QR_CODE)
    }
    document.getElementById('moveMoneyLandingPageNewHideQRransferbutton')?.click()
  }

  /** A code's values land in the bill that is open, which gets its own back. A text that is no code brings none. */
  private billIn(text: string) {
    const { root, services } = this.context
    const { billPayment } = root.moveMoney
    const open = billPayment.billerDataFromQRCode
    billPayment.billerDataFromQRCode = read(scannedBill, {})
    try {
      services.QRCodeModelConfigProcessor.QRScannedPopulateModel(JSON.parse(text))
      return read(scannedBill, billPayment.billerDataFromQRCode)
    } catch {
      return read(scannedBill, {})
    } finally {
      billPayment.billerDataFromQRCode = open
    }
  }
}
