/*
 * Empties the transfer form when the customer changes tabs, and fills it from a schedule that is
 * opened for a change. Both write to the shared `common`, while the payees are set on this
 * subject. SetUp calls `takeSchedule` after it has offered the days, so the schedule's values are
 * written over those defaults.
 */
import { amountIn } from '@/utils/format/amounts'
import { subject } from '../../subjects'
import { noAmount, noEnds, noNetwork } from '../entries'
import type { ScheduleToEdit } from '../replies'
import { Ends } from './Ends'
import { Notices } from './Notices'
import { UnderWay } from './UnderWay'

/** The change between paying now and on a schedule, and a schedule that is opened to be changed. */
export class Scheduling extends subject({ uses: [UnderWay, Ends, Notices] }) {
  onPayNowTabClick(): void {
    this.leaveTab()
  }

  onScheduleTabClick(): void {
    this.leaveTab()
    Object.assign(this.common, noNetwork(), { holidayList: [], frequencyTypeList: [] })
  }

  protected takeSchedule(record: ScheduleToEdit): void {
    const { common } = this
    // Without accounts in the record, the list and the chosen index both stay, so the two still
    // belong together.
    if (record.fromAccount) {
      common.ownAccounts = record.fromAccount
      common.selectedFromAccount = record.selectedFromAccount.index
    }
    this.beneficiaryList = record.toAccount
    this.selectedBeneficiary = record.selectedToAccount
    common.currencyList = common.sortCurrency(record.currencyList)
    common.currency = common.settledCurrency(common.currencyList, record.selectedCurrency)
    common.displayAmt = amountIn(record.totalAmount)
    // Date counts months from 0: a `txnMonth` of 0 gives January, 11 December.
    common.displayDate = new Date(record.txnYear, record.txnMonth, record.txnDate)
    common.networkIdList = record.networkType
    common.networkId = record.selectedNetwork
    common.frequencyTypeList = record.frequencyList
    common.frequencyType = record.selectedFrequency
    common.onFrequencyTypeSelected()
    // The record's days are taken only for frequency "N".
    if (common.frequencyType === 'N') common.noOfDays = record.selectednDays
    common.holidayList = record.holidayList
    common.holidayCriteria = record.selectedHolidayCriteria
    common.installments = record.noOfInstallments
  }

  private leaveTab(): void {
    const { common } = this
    Object.assign(common, noEnds(), noAmount(), { currencyList: [], ownAccounts: [] })
    common.isScheduleTransfer = false
    common.clearSchedule()
    common.clearNotificationFields()
    // The payee is held outside `common`, so the assignment above doesn't reach it.
    this.selectedBeneficiary = undefined
  }
}
