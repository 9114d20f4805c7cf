import { maybe, needed, type Read } from '@/utils/connection/blanks'
import { LookUp } from '../LookUp'
import { subject } from '../subjects'
import type { ViewModelContext } from '../ViewModel'
import { circlemaster, dthlist, operatorCodes, serviceProvider } from './rechargeCodes'

/** Who sells airtime. Only a bank that names the operators itself gives their circles. */
export const operator = {
  serviceProviderDesc: '',
  serviceProviderValue: needed(''),
  serviceProviderId: '',
  circleList: maybe([{ CircleValue: needed('') }]),
}
type Operator = Read<typeof operator>

/** Whether the text is one of the names and codes of an operator or a circle. */
const isCalled = (text: string) => (one: Record<string, unknown>) =>
  text !== '' && Object.values(one).includes(text)

const noOperator = () => ({
  /** A `serviceProviderValue`, or the `Billarid` of satellite television. */
  selectedServiceProvider: '',
  /** A `circle_id`. */
  selectedCircle: '',
  /** The circles of the chosen operator, where the bank has named them. */
  circleList: [] as NonNullable<Operator['circleList']>,
  selectedRechargeMode: '',
  /** The plan that was chosen last, and with whom and where it is sold. */
  plan: { amount: '', id: '', biller: '' },
  /** For a bank's own workflow: the operator's name, as the bank knows the number. */
  operator: '',
  /** What the last look-up has filled in. */
  lookedUp: { selectedServiceProvider: '', selectedCircle: '' },
})

const values = (context: ViewModelContext) => ({
  ...noOperator(),
  operatorLookUp: new LookUp(context, { event: 'fetchOperator' }),
  serviceProvider: serviceProvider as Operator[],
  /** The ways to recharge a phone, as the bank has named them. */
  rechargeMode: [] as object[],
})

/** With whom a phone or a satellite dish is recharged. */
export class Operators extends subject({ values }) {
  readonly circlemaster = circlemaster
  readonly dthlist = dthlist
  /** What the request says of the two kinds. */
  readonly BillerCategory = '000010'
  readonly BillerCategoryDTH = '000011'

  /** The chosen operator. */
  get SelectedBillerId1() {
    return this.serviceProvider.filter(one => one.serviceProviderValue === this.selectedServiceProvider)
  }

  /** The places of the chosen circle. */
  get SelectedBillerId2() {
    return circlemaster.filter(one => one.circle_id === this.selectedCircle)
  }

  /** "AIRTEL PREPAID-2818-Kolkata-12", as the network of the operators writes it. Empty until both are chosen. */
  SelectedBillerId(): string {
    const [operator] = this.SelectedBillerId1
    const [place] = this.SelectedBillerId2
    if (!operator || !place) return ''
    const { serviceProviderDesc, serviceProviderValue } = operator
    return [serviceProviderDesc, serviceProviderValue, place.city_desc, place.circle_id].join('-')
  }

  /** "AIRTELPRE" */
  selectedServiceProviderVal(): string {
    return this.SelectedBillerId1[0]?.serviceProviderId ?? ''
  }

  /** The chosen operator of satellite television. */
  get subsTxt(): string {
    return dthlist.find(one => one.Billarid === this.selectedServiceProvider)?.operator ?? ''
  }

  /** What the customer reads for an operator of either kind. The bank may name it by a code, or as the request did. */
  nameOfOperator(named: string): string {
    const isNamed = isCalled(named === this.SelectedBillerId() ? this.selectedServiceProvider : named)
    return this.serviceProvider.find(isNamed)?.serviceProviderDesc ?? dthlist.find(isNamed)?.operator ?? named
  }

  nameOfCircle(named: string): string {
    return circlemaster.find(isCalled(named))?.city ?? named
  }

  /** Takes the circles of the chosen operator, and the first of them. @forBanks */
  filterCircle(): void {
    const [operator] = this.SelectedBillerId1
    if (!operator) return
    this.circleList = operator.circleList ?? []
    this.selectedCircle = this.circleList[0]?.CircleValue ?? this.selectedCircle
  }

  protected clearOperator(): void {
    Object.assign(this, noOperator())
    this.operatorLookUp.forget()
  }

  /** What the last look-up has filled in says nothing about another number. What the customer has chosen stays. */
  protected dropLookUp(): void {
    for (const field of ['selectedServiceProvider', 'selectedCircle'] as const)
      if (this[field] === this.lookedUp[field]) this[field] = ''
    this.lookedUp = noOperator().lookedUp
  }

  /** Fills in what the bank knows of a number: its operator, and its circle where none is chosen yet. */
  protected takeLookUp({ operatorName, circleName }: Record<'operatorName' | 'circleName', string>): void {
    if (operatorName) this.operator = operatorName
    const code = operatorCodes.get(operatorName)
    if (code) this.selectedServiceProvider = this.lookedUp.selectedServiceProvider = code
    const circle = circlemaster.find(one => one.city_desc === circleName)
    if (circle && !this.selectedCircle) this.selectedCircle = this.lookedUp.selectedCircle = circle.circle_id
  }
}
