import { accountAt, firstIndex, ownAccount, type OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { accountAnew, openForm } from '../forms'
import { subject } from '../subjects'
import { AmountChecks } from './AmountChecks'
import { Confirmation } from './Confirmation'
import { operator, Operators } from './Operators'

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
const rechargeOffer = {
  fromAccountsList: maybe([ownAccount]),
  cateList: maybe([{ cate: needed('') }]),
  instaPay: maybe([instantBiller]),
}
export type RechargeOffer = Read<typeof rechargeOffer>

/** What fills the form where the bank names the operators itself. */
const operatorsOffer = {
  ServiceProviderList: maybe([operator]),
  rechargeModeList: [{}],
  fromAccounts: [ownAccount],
}

/** What the bank knows of a mobile number. */
export const lookUp = { DATA: { RechargeDetails: { operatorName: '', circleName: '' } } }
export type LookUp = Read<typeof lookUp>

/** What the customer enters. */
const nothingEntered = () => ({
  /** Of a phone, or the subscriber's of satellite television. */
  mobileNumber: '',
  /** An optional note. */
  reason: '',
  /** The number and the amount as they were when the form was sent. */
  mobileNumberString: '',
  amtEnteredString: '',
  /** The form shows more than its first field. */
  show: false,
  /** The text of a category of billers, and the `billerId` of one of them. */
  billerCate: '',
  selectedBillerName: '',
  /** The chosen biller, first in a list, as the list of its kind has it. */
  selectedBillerId: [] as { billerId: string; billerName: string }[],
  /** What the chosen biller knows the customer by, and whether it asks for so many. */
  authenticator1: '',
  authenticator2: '',
  authenticator3: '',
  show1: false,
  show2: false,
  show3: false,
})

const values = () => ({
  ...nothingEntered(),
  /** The customer comes back from the confirmation. */
  isBack: false,
  cateList: [] as NonNullable<RechargeOffer['cateList']>,
  instaPay: [] as InstantBiller[],
  /** The bank's words to what was paid. */
  response: { message: '' },
})

/** The form of a recharge, and of a bill that is paid without registering its biller. */
export class RechargeForm extends subject({ values, uses: [Confirmation, AmountChecks, Operators] }) {
  /** A single record is that of a bank that names the operators itself. */
  mobileRechargeInitSuccessResponse(reply: ResponseRecord[] | ResponseRecord | undefined): void {
    this.homeCurrecy = this.context.root.appVersionDetails.currency
    if (Array.isArray(reply)) this.takeOffer(reply)
    else this.takeOperators(reply)
  }

  private takeOffer(records: ResponseRecord[]): void {
    const { fromAccountsList, cateList, instaPay } = firstOf(records, rechargeOffer)
    openForm(
      this,
      fromAccountsList,
      accounts => this.beginForm(accounts),
      accounts => this.findPayerAnew(accounts),
    )
    if (cateList) this.cateList = cateList
    if (instaPay) this.instaPay = instaPay
    this.takeLookUp(firstOf(records, lookUp).DATA.RechargeDetails)
  }

  private takeOperators(record: ResponseRecord | undefined): void {
    const { ServiceProviderList, rechargeModeList, fromAccounts } = firstOf(
      record && [record],
      operatorsOffer,
    )
    openForm(
      this,
      ServiceProviderList,
      operators => {
        this.beginForm(fromAccounts)
        this.serviceProvider = operators
        this.rechargeMode = rechargeModeList
      },
      () => this.findPayerAnew(fromAccounts),
    )
  }

  private findPayerAnew(accounts: OwnAccount[]): void {
    this.selectedAccount = accountAnew(this.selectedAccount, this.fromAccounts, accounts)
    this.fromAccounts = accounts
  }

  private beginForm(accounts: OwnAccount[]): void {
    this.clearOperator()
    this.beginRequest()
    Object.assign(this, nothingEntered(), {
      amtEntered: '',
      fromAccounts: accounts,
      cateList: [],
      instaPay: [],
    })
    this.selectedAccount = firstIndex(accounts)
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

  /** An account that isn't among those on offer was never chosen. Answers whether it has refused it. */
  refuseAccount(): boolean {
    const isOffered = accountAt(this.fromAccounts, this.selectedAccount)
    return this.context.root.refuseMissing(isOffered ? [] : ['mobileRecharge.selectedAccount'])
  }

  onInitiateClick(): void {
    this.mobileNumberString = this.mobileNumber
    this.onAuthClick()
    this.beginRequest({
      mobileNumber: this.mobileNumberString,
      amtEntered: this.amtEnteredString,
      currency: this.homeCurrecy,
      serviceProvider: this.subsTxt || this.SelectedBillerId1[0]?.serviceProviderDesc || '',
      circle: this.SelectedBillerId2[0]?.city ?? '',
    })
  }

  onAuthClick(): void {
    this.amtEnteredString = this.amtEntered
  }
}
