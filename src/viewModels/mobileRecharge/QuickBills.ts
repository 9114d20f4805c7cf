import { firstOf, maybe, withKnown } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { tellsOfError } from '@/utils/connection/records'
import { amountIn } from '@/utils/format/amounts'
import { askAbout } from '../forms'
import { findTransactionType } from '../fundTransfer/transactionTypes'
import { compose, later, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { BillerForm, noBillerTerms, noParameters, noVerdicts } from './BillerForm'
import { BillOrder, noPayment } from './BillOrder'
import {
  billers,
  billOffer,
  categories,
  fetchedBill,
  numberedPairs,
  type BillOffer,
  type Categories,
  type Code,
  type NetworkBiller,
} from './billReplies'
import { Payments } from './Payments'

const BILL_PAGE = 'BBPSQuickPayIntermediatePage'

const lists = () => ({
  categoryList: [] as NonNullable<Categories['categoryList']>,
  billerList: [] as NetworkBiller[],
  /** The billers whom the customer has paid lately, as far as the bank tells. */
  recentBillerList: later<NetworkBiller[]>(),
  /** The billers of the chosen category lie over the categories. */
  isBillerSheetOpen: false,
})

/** The billers of the network. */
class BillerLists extends subject({ values: lists, uses: [BillerForm] }) {
  parseCategoryList(reply: EngineReply): void {
    this.categoryList = firstOf(reply, categories).categoryList ?? this.categoryList
  }

  /** Before the billers of another category are asked for. */
  forgetBillers(): void {
    Object.assign(this, { billerList: [], recentBillerList: undefined })
  }

  /** A reply without billers leaves those that are held: the way back to them brings none. */
  parseBillerList(reply: EngineReply): void {
    const { billerList, recentBillerList } = firstOf(reply, billers)
    if (billerList) Object.assign(this, { billerList, recentBillerList })
  }

  /** Opens the billers of the chosen category on a sheet, unless a workflow has a page for them. */
  async fetchBilerList(): Promise<void> {
    this.forgetBillers()
    await askAbout(
      'onBBPSCategorySelect',
      this.context,
      () => this.selectedCategory,
      reply => {
        if (!reply || !firstOf(reply, maybe({}))) return
        this.parseBillerList(reply)
        this.isBillerSheetOpen = this.context.services.ActionProcessor.isOnPage('onBBPSCategorySelect')
      },
    )
  }
}

/** All but two decimals are cut off. A text with several points stays. */
const toPaise = (amount: string): string => {
  const [whole, fraction = '00', ...others] = amount.split('.')
  return others.length ? amount : `${whole}.${fraction.slice(0, 2)}`
}

const bill = () => ({
  /** What the bill tells beside its amount and its dates. */
  addDetails: [] as Code[],
  /** The customer may pay another amount than that of the bill. */
  amountEditable: false,
  /** What the bank will pay, and to whom. */
  txnResponse: later<BillOffer>(),
  /** The day on which its form was opened, or the one that is chosen there. */
  TXN_DATE: '' as Date | string,
  /** What the payment is to the bank. */
  txnType: '',
})

/** The way from a biller to the result. */
class QuickBill extends subject({ values: bill, uses: [BillerForm, BillerLists, BillOrder] }) {
  chooseBiller(biller: NetworkBiller): void {
    this.selectedBiller = biller
    this.navigateToBBPSQuickPayContinuePage()
  }

  /** The chosen biller is asked what it knows its customers by. */
  navigateToBBPSQuickPayContinuePage(): void {
    this.isBillerSheetOpen = false
    this.clearCustParams()
    Object.assign(this, noBillerTerms(), { billDetails: undefined })
    this.context.page.setEvent('onBBPSBillerDetailsFetch')
  }

  get billerName(): string {
    return this.txnResponse?.BILLER_NAME || this.selectedBiller?.billerName || ''
  }

  /** What the biller knows the customer by. */
  get custParamList(): Code[] {
    return this.parameters.map(({ field, label }) => ({ Content: label, Value: this[field] }))
  }

  parseBillerDetails(reply: EngineReply): void {
    this.takeBiller(reply)
    Object.assign(this, noVerdicts(), { addDetails: [] })
    this.amountEditable = this.billerDetailsResponse?.IS_ADHOC.toLowerCase() === 'true'
  }

  fetchBill(): void {
    if (this.refuseParameters('mobileRecharge.BbpsQuickPay')) return
    this.billDetails = undefined
    this.context.page.setEvent('onBBPSPaymentContinueClick')
  }

  /** Takes the bill that was fetched. On the way back from its payment it is there. */
  openBill(reply: EngineReply): void {
    if (!this.billDetails) this.billFetchDetailsPopulator(reply)
  }

  billFetchDetailsPopulator(reply: EngineReply): void {
    const fetched = firstOf(reply, fetchedBill)
    const amount = amountIn(fetched.AMOUNT_2 || fetched.BILL_AMOUNT)
    Object.assign(this, noVerdicts(), { billDetails: fetched, amount })
    this.addDetails = numberedPairs(fetched, at => [`ADD_DET${at}`, `ADD_DET${at}_VAL`])
  }

  /** Keeps what is wrong with an amount. Answers whether anything is. */
  checkAmount(amount: string): boolean {
    return this.judgeAmount(amount, 'mobileRecharge.BbpsQuickPay.amount')
  }

  /** From the bill to the form of its payment. */
  async navigateToBBPSQuickPayPaymentPage(): Promise<void> {
    const { root, page } = this.context
    // What the biller asks for can't be changed, so only none at all is wrong with that.
    const isJudged = this.amountEditable || !Number(this.amount)
    if (isJudged && this.checkAmount(this.amount)) return root.showAlertReturnSamePage(this.amountProblem)
    Object.assign(this, noPayment(), { txnResponse: undefined, amount: toPaise(this.amount) })
    await askAbout(
      'onBBPSPaymentInitClick',
      this.context,
      () => this.billDetails,
      reply => {
        const offer = firstOf(reply, maybe(billOffer))
        if (!offer) return
        this.txnResponse = offer
        this.TXN_DATE = root.businessDay()
        this.takeOffer(withKnown(offer, { BILLER_NAME: this.billerName }), reply)
        this.initiatePayment(['BBPSQuickPay'])
        page.setGlobalEvent(
          'fetchBBPSQuickPayFromAccounts|root.mobileRecharge.billPaymentController.updatePaymentPage',
        )
      },
    )
  }

  takePreview(reply: EngineReply): void {
    this.understand(reply, this.txnResponse)
  }

  /** Leaves the form of the payment. A workflow that leads back to the bill still needs what that was fetched by. */
  leavePayment(): void {
    const { page, services } = this.context
    const leadsToBill = services.ActionProcessor.getReachablePages().includes(BILL_PAGE)
    page.setEvent('onBackClick')
    if (!leadsToBill) this.clearCustParams()
  }

  clearCustParams(): void {
    Object.assign(this, noParameters(), { remarks: '', amount: '' })
  }

  /** Begins a payment of the first of these kinds. `event` can open its form. */
  initiatePayment([kind = '']: readonly string[], event?: string): void {
    const { root, page } = this.context
    this.resetCommonData()
    root.mobileRecharge.confirmResponse = ''
    root.mobileRecharge.setData.txnTypeKey = kind
    if (event) page.setGlobalEvent(event)
  }

  resetCommonData(): void {
    this.context.root.mobileRecharge.common.forget()
  }

  /** Keeps the transaction type of a kind of payment. The last one stays when there is none. @forBanks */
  async setTxnType(key: string): Promise<void> {
    this.txnType = (await findTransactionType(key, this.context.services)) ?? this.txnType
  }

  /** Asks the bank for the definitions that these kinds of payment need and that aren't here yet. @forBanks */
  async fetchTxnTypeDef(keys?: readonly string[]): Promise<void> {
    const { root, services } = this.context
    // No bill needs that feature otherwise.
    await services.FeatureLoader.loadFeature('fundTransfer')
    await root.fundTransfer.utils.fetchTxnTypeDef(keys)
  }

  parseQuickPaySuccessResp(reply: EngineReply): void {
    const { mobileRecharge } = this.context.root
    Object.assign(this, mobileRecharge.takePayment(reply))
    if (tellsOfError(reply.responsesList?.[0])) mobileRecharge.status = ''
  }

  /** Nothing of the last bill stays. */
  resetQuickPay(): void {
    this.forget()
  }

  /** Begins another bill. The way back to the categories brings none. */
  beginBill(reply: EngineReply): void {
    const { categoryList } = this
    this.resetQuickPay()
    this.categoryList = categoryList
    this.parseCategoryList(reply)
  }

  /** For a bank that has a payment authorised in a dialog. @forBanks */
  quickPayConfirmationDialogBoxCallBack(reply?: EngineReply): void {
    const { root, page } = this.context
    root.mobileRecharge.authorise(reply, () => page.setEvent('onContinueClick'))
  }

  /** @forBanks */
  quickPayConfirmationDialogBoxFunc1(): void {
    this.context.page.setEvent('onQuickPaySubmitClick')
  }
}

/** A bill that is paid at once. */
class BbpsQuickPay extends compose(BillerForm, BillerLists, BillOrder, QuickBill) {}

export class QuickBills extends subject({
  values: (context: ViewModelContext) => ({
    BbpsQuickPay: new BbpsQuickPay(context),
    /** The kind of payment that the bank is asked to prepare. */
    setData: { txnTypeKey: '' },
  }),
  uses: [Payments],
}) {
  /** What a payment needs before its form opens, and before it is sent. */
  get billPaymentController() {
    const { BbpsQuickPay: bill } = this
    return {
      updatePaymentPage: (reply: EngineReply) => bill.updatePaymentPage(reply),
      populateCurrentDateDetails: () => bill.dateOrder(bill.TXN_DATE),
    }
  }
}
