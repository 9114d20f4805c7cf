import { firstOf, maybe, needed, withKnown, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { proofIn } from '@/utils/connection/records'
import { isSameIndex } from '@/utils/accounts/ownAccounts'
import { comesBack, tellWithoutAccounts } from '../forms'
import { withValues } from '../ViewModel'
import { chequeAccount, chequeAccounts, type ChequeAccount } from './StatusInquiry'

const stopOffer = {
  accountNumberList: maybe([{ ...chequeAccount, index: needed('') }]),
  reasonList: maybe([{ reasonCode: needed(''), reasonDescription: '' }]),
}
export type StopOffer = Read<typeof stopOffer>

/** The request as the bank has understood it. */
const stopPreview = { accountNumber: '', reasonCodeDisplay: '' }
export type StopPreview = Read<typeof stopPreview>

const stopResult = { stopChequeResponse: maybe('') }
export type StopResult = Read<typeof stopResult>

const noStop = () => ({
  /** One cheque, or a series of them. */
  isSingleChequeFlow: true,
  accountNumberList: [] as ChequeAccount[],
  reasonList: [] as NonNullable<StopOffer['reasonList']>,
  pageUserInputs: {
    /** The index of the account. */
    accountNumber: '',
    singleChequeNumber: '',
    fromChequeNumber: '',
    toChequeNumber: '',
    reasonCode: '',
  },
  /** The form was opened from a leaf of a cheque book, and leads back there. */
  isFromLeaf: false,
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack: false,
  /** For a bank's own workflow: all that it has said of the accounts and of the request, and whether it asks for a proof. */
  stopChequeInitResponse: undefined as ResponseRecord[] | undefined,
  stopChequeAuthResponse: undefined as StopPreview | undefined,
  isAuth: false,
  authenticationPassword: '',
  /** The account by its number, and the reason as the customer reads it. */
  authPageInput: { accountNumber: '', reasonCode: '' },
  stopChequeResponse: '',
})

/** What a field that belongs to the other way of stopping is sent as. */
const UNUSED = ' '

/** Stops cheques, so that the bank doesn't pay them. */
export class StopCheques extends withValues(() => ({ model: noStop() })) {
  resetModel(): void {
    Object.assign(this.model, noStop())
    this.context.root.cm.statusInquiry.model.isStopChequeFlow = false
  }

  /** The account that the customer has asked about is the chosen one. Both lists count their accounts themselves. */
  parseStopChequeInitResponse(records?: ResponseRecord[]): void {
    const { model } = this
    const { pageUserInputs: form } = model
    if (comesBack(model)) return
    const { accountNumberList, reasonList } = firstOf(records, stopOffer)
    if (accountNumberList) {
      model.accountNumberList = chequeAccounts(accountNumberList)
      model.stopChequeInitResponse = records
    }
    tellWithoutAccounts(this.context, model.accountNumberList)
    model.reasonList = reasonList ?? model.reasonList
    const inquiry = this.context.root.cm.statusInquiry.model
    // After a refusal the form has an account of its own list.
    if (!accountNumberList && !inquiry.isStopChequeFlow) return
    const asked = inquiry.accountList.find(({ index }) => isSameIndex(index, form.accountNumber))
    if (!asked) return
    const same = model.accountNumberList.filter(one => one.accountNumber === asked.accountNumber)
    form.accountNumber = same.at(-1)?.index ?? ''
  }

  isEnquiryStopChequesFlow(): void {
    const inquiry = this.context.root.cm.statusInquiry.model
    if (inquiry.isStopChequeFlow) {
      this.model.isFromLeaf = true
      this.model.pageUserInputs.singleChequeNumber = String(Number.parseInt(inquiry.stopChequeNumber, 10))
    }
    inquiry.isStopChequeFlow = false
  }

  fireEventForChequeStop(): void {
    const { accountNumberList, reasonList, pageUserInputs: form } = this.model
    const account = accountNumberList.find(({ index }) => index === form.accountNumber)
    const reason = reasonList.find(({ reasonCode }) => reasonCode === form.reasonCode)
    this.model.stopChequeResponse = ''
    this.model.authPageInput = {
      accountNumber: account?.accountNumber ?? '',
      reasonCode: reason?.reasonDescription ?? '',
    }
    this.context.page.setEvent(this.model.isSingleChequeFlow ? 'onStopAuthClick' : 'onStopSeriesAuthClick')
  }

  parseStopChequeAuthResponse(records?: ResponseRecord[]): void {
    const preview = firstOf(records, stopPreview)
    const { accountNumber, reasonCodeDisplay: reasonCode } = preview
    if (accountNumber) {
      this.model.stopChequeAuthResponse = preview
      this.model.isAuth = proofIn(records) !== ''
    }
    this.model.authPageInput = withKnown({ accountNumber, reasonCode }, this.model.authPageInput)
  }

  parseStopChequeSuccessResponse(records?: ResponseRecord[]): void {
    this.model.stopChequeResponse =
      firstOf(records, stopResult).stopChequeResponse ?? this.model.stopChequeResponse
  }

  /** @forBanks */
  resetSingleSeriesOnTabSwitch(): void {
    this.model.pageUserInputs = noStop().pageUserInputs
  }

  /** For the requests of a bank that has one adapter for both ways of stopping. @forBanks */
  getServiceInputFor(identifier: string): string {
    const { root, services } = this.context
    const { isSingleChequeFlow: isSingle, pageUserInputs: form } = this.model
    services.Logger.info(identifier)
    const inputs = new Map([
      ['CHEQUE_NUMBER', isSingle ? form.singleChequeNumber : UNUSED],
      ['REASON_CODE', form.reasonCode],
      ['ChequeNoFrom', isSingle ? UNUSED : form.fromChequeNumber],
      ['ChequeNoTo', isSingle ? UNUSED : form.toChequeNumber],
      ['ChequeTypeSelection', isSingle ? 'Single' : 'Series'],
      ['Mode', root.cm.authenticate.authPassword],
    ])
    return inputs.get(identifier) ?? ''
  }
}
