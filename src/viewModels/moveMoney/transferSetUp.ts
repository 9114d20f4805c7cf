import { accountAt, isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, tellsOfError } from '@/utils/connection/records'
import { moveMoneyType, subFeature } from './enumerations'
import type { NotificationField, ScheduleToEdit, TransferOffer } from './replies'
import { TransferForm, withAddresses } from './transferForm'

/** Fills the transfer pages from the replies that lead to them. */
export abstract class TransferSetUp extends TransferForm {
  initSchedulePayPage([first, second]: TransferOffer[] = []): void {
    const { common, moveMoney } = this
    if (!first) return
    if (tellsOfError(first)) {
      // The IFSC that was to be checked has no bank.
      if (!first.bankDetails && common.bankName[0]) common.bankName[0].bankName = ''
    } else if (first.bankDetails) {
      const typed = common.bankIdentifier.toLowerCase()
      moveMoney.bankList = first.bankDetails
      common.bankName = first.bankDetails.filter(bank => bank.bankValue.toLowerCase().includes(typed))
    } else if (moveMoney.initFrmLandingPage) {
      if (moveMoney.NewTransfer) this.offerEverything(first)
    } else if (!common.fromAuthPage) {
      common.paymentOption = common.defaultPaymentOption
      common.offerPaymentOptions()
      common.onPaymentOptionChange()
      if (moveMoney.schedule.editSchedule) this.takeSchedule(first)
      else this.offerToChosen(first, second)
    }
  }

  /** For a page that can't schedule. */
  initPayNowPage([first, second]: TransferOffer[] = []): void {
    const { common, moveMoney } = this
    const keepsAll = moveMoney.isBack || this.isNewPayee
    moveMoney.isBack = false
    if (keepsAll || !first) return
    if (this.ifChangeNotification) this.notificationFields = this.notificationAdhocFields
    this.ifChangeNotification = false
    moveMoney.utils.populateCurrentDateDetails()
    if (moveMoney.initFrmLandingPage || common.fromAuthPage || tellsOfError(first)) return

    if (this.is('AdhocTransfer')) return this.nameAdhocPayee()
    this.offerToChosen(first, first.notificationDetailsList ? first : second)
    const { beneficiaryAccountNumber, beneficaryAccountNo } = this.selectedBeneficiary ?? {}
    common.toAccountString &&= beneficiaryAccountNumber ?? beneficaryAccountNo ?? common.toAccountString
  }

  initSFTAccountsPage([record]: TransferOffer[] = []): void {
    this.beneficiaryList = record?.toSingleAccountList ?? []
  }

  initAdhocTransferInitPage(records: TransferOffer[] = []): void {
    const { common } = this
    const first = firstOf(records)
    if (!first || !this.isAddPayeeMoveMoneyPageReloaded) return
    this.takeLists(first)
    this.notificationAdhocFields = this.channelsOf(first)
    common.accountTypeList = records[1]?.accountTypeList ?? []
  }

  /** Another bank is not reached through the customer's own accounts. */
  updateNetworkIDListForOtherBankPayee(): void {
    this.common.networkIdList = this.common.networkIdList.filter(one => one.networkTypeCode !== 'XFR')
  }

  initIFSCSearchPage(records?: TransferOffer[]): void {
    const record = firstOf(records)
    if (!record || !this.isNWIdSelected) return
    this.bankDetails = record.bankDetails ?? []
    this.autoCompleteList = this.bankDetails.map(bank => bank.bankName)
    this.moveMoney.initFrmLandingPage = false
  }

  /** The account that is paid into can't pay. */
  prepareOwnAccountsList([record]: TransferOffer[]): void {
    const { common } = this
    const accounts = record?.fromAccountsList ?? []
    common.ownAccounts = accounts.filter(account => !isSameIndex(account.accountIndex, this.toIndex))
    common.selectedFromAccount = String(common.ownAccounts[0]?.accountIndex ?? common.selectedFromAccount)
  }

  private offerEverything(record: TransferOffer): void {
    const { common } = this
    const payees = record.beneficiaryList ?? []
    common.networkIdList = record.networkType ?? []
    common.toAccountList = payees
    common.toAccountListWIB = payees.filter(payee => payee.networkID === 'WIB')
    common.toAccountListNFT = payees.filter(payee => payee.networkID !== 'WIB')
    common.ownAccounts = record.fromAccountsList ?? []
    common.ownToAccounts = record.toXFRAccountsList ?? []
    common.offerPaymentOptions()
    // The network may have stayed from before, and this one leaves no option to choose.
    this.payImpsNow()
  }

