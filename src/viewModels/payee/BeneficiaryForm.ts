import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { IFSC_LENGTH } from '@/utils/validation/ifsc'
import { comesBack, openForm } from '../forms'
import type { AccountType, Currency, Network } from '../moveMoney/replies'
import { later, subject } from '../subjects'
import { Beneficiaries, type PayeeType } from './Beneficiaries'
import { BeneficiaryRequest } from './BeneficiaryRequest'
import { Journey } from './Journey'
import { PayeeList } from './PayeeList'
import { addSetUpRecord, type AddSetUpRecord } from './replies'

const values = () => ({
  /** The records that the form was set up with. */
  selectedPayee: [] as ResponseRecord[],
  payeeInitResponse: later<AddSetUpRecord>(),
  currencyList: [] as Currency[],
  /** The networks on offer. While an account's name is looked up, the code of the one by which it will be paid. */
  networkType: [] as Network[] | string,
  accountType: [] as AccountType[],
  /** The form's button is disabled. */
  addPayeeBtnCheck: false,
})

/** The form in which a beneficiary is added or changed. */
export class BeneficiaryForm extends subject({
  values,
  uses: [Journey, PayeeList, Beneficiaries, BeneficiaryRequest],
}) {
  get networksOnOffer(): Network[] {
    return typeof this.networkType === 'string' ? [] : this.networkType
  }

  /** An empty form for a beneficiary of this kind. */
  beginAdding(type: PayeeType): void {
    this.endJourney()
    this.addPayeeFlag = this.isUserNavigatingBack = false
    this.selectedPayeeType = type
    this.payeeModel.resetPayeeModel()
    const { currency, ownBank } = this.context.root.appVersionDetails
    const presets = this.isSameBank ? { ifscCode: ownBank.ifsc } : { accountType: 'SBA', currency }
    Object.assign(this.payeeModel, presets, { ConfirmAccountNumber: '' })
    this.context.root.resetPageError()
  }

  /** Sets the form up, unless the customer comes back to it, also from the search for an IFSC. */
  getPayeeInitForBankType(records?: ResponseRecord[]): void {
    const begin = () => {
      if (this.isEditBeneficiaryMode) this.payeeModel.takeEditSetUp(records)
      else this.takeLists(firstOf(records, addSetUpRecord))
    }
    if (comesBack(this, 'isIFSCSearchInProgress')) this.isUserNavigatingBack = true
    openForm(this, records, begin, undefined, 'isUserNavigatingBack')
  }

  /** What keeps the form from being sent, as far as that shows while it is typed. */
  whatIsUnfinished(): 'confirmation' | 'ifsc' | undefined {
    const { accountNumber, ConfirmAccountNumber, ifscCode } = this.payeeModel
    if (this.isEditBeneficiaryMode) return undefined
    if (ConfirmAccountNumber !== accountNumber) return 'confirmation'
    return this.isSameBank || ifscCode.length === IFSC_LENGTH ? undefined : 'ifsc'
  }

  /** True when the form's button must be disabled. */
  addPayeeBtnEnable(): boolean {
    return this.whatIsUnfinished() !== undefined
  }

  checkMobileValue(): void {
    const model = this.payeeModel
    if (model.payeeNotificationMobile) model.payeeNotificationChannel2 ||= 'sms'
    else model.payeeNotificationMobile = model.payeeNotificationChannel2 = ''
  }

  checkEmailValue(): void {
    const model = this.payeeModel
    if (model.payeeNotificationEmail) model.payeeNotificationChannel1 ||= 'email'
    else model.payeeNotificationEmail = model.payeeNotificationChannel1 = ''
  }

  /** Makes what the form holds ready to be sent. */
  prepareForm(): void {
    this.checkMobileValue()
    this.checkEmailValue()
    const { payeeModel: model } = this
    const { EDIT_PAGE } = this.context.root.appLiterals.APP.PAYEE
    const network = this.networksOnOffer.find(({ networkTypeCode }) => networkTypeCode === model.networkType)
    this.beginRequest({
      beneficiaryName: model.name,
      beneficiaryNickName: model.nickName,
      beneficiaryAccountNumber: model.accountNumber,
      beneficiaryNetworkType: network?.networkTypeDesc,
      beneficiaryRoutingNo: model.ifscCode,
      beneficiaryNotificationList: [
        {
          beneficiaryNotificationChannel: EDIT_PAGE.EMAIL,
          beneficiaryNotificationAddress: model.payeeNotificationEmail,
        },
        {
          beneficiaryNotificationChannel: 'SMS',
          beneficiaryNotificationAddress: model.payeeNotificationMobile,
        },
      ],
    })
  }

  getAddPayeeEventDetails(): string {
    if (this.isEditBeneficiaryMode) return 'onPayeeBeneficiaryHomeOtherBankModifyPayeeClick'
    return this.isSameBank ? 'onPayeeBeneficiaryAddPayeeClick' : 'onPayeeBeneficiaryOtherBankAddPayeeClick'
  }

  private takeLists(record: AddSetUpRecord): void {
    if (record.currencyList || record.networkType.length) this.payeeInitResponse = record
    if (!this.payeeInitResponse) return
    const { currencyList = [], networkType, accountTypeList } = this.payeeInitResponse
    this.currencyList = currencyList
    // "XFR" goes between the customer's own accounts.
    this.networkType = networkType.filter(({ networkTypeCode }) => !/XFR/i.test(networkTypeCode))
    this.accountType = accountTypeList
  }
}
