import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { openForm } from '../../forms'
import { subject } from '../../subjects'
import { moveMoneyType, subFeature } from '../enumerations'
import { scheduleToEdit, transferOffer, type Beneficiary, type TransferOffer } from '../replies'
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
    } else if (first.bankDetails && (first.bankDetails.length || !first.fromAccountsList?.length)) {
      const typed = common.bankIdentifier.toLowerCase()
      moveMoney.bankList = first.bankDetails
      common.bankName = first.bankDetails.filter(bank => bank.bankValue.toLowerCase().includes(typed))
    } else if (moveMoney.initFrmLandingPage) {
      const hasLists = first.fromAccountsList || first.networkType
      if (moveMoney.NewTransfer && hasLists) this.offerEverything(first)
    } else {
      const begin = () => {
        this.offerDays()
        if (moveMoney.schedule.editSchedule) this.takeSchedule(firstOf(records, scheduleToEdit))
        else this.offerToChosen(first, second)
      }
      openForm(common, first, begin, () => this.findEndsAnew(first), 'fromAuthPage')
    }
  }

  /** Sets up a page that only pays now. @forBanks */
  initPayNowPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const [first, second] = read([transferOffer], records)
    openForm(moveMoney, this.isNewPayee ? undefined : first, offer => {
      if (this.ifChangeNotification) this.notificationFields = this.notificationAdhocFields
      this.ifChangeNotification = false
      moveMoney.utils.populateCurrentDateDetails()
      if (moveMoney.initFrmLandingPage || tellsOfError(offer)) return
      if (common.fromAuthPage) return this.findEndsAnew(offer)
      if (this.is('AdhocTransfer')) return this.nameAdhocPayee()
      this.offerToChosen(offer, offer.notificationDetailsList.length ? offer : second)
      const { beneficiaryAccountNumber, beneficaryAccountNo } = this.selectedBeneficiary ?? {}
      common.toAccountString &&= beneficiaryAccountNumber || beneficaryAccountNo || common.toAccountString
    })
  }

  initAdhocTransferInitPage(records?: ResponseRecord[]): void {
    const { common } = this
    const first = firstOf(records, maybe(transferOffer))
    if (!first || !this.isAddPayeeMoveMoneyPageReloaded) return
    this.takeLists(first)
    this.notificationAdhocFields = this.channelsOf(first)
    common.accountTypeList = read(transferOffer, records?.[1]).accountTypeList
  }

  /** The day stays when only the details of somebody new were corrected. */
  private offerDays(): void {
    const { common } = this
    common.offerPaymentOptions()
    if (this.is('AdhocTransfer') && common.paymentOption) return this.payImpsNow()
    common.paymentOption = common.defaultPaymentOption
    common.onPaymentOptionChange()
  }

  /** On the way back all that was entered stays, but the lists that come with it may count both ends anew. */
  private findEndsAnew(record: TransferOffer): void {
    this.common.takeAccounts(this.payersIn(record))
    if (this.is('BeneficiaryTransfer') && record.beneficiaryList.length)
      this.takePayees(record.beneficiaryList)
  }

  /** Takes the payees with the one who is paid, wherever they stand now. */
  private takePayees(payees: Beneficiary[]): void {
    const { moveMoney } = this
    this.beneficiaryList = payees
    this.common.toIndex = String(this.chosenIndex() ?? '')
    if (payees.length) moveMoney.payeesToChoose &&= payees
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

    if (isFromDetails) this.takeOpenedPayee(first)
    else if (this.is('AdhocTransfer')) {
      this.nameAdhocPayee()
      this.notificationFields = this.channelsOf(first)
      common.frequencyType = 'O'
      common.onFrequencyTypeSelected()
    } else if (this.is('BeneficiaryTransfer')) {
      this.takePayees(first.beneficiaryList)
      common.toAccountString = destinationName(this.selectedBeneficiary)
      this.initNotificationDetails(second?.notificationDetailsList)
    } else if (this.is('SFT')) {
      this.beneficiaryList = first.beneficiaryList
      common.toAccountString = destinationName(this.selectedBeneficiary)
    } else common.toAccountString = ''
    // Without a choice of networks, no field asks for one.
    if (!common.networkIdList.length) common.networkId ||= this.listedNetwork
  }

  private takeLists(record: TransferOffer): void {
    const { common } = this
    common.takeOffer(record, this.payersIn(record))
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
    this.takePayees(record.beneficiaryList)
    this.notificationFields = withAddresses([
      { notificationChannel: payee.notificationChannel1, notificationAddress: payee.notificationAddress1 },
      { notificationChannel: payee.notificationChannel2, notificationAddress: payee.notificationAddress2 },
    ])
    common.toAccountString = common.toIndex && destinationName(payee)
    if (!common.toIndex) root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.ERRORS.NO_PAYEE)
  }
}
