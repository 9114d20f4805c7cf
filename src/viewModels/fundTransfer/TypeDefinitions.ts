import { firstOf, maybe } from '@/utils/connection/blanks'
import type { EngineReply } from '@/utils/connection/messages'
import type { ProcessedMoney } from '@/utils/format/amounts'
import { createDropDownOptionArray, type DropDownOption } from '@/utils/format/options'
import { filterMultiple } from '@/utils/lists/filterMultiple'
import { subject } from '../subjects'
import { txnTypeDefinition, type TransferAccount, type TxnTypeDefinition } from './replies'
import type { TxnType } from './tabs'

const codesIn = (text: string | undefined) => text?.split('|')

/** Leaves out what is not there, so that it takes the place of nothing. */
const present = <Values extends object>(values: Values) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Partial<Values>

const isYes = (flag: unknown) => flag === 'Y'

const contentOf = (definition: TxnTypeDefinition) => ({
  ...present({
    networkList: codesIn(definition.network),
    currencyList: codesIn(definition.txnCurrency),
    recurringFrequencyList: codesIn(definition.recurringFrequency),
  }),
  hotPayment: isYes(definition.hotPayment),
  scheduledPayment: isYes(definition.scheduledPayment),
  recurringPayment: isYes(definition.recurringPayment),
  paymentNotification: isYes(definition.paymentNotification),
  termsAndConditionsRequired: isYes(definition.termsAndConditionsFlag),
})

/** What the bank allows in each type of transaction, and what a form offers because of it. */
export class TypeDefinitions extends subject() {
  /** UPI pays in the bank's own currency, whatever the customer's is. */
  createCurrencyList(): void {
    const { root } = this.context
    const { fundTransfer } = root
    fundTransfer.common.currency = root.appVersionDetails.currency
    fundTransfer.common.invalidAmountFlag = false
  }

  XFRTxnType(reply?: EngineReply): void {
    const definition = firstOf(reply, maybe(txnTypeDefinition))
    if (!definition) return
    const { fundTransfer } = this.context.root
    fundTransfer.txnTypeDefinition.XFR = true
    Object.assign(fundTransfer.XFRData, contentOf(definition))
  }

  /** Tells also which tabs there are for payees. */
  PMTTxnType(reply?: EngineReply): void {
    const definition = firstOf(reply, maybe(txnTypeDefinition))
    if (!definition) return
    const {
      txnTypeDefinition: held,
      PMTData,
      tabValues,
      counterPartyBankType,
    } = this.context.root.fundTransfer
    held.PMT = true
    const ofPayees = {
      counterPartyAccountCurrency: codesIn(definition.counterPartyAccountCurrency),
      counterPartyBankType: codesIn(definition.counterPartyBankType),
    }
    Object.assign(PMTData, contentOf(definition), present(ofPayees))
    const banks = PMTData.counterPartyBankType
    tabValues.withinBankTransfer ||= banks.includes(counterPartyBankType.withinBankTransfer)
    tabValues.otherBankTransfer ||= banks.includes(counterPartyBankType.otherBankTransfer)
    if (!tabValues.withinBankTransfer) tabValues.selectedIndex = tabValues.otherBankTransfer ? 2 : 0
  }

  /** Whether a flag of the bank means yes. @forBanks */
  returnBoolean(flag: unknown): boolean {
    return isYes(flag)
  }

  /** Once and again and again, as far as that may be scheduled. */
  setPaymentType(type: TxnType): DropDownOption<string>[] {
    const { ONE_TIME, RECURRING } = this.context.root.appLiterals.APP.FUND_TRANSFER
    const { scheduledPayment, recurringPayment } = this.context.root.fundTransfer[`${type}Data`]
    if (scheduledPayment && recurringPayment) return this.createPaymentArray()
    if (scheduledPayment) return this.createPaymentType('O', ONE_TIME)
    return recurringPayment ? this.createPaymentType('R', RECURRING) : this.keepPaymentType([])
  }

  createPaymentArray(): DropDownOption<string>[] {
    const { ONE_TIME, RECURRING } = this.context.root.appLiterals.APP.FUND_TRANSFER
    return this.keepPaymentType([
      { value: 'O', label: ONE_TIME },
      { value: 'R', label: RECURRING },
    ])
  }

  createPaymentType(value: string, label: string): DropDownOption<string>[] {
    return this.keepPaymentType([{ value, label }])
  }

  /** The payees at one kind of bank who can be paid in the currency of their accounts. */
  filterCounterPartyService(payees: readonly TransferAccount[], bankType: string): TransferAccount[] {
    const { counterPartyAccountCurrency } = this.context.root.fundTransfer.PMTData
    return payees.filter(
      ({ type, currency }) =>
        type === bankType && counterPartyAccountCurrency.some(code => currency.includes(code)),
    )
  }

  defaultCurrency(codes: readonly string[]): string {
    const home = this.context.root.homeCurrencyCode
    return codes.find(code => code === home) ?? codes[0] ?? ''
  }

  /** The choices that a definition allows: all, where it names none. */
  allowed<Item extends object>(items: readonly Item[], key: keyof Item, codes: readonly string[]) {
    return codes.length ? filterMultiple(items, { [key]: codes } as Record<keyof Item, unknown>) : items
  }

  loadCOCDList<Item extends object, Key extends keyof Item>(
    list: readonly Item[],
    label: keyof Item & string,
    value: Key,
  ): DropDownOption<Item[Key]>[] {
    return createDropDownOptionArray(list, [label], value)
  }

  /** An amount as a number, without the separators of its currency. @forBanks */
  unFormatNumbers(amount: string | undefined, currency: string): number | undefined {
    return amount
      ? Number(this.context.services.CurrencyConfigProcessor.unFormatAmount(amount, currency))
      : undefined
  }

  getFormattedBalance(amount: string, currency: string): ProcessedMoney {
    return this.context.root.parseMoney(amount, currency)
  }

  private keepPaymentType(options: DropDownOption<string>[]): DropDownOption<string>[] {
    return (this.context.root.fundTransfer.paymentType = options)
  }
}
