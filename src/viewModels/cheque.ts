import { bridgeExec, isApple, openCamera, readAnswer } from '@/plugins/native'
import type { ChequeImages, ChequeLabels, RecordOrText } from '@/plugins/native'
import { homeCurrency } from '@/utils/accounts/numbers'
import { withChosen } from '@/utils/accounts/chosen'
import {
  accountAt,
  firstIndex,
  isSameIndex,
  nameOfNumber,
  ownAccount,
  type OwnAccount,
} from '@/utils/accounts/ownAccounts'
import { firstOf, maybe, needed, read, textOrNumber, type Read } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import {
  amountIn,
  decimalPlacesOf,
  isBlank,
  readBankAmount,
  splitMoney,
  type Amount,
} from '@/utils/format/amounts'
import { openForm, tellWithoutAccounts } from './forms'
import { withValues } from './ViewModel'

const deposited = {
  index: '',
  userAccountNumber: '',
  /** With its currency. */
  userEnteredAmount: '',
  checkSubmitDate: '',
  /** "Pending", "Accepted" or "Rejected". */
  checkTransStatus: '',
}
export type Deposited = Read<typeof deposited>

const depositList = { checkList: maybe([deposited]) }
export type DepositList = Read<typeof depositList>

const depositOffer = {
  accountsList: [ownAccount],
  currencyList: [{ currencyCode: needed(''), currencyDesc: '' }],
}
export type DepositOffer = Read<typeof depositOffer>

const confirmation = { accountNumber: '', amountEntered: textOrNumber, txnCurrency: '' }
export type ChequeConfirmation = Read<typeof confirmation>

const depositDetails = {
  /** A PNG in Base64 text. */
  checkFrontImage: '',
  checkTransID: '',
  checkSubmitDate: '',
  checkAmount: '',
  userAccountNumber: '',
}
export type DepositDetails = Read<typeof depositDetails>

/** What has become of a deposit. The list stands beside it. */
const depositResult = { message: '' }

const newDeposit = () => ({
  /** The `accountIndex` of the chosen account. */
  account: null as string | null,
  depositDate: '' as Date | string,
  currency: null as string | null,
  amount: null as Amount | null,
  /** Both sides, as PNGs in Base64 text. Empty until the camera has taken them. */
  frontImg: '',
  backImg: '',
})

const AMOUNT = 'cheque.chequeData.amount'

const values = () => ({
  checkList: [] as Deposited[],
  /** The cheque that was opened from the list. */
  chequeIndex: null as string | null,
  current: null as DepositDetails | null,
  homeCurrency: null as string | null,

  accounts: null as OwnAccount[] | null,
  currencyList: null as DepositOffer['currencyList'] | null,
  chequeData: newDeposit(),
  /** The deposit as the bank has understood it. */
  finalCheque: null as ChequeConfirmation | null,
  /** The customer comes back from the confirmation: what was entered stays. */
  isBack: false,

  /** A deposit was confirmed: the list that comes with its result says so, once. */
  showMsgHandler: false,
  showMsg: false,
  successChequeData: read(depositResult, undefined),
})

/** Cheques that the customer deposits by photographing them. */
export class Cheque extends withValues(values) {
  /** Takes the list, with which a deposit ends and the next one begins: nothing of the last one stays. */
  getList({ responsesList: records = [] }: EngineReply): void {
    const hasResult = records.length > 1
    const { checkList } = read(depositList, records[hasResult ? 1 : 0])
    const isRefused = tellsOfError(records[0])
    const isFailed = isRefused || this.context.services.PageRoute.current.whyFailed !== ''
    if (checkList || !isRefused) this.checkList = checkList ?? []
    // After a failure a workflow may lead here: what was photographed and entered can then be sent again.
    if (!checkList && isFailed) {
      this.isBack = this.finalCheque !== null
      return
    }
    if (hasResult) {
      this.successChequeData = read(depositResult, records[0])
      this.showMsg = this.showMsgHandler && !isRefused
      this.showMsgHandler = false
    }
    this.homeCurrency = homeCurrency(this.context.root)
    this.chequeData = newDeposit()
    this.finalCheque = null
    this.isBack = false
  }

  getChequeDetails(record: ResponseRecord | undefined): void {
    this.current = read(depositDetails, record)
  }

  /** The amount of the cheque on screen is in the customer's own currency, unless it is still the one that was deposited. */
  get currentCurrency(): string | null {
    const listed = this.checkList.find(({ index }) => isSameIndex(index, this.chequeIndex))
    const { amount, currency } = splitMoney(listed?.userEnteredAmount ?? '')
    const isAsDeposited = Number(readBankAmount(amount)) === Number(amountIn(this.current?.checkAmount ?? ''))
    return (isAsDeposited && currency) || this.homeCurrency
  }

