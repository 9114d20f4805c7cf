import dayjs from 'dayjs'
import { isWrongAmount } from '@/utils/format/plainAmounts'
import { subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'

/** In days: how long somebody who is asked for money may take. */
const LATEST_ANSWER = 45

const nothingTyped = () => ({
  currency: '',
  amount: '',
  invalidAmountFlag: false,
})

/** What a payment holds while it is entered. Payments by UPI keep the state of their amount here too. */
class TypedTransfer extends withValues(nothingTyped) {
  override forget(): void {
    Object.assign(this, nothingTyped())
  }

  /** Answers whether something is wrong with an amount. Nothing typed yet is no mistake. */
  checkAmount(amount: string): boolean {
    const { CurrencyConfigProcessor } = this.context.services
    return isWrongAmount(CurrencyConfigProcessor.plainAmount(amount, this.currency))
  }
}

class TransferUtils extends withValues(() => ({})) {
  /** The amount that is entered next is in the customer's own currency. */
  createCurrencyList(): void {
    const { fundTransfer, homeCurrencyCode } = this.context.root
    fundTransfer.common.currency = homeCurrencyCode ?? 'INR'
    fundTransfer.common.invalidAmountFlag = false
  }
}

const values = (context: ViewModelContext) => {
  const now = new Date()
  return {
    common: new TypedTransfer(context),
    utils: new TransferUtils(context),
    defaultValues: {
      holidayCriteria: 'NEXT',
      networkID: 'WIB',
      /** The earliest day of a payment, and the latest that can be searched for. */
      minDate: now,
      collectMoneyMaxExpDate: dayjs(now).add(LATEST_ANSWER, 'day').toDate(),
    },
  }
}

export class TransferData extends subject({ values }) {}
