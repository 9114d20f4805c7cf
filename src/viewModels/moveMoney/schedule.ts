import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn, tellsOfError } from '@/utils/connection/records'
import { accountName } from '@/utils/accounts/ownAccounts'
import { filled } from '@/utils/format/filled'
import { withValues } from '../ViewModel'
import { authMode, authModeOf, moveMoneyType } from './enumerations'
import {
  biller,
  landingRecord,
  scheduleDetails,
  stopResult,
  type ScheduleDetails,
  type ScheduledTransfer,
} from './replies'

const noSchedule = () => ({
  scheduleList: [] as ScheduledTransfer[],
  selectedScheduleItem: undefined as ScheduledTransfer | undefined,
  /** Only the next payment is to be stopped, not all of them. */
  isStopImmediate: false,
  confirmationText: '',
  /** For a bank's own workflow: a stop has been asked for or confirmed, and its page has yet to open. */
  isAuthSent: false,
  /** The way back from the change of a scheduled transfer: its details are there still. */
  editBack: false,
})

const values = () => ({
  ...noSchedule(),
  /** What the bank has added about the chosen transfer. */
  DetailsModel: undefined as ScheduleDetails | undefined,
  /** Whom the question before a stop names. */
  stopConfirmationAlertMsg: '',
  /** The transfer page is opened to change a scheduled transfer. */
  editSchedule: false,
  backFromSearch: false,
})

const DETAILS = { repeating: 'onScheduleRecurringSelectClick', single: 'onScheduleSingleSelectClick' }

/** Events that stop a scheduled transfer, by whom it pays. Whoever else is paid has none of their own. */
type Stops = Partial<Record<string, string>>
const STOP_NEXT: Stops = {
  BN: 'onBeneficiaryImmediateStopClick',
  BL: 'onBillImmediateStopClick',
  CC: 'onCreditCardImmediateStopClick',
  SL: 'onSelfImmediateStopClick',
}
const STOP_ALL: Stops = {
  BN: 'onBeneficiaryCompleteStopClick',
  BL: 'onBillCompleteStopClick',
  CC: 'onCreditCardCompleteStopClick',
  SL: 'onSelfCompleteStopClick',
}
const STOP_SINGLE: Stops = {
  BN: 'onSingleBeneficiaryStopClick',
  BL: 'onSingleBillStopClick',
  CC: 'onSingleCreditCardStopClick',
  SL: 'onSingleSelfStopClick',
}
const CONFIRM_NEXT: Stops = {
  BN: 'onBeneficiaryImmediateAuthClick',
  BL: 'onBillImmediateAuthClick',
  CC: 'onCreditCardImmediateAuthClick',
  SL: 'onSelfImmediateAuthClick',
}
const CONFIRM_ALL: Stops = {
  BN: 'onBeneficiaryCompleteAuthClick',
  BL: 'onBillCompleteAuthClick',
  CC: 'onCreditCardCompleteAuthClick',
  SL: 'onSelfCompleteAuthClick',
}

/** Whom a scheduled transfer pays, as every account is written: its name first. */
export const payeeOf = ({
  billBeneficiaryName = '',
  toAccount = '',
}: Partial<Pick<ScheduledTransfer, 'billBeneficiaryName' | 'toAccount'>> = {}): string =>
  accountName({ accountNumber: toAccount, accountNickName: billBeneficiaryName })

/** The scheduled transfers and bill payments: their list, the details of one, and its stop. */
export class Schedule extends withValues(values) {
  private get common() {
    return this.context.root.moveMoney.common
  }

  get repeats(): boolean {
    return this.selectedScheduleItem?.existingFreqType === 'R'
  }

  /** Answers the event that opens a transfer's details. Nothing of the last one's is shown with them. */
  choose(item: ScheduledTransfer): string {
    this.editBack = false
    this.selectedScheduleItem = item
    this.clearRecurringTransferData()
    return this.getDetailsEvent()
  }

  getDetailsEvent(): string {
    return DETAILS[this.repeats ? 'repeating' : 'single']
  }

