import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, read, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { upToBar } from '@/utils/format/names'
import { subject } from '../subjects'
import { ViewModel, type ViewModelContext } from '../ViewModel'
import { PayeeList } from './PayeeList'
import { billerDetails, categoriesRecord, detailsRecord, type businessCategory } from './replies'

/** What the customer enters of a biller, before anything is. */
const noBiller = () => ({
  name: '',
  displayName: '',
  nickName: '',
  id: '',
  type: '',
  labels: [] as ResponseRecord[],
  labelValues: Array<string>(11).fill(''),
  /** "L" pays up to `billerThresholdAmt`. */
  autoPayPaymentType: '',
  billerThresholdAmt: '',
  isBillerThresholdAmt: false,
  accountsList: [] as OwnAccount[],
  /** The `accountIndex` of the account to debit. */
  selectedAccountNickName: '',
  autoPayModes: [] as ResponseRecord[],
  selectedDebitAccount: '',
  selectedCurrency: '',
  autoPayStartDate: new Date(),
})

/** The kinds of biller that the customer chooses from. */
class BusinessCategories extends ViewModel {
  businessCategoryList: Read<typeof businessCategory>[] = []

  parseBusinessCategory(records?: ResponseRecord[]): void {
    this.businessCategoryList =
      firstOf(records, categoriesRecord).businessCategoryList ?? this.businessCategoryList
  }
}

const values = (context: ViewModelContext) => ({
  billerDetailsModel: read(billerDetails, {}),
  billerModel: { ...noBiller(), autoPayDay: '', autoPayMonth: '', autoPayYear: '' },
  billerController: { billerList: [] as ResponseRecord[], selectedBiller: {} as ResponseRecord },
  billerAuthDetails: {} as ResponseRecord,
  businessCategoryController: new BusinessCategories(context),
  selectedBusinessCategory: '',
  selectedBusinessCategoryDesc: '',
  isPresentMentBiller: false,
  isAutoPaySet: false,
  isBackClicked: false,
})

/** The biller who is being added or changed, or whose details are open. */
export class Billers extends subject({ values, uses: [PayeeList] }) {
  readonly homeCurrency: string | null = this.context.root.homeCurrencyCode

  get billerTitle(): string {
    return upToBar(this.billerDetailsModel.billerNickName) || this.billerDetailsModel.billerName
  }

  getPayeeInitForBillerDetails(records?: ResponseRecord[]): void {
    if (!this.isBackClicked)
      this.billerDetailsModel = firstOf(records, detailsRecord).billerDetails ?? this.billerDetailsModel
  }

  /** What the customer has entered stays after a step back, unless the reset is forced. */
  resetBillerModule(isForced = false): void {
    this.resetPayeeModule()
    if (this.isBackClicked && !isForced) return
    Object.assign(this.billerModel, noBiller())
    this.isBackClicked = this.isAutoPaySet = false
  }

  resetAddBillerInit(): void {
    this.resetBillerModule(true)
  }

  resetStandardBillerList(): void {
    Object.assign(this.billerController, { billerList: [], selectedBiller: {} })
  }
}
