import type { RootScope } from '@/controllers/RootScope'
import type { EngineReply } from '@/utils/connection/messages'
import type { DropDownOption } from '@/utils/format/options'
import { isWrongAmount } from '@/utils/format/plainAmounts'
import { paymentDefaults } from '../paymentDefaults'
import { compose, later, subject } from '../subjects'
import { withValues, type ViewModelContext } from '../ViewModel'
import { Opening } from './Opening'
import { PaymentStart } from './PaymentStart'
import type { TransferAccount } from './replies'
import { Sending } from './Sending'
import { TABS, transferType, txnType, type TransferType } from './tabs'
import { nothingEntered, type TabTransfer } from './TabTransfer'
import { TypeDefinitions } from './TypeDefinitions'

const noAccount = (): Partial<TransferAccount> => ({})

const nothingTyped = (context: ViewModelContext) => ({
  ...nothingEntered(context),
  fromAccountDetails: noAccount(),
  toAccountList: [] as TransferAccount[],
  toAccountDetails: noAccount(),
  /** Of the two savings schemes of the state. */
  toAccountPPFList: [] as TransferAccount[],
  toPPFAccountDetails: noAccount(),
  toAccountSSYList: [] as TransferAccount[],
  toSSYAccountDetails: noAccount(),
  validateToAccount: '',
  adhocType: 'H',
  mmid: '',
  mobileNumber: '',
  mobileNumberTestFlag: false,
  invalidAmountFlag: false,
  amountInWords: '',
  isNFTTransfer: false,
  toggleEnabled: true,
  displayDateString: '',
  timeslot: '',
  timeSlotValue: '',
  displayTimeSlot: '',
  displayScheduleType: '',
  displayFrequencyType: '',
  minimumNoOfInstallments: 1,
  minimumNoOfDays: 1,
})

/**
 * What a payment holds while a page of another feature has it entered. Those by UPI keep the state of their amount here;
 * a bank's own pages find all that the tabs have, and more.
 */
class TypedTransfer extends withValues(nothingTyped) {
  override forget(): void {
    Object.assign(this, nothingTyped(this.context))
  }

  /** Answers whether something is wrong with an amount. Nothing typed yet is no mistake. */
  checkAmount(amount: string): boolean {
    const { CurrencyConfigProcessor } = this.context.services
    return isWrongAmount(CurrencyConfigProcessor.plainAmount(amount, this.currency))
  }
}

class TransferUtils extends compose(TypeDefinitions, PaymentStart, Opening, Sending) {}

/** What a type of transaction allows, until the bank has said so. */
const undefinedType = () => ({
  hotPayment: true,
  scheduledPayment: true,
  recurringPayment: true,
  paymentNotification: false,
  termsAndConditionsRequired: false,
  networkList: [] as string[],
  currencyList: [] as string[],
  recurringFrequencyList: [] as string[],
})
export type TypeData = ReturnType<typeof undefinedType>

interface AccountSheet {
  name: string
  fromList: readonly TransferAccount[]
  toList: readonly TransferAccount[]
  /** Of the tab that it belongs to. */
  transferType: TransferType
  /** The one of the two lists that it shows. */
  listType: 'fromList' | 'toList'
  literals: RootScope['appLiterals']
  searchText: string
}

const values = (context: ViewModelContext) => ({
  txnType,
  transferType,
  cpType: { SFT: 'O', CCP: 'C', BENEFICIARIES: 'P', ADHOC_BENEFICIARIES: 'A' } as const,
  counterPartyBankType: { withinBankTransfer: 'HBK', otherBankTransfer: 'OBK' } as const,
  common: new TypedTransfer(context),
  utils: new TransferUtils(context),
  defaultValues: paymentDefaults(context),
  /** The tabs that are offered, and the open one by its place in `TABS`. */
  tabValues: {
    selfBankTransfer: true,
    withinBankTransfer: false,
    otherBankTransfer: false,
    selectedIndex: 1,
  },
  /** Tabs for which the customer has no accounts. */
  noAccountsLinked: { selfBankTransfer: false, withinBankTransfer: false, otherBankTransfer: false },
  /** The choices that all tabs share, as the first reply with them has brought them. */
  commonData: {
    frequencyList: [] as DropDownOption<string>[],
    currencyList: [] as DropDownOption<string>[],
  },
  /** Whether the bank has defined the transfers between own accounts, and the payments to others. */
  txnTypeDefinition: { XFR: false, PMT: false },
  XFRData: undefinedType(),
  PMTData: {
    ...undefinedType(),
    counterPartyAccountCurrency: [] as string[],
    counterPartyBankType: [] as string[],
  },
  paymentType: [] as DropDownOption<string>[],
  /** Sends the transfer that is being authorised. */
  nextEvent: '',
  eventExecuted: '',
  callBack: '',
  confirmResponse: later<EngineReply>(),
  /** The payee whom the next tab that is filled has chosen already. */
  payeeNickName: '',
  /** The kind of payment that was begun last, and its transaction type. */
  setData: { txnTypeKey: '', txnType: '' },
  bottomSheet: later<AccountSheet>(),
})

export class TransferData extends subject({ values }) {
  get openTab(): TabTransfer {
    const { model } = TABS[this.tabValues.selectedIndex] ?? TABS[0]
    return this.context.root[model]
  }
}