  initScheduleTransferDetailsPage(records?: ResponseRecord[]): void {
    const details = firstOf(records, maybe(scheduleDetails))
    if (!this.editBack && details?.recurringFrequency) this.DetailsModel = details
  }

  clearRecurringTransferData(): void {
    this.DetailsModel = undefined
  }

  /** Before the question whether to stop. The confirmation, to which no form leads, shows nothing of the last request. */
  initStopConfirmationAlert(): void {
    const { root } = this.context
    root.moveMoney.beginTransfer(moveMoneyType.None)
    root.resetAuthorisation()
    const { toAccount, billBeneficiaryName } = this.selectedScheduleItem ?? {}
    this.stopConfirmationAlertMsg = toAccount || billBeneficiaryName || ''
  }

  initConfirmationPage(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.CONFIRM_PAGE
    const { repeats } = this
    // The next payment of a single transfer is all of it.
    this.isStopImmediate &&= repeats
    const all = repeats ? texts.STOP_ALL : texts.STOP_SINGLE
    this.confirmationText = filled(this.isStopImmediate ? texts.STOP_NEXT : all, texts)
  }

  initStopTransferAuth(records?: ResponseRecord[]): void {
    const { common } = this
    this.isAuthSent = false
    common.authType =
      authModeOf(proofIn(records)) === authMode.OTP ? authMode.OTP : authMode.TransactionPassword
  }

  initStopTransferAfterAuth(records?: ResponseRecord[]): void {
    const { common } = this
    const [first] = read([stopResult], records)
    this.isAuthSent = false
    common.isStatusError = tellsOfError(first)
    common.successMessage = (common.isStatusError ? first?.errorMessage : first?.message) ?? ''
  }

  /** The event of the yes to a stop, by whom the transfer pays. @forBanks */
  getStopTransferYesEvent(): string | undefined {
    const events = !this.repeats ? STOP_SINGLE : this.isStopImmediate ? STOP_NEXT : STOP_ALL
    return events[this.selectedScheduleItem?.type ?? '']
  }

  /** The event that confirms a stop, by whom the transfer pays. @forBanks */
  getStopTransferAuthEvent(): string | undefined {
    return (this.isStopImmediate ? CONFIRM_NEXT : CONFIRM_ALL)[this.selectedScheduleItem?.type ?? '']
  }

  /** For a reply in whose first record stands what a search has found, or else two lists after it. @forBanks */
  initScheduleTransferListPage(records?: ResponseRecord[]): void {
    const { common } = this
    const [found, ...lists] = read([landingRecord], records)
    const [period] = lists
    if (period?.scheduleList) common.takePeriod(period)
    if (!found?.scheduleList) return
    if (common.fromSearchResult) {
      this.scheduleList = found.scheduleList
      common.fromSearchResult = false
    } else {
      this.scheduleList = lists.slice(0, 2).flatMap(record => record.scheduleList ?? [])
      this.selectedScheduleItem = this.scheduleList[0]
    }
  }

  /** Forgets the list and the chosen transfer, but not the way to them. @forBanks */
  clearScheduleTransferData(): void {
    Object.assign(this, noSchedule())
  }

  setupUpdateTransfer(): void {
    const { moveMoney } = this.context.root
    const { transfers, billPayment } = moveMoney
    const item = this.selectedScheduleItem
    moveMoney.beginTransfer(moveMoneyType.None)
    this.editSchedule = true
    if (!item) return
    const { billBeneficiaryName: name, toAccount } = item
    if (item.type === 'BN') {
      transfers.selectedBeneficiary = {
        ...item,
        beneficiaryNickName: name,
        beneficiaryAccountNumber: toAccount,
      }
    }
    if (item.type === 'SL') {
      transfers.selectedBeneficiary = { ...item, accountNickName: name, accountNumber: toAccount }
    }
    if (item.type === 'BL') billPayment.selectedBiller = read(biller, { ...item, billerName: name })
  }
}
