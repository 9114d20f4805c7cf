/*
 * Moves the bank's replies into the state that the transfer pages share: accounts, payees,
 * networks, currencies, holidays and notification fields, on common, moveMoney and the transfer
 * itself. The public methods each take the records of one step and decide by flags whether the
 * reply may replace what is there. The two methods for the payment pages share offerToChosen,
 * which takes the lists first and then settles the destination. That order matters, because the
 * selected account and the payee's index are looked up in lists that must already be the new ones.
 */
import { accountAt, isSameIndex } from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { moveMoneyType, subFeature } from './enumerations'
import {
  scheduleToEdit,
  transferOffer,
  type Network,
  type NotificationField,
  type ScheduleToEdit,
  type TransferOffer,
} from './replies'
import { destinationName, TransferForm, withAddresses } from './transferForm'

/** Fills the transfer pages from the replies that lead to them. */
export abstract class TransferSetUp extends TransferForm {
  /**
   * Serves several steps, told apart in this order: an error, a search for banks, the landing
   * page, and last the form for a chosen destination. On the way back from the authorisation page
   * the last branch is skipped, so the form keeps what it holds.
   */
  initSchedulePayPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const [first, second] = read([transferOffer], records)
    if (!first) return
    if (tellsOfError(first)) {
      // The IFSC that was to be checked has no bank.
      if (!first.bankDetails && common.bankName[0]) common.bankName[0].bankName = ''
    } else if (first.bankDetails) {
      // bankList keeps the whole answer and bankName just the matches, without regard to case: abc
      // finds a bankValue of XABC01. With nothing typed every bank matches, as every text includes
      // the empty one.
      const typed = common.bankIdentifier.toLowerCase()
      moveMoney.bankList = first.bankDetails
      common.bankName = first.bankDetails.filter(bank => bank.bankValue.toLowerCase().includes(typed))
    } else if (moveMoney.initFrmLandingPage) {
      // A landing reply that isn't for a new transfer ends here and must not fall through to the
      // branch for a chosen destination.
      if (moveMoney.NewTransfer) this.offerEverything(first)
    } else if (!common.fromAuthPage) {
      // The default option and its consequences come first, so the values that takeSchedule or
      // offerToChosen set afterwards are the ones that stand.
      common.paymentOption = common.defaultPaymentOption
      common.offerPaymentOptions()
      common.onPaymentOptionChange()
      if (moveMoney.schedule.editSchedule) this.takeSchedule(firstOf(records, scheduleToEdit))
      else this.offerToChosen(first, second)
    }
  }

  /** For a page that can't schedule. */
  initPayNowPage(records?: ResponseRecord[]): void {
    const { common, moveMoney } = this
    const [first, second] = read([transferOffer], records)
    // Worked out before isBack is cleared. The flag covers one call only and is used up even when
    // the reply is empty.
    const keepsAll = moveMoney.isBack || this.isNewPayee
    moveMoney.isBack = false
    if (keepsAll || !first) return
    // Done before the check for an error, so the changed notification fields are taken over even
    // when the reply brings nothing else.
    if (this.ifChangeNotification) this.notificationFields = this.notificationAdhocFields
    this.ifChangeNotification = false
    moveMoney.utils.populateCurrentDateDetails()
    if (moveMoney.initFrmLandingPage || common.fromAuthPage || tellsOfError(first)) return

    // Ends before any list is taken: for this kind just the text of the destination is written
    // anew.
    if (this.is('AdhocTransfer')) return this.nameAdhocPayee()
    // offerToChosen reads the notification details of a registered payee from its second argument,
    // so the first record is passed twice when it holds them itself.
    this.offerToChosen(first, first.notificationDetailsList.length ? first : second)
    const { beneficiaryAccountNumber, beneficaryAccountNo } = this.selectedBeneficiary ?? {}
    // Replaces the name by the account number where there is one: Amma with the number 1234
    // becomes 1234. A destination that was left blank stays blank, because the assignment needs a
    // text to be there already.
    common.toAccountString &&= beneficiaryAccountNumber || beneficaryAccountNo || common.toAccountString
  }

  /**
   * Own accounts take the place of the payees in the same beneficiaryList.
   */
  initSFTAccountsPage(records?: ResponseRecord[]): void {
    this.beneficiaryList = firstOf(records, transferOffer).toSingleAccountList
  }

  /**
   * Changes nothing without a first record or while isAddPayeeMoveMoneyPageReloaded is false, so
   * what was already entered stays. The account types come from the second record, the other lists
   * from the first.
   */
  initAdhocTransferInitPage(records?: ResponseRecord[]): void {
    const { common } = this
    const first = firstOf(records, maybe(transferOffer))
    if (!first || !this.isAddPayeeMoveMoneyPageReloaded) return
    this.takeLists(first)
    this.notificationAdhocFields = this.channelsOf(first)
    common.accountTypeList = read(transferOffer, records?.[1]).accountTypeList
  }

  /** Another bank is not reached through the customer's own accounts. */
  updateNetworkIDListForOtherBankPayee(): void {
    // filter builds a new list, so the one in the reply, which networkIdList may still refer to,
    // isn't changed.
    this.common.networkIdList = this.common.networkIdList.filter(one => one.networkTypeCode !== 'XFR')
  }

  initIFSCSearchPage(records?: ResponseRecord[]): void {
    const record = firstOf(records, maybe(transferOffer))
    if (!record || !this.isNWIdSelected) return
    this.bankDetails = record.bankDetails ?? []
    this.autoCompleteList = this.bankDetails.map(bank => bank.bankName)
    // Left on, this flag would send a later reply of initSchedulePayPage into the landing branch,
    // where the chosen transfer isn't set up.
    this.moveMoney.initFrmLandingPage = false
  }

  /** The account that is paid into can't pay. */
  prepareOwnAccountsList(records?: ResponseRecord[]): void {
    const { common } = this
    const accounts = firstOf(records, transferOffer).fromAccountsList ?? []
    common.ownAccounts = accounts.filter(account => !isSameIndex(account.accountIndex, this.toIndex))
    // Selects the first account that is left, whatever was chosen before: of 0 and 1 with 0 paid
    // into, 1 is selected. The index 0 is valid, hence ?? and not a test for truth. With no
    // account left the old selection stays.
    common.selectedFromAccount = String(common.ownAccounts[0]?.accountIndex ?? common.selectedFromAccount)
  }

  private offerEverything(record: TransferOffer): void {
    const { common } = this
    const payees = record.beneficiaryList
    this.offerNetworks(record.networkType)
    // The full list stays beside its two parts, which have no payee in common. A payee without any
    // networkID goes into the second part.
    common.toAccountList = payees
    common.toAccountListWIB = payees.filter(payee => payee.networkID === 'WIB')
    common.toAccountListNFT = payees.filter(payee => payee.networkID !== 'WIB')
    // Missing accounts empty the list here, whereas takeLists keeps those from before.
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
    // Must be set before takeLists, which asks for the kind of transfer to decide how the networks
    // are taken.
    if (isFromDetails) common.currentMoveMoneyType = moveMoneyType.BeneficiaryTransfer
    this.takeLists(first)
    // The earlier choice stays as long as the new list has it. Otherwise the first account is
    // selected, or a blank when there is none.
    if (!accountAt(common.ownAccounts, common.selectedFromAccount)) {
      common.selectedFromAccount = String(common.ownAccounts[0]?.accountIndex ?? '')
    }

    if (isFromDetails) this.takeOpenedPayee(first)
    else if (this.is('AdhocTransfer')) {
      this.nameAdhocPayee()
      this.notificationFields = this.channelsOf(first)
      common.frequencyType = 'O'
      common.onFrequencyTypeSelected()
    } else if (this.is('BeneficiaryTransfer')) {
      this.beneficiaryList = first.beneficiaryList
      common.toAccountString = destinationName(this.selectedBeneficiary)
      this.initNotificationDetails(second?.notificationDetailsList)
    } else if (this.is('SFT')) {
      this.beneficiaryList = first.beneficiaryList
      // takeLists has just offered all accounts, including the one paid into. This reads the same
      // record again without that one, and its selection replaces the one made above.
      this.prepareOwnAccountsList([first])
      common.toAccountString = destinationName(this.selectedBeneficiary)
    } else common.toAccountString = ''
  }

  /** Where there is only one currency or network, there is nothing to choose. */
  private takeLists(record: TransferOffer): void {
    const { common } = this
    // Only a missing list keeps the accounts from before. An empty one replaces them.
    common.ownAccounts = record.fromAccountsList ?? common.ownAccounts
    common.currencyList = common.sortCurrency(
      record.currencyOptions.length ? record.currencyOptions : record.currencyList,
    )
    common.frequencyTypeList = record.frequencyType
    common.holidayList = record.holidayList
    if (common.currencyList.length === 1) common.currency = common.currencyList[0]!.currencyCode
    // Only somebody who is not registered has had networks offered in an earlier step.
    if (this.is('AdhocTransfer')) common.networkIdList = record.networkType ?? common.networkIdList
    else this.offerNetworks(record.networkType)
    this.settleNetwork()
  }

  /** Neither the networks of the last transfer stay, nor a choice that is not among the new ones. */
  private offerNetworks(networks: Network[] = []): void {
    const { common } = this
    // With XFR chosen and a new list that lacks it, the choice becomes blank; if the list has it,
    // the choice stays. A reply without networks counts as an empty list and so clears both.
    common.networkIdList = networks
    if (!networks.some(one => one.networkTypeCode === common.networkId)) common.networkId = ''
  }

  private takeOpenedPayee(record: TransferOffer): void {
    const { common } = this
    const { root } = this.context
    const payee = this.moveMoney.payeeObj.beneficiaryDetails
    this.selectedBeneficiary = payee
    this.beneficiaryList = record.beneficiaryList
    this.notificationFields = withAddresses([
      { notificationChannel: payee.notificationChannel1, notificationAddress: payee.notificationAddress1 },
      { notificationChannel: payee.notificationChannel2, notificationAddress: payee.notificationAddress2 },
    ])
    // The payee and the list are set above because the look-up needs both. When it finds nobody,
    // the index and the text stay blank and the customer is alerted, so no other payee's index is
    // taken.
    common.toIndex = this.getSelectedToIndex() ?? ''
    common.toAccountString = common.toIndex && destinationName(payee)
    if (!common.toIndex) root.showAlertReturnSamePage(root.appLiterals.APP.MOVE_MONEY.ERRORS.NO_PAYEE)
  }

  private takeSchedule(record: ScheduleToEdit): void {
    const { common } = this
    // Without accounts in the record, both the list and the selection stay as they were.
    if (record.fromAccount) {
      common.ownAccounts = record.fromAccount
      common.selectedFromAccount = record.selectedFromAccount.index
    }
    this.beneficiaryList = record.toAccount
    this.selectedBeneficiary = record.selectedToAccount
    common.currencyList = common.sortCurrency(record.currencyList)
    common.currency = record.selectedCurrency
    common.displayAmt = record.totalAmount
    // txnMonth goes in unchanged, and Date counts months from 0, so 2 means March.
    common.displayDate = new Date(record.txnYear, record.txnMonth, record.txnDate)
    common.networkIdList = record.networkType
    common.networkId = record.selectedNetwork
    common.frequencyTypeList = record.frequencyList
    common.frequencyType = record.selectedFrequency
    // Runs before the days, holidays and instalments are written, so the schedule's own values
    // stand whatever the handler resets.
    common.onFrequencyTypeSelected()
    if (common.frequencyType === 'N') common.noOfDays = record.selectednDays
    common.holidayList = record.holidayList
    common.holidayCriteria = record.selectedHolidayCriteria
    common.installments = record.noOfInstallments
  }

  private nameAdhocPayee(): void {
    const texts = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    this.common.toAccountString = `${this.common.toName} ${texts.APPEND_MOVE_MONEY_TO_FIELD}`
  }

  /** An empty field for each way in which the bank can tell somebody who is not registered. */
  private channelsOf({ notificationDetailsList }: TransferOffer): NotificationField[] {
    const { EMAIL_ID, MOBILE_SMS, FAX } = this.context.root.appLiterals.APP.MOVE_MONEY.ADHOC_TRANSFERINIT_PAGE
    // Matched without regard to case, so SMS finds the label under sms. An unknown way keeps the
    // bank's own word, and an entry without content gives no field.
    const labels = new Map(Object.entries({ email: EMAIL_ID, sms: MOBILE_SMS, fax: FAX }))
    return notificationDetailsList.flatMap(({ content }) =>
      content
        ? { notificationChannel: labels.get(content.toLowerCase()) ?? content, notificationAddress: '' }
        : [],
    )
  }
}
