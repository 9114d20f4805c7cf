import { nameOfNumber } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import type { AppConfiguration } from '@/processors/workflow'
import { askAbout, authoriseInDialog, offerIn, openForm } from '../forms'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import {
  aepsAccounts,
  aepsPreview,
  aepsResult,
  aepsStatus,
  type AepsAccount,
  type AepsStatus,
} from './aadhaarReplies'

const nothingEntered = () => ({
  CustID: '',
  SelectedAccount: '',
  EnteredAadharNumber: '',
  /** The number that was entered, and then the one that the bank has for the account. */
  aadhaar_No: '',
  /** Whether payments are on now: "Y" or "N". The request changes that. */
  kycStatusCheck: '',
  /** What the Aadhaar service says of the customer, and at the end the number of the request. */
  successMessage: '',
  checkUPITermsConditions: false,
  /** For a bank's own workflow: the status as the bank has told it. */
  Kyc_status: '',
  aadhaar_status: '',
})

/** For a bank's own workflow: what else the Aadhaar service can be asked. Nothing fills it in here. */
const notAsked = () => ({
  name: '',
  nameMatchStrategy: '',
  phoneNo: '',
  pincode: '',
  addressMatchStrategy: '',
  fullAddressMatchStrategy: '',
  deviceMetaData_dpId: '',
  deviceMetaData_rdsId: '',
  deviceMetaData_rdsVer: '',
  deviceMetaData_dc: '',
  deviceMetaData_mi: '',
  deviceMetaData_mc: '',
})

/** How the Aadhaar service and the payment network know the bank. */
const bankNames = ({ root }: ViewModelContext): AppConfiguration['aadhaarAuthentication'] =>
  root.appVersionDetails.aadhaarAuthentication

const values = (context: ViewModelContext) => ({
  ...nothingEntered(),
  updatedAccountList: [] as AepsAccount[],
  /** The customer comes back to the form, which then keeps its accounts. */
  isBack: false,
  /** Who the customer has to be for the Aadhaar service. The date is "1990-03-05". */
  cust_name: '',
  gender: '',
  dob: '',
  /** Who the customer is counts, not the address or the full address, and they have agreed. */
  uses_pi: 'Y',
  uses_pa: 'N',
  uses_pfa: 'N',
  rc: 'Y',
  ...bankNames(context),
  ...notAsked(),
})

/** What the bank says of an account that doesn't have the Aadhaar number. */
const NOT_FOUND = ['N', '', 'No record found for this customer in UID table']
const MISMATCH = 'IDENTITY DATA MISMATCH'

type Verdict = 'allowed' | 'notFound' | 'refused'

/** Whether payments can be switched, when they are on ("Y") or off ("N") `now`. */
function verdictOn({ KYC_STATUS: state, AADHAR_STATUS: aadhaar }: AepsStatus, now: 'Y' | 'N'): Verdict {
  if (state === now && aadhaar === 'Y') return 'allowed'
  if (state === '' || state === 'undefined') return 'notFound'
  const isNotFound =
    state === now ? NOT_FOUND.includes(aadhaar) : /^[YN]$/.test(state ?? '') && aadhaar === 'N'
  return isNotFound ? 'notFound' : 'refused'
}

class AepsSwitch extends withValues(values) {
  /** For a bank's own workflow: the same as `updatedAccountList`. */
  get AccountList(): AepsAccount[] {
    return this.updatedAccountList
  }

  /** The account and the end of the number that were entered, as the customer reads them. */
  get shownAccount(): string {
    return nameOfNumber(this.updatedAccountList, this.SelectedAccount)
  }
  get shownNumber(): string {
    return this.context.root.services.convertStringToMasked(this.EnteredAadharNumber)
  }

  resetAePSEnableDisable(): void {
    this.context.root.services.AEPSDropdownList = []
    Object.assign(this, nothingEntered())
  }

  enterAeps(records?: ResponseRecord[]): void {
    openForm(this, offerIn(records, aepsAccounts), () => {
      this.resetAePSEnableDisable()
      this.fetchAccCustIDforAEPS(records)
    })
  }

  fetchAccCustIDforAEPS(records?: ResponseRecord[]): void {
    this.CustID = this.context.root.fields.custid
    this.updatedAccountList = firstOf(records, aepsAccounts).account
  }

  /** The customer has left the form and what follows it. */
  forgetAeps(): void {
    this.resetAePSEnableDisable()
    this.updatedAccountList = []
  }

  /** Answers whether the terms are accepted, and says so if not. @forBanks */
  checkTermsAndCondition(): boolean {
    const { root } = this.context
    if (!this.checkUPITermsConditions)
      root.refuseField(
        'services.AePSEnableDisableInit.checkUPITermsConditions',
        root.appLiterals.APP.GENERIC_ERRORS.TERMS_AND_COND_FALSE,
      )
    return this.checkUPITermsConditions
  }

  switchOn(): Promise<void> {
    return this.askForStatus(reply => this.AEPSEnableFORKYCFunction(reply))
  }

  switchOff(): Promise<void> {
    return this.askForStatus(reply => this.fetchAccCustIDforAEPSFlagCheck(reply))
  }