  private offerToChosen(first: TransferOffer, second?: TransferOffer): void {
    const { common } = this
    this.takeLists(first)
    if (!accountAt(common.ownAccounts, common.selectedFromAccount)) {
      common.selectedFromAccount = String(common.ownAccounts[0]?.accountIndex ?? '')
    }

    // A payee whose details are open counts before whatever transfer was left unfinished.
    if (this.moveMoney.currentSubFeature === subFeature.Payee) this.takeOpenedPayee(first)
    else if (this.is('AdhocTransfer')) {
      this.nameAdhocPayee()
      this.notificationFields = this.channelsOf(first)
      common.frequencyType = 'O'
      common.onFrequencyTypeSelected()
    } else if (this.is('BeneficiaryTransfer')) {
      this.beneficiaryList = first.beneficiaryList ?? []
      common.toAccountString = this.selectedBeneficiary?.beneficiaryNickName ?? ''
      this.initNotificationDetails(second?.notificationDetailsList)
    } else if (this.is('SFT')) {
      this.beneficiaryList = first.beneficiaryList ?? []
      this.prepareOwnAccountsList([first])
      common.toAccountString = this.selectedBeneficiary?.accountNumber ?? ''
      // No field asks for it, and the event that confirms depends on it.
      common.networkId = 'XFR'
    } else common.toAccountString = ''
  }

  /** Where there is only one currency or network, there is nothing to choose. */
  private takeLists(record: TransferOffer): void {
    const { common } = this
    common.ownAccounts = record.fromAccountsList ?? common.ownAccounts
    common.networkIdList = record.networkType ?? common.networkIdList
    common.currencyList = common.sortCurrency(record.currencyOptions ?? record.currencyList)
    common.frequencyTypeList = record.frequencyType ?? []
    common.holidayList = record.holidayList ?? []
    if (common.currencyList.length === 1) common.currency = common.currencyList[0]!.currencyCode
    if (common.networkIdList.length === 1) common.networkId = common.networkIdList[0]!.networkTypeCode
  }

  private takeOpenedPayee(record: TransferOffer): void {
    const { common } = this
    const { root } = this.context
    const payee = this.moveMoney.payeeObj.beneficiaryDetails
    common.currentMoveMoneyType = moveMoneyType.BeneficiaryTransfer
    this.selectedBeneficiary = payee
    this.beneficiaryList = record.beneficiaryList ?? []
    this.notificationFields = withAddresses([
      { notificationChannel: payee.notificationChannel1, notificationAddress: payee.notificationAddress1 },
      { notificationChannel: payee.notificationChannel2, notificationAddress: payee.notificationAddress2 },
    ])
    common.toIndex = this.getSelectedToIndex() ?? ''
    common.toAccountString = common.toIndex && (payee.beneficaryNickName ?? '')
    if (!common.toIndex) root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.ERRORS.NO_PAYEE)
  }

  private takeSchedule(record: ScheduleToEdit): void {
    const { common } = this
    if (record.fromAccount) {
      common.ownAccounts = record.fromAccount
      common.selectedFromAccount = String(record.selectedFromAccount?.index ?? '')
    }
    this.beneficiaryList = record.toAccount ?? []
    this.selectedBeneficiary = record.selectedToAccount
    common.currencyList = common.sortCurrency(record.currencyList)
    common.currency = record.selectedCurrency ?? ''
    common.displayAmt = String(record.totalAmount ?? '')
    common.displayDate = new Date(Number(record.txnYear), Number(record.txnMonth), Number(record.txnDate))
    common.networkIdList = record.networkType ?? []
    common.networkId = record.selectedNetwork ?? ''
    common.frequencyTypeList = record.frequencyList ?? []
    common.frequencyType = record.selectedFrequency ?? 'O'
    common.onFrequencyTypeSelected()
    if (common.frequencyType === 'N') common.noOfDays = record.selectednDays ?? ''
    common.holidayList = record.holidayList ?? []
    common.holidayCriteria = record.selectedHolidayCriteria ?? ''
    common.installments = record.noOfInstallments ?? ''
  }

  private nameAdhocPayee(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    this.common.toAccountString = `${this.common.toName} ${texts.APPEND_MOVE_MONEY_TO_FIELD}`
  }

  /** An empty field for each way in which the bank can tell somebody who is not registered. */
  private channelsOf({ notificationDetailsList = [] }: TransferOffer): NotificationField[] {
    const { EMAIL_ID, MOBILE_SMS, FAX } = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    const labels = new Map(Object.entries({ email: EMAIL_ID, sms: MOBILE_SMS, fax: FAX }))
    return notificationDetailsList.flatMap(({ content }) =>
      content
        ? { notificationChannel: labels.get(content.toLowerCase()) ?? content, notificationAddress: '' }
        : [],
    )
  }
}
