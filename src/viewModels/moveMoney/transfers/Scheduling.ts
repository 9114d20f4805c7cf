import { amountIn } from '@/utils/format/amounts'
import { subject } from '../../subjects'
import type { ScheduleToEdit } from '../replies'
import { Ends } from './Ends'
import { Notices } from './Notices'
import { UnderWay } from './UnderWay'

/** The change between paying now and on a schedule, and a schedule that is opened to be changed. */
export class Scheduling extends subject({ uses: [UnderWay, Ends, Notices] }) {
  onPayNowTabClick(): void {
    this.leaveTab()
    this.common.clearSchedule()
    this.common.displayDate = this.context.root.businessDay()
  }

  onScheduleTabClick(): void {
    this.leaveTab()
    this.common.clearSchedule()
    Object.assign(this.common, { networkId: '', remarks: '', holidayList: [], frequencyTypeList: [] })
  }

  protected takeSchedule(record: ScheduleToEdit): void {
    const { common } = this
    if (record.fromAccount) {
      common.ownAccounts = record.fromAccount
      common.selectedFromAccount = record.selectedFromAccount.index
    }
    this.beneficiaryList = record.toAccount
    this.selectedBeneficiary = record.selectedToAccount
    common.currencyList = common.sortCurrency(record.currencyList)
    common.currency = record.selectedCurrency
    common.displayAmt = amountIn(record.totalAmount)
    common.displayDate = new Date(record.txnYear, record.txnMonth, record.txnDate)
    common.networkIdList = record.networkType
    common.networkId = record.selectedNetwork
    common.frequencyTypeList = record.frequencyList
    common.frequencyType = record.selectedFrequency
    common.onFrequencyTypeSelected()
    if (common.frequencyType === 'N') common.noOfDays = record.selectednDays
    common.holidayList = record.holidayList
    common.holidayCriteria = record.selectedHolidayCriteria
    common.installments = record.noOfInstallments
  }

  private leaveTab(): void {
    const { common } = this
    common.isScheduleTransfer = this.isNotificationEmpty = false
    common.toAccountString = common.currency = common.displayAmt = common.selectedFromAccount = ''
    common.currencyList = []
    common.ownAccounts = []
    common.clearNotificationFields()
    // The index goes with the payee whom it named.
    common.toIndex = ''
    this.selectedBeneficiary = undefined
  }
}