  /** Has the Aadhaar service look at the customer, when payments can be switched on. */
  AEPSEnableFORKYCFunction(reply?: EngineReply): void {
    const status = firstOf(reply, aepsStatus)
    this.aadhaar_No = this.EnteredAadharNumber
    this.gender = status.GENDER
    if (!this.keepVerdict(status, 'N', this.texts.AEPS_ENABLE_ERROR)) return
    this.cust_name = status.CUST_NAME
    this.dob = status.DOB.split('-').reverse().join('-')
    this.goOn('onClickAEPSEnableCheckFlag')
  }

  fetchAccCustIDforAEPSFlagCheck(reply?: EngineReply): void {
    if (this.keepVerdict(firstOf(reply, aepsStatus), 'Y', this.texts.AEPS_DISABLE_ERROR))
      this.goOn('onClickAEPSDisableCheckFlag')
  }

  AepsAuthApiHitResponse(records?: ResponseRecord[]): void {
    const { root } = this.context
    this.successMessage = firstOf(records, aepsPreview).RESPONSE.toUpperCase()
    if (!this.successMessage) root.showAlertReturnSamePage(this.texts.not_res)
    if (this.successMessage === MISMATCH) root.showAlertReturnSamePage(this.texts.AEPS_AUTHAPI_ERROR)
  }

  /** Why the customer can't go on, in a sentence or two. */
  get explanation(): string[] {
    const { AEPS_AUTHAPI_ERROR1, AEPS_AUTHAPI_ERROR2, AEPS_AUTHAPI_ERROR_null } = this.texts
    if (this.successMessage === 'SUCCESS') return []
    return this.successMessage === MISMATCH
      ? [AEPS_AUTHAPI_ERROR1, AEPS_AUTHAPI_ERROR2]
      : [AEPS_AUTHAPI_ERROR_null]
  }

  AepsEnableConfirmationSubmit(): void {
    this.context.root.services.askForMode('deletePayee')
    this.context.page.setEvent('onClickAepsFacilityEnableConfirmation2')
  }

  AepsDisableConfirmationSubmit(): void {
    this.context.root.services.askForMode('deletePayee')
    this.context.page.setEvent('onClickAepsFacilityDisableConfirmation')
  }

  fetchAccCustIDforAEPSSuccess(records?: ResponseRecord[]): void {
    this.successMessage = firstOf(records, aepsResult).referenceNumber
  }

  /** Has a reply authorised in a dialog, in place of the button of the page that it leads to. @forBanks */
  setAEPSTPINConfirmationDialogBoxCallBack(reply?: EngineReply): void {
    authoriseInDialog(this.context, reply, () => this.context.page.setEvent('onClickAEPSTPINContinueClick'))
  }

  /** @forBanks */
  setAEPSTPINConfirmationDialogBoxCallBack2(reply?: EngineReply): void {
    authoriseInDialog(this.context, reply, () => {
      this.context.root.services.backFlag = 12
      this.context.page.setEvent('onClickAEPSEnableFacilityTPINContinueClick')
    })
  }

  private get texts() {
    return this.context.root.appLiterals.APP.AEPS
  }

  /** Asks whether payments can be switched. After a failure, of which the engine tells, nobody goes on. */
  private askForStatus(decide: (reply?: EngineReply) => void): Promise<void> {
    this.context.root.resetAuthorisation()
    const account = () => this.SelectedAccount
    return askAbout('onClickAEPSFlagCheckEvent', this.context, account, reply => {
      if (firstOf(reply, maybe({}))) decide(reply)
    })
  }

  /** Keeps what the request needs. Answers whether the customer can go on, and otherwise says why not. */
  private keepVerdict(status: AepsStatus, now: 'Y' | 'N', refusal: string): boolean {
    const verdict = verdictOn(status, now)
    const { root } = this.context
    if (verdict === 'allowed')
      Object.assign(this, {
        aadhaar_No: status.AADHAAR_NO || this.EnteredAadharNumber,
        kycStatusCheck: now,
        Kyc_status: status.KYC_STATUS,
        aadhaar_status: status.AADHAR_STATUS,
      })
    else root.showAlertReturnSamePage(verdict === 'notFound' ? this.texts.AADHAAR_NOT_FOUND : refusal)
    return verdict === 'allowed'
  }

  /** Raises an event. The engine tells of a failure. */
  private goOn(eventName: string): void {
    this.context.services.ActionProcessor.setEvent(eventName).catch(() => undefined)
  }
}

const switches = (context: ViewModelContext) => ({
  AePSEnableDisableInit: new AepsSwitch(context),
  /** What can be done with payments: "E" switches them on, "D" off. */
  AEPSDropdownList: [] as { AePSID: string; AePSDescription: string }[],
})

/** Switches payments with Aadhaar on and off, one account at a time. */
export class AadhaarPayments extends subject({ values: switches }) {
  /** @forBanks */
  fetchAEPSEnableDiableList(): void {
    const { AEPS_ENABLE, AEPS_DISABLE } = this.context.root.appLiterals.APP.AEPS
    this.AEPSDropdownList = [
      { AePSID: 'E', AePSDescription: AEPS_ENABLE },
      { AePSID: 'D', AePSDescription: AEPS_DISABLE },
    ]
  }
}
