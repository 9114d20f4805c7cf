import { firstOf, maybe, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { readMoney } from '@/utils/format/amounts'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { Confirmation } from './Confirmation'
import { RechargeForm, type InstantBiller } from './RechargeForm'

/** A bill as the biller has sent it. What the biller doesn't tell is empty, "NA" or "NANA". */
const instantBill = {
  resp_bill_num: '',
  /** "INR|1,250.00" */
  bill_amount: '',
  /** Day, month and year in ten characters, perhaps with a time. */
  bill_date: '',
  bill_due_date: '',
  resp_auth_list: '',
  pay_wo_bills: '',
  /** "Y" when another amount can be paid, "N" when it can't. */
  is_partial_pay: '',
}
export type InstantBill = Read<typeof instantBill>

const isKnown = (text: string) => !['', 'NA', 'NANA'].includes(text)

/** A day as it is shown, and as it is sent: "20250301". */
function readDay(text: string): [shown: string, sent: string] {
  const day = text.slice(0, 10)
  return isKnown(text) ? [day, day.slice(6) + day.slice(3, 5) + day.slice(0, 2)] : [day, text]
}

/** The categories, each with the operation that lists its billers. */
const LISTS = {
  Telecom: 'selectedCateTelecomVal',
  Electricity: 'selectedCateElectricityVal',
  Gas: 'selectedCateGasVal',
  Postpaid: 'selectedCatePostpaidVal',
  Landline: 'selectedCateLandlineVal',
  Insurance: 'selectedCateInsuranceVal',
  'Postpaid/Landline': 'selectedCatePostpaidLandlineVal',
  Tax: 'selectedCateTaxVal',
} as const
type Lists = Record<(typeof LISTS)[keyof typeof LISTS], () => InstantBiller[]>

const lists = ({ root }: ViewModelContext) =>
  Object.fromEntries(
    Object.entries(LISTS).map(([category, name]) => [
      name,
      () => root.mobileRecharge.instaPay.filter(({ cate }) => cate === category),
    ]),
  ) as Lists

/** A biller knows its customers by one to three numbers. */
const PLACES = [1, 2, 3] as const

/** The labels of what a biller asks for, and the hints below them. */
const noLabels = () => ({ text1: '', text2: '', text3: '', msg1: '', msg2: '', msg3: '' })

const nothingFetched = () => ({
  showbillno: false,
  showbillamt: false,
  showbilldate: false,
  showbillduedate: false,
  /** The customer may pay another amount than that of the bill. */
  showpartialpay: false,
})

const values = (context: ViewModelContext) => ({
  ...lists(context),
  ...noLabels(),
  ...nothingFetched(),
  respbillno: '',
  respbillamt: '',
  respbilldate: '',
  respbillduedate: '',
  respbilldateui: '',
  respbillduedateui: '',
  respauthlist: '',
  paywobills: '',
  partialpay: '',
})

/** A bill that is fetched and paid at once, without registering its biller. */
export class InstantBills extends subject({ values, uses: [Confirmation, RechargeForm] }) {
  /** The billers of the chosen category. There are none for one that the app doesn't know. */
  get billersOfCategory(): InstantBiller[] {
    const list = (LISTS as Partial<Record<string, keyof Lists>>)[this.billerCate]
    return list ? this[list]() : []
  }

  /** The customer may pay a part, or is the only one who knows how much it is. */
  get isAmountAsked(): boolean {
    return this.showpartialpay || !/[1-9]/.test(this.respbillamt)
  }

  /** What the chosen biller asks for, with the field that holds it. */
  get authenticators() {
    const isShown = (place: (typeof PLACES)[number]) =>
      this.selectedBillerId.length > 0 && this[`show${place}`]
    return PLACES.filter(isShown).map(place => ({
      field: `authenticator${place}` as const,
      label: this[`text${place}`],
      hint: this[`msg${place}`],
    }))
  }

  /** Nothing is left of a biller of another category. */
  chooseCategory(): void {
    Object.assign(this, { selectedBillerName: '', show1: false, show2: false, show3: false })
    this.selectedBillVal()
  }

  /** Asks for what the chosen biller knows its customers by. What was typed for another one goes, with its marks. */
  selectedBillVal(): void {
    this.context.root.resetPageError()
    Object.assign(this, noLabels(), { authenticator1: '', authenticator2: '', authenticator3: '' })
    const chosen = this.instaPay.filter(({ billerId }) => billerId === this.selectedBillerName)
    this.selectedBillerId = chosen
    const [biller] = chosen
    const asked = PLACES.find(count => biller?.event === `onclickinstapay${count}`)
    if (!biller || !asked) return
    for (const place of PLACES) {
      const isAsked = (this[`show${place}`] = place <= asked)
      this[`text${place}`] = isAsked ? biller[`field${place}`] : ''
      this[`msg${place}`] = isAsked ? biller[`error${place}`] : ''
    }
  }

  /** Takes the bill for its confirmation. After an error there is none to show. */
  BillPaymentContinueSuccessResponse(record: ResponseRecord | undefined): void {
    this.mobileRechargeContinueSuccessResponse(record)
    const bill = firstOf(record && [record], maybe(instantBill))
    Object.assign(this, nothingFetched())
    if (!bill) return

    const { resp_bill_num: number, bill_amount: amount, bill_date: date, bill_due_date: due } = bill
    this.respbillno = number
    this.respbillamt = isKnown(amount) ? readMoney(amount).amount : amount
    ;[this.respbilldateui, this.respbilldate] = readDay(date)
    ;[this.respbillduedateui, this.respbillduedate] = readDay(due)
    this.respauthlist = bill.resp_auth_list
    this.paywobills = bill.pay_wo_bills
    this.partialpay = bill.is_partial_pay
    this.showbillno = isKnown(number)
    this.showbillamt = isKnown(amount)
    this.showbilldate = isKnown(date)
    this.showbillduedate = isKnown(due)
    this.showpartialpay = this.partialpay === 'Y'
    // A bank that doesn't say is paid what it asks for.
    if (this.partialpay === 'N' || (!this.showpartialpay && !this.amtEntered))
      this.amtEntered = this.showbillamt ? this.respbillamt : ''
  }
}
