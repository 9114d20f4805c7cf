import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { comesBack } from '../../forms'
import { subject } from '../../subjects'
import { moveMoneyType, subFeature } from '../enumerations'
import { scheduleToEdit, transferOffer, type TransferOffer } from '../replies'
import { AdhocPayee } from './AdhocPayee'
import { destinationName, Ends } from './Ends'
import { Networks } from './Networks'
import { Notices, withAddresses } from './Notices'
import { Scheduling } from './Scheduling'
import { UnderWay } from './UnderWay'

/** Fills the transfer pages from the replies that lead to them. */
export class SetUp extends subject({ uses: [UnderWay, Ends, AdhocPayee, Networks, Notices, Scheduling] }) {
  initSchedulePayPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const [first, second] = read([transferOffer], records)
    if (!first) return
    // When only the payee's addresses are missing, the first record tells of it beside the accounts.
    if (tellsOfError(first) && !first.fromAccountsList) {
      // The IFSC that was to be checked has no bank.
      if (!first.bankDetails && common.bankName[0]) common.bankName[0].bankName = ''
    } else if (first.bankDetails && !first.fromAccountsList?.length) {
      const typed = common.bankIdentifier.toLowerCase()
      moveMoney.bankList = first.bankDetails
      common.bankName = first.bankDetails.filter(bank => bank.bankValue.toLowerCase().includes(typed))
    } else if (moveMoney.initFrmLandingPage) {
      const hasLists = first.fromAccountsList || first.networkType
      if (moveMoney.NewTransfer && hasLists) this.offerEverything(first)
    } else if (common.fromAuthPage) this.findPayeeAnew(first)
    else {
      common.offerPaymentOptions()
      // The day stays when only the details of somebody new were corrected.
      if (this.is('AdhocTransfer') && common.paymentOption) this.payImpsNow()
      else {
        common.paymentOption = common.defaultPaymentOption
        common.onPaymentOptionChange()
      }
      if (moveMoney.schedule.editSchedule) this.takeSchedule(firstOf(records, scheduleToEdit))
      else this.offerToChosen(first, second)
    }
  }

  /** Sets up a page that only pays now. @forBanks */
  initPayNowPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const [first, second] = read([transferOffer], records)
    if (comesBack(moveMoney) || this.isNewPayee || !first) return
    if (this.ifChangeNotification) this.notificationFields = this.notificationAdhocFields
    this.ifChangeNotification = false
    moveMoney.utils.populateCurrentDateDetails()
    if (moveMoney.initFrmLandingPage || common.fromAuthPage || tellsOfError(first)) return

    if (this.is('AdhocTransfer')) return this.nameAdhocPayee()
    this.offerToChosen(first, first.notificationDetailsList.length ? first : second)
    const { beneficiaryAccountNumber, beneficaryAccountNo } = this.selectedBeneficiary ?? {}
    common.toAccountString &&= beneficiaryAccountNumber || beneficaryAccountNo || common.toAccountString
  }

  initAdhocTransferInitPage(records?: ResponseRecord[]): void {
    const { common } = this
    const first = firstOf(records, maybe(transferOffer))
    if (!first || !this.isAddPayeeMoveMoneyPageReloaded) return
    this.takeLists(first)
    this.notificationAdhocFields = this.channelsOf(first)
    common.accountTypeList = read(transferOffer, records?.[1]).accountTypeList
  }

  /** All that was entered stays, but a list that comes with the way back may count the payees anew. */
  private findPayeeAnew({ beneficiaryList }: TransferOffer): void {
    if (!this.is('BeneficiaryTransfer') || !beneficiaryList.length) return
    this.beneficiaryList = beneficiaryList
    this.common.toIndex = this.getSelectedToIndex() ?? ''
  }

  private offerEverything(record: TransferOffer): void {
    const { common } = this
    const payees = record.beneficiaryList
    this.offerNetworks(record.networkType)
    common.toAccountList = payees
    common.toAccountListWIB = payees.filter(payee => payee.networkID === 'WIB')
    common.toAccountListNFT = payees.filter(payee => payee.networkID !== 'WIB')
    common.ownAccounts = record.fromAccountsList ?? []
    common.ownToAccounts = record.toXFRAccountsList
    common.offerPaymentOptions()
    // The network may have stayed from before, and this one leaves no option to choose.
    this.payImpsNow()
  }

  private offerToChosen(first: TransferOffer, second?: TransferOffer): void {
    const { common } = this
    // A payee whose details are open counts before whatever transfer was left unfinished.
    const isFromDetails = this.moveMoney.currentSubFeature === subFeature.Payee
    if (isFromDetails) common.currentMoveMoneyType = moveMoneyType.BeneficiaryTransfer
    this.takeLists(first)
    common.settleFromAccount()

    if (isFromDetails) this.takeOpenedPayee(first)
    else if (this.is('AdhocTransfer')) {
      this.nameAdhocPayee()
      this.notificationFields = this.channelsOf(first)
      common.frequencyType = 'O'
      common.onFrequencyTypeSelected()
    } else if (this.is('BeneficiaryTransfer')) {
      this.beneficiaryList = first.beneficiaryList
      // The bank may number the payees anew.
      common.toIndex = this.getSelectedToIndex() ?? common.toIndex
      common.toAccountString = destinationName(this.selectedBeneficiary)
      this.initNotificationDetails(second?.notificationDetailsList)
    } else if (this.is('SFT')) {
      this.beneficiaryList = first.beneficiaryList
      this.prepareOwnAccountsList([first])
      common.toAccountString = destinationName(this.selectedBeneficiary)
    } else common.toAccountString = ''
    // Without a choice of networks, no field asks for one.
    if (!common.networkIdList.length) common.networkId ||= this.listedNetwork
  }

  private takeLists(record: TransferOffer): void {
    const { common } = this
    common.takeOffer(record)
    // Only somebody who is not registered has had networks offered in an earlier step.
    if (this.is('AdhocTransfer')) common.networkIdList = record.networkType ?? common.networkIdList
    else this.offerNetworks(record.networkType)
    this.settleNetwork()
  }

  private takeOpenedPayee(record: TransferOffer): void {
    const { common } = this
    const { root } = this.context
    const payee = this.moveMoney.payeeObj.openedBeneficiary
    this.selectedBeneficiary = payee
    this.beneficiaryList = record.beneficiaryList
    this.notificationFields = withAddresses([
      { notificationChannel: payee.notificationChannel1, notificationAddress: payee.notificationAddress1 },
      { notificationChannel: payee.notificationChannel2, notificationAddress: payee.notificationAddress2 },
    ])
    common.toIndex = String(this.chosenIndex() ?? '')
    common.toAccountString = common.toIndex && destinationName(payee)
    if (!common.toIndex) root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.ERRORS.NO_PAYEE)
  }
}
