import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { upiAddressFault } from '@/utils/validation/upiAddress'
import { withValues } from '../ViewModel'
import { editSetUpRecord, isSms, type BeneficiaryDetails } from './replies'

const nobody = () => ({
  name: '',
  nickName: '',
  accountNumber: '',
  accountType: '',
  /** A code. Of a beneficiary whose details were opened, a record. */
  currency: '' as string | { currencyDesc: string },
  networkType: '',
  selectedBank: '',
  ifscCode: '',
  payeeNotificationEmail: '',
  payeeNotificationMobile: '',
  /** The same as the bank has written it. */
  toldMobile: '',
  /** The result of adding, changing or deleting. */
  beneficiaryAddSuccessResponse: '',
  selectedCurrency: '',
  selectedBeneficaryName: '',
  selectedRoutingNumber: '',
  /** The bank asks for the transaction password. */
  isAuthSet: false,
  displayAccountType: true,
  /** Somebody who is paid without being a payee, and whom the payment can save as one. */
  adhocAccountNumber: '',
  adhocConfirmAccountNumber: '',
  adhocNickName: '',
  accountNickName: '',
})

const noSearch = () => ({ bankCode: '', bankName: '', city: '', selectedCountry: '' })

/** The beneficiary who is being added or changed, and the texts of that journey. */
export class PayeeModel extends withValues(() => ({ ...nobody(), ...noSearch() })) {
  ConfirmAccountNumber = ''
  payeeNotificationChannel1 = ''
  payeeNotificationChannel2 = ''
  payeeBranch = ''
  billerAddSuccessResponse = ''
  deleteConfirmationTitle = ''
  /** Title and text of the dialog that asks before a deletion. */
  Title1 = ''
  message = ''
  country = ''
  ifscInputBankName = ''
  ifscInputBranchName = ''

  /** For a bank's own workflow: what was typed to confirm the request. */
  get transactionPassword(): string {
    return this.context.root.StepupAuthenticate.typedProof
  }

  takeDetails(details: BeneficiaryDetails): void {
    this.selectedBank = details.beneficaryBankName
    this.selectedBeneficaryName = details.beneficaryName
    this.selectedRoutingNumber = details.beneficarybranchIden
    const hasCode = typeof this.currency === 'string' && this.currency !== ''
    if (!hasCode) this.currency = { currencyDesc: details.beneficaryAccountCurrency }
  }

  takeEditSetUp(records?: ResponseRecord[]): void {
    const record = firstOf(records, editSetUpRecord)
    if (!record.beneficiaryNickName && !record.beneficiaryAccountNo) return
    this.nickName = record.beneficiaryNickName
    this.name = record.beneficiaryName
    this.accountNumber = record.beneficiaryAccountNo
    this.ifscCode = record.beneficiaryRoutingNumber
    const first = { channel: record.notificationChannel1, address: record.notificationChannel1Address }
    const second = { channel: record.notificationChannel2, address: record.notificationChannel2Address }
    // Banks begin with either, and name the channel of a number as they like.
    const isNumberFirst = isSms(first.channel) || /mail/i.test(second.channel)
    const [email, mobile] = isNumberFirst ? [second, first] : [first, second]
    this.payeeNotificationEmail = email.address
    this.payeeNotificationMobile = this.toldMobile = mobile.address
    this.payeeNotificationChannel1 = email.channel || 'email'
    this.payeeNotificationChannel2 = mobile.channel || 'sms'
  }

  /** @forBanks */
  getPayeeNotificationMobile(): string {
    return this.payeeNotificationMobile
  }

  /** @forBanks */
  getPayeeAccountNumber(): string {
    return this.accountNumber
  }

  /** @forBanks */
  getPayeeAccountType(): string {
    return this.accountType
  }

  getSelectedCurrency(): string {
    if (typeof this.currency !== 'string') this.currency = this.currency.currencyDesc
    return this.currency
  }

  resetPayeeModel(): void {
    Object.assign(this, nobody())
  }

  /** Answers whether something is wrong with a UPI address, and keeps what it is. Nothing typed yet is no mistake. */
  ValidateVpaBenficiary(address: string): boolean {
    const fault = address && upiAddressFault(address)
    this.context.root.payee.UPIErrorType = fault
    return fault !== ''
  }

  resetSearchDetails(): void {
    Object.assign(this, noSearch())
  }
}
