import { firstOf } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import { compose, subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { BillerForm } from './BillerForm'
import { billers, categories, type Categories, type NetworkBiller } from './billReplies'
import { Payments } from './Payments'

const values = () => ({
  categoryList: [] as NonNullable<Categories['categoryList']>,
  billerList: [] as NetworkBiller[],
  /** What is to be paid, in rupees: "1250.50". */
  amount: '',
})

/** The billers of the network. */
class BillerLists extends subject({ values }) {
  parseCategoryList(reply: EngineReply): void {
    this.categoryList = firstOf(reply, categories).categoryList ?? this.categoryList
  }

  parseBillerList(reply: EngineReply): void {
    this.billerList = firstOf(reply, billers).billerList
  }
}

/** A bill that is paid at once. */
class BbpsQuickPay extends compose(BillerForm, BillerLists) {}

export class QuickBills extends subject({
  values: (context: ViewModelContext) => ({ BbpsQuickPay: new BbpsQuickPay(context) }),
  uses: [Payments],
}) {}
