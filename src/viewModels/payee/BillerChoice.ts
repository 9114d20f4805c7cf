import { firstOf } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import { ViewModel, type ViewModelContext } from '../ViewModel'
import { registeredBillersRecord, type RegisteredBiller } from './billerReplies'
import { Billers } from './Billers'
import { Journey } from './Journey'
import { categoriesRecord, type BusinessCategory } from './replies'

/** The kinds of biller that the customer chooses from. */
class BusinessCategories extends ViewModel {
  businessCategoryList: BusinessCategory[] = []

  parseBusinessCategory(records?: ResponseRecord[]): void {
    this.businessCategoryList =
      firstOf(records, categoriesRecord).businessCategoryList ?? this.businessCategoryList
  }
}

/** The billers of the chosen kind. */
class BillerController extends ViewModel {
  billerList: RegisteredBiller[] = []
  selectedBiller: Partial<RegisteredBiller> = {}

  parseRegisteredBillerDetails(records?: ResponseRecord[]): void {
    this.billerList = firstOf(records, registeredBillersRecord).billerList ?? this.billerList
  }
}

const values = (context: ViewModelContext) => ({
  businessCategoryController: new BusinessCategories(context),
  billerController: new BillerController(context),
  selectedBusinessCategory: '',
  selectedBusinessCategoryDesc: '',
})

/** Whom the customer adds to their billers: first the kind of bill, then who sends it. */
export class BillerChoice extends subject({ values, uses: [Journey, Billers] }) {
  chooseCategory({ value, content }: BusinessCategory): void {
    this.resetAddBillerInit()
    this.resetStandardBillerList()
    this.selectedBusinessCategory = value
    this.selectedBusinessCategoryDesc = content
  }

  chooseBiller(biller: RegisteredBiller): void {
    this.resetBillerModule(true)
    this.billerController.selectedBiller = biller
  }

  resetAddBillerInit(): void {
    this.resetBillerModule(true)
  }

  resetStandardBillerList(): void {
    Object.assign(this.billerController, { billerList: [], selectedBiller: {} })
  }
}