  /** Has both sides photographed. The labels are what the camera asks for. */
  startCamera(frontSideText: string, backSideText: string): void {
    const { root, services } = this.context
    const labels: ChequeLabels = { frontSideText, backSideText }
    // The customer may have been signed out behind the camera.
    const isHere = services.PageRoute.stays()
    const onAnswer = (answer: RecordOrText<ChequeImages>) => {
      if (isHere()) this.takeImages(readAnswer(answer))
    }
    const onFailure = () => {
      services.Logger.info('The camera has failed')
      if (!isHere()) return
      root.showAlertReturnSamePage(root.appLiterals.APP.CHEQUEDEPOSIT.NATIVE_PAGE.FAILED)
    }
    if (services.MBaaS.isAndroidEnv()) openCamera(onAnswer, onFailure, [{ ...labels, locale: root.MBLocale }])
    else if (isApple(services.MBaaS)) {
      bridgeExec([onAnswer, onFailure, 'CorvaneCameraPlugin', 'captureImage', [labels]])
    } else root.showAlertReturnSamePage(root.appLiterals.APP.CHEQUEDEPOSIT.NATIVE_PAGE.NO_CAMERA)
  }

  private takeImages(answer: Partial<ChequeImages> | undefined): void {
    const { root } = this.context
    const { message, frontImage, backImage } = answer ?? {}
    if (message !== 'success' || !frontImage || !backImage) {
      return root.showAlertReturnSamePage(root.appLiterals.APP.CHEQUEDEPOSIT.NATIVE_PAGE.NOT_TAKEN)
    }
    Object.assign(this.chequeData, { frontImg: frontImage, backImg: backImage, currency: null, amount: null })
    // Lists have it: they go on to the form at once.
    document.getElementById('btnProceed')?.click()
  }

  /** A deposit without an account begins with any reply: the bank may have left out an empty list. */
  initAccountLists(record: ResponseRecord | undefined): void {
    const isOffer = record?.accountsList || !this.chequeData.account
    openForm(this, isOffer ? firstOf(record && [record], maybe(depositOffer)) : undefined, offer =>
      this.beginForm(offer),
    )
    this.unFormatNumbers()
  }

  private beginForm({ accountsList, currencyList }: DepositOffer): void {
    const { root } = this.context
    Object.assign(this, { accounts: accountsList, currencyList })
    tellWithoutAccounts(this.context, accountsList)
    Object.assign(this.chequeData, {
      account: firstIndex(accountsList) || null,
      currency: null,
      amount: null,
      depositDate: root.displayDate(root.businessDay()),
    })
  }

  /** Amounts become numbers. One that is none, or too long for one, stays a text. */
  unFormatNumbers(): void {
    const { chequeData, finalCheque } = this
    if (!isBlank(chequeData.amount)) {
      chequeData.amount = this.numberOf(chequeData.amount, chequeData.currency)
    }
    if (finalCheque?.amountEntered) {
      finalCheque.amountEntered = this.numberOf(finalCheque.amountEntered, finalCheque.txnCurrency)
    }
  }

  private numberOf(amount: Amount, currency: string | null): Amount {
    const plain = this.context.services.CurrencyConfigProcessor.plainAmount(String(amount), currency)
    return String(Number(plain)) === plain ? Number(plain) : plain
  }

  parseAmount(): void {
    const { chequeData } = this
    if (!isBlank(chequeData.amount)) chequeData.amount = String(chequeData.amount)
  }

  /** Makes the deposit ready and lets `raise` send it, unless the currency has no such amount. */
  submit(raise: () => void): void {
    const { root, services } = this.context
    this.unFormatNumbers()
    this.parseAmount()
    const { amount, currency } = this.chequeData
    const places = decimalPlacesOf(services.CurrencyConfigProcessor.findCurrency(currency) ?? {})
    const [, fraction = ''] = String(amount ?? '').split('.')
    if (currency && fraction.length > places) {
      return root.refuseField(AMOUNT, root.appLiterals.APP.CHEQUEDEPOSIT.DATA_PAGE.DECIMALS)
    }
    root.resetAuthorisation()
    this.finalCheque = {
      accountNumber: accountAt(this.accounts ?? [], this.chequeData.account)?.accountNumber ?? '',
      amountEntered: amount ?? '',
      txnCurrency: currency ?? '',
    }
    raise()
  }

  /** What the bank leaves out is as it was entered. */
  finalResponse(reply: EngineReply): void {
    const understood = firstOf(reply, maybe(confirmation))
    if (!understood) return
    const amountEntered = amountIn(String(understood.amountEntered)) || understood.amountEntered
    this.finalCheque = withChosen({ ...understood, amountEntered }, this.finalCheque ?? {}, 'accountNumber')
  }

  /** The account that the cheque is paid into, as the customer knows it. */
  get paidInto(): string {
    return nameOfNumber(this.accounts ?? [], this.finalCheque?.accountNumber ?? '')
  }

  /** The bank is asked to carry the deposit out. */
  confirm(raise: () => void): void {
    this.unFormatNumbers()
    raise()
    this.showMsgHandler = true
  }
}
