import { read } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { BankSearch } from './payee/BankSearch'
import { Beneficiaries } from './payee/Beneficiaries'
import { BeneficiaryForm } from './payee/BeneficiaryForm'
import { BeneficiaryRequest } from './payee/BeneficiaryRequest'
import { BillerChoice } from './payee/BillerChoice'
import { Billers } from './payee/Billers'
import { CommonRecord } from './payee/CommonRecord'
import { Deletion } from './payee/Deletion'
import { ImpsPayees } from './payee/ImpsPayees'
import { Journey } from './payee/Journey'
import { ListSheet } from './payee/ListSheet'
import { MmidBanks } from './payee/MmidBanks'
import { NameCheck } from './payee/NameCheck'
import { OwnAccounts } from './payee/OwnAccounts'
import { PayeeList } from './payee/PayeeList'
import { QrCards } from './payee/QrCards'
import { QrPayment } from './payee/QrPayment'
import { beneficiaryDetails, billerDetails } from './payee/replies'
import { RequestStatus } from './payee/RequestStatus'
import { SmsPassword } from './payee/SmsPassword'
import { Upi } from './payee/Upi'
import { UpiAccounts } from './payee/UpiAccounts'
import { compose } from './subjects'
import { UpiPeriods } from './UpiPeriods'

/** Everybody whom the customer pays. Only what concerns every kind of payee at once stands here. */
export class Payee extends compose(
  Journey,
  PayeeList,
  ListSheet,
  OwnAccounts,
  RequestStatus,
  Beneficiaries,
  BeneficiaryRequest,
  BeneficiaryForm,
  BankSearch,
  Billers,
  BillerChoice,
  Deletion,
  ImpsPayees,
  NameCheck,
  CommonRecord,
  MmidBanks,
  SmsPassword,
  Upi,
  UpiPeriods,
  UpiAccounts,
  QrCards,
  QrPayment,
) {
  /** Every journey begins and ends at the list: nothing of the last one reaches the next. */
  openList(reply: EngineReply): void {
    // First, while the mode of a deletion is still set.
    this.isDeleteCompletionLoad(reply)
    this.endJourney()
    this.searchText = ''
    this.addPayeeFlag = this.isBackClicked = this.isUserNavigatingBack = this.isPayeeAuthSent = false
    this.beneficiaryDetails = read(beneficiaryDetails, {})
    this.billerDetailsModel = read(billerDetails, {})
    this.payeeModel.resetPayeeModel()
    this.resetBillerModule()
    this.imps.clearIMPSData()
    this.loadPayeeList(reply)
  }

  /** Starts afresh at the list. The details stay, for as long as the list can't be had. */
  leaveDetails(): void {
    const { root, page } = this.context
    const {
      beneficiaryDetails,
      billerDetailsModel,
      selectedPayeeType,
      selectedPayeeIndex,
      selectedBillerIndex,
    } = this
    root.reinitialiseViewModel()
    Object.assign(root.payee, {
      beneficiaryDetails,
      billerDetailsModel,
      selectedPayeeType,
      selectedPayeeIndex,
      selectedBillerIndex,
    })
    page.setGlobalEvent('onPayeeClick')
  }
}
