import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply, ResponseRecord } from '@/utils/connection/messages'
import { openForm } from '../forms'
import { subject } from '../subjects'
import { RechargeForm } from './RechargeForm'
import {
  registeredBillerList,
  registrationOffer,
  type OfferedBiller,
  type RegisteredBiller,
} from './registeredBillerReplies'

/** The kinds of billers: the code of each, its text, and the list that holds its billers. */
const CATEGORIES = [
  ['000001', 'DONATION', 'selectedCateDonVal'],
  ['000002', 'INSURANCE', 'selectedCateInsuVal'],
  ['000003', 'MUTUAL_FUND', 'selectedCateMutuVal'],
  ['000004', 'SUBSCRIPTION', 'selectedCateSubsVal'],
  ['000005', 'TELECOM', 'selectedCateTeleVal'],
  ['000006', 'ELECTRICITY', 'selectedCateElectVal'],
  ['000007', 'GAS', 'selectedCateGasVal'],
  ['000008', 'DTH', 'selectedCateDthVal'],
  ['000009', 'CREDIT_CARD', 'selectedCateCreCarVal'],
  ['000010', 'ISP', 'selectedCateIspVal'],
  ['000011', 'LANDLINE', 'selectedCateLandVal'],
  ['000012', 'TAX', 'selectedCateTaxVal'],
  ['000013', 'TICKETING', 'selectedCateTickeVal'],
] as const
type ListName = (typeof CATEGORIES)[number][2]
type Lists = Record<ListName, OfferedBiller[]>

function listsOf(billers: OfferedBiller[]): Lists {
  const lists = CATEGORIES.map(([code, , list]) => [
    list,
    billers.filter(({ payeeCategoryCd }) => payeeCategoryCd === code),
  ])
  return Object.fromEntries(lists) as Lists
}

/** For a bank's own workflow. Under the two names that are left out, instant bills have operations. */
function ownLists(billers: OfferedBiller[]): Omit<Lists, 'selectedCateGasVal' | 'selectedCateTaxVal'> {
  const { selectedCateGasVal: _gas, selectedCateTaxVal: _tax, ...lists } = listsOf(billers)
  return lists
}

const values = () => ({
  ...ownLists([]),
  /** Whom the customer can register. */
  billerList: [] as OfferedBiller[],
  /** The chosen kind of billers. */
  BillerName: [] as { cate: string; cateCode: string }[],
  nickName: '',
  /** What the chosen biller knows its customers by, and what is typed for each. */
  selectedLabelList: [] as { payeeLabelName: string; payeeLabelIndex: number }[],
  ConsumerCode: [] as string[],
  /** How the bank describes the last label, and in how many parts: name, kind and length. */
  payee: [] as string[],
  consumerCodeLength: '',

  /** The reply with the billers who can be deleted. */
  viewBillerList: {} as EngineReply,
  /** The biller who is deleted, with the `nickName`. */
  selectedPayeeIndex: '',
  billerName: '',
  SubscriptionId: '',
})

/** The billers whom the customer adds and deletes. */
export class RegisteredBillers extends subject({ values, uses: [RechargeForm] }) {
  get billerCateList() {
    const names = this.context.root.appLiterals.APP.REGNPAY.CATEGORIES
    return CATEGORIES.map(([cateCode, name]) => ({ cate: names[name], cateCode }))
  }

  get addBillerLists(): Lists {
    return listsOf(this.billerList)
  }

  /** The billers of the chosen kind. */
  get billersToAdd(): OfferedBiller[] {
    const list = CATEGORIES.find(([code]) => code === this.billerCate)?.[2]
    return list ? this.addBillerLists[list] : []
  }

  addBillerInitSuccessResponse(records: ResponseRecord[] | undefined): void {
    openForm(this, firstOf(records, registrationOffer).billerList, billerList => {
      Object.assign(this, ownLists(billerList), { billerList })
      this.billerCate = ''
      this.chooseKind()
    })
  }

  chooseKind(): void {
    this.selectedBillerName = ''
    this.selectedBill()
  }

  /** Asks for what the chosen biller knows its customers by. */
  selectedBill(): void {
    const billers = this.billerList.filter(({ billerId }) => billerId === this.selectedBillerName)
    this.selectedBillerId = billers
    this.BillerName = this.billerCateList.filter(({ cateCode }) => cateCode === this.billerCate)
    this.nickName = ''
    const format = billers[0]?.payeeFormat
    const labels = format ? format.split(':t').map(label => label.split('|')) : []
    this.selectedLabelList = labels.map(([payeeLabelName = ''], payeeLabelIndex) => ({
      payeeLabelName,
      payeeLabelIndex,
    }))
    this.ConsumerCode = labels.map(() => '')
    this.payee = labels.at(-1) ?? []
    this.consumerCodeLength = String(this.payee.length || '')
  }

  /** Marks what is missing in the form, and a kind that has no billers. Answers whether there was anything. */
  refuseRegistration(): boolean {
    const choice = this.billersToAdd.length ? 'selectedBillerName' : 'billerCate'
    const missing = this.ConsumerCode.flatMap((code, at) => (code ? [] : `ConsumerCode[${at}]`))
    if (!this.nickName) missing.unshift('nickName')
    if (!this.selectedBillerName) missing.unshift(choice)
    return this.context.root.refuseMissing(missing.map(name => `mobileRecharge.${name}`))
  }

  /** A reply without billers leaves the list that is held. */
  loadViewBillerList(reply: EngineReply): void {
    if (firstOf(reply, registeredBillerList).billerList) this.viewBillerList = reply
  }

  get billersToDelete(): RegisteredBiller[] {
    const { billerList = [] } = firstOf(this.viewBillerList, registeredBillerList)
    return billerList.filter(({ billerIndex, SubscriptionId }) => billerIndex || SubscriptionId)
  }

  chooseToDelete({ billerIndex, billerName, billerNickName, SubscriptionId }: RegisteredBiller): void {
    Object.assign(this, { selectedPayeeIndex: billerIndex, billerName, SubscriptionId })
    this.nickName = billerNickName
  }

  processBillerSuccessResponse(records: ResponseRecord[] | undefined): void {
    this.response.message = firstOf(records, { message: '' }).message
  }
}
