import { firstOf, maybe } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { currencyOfAccount } from '@/utils/accounts/numbers'
import { isSameIndex, withNickname } from '@/utils/accounts/ownAccounts'
import { amountIn, shortestAmount } from '@/utils/format/amounts'
import { dateOf, isValidDate } from '@/utils/format/dates'
import { joined } from '@/utils/format/names'
import { indexAnew, openForm } from '../forms'
import { subject } from '../subjects'
import { LABELS_SENT } from './BillerModel'
import {
  addBillerSetUp,
  editBillerSetUp,
  type AddBillerSetUp,
  type AutoPayMode,
  type DebitAccount,
  type EditBillerSetUp,
} from './billerReplies'
import { Billers, type KnownBiller } from './Billers'
import { Journey } from './Journey'

/** The form in which a biller is added or changed. */
export class BillerForm extends subject({ uses: [Journey, Billers] }) {
  /** Sets the form up. What the customer finds on their way back stays as they have left it. */
  getPayeeInitForBillerType(records?: ResponseRecord[]): void {
    if (this.isEditBillerMode) {
      const record = firstOf(records, maybe(editBillerSetUp))
      this.openBiller(record, record?.payeeFormat, offer => this.takeRegistered(offer))
    } else {
      const record = firstOf(records, maybe(addBillerSetUp))
      this.openBiller(record, record?.payeeLabel, offer => this.takeOffered(offer))
    }
  }

  /** Makes what the form holds ready to be sent: each time, since it may have changed after a step back. */
  prepareBiller(): void {
    this.billerModel.parseAutoPayDate()
    if (this.isAutoPaySet && this.billerModel.isUpToLimit) this.billerModel.unFormatNumbers()
    this.setupBillerLabels()
    if (this.isAutoPaySet) this.prepareAutoPayParams()
    this.beginBillerRequest({ ...this.enteredBiller, ...this.enteredAutoPay })
  }

  setupBillerLabels(): void {
    const model = this.billerModel
    const lacksLimit = model.isUpToLimit && ['', '0'].includes(shortestAmount(model.billerThresholdAmt))
    model.isBillerThresholdAmt = lacksLimit ? '' : false
    const typed = model.labels.map(label => label.payeeLabelValue)
    model.labelValues = [...typed, ...Array<string>(Math.max(0, LABELS_SENT - typed.length)).fill('')]
    model.name = [encodeURI(model.displayName), model.id, model.type].join('#')
  }

  /** An account that is not on offer is not sent. */
  prepareAutoPayParams(): void {
    const model = this.billerModel
    const account = this.debitAccount
    if (!account) model.selectedAccountNickName = ''
    model.selectedCurrency =
      account?.debitAccountCurrencyCode ||
      (account && currencyOfAccount(this.context.root.fields.customerInfo, account.accountID)) ||
      ''
  }

  /** The account that pays automatically, as the customer has chosen it. */
  get payerName(): string {
    const { accountID = '', debitAccountNickName = '' } = this.debitAccount ?? {}
    return withNickname(accountID, debitAccountNickName)
  }

  getBillerFormEvent(): string {
    if (this.isEditBillerMode) return this.getBillerEditEvent()
    return this.isAutoPaySet ? 'onPayeeAddBillerAutoPayClick' : 'onPayeeAddBillerClick'
  }

  getBillerEditEvent(): string {
    return this.isAutoPaySet ? 'onPayeeEditBillerAutoPayClick' : 'onPayeeEditBillerClick'
  }

  /** @forBanks */
  toggleAutoPay(): void {
    this.isAutoPaySet = !this.isAutoPaySet
  }

  /** The bank writes the start date as a text. @forBanks */
  revertValues(): void {
    const model = this.billerModel
    if (isValidDate(model.autoPayStartDate)) return
    model.autoPayStartDate = dateOf(model.autoPayStartDate, this.context.root.userDateFormat)
  }

  private get debitAccount(): DebitAccount | undefined {
    const { accountsList, selectedAccountNickName } = this.billerModel
    return accountsList.find(one => isSameIndex(one.accountIndex, selectedAccountNickName))
  }

