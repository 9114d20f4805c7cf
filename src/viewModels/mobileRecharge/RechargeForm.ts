import { chosenOrFirst, ownAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { AmountChecks } from './AmountChecks'
import { Confirmation } from './Confirmation'
import { Operators } from './Operators'

/** A biller whose bill can be paid without registering. */
const instantBiller = {
  billerId: needed(''),
  billerName: '',
  /** The text of its category. */
  cate: '',
  /** How many numbers it knows its customers by: "onclickinstapay1" to "onclickinstapay3". */
  event: '',
  field1: '',
  field2: '',
  field3: '',
  error1: '',
  error2: '',
  error3: '',
}
export type InstantBiller = Read<typeof instantBiller>

/** What a form is to be filled with. Each member that comes takes the place of what is held. */
export const rechargeOffer = {
  fromAccountsList: maybe([ownAccount]),
  cateList: maybe([{ cate: needed('') }]),
  instaPay: maybe([instantBiller]),
}
export type RechargeOffer = Read<typeof rechargeOffer>

/** What the bank knows of a mobile number. */
export const lookUp = { DATA: { RechargeDetails: { operatorName: '', circleName: '' } } }
export type LookUp = Read<typeof lookUp>

/** What the customer enters. */
const nothingEntered = () => ({
  /** Of a phone, or the subscriber's of satellite television. */
  mobileNumber: '',
  /** An optional note. */
  reason: '',
  /** Both as they were when the form was sent. */
  mobileNumberString: '',
  amtEnteredString: '',
  /** The form shows more than its first field. */
  show: false,
  /** The text of a category of billers, and the `billerId` of one of them. */
  billerCate: '',
  selectedBillerName: '',
  /** That one, first in a list, as its own list has it. */
  selectedBillerId: [] as { billerId: string; billerName: string }[],
  /** What that biller knows the customer by, and whether it asks for so many. */
  authenticator1: '',
  authenticator2: '',
  authenticator3: '',
  show1: false,
  show2: false,
  show3: false,
})

const values = () => ({
  ...nothingEntered(),
  isBack: false,
  cateList: [] as NonNullable<RechargeOffer['cateList']>,
  instaPay: [] as InstantBiller[],
  /** The bank's words to what was paid. */
  response: { message: '' },
})

/** The form of a recharge, and of a bill that is paid without registering its biller. */
export class RechargeForm extends subject({ values, uses: [Confirmation, AmountChecks, Operators] }) {
  /** Accounts come with a new form. On the way back from the confirmation there are none, and it stays as it was. */
  mobileRechargeInitSuccessResponse(records: ResponseRecord[] | undefined): void {
    const offer = firstOf(records, rechargeOffer)
    if (offer.fromAccountsList) {
      this.fromAccounts = offer.fromAccountsList
      this.clearOperator()
      Object.assign(this, nothingEntered(), { amtEntered: '', homeCurrecy: 'INR' })
      this.selectedAccount = chosenOrFirst(this.fromAccounts, '0')
    }
    this.cateList = offer.cateList ?? this.cateList
    this.instaPay = offer.instaPay ?? this.instaPay
    this.takeLookUp(firstOf(records, lookUp).DATA.RechargeDetails)
    this.isBack = false
  }

  /** A reply without words leaves none of the last payment. */
  mobileRechargeResponse(record: ResponseRecord | undefined): void {
    this.response.message = read({ adhocTransferResponse: '' }, record).adhocTransferResponse
  }

  /**
   * Makes the amount what is sent, and refuses one that is no number or out of bounds. Answers whether it did. None at
   * all is left to the rules of the event.
   */
  refuseAmount(): boolean {
    const { root } = this.context
    this.unFormatNumbers()
    const isWrong = this.common.checkRechargeBillAmount(this.amtEntered)
    if (isWrong) {
      root.refuseField('mobileRecharge.amtEntered', root.appLiterals.APP.MOBILE_RECHARGE.ERROR_MESSAGE.AMOUNT)
    }
    return isWrong
  }

  onInitiateClick(): void {
    this.mobileNumberString = this.mobileNumber
    this.onAuthClick()
  }

  onAuthClick(): void {
    this.amtEnteredString = this.amtEntered
  }
}
