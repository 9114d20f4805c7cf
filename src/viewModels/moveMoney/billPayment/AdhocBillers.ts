import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../../subjects'
import { noConsumerCodes, type ConsumerCodeField } from '../entries'
import { moveMoneyType } from '../enumerations'
import { UnderWay } from '../transfers/UnderWay'
import { ChosenBiller, type BillerToPay } from './ChosenBiller'
import { adhocBillerOffer } from './replies'

/** The bank takes at least so many codes. */
const SENT_CODES = 5

const values = () => ({
  ...noConsumerCodes(),
  /** The bank can pay the biller whose bill was scanned. */
  found: false,
})

const maybeBillers = { billersList: maybe(adhocBillerOffer.billersList) }

const CODE_KINDS: Partial<Record<string, 'identifier' | 'number'>> = { text: 'identifier', number: 'number' }

/** The field that asks for a code, if there is one for it. */
export const codeKind = ({ billerFieldType }: ConsumerCodeField) => CODE_KINDS[billerFieldType.toLowerCase()]

/** Billers who are paid without being registered, and what they know the customer by. */
export class AdhocBillers extends subject({ values, uses: [UnderWay, ChosenBiller] }) {
  initAdhocBillerListPage(records?: ResponseRecord[]): void {
    // The way back from a biller may bring no list.
    const isBack = this.is('AdhocBillPayment') || this.common.fromAuthPage
    const held = isBack && this.selectedBiller ? this.billerList : []
    this.common.currentMoveMoneyType = moveMoneyType.AdhocBillPayment
    this.billerList = firstOf(records, maybeBillers).billersList ?? held
  }

  beginAdhocBill(biller: BillerToPay): void {
    this.moveMoney.beginPayment(moveMoneyType.AdhocBillPayment, biller.billerIndex)
    this.selectedBiller = biller
  }

  initAdhocBillerInitPage(records?: ResponseRecord[]): void {
    const { common, billerDataFromQRCode } = this
    const scanned: Partial<Record<string, unknown>> = this.scanQRCode ? billerDataFromQRCode : {}
    if (this.scanQRCode) this.takeScannedBiller(records)
    common.toName = this.selectedBiller?.billerName ?? ''
    common.toIndex = this.getSelectedToIndex() ?? ''

    // The way back from the payment brings none: the codes stay as they were entered.
    const { billerFields } = read(adhocBillerOffer, records?.[this.scanQRCode ? 1 : 0])
    if (!billerFields) return
    this.consumerCodeFields = billerFields.map((field, at) => ({
      billerFieldName: field.billerFieldsKey,
      billerFieldValue: read('', scanned[`billerCode${at}`]),
      billerFieldType: field.billerFieldsTagType,
      billerFieldSize: field.billerFieldsTagSize,
    }))
  }

  checkQRbiller(records?: ResponseRecord[]): void {
    const { billerName } = this.billerDataFromQRCode
    // The way back from the payment brings no list.
    const { billersList } = firstOf(records, maybeBillers)
    this.billerList = billersList ?? this.billerList
    this.selectedBiller = this.billerList.find(biller => billerName && biller.billerName === billerName)
    this.found = Boolean(this.selectedBiller)
  }

  /** The models of the fields that are still empty. */
  missingCodes(): string[] {
    return this.consumerCodeFields.flatMap((field, at) =>
      codeKind(field) && !field.billerFieldValue
        ? `moveMoney.billPayment.consumerCodeFields[${at}].billerFieldValue`
        : [],
    )
  }

  populateConsumerCodes(): void {
    const codes = this.consumerCodeFields.map(field => field.billerFieldValue)
    if (codes.length) this.consumerCodeCount = codes.length - 1
    const length = Math.max(codes.length, SENT_CODES)
    this.consumerCodeValues = Array.from({ length }, (_, at) => codes[at] ?? '')
  }

  private takeScannedBiller(records?: ResponseRecord[]): void {
    const { root, page } = this.context
    const { COMMON, MOVE_MONEY } = root.appLiterals.APP
    this.checkQRbiller(records)
    if (!this.found) {
      root.showConfirmBox(MOVE_MONEY.ERRORS.SCANNED_BILLER, COMMON.BUTTON.OK, '', () =>
        page.setGlobalEvent('onMoveMoneyClick'),
      )
    }
    this.found = false
  }
}
