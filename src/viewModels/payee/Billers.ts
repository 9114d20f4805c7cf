import { homeCurrency } from '@/utils/accounts/numbers'
import { firstOf, read, withKnown } from '@/utils/connection/blanks'
import type { ResponseRecord } from '@/utils/connection/messages'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { BeneficiaryRequest } from './BeneficiaryRequest'
import { BillerModel } from './BillerModel'
import type { BillerAuthDetails } from './billerReplies'
import { Journey } from './Journey'
import { isAnother, turnAway } from './opened'
import { PayeeList } from './PayeeList'
import { billerDetails, detailsRecord, type ListedBiller } from './replies'

/** What is known of the biller whom a request is about. A day that was entered isn't written yet. */
export type KnownBiller = Partial<Omit<BillerAuthDetails, 'subscriptionDate'>> & {
  subscriptionDate?: Date | string
}

const values = (context: ViewModelContext) => ({
  billerDetailsModel: read(billerDetails, {}),
  billerModel: new BillerModel(context),
  /** Empty until the bank has named a biller. */
  billerAuthDetails: {} as KnownBiller,
  /** The chosen biller presents bills, which can be paid automatically. */
  isPresentMentBiller: false,
  isAutoPaySet: false,
  /** The customer comes back from the confirmation: what they have entered stays. */
  isBackClicked: false,
})

/** The biller whose details are open, and what begins there. */
export class Billers extends subject({ values, uses: [Journey, PayeeList, BeneficiaryRequest] }) {
  /** The currency of a biller's amounts. The bank names it after the customer has signed in. */
  get homeCurrency(): string {
    return homeCurrency(this.context.root)
  }

  get billerTitle(): string {
    return this.billerDetailsModel.billerNickName || this.billerDetailsModel.billerName
  }

  /** A biller in the list was tapped: so much is known of them before the bank tells more. */
  chooseRegistered(listed: ListedBiller): void {
    this.selectedBillerIndex = listed.billerIndex
    const { billerName, billerNickName, billerConsumerCode } = listed
    this.billerDetailsModel = read(billerDetails, { billerName, billerNickName, billerConsumerCode })
  }

  getPayeeInitForBillerDetails(records?: ResponseRecord[]): void {
    const told = this.isBackClicked ? undefined : firstOf(records, detailsRecord).billerDetails
    const { billerNickName, billerConsumerCode } = this.billerDetailsModel
    if (told && isAnother([told], { billerNickName, billerConsumerCode })) {
      return turnAway(this.context, 'onPayeeClick')
    }
    if (told) this.billerDetailsModel = withKnown(told, this.billerDetailsModel)
  }

  /** What the customer has entered stays after a step back, unless the reset is forced. */
  resetBillerModule(isForced = false): void {
    this.resetPayeeModule()
    if (this.isBackClicked && !isForced) return
    this.billerModel.reset()
    this.isBackClicked = this.isAutoPaySet = this.isPresentMentBiller = false
  }

  beginChangingBiller(): void {
    this.resetBillerModule(true)
    this.isEditBillerMode = true
  }

  beginDeletingBiller(): void {
    this.resetBillerModule(true)
    const { billerName, billerNickName, billerConsumerCode } = this.billerDetailsModel
    this.beginBillerRequest({ billerName, billerNickName, billerConsumerCode })
    this.isDeleteBillerMode = true
  }

  /** Before the bank is asked: nothing of an earlier request shows in this one, only what is known of the biller. */
  beginBillerRequest(known: KnownBiller): void {
    this.beginRequest()
    this.billerAuthDetails = known
  }
}