  /** The biller as a confirmation describes them. A change leaves their numbers and the start date as they are. */
  private get enteredBiller(): KnownBiller {
    const { displayName: billerName, nickName: billerNickName, labels, autoPayStartDate } = this.billerModel
    if (this.isEditBillerMode) return { billerName, billerNickName }
    const field = labels.map(label => ({ field: label.payeeLabelName, fieldName: label.payeeLabelValue }))
    const subscriptionDate = isValidDate(autoPayStartDate) ? autoPayStartDate : ''
    return { billerName, billerNickName, field, subscriptionDate }
  }

  /** Whether, how and from where their bills are paid automatically, as a confirmation tells it. */
  private get enteredAutoPay(): KnownBiller {
    const { YES, NO } = this.context.root.appLiterals.APP.COMMON.BUTTON
    const { autoPayModes, autoPayPaymentType: code, billerThresholdAmt, isUpToLimit } = this.billerModel
    if (!this.isPresentMentBiller) return {}
    if (!this.isAutoPaySet) return { autoPayRequired: NO }
    return {
      autoPayRequired: YES,
      billerPayMode: autoPayModes.find(({ autoPayModeCode }) => autoPayModeCode === code)?.autoPayModeDesc,
      billerLimitAmount: isUpToLimit ? joined(' ', billerThresholdAmt, this.homeCurrency ?? '') : '',
      billerDebitAccount: this.payerName,
    }
  }

  /** The reply to something else than the form brings neither labels nor accounts. An empty form takes any. */
  private openBiller<Offer extends { debitAccount: DebitAccount[] }>(
    record: Offer | undefined,
    labels: unknown,
    begin: (offer: Offer) => void,
  ): void {
    const isForForm = labels || record?.debitAccount.length || !this.billerModel.name
    const offer = isForForm ? record : undefined
    openForm(this, offer, begin, ({ debitAccount }) => this.findAccountAnew(debitAccount), 'isBackClicked')
  }

  private findAccountAnew(accounts: DebitAccount[]): void {
    const { billerModel: model } = this
    const { selectedAccountNickName: chosen, accountsList: before } = model
    model.selectedAccountNickName = indexAnew(chosen, before, accounts, 'accountIndex', 'accountID')
    model.accountsList = accounts
  }

  private takeOffered(record: AddBillerSetUp): void {
    const labels = record.payeeLabel ?? []
    Object.assign(this.billerModel, {
      desc: record.billerTypeDesc,
      accountsList: record.debitAccount,
      autoPayModes: record.autoPayMode ?? [],
      name: record.billerName.trim(),
      displayName: record.billerName,
      id: record.billerID,
      type: record.billerType,
      labels: labels.map(label => ({ ...label, payeeLabelValue: '', consumerCode: '' })),
      autoPayStartDate: this.billerModel.autoPayStartDate || this.context.root.businessDay(),
    })
    this.isAutoPaySet = false
    this.isPresentMentBiller = Boolean(record.autoPayMode?.length)
  }

  private takeRegistered(record: EditBillerSetUp): void {
    const limit = shortestAmount(amountIn(record.limitAmount))
    const { billerAutoPayMode } = record
    this.isAutoPaySet = record.billerAutoPay.toLowerCase() === 'yes'
    const autoPayModes = record.autoPayMode?.length ? record.autoPayMode : this.presentMode(billerAutoPayMode)
    const isOffered = autoPayModes.some(mode => mode.autoPayModeCode === billerAutoPayMode)
    Object.assign(this.billerModel, {
      desc: record.billerType,
      accountsList: record.debitAccount,
      autoPayModes,
      nickName: record.billerNickName,
      name: record.billerName,
      displayName: record.billerName,
      labels: record.payeeFormat ?? [],
      billerThresholdAmt: Number(limit) ? limit : '0.00',
      selectedAccountNickName: record.selectedAccountIndex,
      autoPayPaymentType: isOffered ? billerAutoPayMode : '',
      autoPayStartDate: record.billerSubscriptionDate || record.subscriptionDate,
    })
    this.isPresentMentBiller = this.isAutoPaySet || autoPayModes.length > 0
  }

  /** Where the bank doesn't say how else the bills could be paid, they can go on as they are. */
  private presentMode(autoPayModeCode: string): AutoPayMode[] {
    const autoPayModeDesc = this.billerDetailsModel.billerPayMode || autoPayModeCode
    return this.isAutoPaySet && autoPayModeCode ? [{ autoPayModeCode, autoPayModeDesc }] : []
  }
}
