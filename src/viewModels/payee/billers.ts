import type { OwnAccount } from '@/utils/accounts/ownAccounts'
import { firstOf, type Read } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { ViewModel } from '../ViewModel'
import { categoriesRecord, type businessCategory } from './replies'

/** What the customer enters of a biller, before anything is. */
export const noBiller = () => ({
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
export class BusinessCategories extends ViewModel {
  businessCategoryList: Read<typeof businessCategory>[] = []

  parseBusinessCategory(records?: ResponseRecord[]): void {
    this.businessCategoryList =
      firstOf(records, categoriesRecord).businessCategoryList ?? this.businessCategoryList
  }
}
