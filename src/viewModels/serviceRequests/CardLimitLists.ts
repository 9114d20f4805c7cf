import { firstOf, maybe, read, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import type { Amount } from '@/utils/format/amounts'
import { later, subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { isOnline } from './RequestFields'

const limits = [{ newLimit: textOrNumber }]
/** A list that is missing leaves the last one as it is. */
const offer = { accountsList: maybe([{}]), debitCardList: maybe([{}]), debitCardLimitsList: maybe(limits) }
const confirmation = { requestMode: '', debitCardNewLimitsList: limits }

/** How the bank's host and an officer are told of the request. */
const SUBMITS: Partial<Record<string, { eventExe: string; hifReqID: string }>> = {
  O: { eventExe: 'SubmitToHost', hifReqID: 'CHANGEDEBITCARDLIMITS_SUBMITTOHOST' },
  F: { eventExe: 'SubmitToRm', hifReqID: 'CHANGEDEBITCARDLIMITS_SUBMITTORM' },
}

const blank = () => ({
  /** The limits of the account's cards, as the bank has them. `newLimit` has what is typed, at the same places. */
  debitCardList: read(limits, undefined),
  newLimit: [] as Amount[],
  newLimitCrn: [] as string[],
  limit: [] as string[],
  /** "changed" once a limit has been typed. */
  isChanged: '',
  /** The record that offers the limits. `auth` is the one to be confirmed, and `responseText` the result. */
  debitCardResponce: later<Read<typeof offer>>(),
  auth: read(confirmation, undefined),
  responseText: {} as ResponseRecord,
  /** The bank's host carries it out, not an officer. */
  isOnline: false,
  eventExe: '',
  hifReqID: '',
  // What a page of such a bank may bind.
  accountNumber: '',
  cardTypeList: [] as object[],
  cardType: '',
  nameOnCard: '',
  status: '',
  transactionPwD: '',
  /** The customer comes back: the accounts stay, with `isBack2` the cards, and with `isBack3` everything. */
  isBack: false,
  isBack2: false,
  isBack3: false,
})

class CardLimitList extends withValues(blank) {
  /** A limit in the currency of its place. What is no number stays as it was typed. */
  toNumber(amount: Amount, index: number): Amount {
    if (typeof amount === 'number') return amount
    const { root, services } = this.context
    const currency = this.newLimitCrn[index] ?? root.services.homeCurrency
    const plain = services.CurrencyConfigProcessor.plainAmount(amount, currency)
    return plain === '' || isNaN(Number(plain)) ? amount : Number(plain)
  }

  /** Makes the limits ready to be sent. @forBanks */
  unFormatNumbers(): void {
    this.newLimit = Array.from(this.newLimit, (amount = '', at) => this.toNumber(amount, at))
    this.auth.debitCardNewLimitsList.forEach(
      (entry, at) => (entry.newLimit = this.toNumber(entry.newLimit, at)),
    )
  }
}

const noLists = () => ({
  accountDetailList: [] as object[],
  cardTypeList: [] as object[],
  debitCardList: [] as object[],
  oldDebitList: [] as object[],
})

const values = (context: ViewModelContext) => ({
  changeDCLimitInitResponse: noLists(),
  changeDCLimitModel: new CardLimitList(context),
})

/** The limits of all cards of an account in one list, for a bank that asks for them so. */
export class CardLimitLists extends subject({ values }) {
  /** @forBanks */
  changeDCLimitInitGetAcc(records?: ResponseRecord[]): void {
    const { changeDCLimitModel: model, changeDCLimitInitResponse: lists } = this
    const { isBack, isBack2, isBack3 } = model
    Object.assign(model, { isBack: false, isBack2: false, isBack3: false })
    const sent = firstOf(records, maybe(offer))
    if (!sent || isBack3) return
    if (!isBack) lists.accountDetailList = sent.accountsList ?? lists.accountDetailList
    if (!isBack2) lists.debitCardList = sent.debitCardList ?? lists.debitCardList
    if (!sent.debitCardLimitsList) return
    Object.assign(model, { debitCardList: sent.debitCardLimitsList, debitCardResponce: sent })
  }

  /** @forBanks */
  convertToMoney(index: number, value: Amount): void {
    const { changeDCLimitModel: model } = this
    model.newLimit[index] = model.toNumber(value, index)
  }

  /** @forBanks */
  setCurrency(index: number, value: string): void {
    this.changeDCLimitModel.newLimitCrn[index] = value
  }

  /** Keeps a limit that was typed for the card at this place. @forBanks */
  changeValue(index: number): void {
    const { changeDCLimitModel: model } = this
    const limit = String(model.newLimit[index] ?? '')
    const entry = model.debitCardList[index]
    model.limit[index] = limit
    model.isChanged = 'changed'
    if (entry) entry.newLimit = limit
  }

  /** @forBanks */
  errMsg(): void {
    const { root, page } = this.context
    const { isChanged, debitCardResponce } = this.changeDCLimitModel
    if (isChanged || !debitCardResponce) page.setEvent('onDCConfirmClick')
    else root.showAlertReturnSamePage(root.appLiterals.APP.COMMON.MSG.NoLimitChanged)
  }

  /** @forBanks */
  initChangeDCLimitConfirm(records?: ResponseRecord[]): void {
    const { changeDCLimitModel: model } = this
    const auth = firstOf(records, maybe(confirmation))
    if (!auth) return
    const { requestMode } = auth
    Object.assign(model, { auth, isOnline: isOnline(requestMode, model.isOnline) }, SUBMITS[requestMode])
  }

  /** @forBanks */
  initChangeDCLimitSuccess(records?: ResponseRecord[]): void {
    this.changeDCLimitModel.responseText = firstOf(records, {})
  }

  /** @forBanks */
  resetChangeDCLimitModel(): void {
    Object.assign(this.changeDCLimitModel, blank())
    this.changeDCLimitInitResponse = noLists()
  }
}
